#include "screens/start/looks/avatar_creation_panel_3d.h"

#include "career/creation/user_creation.h"
#include "engine/scene/stage.h"
#include "online/packs/pack_shelf.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/people/avatar_manager.h"
#include "screens/start/looks/create_avatar_panel.h"
#include "show/account.h"
#include "show/career.h"
#include "show/start.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"

namespace
{
enum class Offered { Always, ToMen, ToUser, OutOfKit };

struct Selector
{
    const char* term;
    int AvatarParts::*part;
    void (Avatar3D::*previous)();
    void (Avatar3D::*next)();
    Offered offered = Offered::Always;
    engine::Color (*colour)(int) = nullptr; // what is chosen is only that
};

using Figure = Avatar3D;
// clang-format off
constexpr Selector kSelectors[] = {
    {"LooksBody",       &AvatarParts::_genderID,     &Figure::PreviousBody,       &Figure::NextBody,       Offered::ToUser},
    {"LooksHead",       &AvatarParts::_faceID,       &Figure::PreviousHead,       &Figure::NextHead},
    {"LooksSkin",       &AvatarParts::_skinColorID,  &Figure::PreviousSkinColor,  &Figure::NextSkinColor,  Offered::Always, AvatarManager::GetSkinColor},
    {"LooksEyes",       &AvatarParts::_eyesID,       &Figure::PreviousEyes,       &Figure::NextEyes,       Offered::Always, AvatarManager::GetEyeColor},
    {"LooksHair",       &AvatarParts::_hairStyleID,  &Figure::PreviousHair,       &Figure::NextHair},
    {"LooksHairColour", &AvatarParts::_hairColorID,  &Figure::PreviousHairColor,  &Figure::NextHairColor,  Offered::Always, AvatarManager::GetHairColor},
    {"LooksGlasses",    &AvatarParts::_accessoryID,  &Figure::PreviousGlasses,    &Figure::NextGlasses,    Offered::OutOfKit},
    {"LooksClothes",    &AvatarParts::_clothesID,    &Figure::PreviousClothes,    &Figure::NextClothes,    Offered::ToUser},
    {"LooksBeard",      &AvatarParts::_facialHairID, &Figure::PreviousFacialHair, &Figure::NextFacialHair, Offered::ToMen},
    {"LooksTattoos",    &AvatarParts::_tattoosID,    &Figure::PreviousTattoos,    &Figure::NextTattoos,    Offered::ToMen},
};
// clang-format on

/// Two choices have a word, and all others a picture.
std::string WordFor(const Selector& selector, const AvatarParts& parts)
{
    if (selector.part == &AvatarParts::_genderID)
        return engine::Terms::Get(parts.IsWoman() ? "LooksWoman" : "LooksMan");
    if (selector.part == &AvatarParts::_tattoosID)
        return engine::Terms::Get(parts._tattoosID == 0 ? "LooksNone" : "FactYes");
    return {};
}

bool IsNewGame() { return engine::Stage::ActiveScene() == kUserCreationScene; }
}

void AvatarCreationPanel_3D::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.Get("figure", _avatarPreview);
    layout.On("Randomise", [this] { RandomizeAvatar(); });
    layout.On("Browse", [this] { Browse(); });
    layout.On("Finish", [this] { OnFinishEdit(); });
}

void AvatarCreationPanel_3D::Edit(AvatarTarget target)
{
    _target = target;
    const bool wasFirstFace = std::exchange(_isFirstFace, target.IsUser() && target.Seed() == 0);
    _packs = _isFirstFace ? PackShelf::Search() : nullptr;
    if (!_isFirstFace || !wasFirstFace) // or else he has only been back to his name
    {
        ShowFigure(_isFirstFace ? UserCreation::GetRandomDefaultSeed() : target.Seed());
        _seedBefore = GetAvatarID();
    }
    AvatarChanged();

    const View screen = *this;
    screen["page"]["title"].Term(target.IsUser() ? "LooksYours" : "LooksHis");
    screen["page"]["subtitle"].Text(IsNewGame() ? engine::Terms::Get("StartStepTwo") : target.Name());
    screen["finish"].Term(IsNewGame() ? "StartContinue" : "LooksSave");
    BringIn();
}

void AvatarCreationPanel_3D::ShowFigure(int seed)
{
    _avatarPreview->SetFromSeed(seed, _target.GetClub());
    if (_target.editPlayer)
        _avatarPreview->WearKit(_target.editPlayer);
}

/// Each part as it is, between the two looks that lie next to it.
void AvatarCreationPanel_3D::AvatarChanged()
{
    const int seed = _avatarPreview->Parts().Seed();
    ShowFigure(seed);
    const auto isOffered = [this](const Selector& selector) {
        const bool offers[] = {true, !_avatarPreview->Parts().IsWoman(), _target.IsUser(), !_target.editPlayer};
        return offers[static_cast<int>(selector.offered)];
    };
    View(*this)["selectors"].Rows(kSelectors, [&](View row, const Selector& selector) {
        const std::string word = WordFor(selector, _avatarPreview->Parts());
        row.Show(isOffered(selector)).Mode(selector.colour ? "colour" : word.empty() ? "face" : "word");
        row["part"].Term(selector.term);
        row["word"].Text(word);
        const auto look = [&](const char* place) {
            const AvatarParts& parts = _avatarPreview->Parts();
            if (selector.colour)
                row[place]["colour"].Tone(selector.colour(parts.*selector.part));
            else if (word.empty())
                CreateAvatar_Panel::Dress(row[place]["face"].As<Avatar>(), _target, parts.Seed());
        };
        look("now");
        for (const auto& [place, turn] : {std::pair("previous", selector.previous), std::pair("next", selector.next)})
        {
            std::invoke(turn, *_avatarPreview);
            look(place);
            ShowFigure(seed);
            row[place].OnClick([this, turn] {
                std::invoke(turn, *_avatarPreview);
                AvatarChanged();
            });
        }
    });
}

int AvatarCreationPanel_3D::GetAvatarID() const { return _avatarPreview->GetSeed(); }

void AvatarCreationPanel_3D::RandomizeAvatar()
{
    _avatarPreview->RandomizeAvatar();
    AvatarChanged();
}

/// What is saved over there is saved: only a new game has a step left to take here.
void AvatarCreationPanel_3D::Browse()
{
    PanelManager::Get<CreateAvatar_Panel>()->Edit(_target, GetAvatarID(), [this] {
        if (!IsNewGame())
            return Dismiss();
        ShowFigure(_target.Seed());
        AvatarChanged();
        _seedBefore = GetAvatarID();
    });
}

void AvatarCreationPanel_3D::OnFinishEdit()
{
    _target.Store(GetAvatarID());
    Dismiss();
    if (IsNewGame())
        StartNewGame();
}

/// The welcome is for the first time through only, and name packs for those who have some.
void AvatarCreationPanel_3D::StartNewGame()
{
    Show::RoleSelection();
    if (!_isFirstFace)
        return;
    if (_packs && !_packs->entries.empty())
        Show::EditorImport();
    else
        Show::GameIntroduction();
}
