#include "presentation/people/avatar.h"

#include "engine/core/random.h"
#include "engine/drawing/drawn_pictures.h"
#include "presentation/people/avatar_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <fmt/format.h>

namespace
{
enum PortraitShape { kRoundPortrait, kSquarePortrait, kBarePortrait };
constexpr Ink kPortraitGround = engine::Rgb(0x435B88);

void DrawInFrame(engine::Easel& easel, int shape, const std::function<void()>& draw)
{
    constexpr engine::Bounds kView{{9.5f, 9}, {90.5f, 90}};
    easel.LookAt(kView);
    if (shape == kBarePortrait)
        return draw();
    const float radius = kView.Size().x * (shape == kRoundPortrait ? 0.5f : 0.12f);
    easel.Fill(engine::Path::Rectangle({0, 0}, {100, 100}), kPortraitGround);
    draw();
    easel.CutTo(engine::Path::Rectangle(kView.low, kView.Size(), radius));
}

void DrawPortrait(engine::Easel& easel, std::istream& words)
{
    const int shape = ReadWhole(words);
    const auto expression = Sitter::Expression::Read(words);
    DrawInFrame(easel, shape, [&] {
        Sitter sitter(easel, Likeness::Read(words));
        sitter.DrawBust();
        sitter.DrawFeatures(expression);
    });
}

void DrawNobody(engine::Easel& easel, std::istream& words)
{
    DrawInFrame(easel, ReadWhole(words), [&] { easel.Draw(engine::Sheet::Get("clothes"), "nobody"); });
}
}

void Avatar::Register()
{
    engine::DrawnPictures::AddKind("portrait", DrawPortrait);
    engine::DrawnPictures::AddKind("nobody", DrawNobody);
}

void Avatar::Bind(engine::Binder& layout)
{
    _shape = layout.Values().Word("shape", {"round", "square", "bare"});
    UpdateAvatar();
}

void Avatar::UpdateAvatar()
{
    SetImage(_isNobody ? fmt::format("nobody:{}", _shape)
                       : fmt::format("portrait:{} {} {}", _shape, _expression.Words(), _likeness.Words()));
}

void Avatar::SetFromSeed(int seed, const Club* club)
{
    _likeness = {AvatarParts::FromSeed(seed), Likeness::kOwnClothes, {}};
    _likeness.WearColoursOf(club);
    _expression.mood = Sitter::Mood::Pleased;
    _likeness.parts._tattoosID = 0;
    _isNobody = false;
    UpdateAvatar();
}

void Avatar::SetFromPlayer(const Player* player)
{
    if (!player)
        return SetNullAvatar();
    SetFromSeed(GetSeedForPlayer(*player));
    if (player->_position == PlayingPosition::GK)
        SetPlayerClothes(AvatarManager::kKeepersKit);
    else
        SetPlayerClothes(player->GetKitStyle(), player->GetKitColor(1), player->GetKitColor(2));
}

void Avatar::SetFromStaff(const Staff* staff)
{
    staff ? SetFromSeed(staff->_avatarID, staff->_currentClub) : SetNullAvatar();
}

void Avatar::SetFromUser() { SetFromSeed(User()._avatar, MyClub()); }

void Avatar::SetFromBoard(const Club* club) { SetFromSeed(GetSeedForBoard(club), club); }

void Avatar::SetFromFans(const Club* club)
{
    if (!club)
        return SetNullAvatar();
    SetFromSeed(Utils::GetFansAvatar());
    SetPlayerClothes(club->_kitStyle + 1, Utils::HexToColor(club->_color1), Utils::HexToColor(club->_color2));
}

void Avatar::SetNullAvatar()
{
    _isNobody = true;
    UpdateAvatar();
}

void Avatar::SetPlayerClothes(int id, Ink color1, Ink color2)
{
    _likeness.WearKit(id, color1, color2);
    UpdateAvatar();
}

void Avatar::SetMood(Sitter::Mood mood)
{
    _expression.mood = mood;
    UpdateAvatar();
}

void Avatar::Speak(bool speak)
{
    _expression.mouth = speak ? 2 : 0;
    UpdateAvatar();
}

/// The young have no grey hair and no glasses; two in three are close to clean-shaven. The eyes stay.
void Avatar::Randomize(int gender, int age)
{
    using engine::Random;
    AvatarParts& parts = _likeness.parts;
    parts._genderID = gender == 0 || gender == 1 ? gender : Random::Below(0, 2);
    parts._ageID = age == 0 || age == 1 ? age : Random::Below(0, 2);
    const bool old = parts._ageID == 1;
    parts._faceID = Random::Below(0, 16);
    parts._skinColorID = Random::Below(0, 8);
    parts._hairStyleID = Random::Below(0, old ? 64 : 60);
    parts._hairColorID = Random::Below(old ? 0 : 2, 8);
    parts._accessoryID = old && Random::Below(0, 2) != 1 ? Random::Below(0, 7) : AvatarParts::kNoAccessory;
    parts._facialHairID = Random::Below(0, 3) != 0 ? Random::Below(5, 8) : Random::Below(0, 5);
    parts._clothesID = Random::Below(0, 8);
    _likeness.kit = Likeness::kOwnClothes;
    _isNobody = false;
    UpdateAvatar();
}
