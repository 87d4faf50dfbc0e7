#include "screens/start/looks/avatar_creation_panel_3d.h"

#include "career/creation/user_creation.h"
#include "engine/scene/stage.h"
#include "online/packs/pack_shelf.h"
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
    int none = -1; // the choice that is nothing at all
};

using Figure = Avatar3D;
// clang-format off
constexpr Selector kSelectors[] = {
    {"LooksBody",       &AvatarParts::_genderID,     &Figure::PreviousBody,       &Figure::NextBody,       Offered::ToUser},
    {"LooksHead",       &AvatarParts::_faceID,       &Figure::PreviousHead,       &Figure::NextHead},
    {"LooksSkin",       &AvatarParts::_skinColorID,  &Figure::PreviousSkinColor,  &Figure::NextSkinColor},
    {"LooksEyes",       &AvatarParts::_eyesID,       &Figure::PreviousEyes,       &Figure::NextEyes},
    {"LooksHair",       &AvatarParts::_hairStyleID,  &Figure::PreviousHair,       &Figure::NextHair},
    {"LooksHairColour", &AvatarParts::_hairColorID,  &Figure::PreviousHairColor,  &Figure::NextHairColor},
    {"LooksGlasses",    &AvatarParts::_accessoryID,  &Figure::PreviousGlasses,    &Figure::NextGlasses,    Offered::OutOfKit, 7},
    {"LooksClothes",    &AvatarParts::_clothesID,    &Figure::PreviousClothes,    &Figure::NextClothes,    Offered::ToUser},
    {"LooksBeard",      &AvatarParts::_facialHairID, &Figure::PreviousFacialHair, &Figure::NextFacialHair, Offered::ToMen, 7},
    {"LooksTattoos",    &AvatarParts::_tattoosID,    &Figure::PreviousTattoos,    &Figure::NextTattoos,    Offered::ToMen, 0},
};
// clang-format on

void ShowChoice(View words, const Selector& selector, const AvatarParts& parts)
{
    constexpr int kFacesOfAnAge = 8;
    const int choice = parts.*selector.part;
    if (selector.part == &AvatarParts::_genderID)
        words.Term(parts.IsWoman() ? "LooksWoman" : "LooksMan");
    else if (choice == selector.none)
        words.Term("LooksNone");
    else if (selector.part == &AvatarParts::_faceID)
        words.Text(choice % kFacesOfAnAge + kFacesOfAnAge * parts._ageID + 1);
    else if (selector.part == &AvatarParts::_hairStyleID)
        words.Text(choice % AvatarManager::GetHairCount(parts._genderID) + 1);
    else
        words.Text(selector.none == 0 ? choice : choice + 1);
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
    _isFirstFace = target.IsUser() && target.Seed() == 0;
    _packs = _isFirstFace ? PackShelf::Search() : nullptr;
    ShowFigure(_isFirstFace ? UserCreation::GetRandomDefaultSeed() : target.Seed());

    const View screen = *this;
    screen["page"]["title"].Term(target.IsUser() ? "LooksYours" : "LooksHis");
    screen["page"]["subtitle"].Text(IsNewGame() ? engine::Terms::Get("StartStepTwo") : target.Name());
    screen["finish"].Term(IsNewGame() ? "StartContinue" : "LooksSave");
    BringIn();
}

void AvatarCreationPanel_3D::ShowFigure(int seed)
{
    _avatarPreview->SetFromSeed(seed, _target.GetClub());
    AvatarChanged();
}

void AvatarCreationPanel_3D::AvatarChanged()
{
    if (_target.editPlayer)
        _avatarPreview->WearKit(_target.editPlayer);
    const auto isOffered = [this](const Selector& selector) {
        const bool offers[] = {true, !_avatarPreview->Parts().IsWoman(), _target.IsUser(), !_target.editPlayer};
        return offers[static_cast<int>(selector.offered)];
    };
    View(*this)["selectors"].Rows(kSelectors, [&](View row, const Selector& selector) {
        const auto step = [this](void (Avatar3D::*turn)()) {
            return [this, turn] {
                std::invoke(turn, *_avatarPreview);
                AvatarChanged();
            };
        };
        row.Show(isOffered(selector));
        row["part"].Term(selector.term);
        ShowChoice(row["choice"], selector, _avatarPreview->Parts());
        row["previous"].OnClick(step(selector.previous));
        row["next"].OnClick(step(selector.next));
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
    PanelManager::Get<CreateAvatar_Panel>()->Edit(_target, GetAvatarID(),
                                                  [this] { IsNewGame() ? ShowFigure(_target.Seed()) : Dismiss(); });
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
