#include "screens/start/looks/create_avatar_panel.h"

#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/people/avatar_manager.h"
#include "ui/kit/view.h"
#include "world/records/player.h"

namespace
{
enum class LooksTab { Gender, Face, Hair, FacialHair, Accessories, Clothes };
constexpr int kEitherAge = 2;

int CountOfTiles(LooksTab tab, int gender)
{
    const int counts[] = {2,
                          AvatarManager::GetFaceCount(gender),
                          AvatarManager::GetHairCount(gender),
                          gender == 0 ? AvatarManager::GetFacialHairCount() : 0,
                          AvatarManager::GetAccessoryCount(),
                          AvatarManager::GetClothesCount(gender)};
    return counts[static_cast<int>(tab)];
}

int& PartOf(AvatarParts& parts, LooksTab tab)
{
    int* const fields[] = {&parts._genderID,     &parts._faceID,      &parts._hairStyleID,
                           &parts._facialHairID, &parts._accessoryID, &parts._clothesID};
    return *fields[static_cast<int>(tab)];
}

/// The tiles of the young faces come first, then those of the old.
int SeedOfTile(AvatarParts parts, LooksTab tab, int tile)
{
    PartOf(parts, tab) = tile;
    if (const int facesOfAnAge = CountOfTiles(tab, parts._genderID) / 2; tab == LooksTab::Face)
        std::tie(parts._ageID, parts._faceID) = std::pair(tile / facesOfAnAge, tile % facesOfAnAge);
    return parts.Seed();
}

int ChosenTile(AvatarParts parts, LooksTab tab)
{
    const int count = std::max(CountOfTiles(tab, parts._genderID), 2);
    return tab == LooksTab::Face ? parts._faceID % (count / 2) + parts._ageID * (count / 2)
                                 : PartOf(parts, tab) % count;
}

LooksTab OpenTab(View screen) { return static_cast<LooksTab>(screen["tabs"].Chosen()); }
}

void CreateAvatar_Panel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.Get("portrait", _avatarPreview);
    layout.On("Tab", [this] {
        ShowTiles();
        View(*this)["studio"]["body"].ScrollTo(0);
    });
    layout.On("Randomise", [this] { RandomizeAvatar_Pressed(); });
    layout.On("Finish", [this] { OnEndEdit(); });
}

void CreateAvatar_Panel::Edit(AvatarTarget target, int seed, std::function<void()> saved)
{
    _target = target;
    _saved = std::move(saved);
    const View screen = *this;
    screen["page"]["title"].Text(target.Name());
    screen["page"]["subtitle"].Text(target.Nationality());
    screen["tabs"].Choose(static_cast<int>(target.editPlayer ? LooksTab::Face : LooksTab::Gender));
    for (const LooksTab tab : {LooksTab::Gender, LooksTab::Accessories, LooksTab::Clothes})
        screen["tabs"].Option(static_cast<int>(tab)).Show(!target.editPlayer);
    if (seed == 0)
        _avatarPreview->Randomize(0, kEitherAge);
    Choose(seed == 0 ? _avatarPreview->GetSeed() : seed);
    _seedBefore = _avatarPreview->GetSeed();
    BringIn();
}

bool CreateAvatar_Panel::HasUnkeptChanges() const { return _avatarPreview->GetSeed() != _seedBefore; }

void CreateAvatar_Panel::Dress(Avatar& portrait, const AvatarTarget& target, int seed)
{
    portrait.SetFromSeed(seed, target.GetClub());
    const Player* player = target.editPlayer;
    if (player && player->_position == PlayingPosition::GK)
        portrait.SetPlayerClothes(AvatarManager::kKeepersKit);
    else if (player)
        portrait.SetPlayerClothes(1, player->GetKitColor(1), player->GetKitColor(2));
}

void CreateAvatar_Panel::Choose(int seed)
{
    Dress(*_avatarPreview, _target, seed);
    Avatar3D& figure = View(*this)["figure"].As<Avatar3D>();
    figure.SetFromSeed(seed, _target.GetClub());
    if (_target.editPlayer)
        figure.WearKit(_target.editPlayer);
    ShowTiles();
}

void CreateAvatar_Panel::ShowTiles()
{
    const View screen = *this;
    const AvatarParts parts = _avatarPreview->Parts();
    const LooksTab tab = OpenTab(screen);
    screen["tabs"].Option(static_cast<int>(LooksTab::FacialHair)).Show(!parts.IsWoman());
    screen["tiles"].Repeat(CountOfTiles(tab, parts._genderID), [&](View tile, int index) {
        const int seed = SeedOfTile(parts, tab, index);
        Dress(tile["face"].As<Avatar>(), _target, seed);
        tile.Mark("chosen", index == ChosenTile(parts, tab)).OnClick([this, seed] { Choose(seed); });
    });
    ShowColours();
}

/// Of the skin beside faces, of the hair beside hair.
void CreateAvatar_Panel::ShowColours()
{
    const View screen = *this;
    const LooksTab tab = OpenTab(screen);
    const bool ofSkin = tab <= LooksTab::Face;
    int AvatarParts::*part = ofSkin ? &AvatarParts::_skinColorID : &AvatarParts::_hairColorID;
    screen["colours"].Show(tab <= LooksTab::FacialHair).Repeat(AvatarManager::kToneCount, [&](View swatch, int tone) {
        AvatarParts parts = _avatarPreview->Parts();
        swatch.Mark("chosen", std::exchange(parts.*part, tone) == tone);
        swatch["colour"].Tone(ofSkin ? AvatarManager::GetSkinColor(tone) : AvatarManager::GetHairColor(tone));
        swatch.OnClick([this, seed = parts.Seed()] { Choose(seed); });
    });
}

/// Players are young and staff old.
void CreateAvatar_Panel::RandomizeAvatar_Pressed()
{
    _avatarPreview->Randomize(_avatarPreview->Parts()._genderID,
                              _target.IsUser() ? kEitherAge : _target.editStaff != nullptr);
    Choose(_avatarPreview->GetSeed());
}

void CreateAvatar_Panel::OnEndEdit()
{
    _target.Store(_avatarPreview->GetSeed());
    Dismiss();
    if (_saved)
        _saved();
}
