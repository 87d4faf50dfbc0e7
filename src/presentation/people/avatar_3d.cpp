#include "presentation/people/avatar_3d.h"

#include "engine/core/enum_names.h"
#include "engine/drawing/drawn_pictures.h"
#include "engine/scene/stage.h"
#include "engine/ui/painting/painter.h"
#include "finance/finance_controller.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/sponsor_logo.h"
#include "presentation/people/avatar_manager.h"
#include "presentation/people/figure_set.h"
#include "world/my_club.h"
#include "world/of_career.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/user_message_data.h"
#include "world/util/utils.h"

#include <fmt/format.h>

using engine::Bounds;

namespace
{
constexpr Bounds kFigureView{{4, 2}, {96, 106}};
constexpr glm::vec2 kRoomSize{200, 120};
constexpr int kReportersClothes = 15; // nobody chooses them
constexpr int kFacesToChoose = 8;
constexpr Ink kAsDrawn{1, 1, 1, 1};

constexpr double kShortestSpeech = 1.3; // seconds

/// How far he is turned, by chance between two headings, and how much of him is seen. The layout says where he stands.
struct FigurePose
{
    float from, to;
    FigureSet::Distance distance;
};

const FigurePose& PoseOf(Avatar3D::AvatarPosition position)
{
    using enum FigureSet::Distance;
    // clang-format off
    static constexpr FigurePose kPoses[] = {
        {-12, -12, Far},         // Left_Close
        {-4, -4, Far},           // Left
        {-13, -13, Far},         // Central
        {-10, 10, Close},        // Central_Close
        {0, 0, Usual},           // Central_High
        {-10, 10, Usual},        // Central_Talk
        {-4, -4, Far},           // LeftPlayer
        {0, 0, Far},             // LeftLeft
        {-4, -4, Far},           // LeftHub
        {-7.09f, -7.09f, Usual}, // Central_Neg
        {0, 0, Close},           // Player_Sign
        {-40, -40, Close},       // PostMatchLand
        {-10, 10, Close},        // PostMatchPort
        {0, 0, Usual},           // PreMatchPress
        {-6, -6, Far},           // YourProfile
        {-18.85f, -18.85f, Usual}, // Coach
        {30.5f, 30.5f, Far},     // MainLand
        {-14.5f, -14.5f, Usual}, // TalkLand
        {-20, -20, Usual},       // PlayerLand
        {-20, -20, Far},         // AvatarLand
        {40, 40, Usual},         // RightLand
        {-11.5f, -11.5f, Close}, // Left_NegLand
        {-11.5f, -11.5f, Usual}, // Cent_NegLand
        {-12.6f, -12.6f, Usual}, // HomeLand
        {0, 0, Usual},           // InterviewLand
        {-13.4f, -13.4f, Usual}, // PlayerSignLand
        {-48, -48, Far},         // Awards
        {-40, -34, Usual},       // PostMatchInterviewer
        {22, 38, Close},         // PostMatchInterviewee
    };
    // clang-format on
    static_assert(std::size(kPoses) == 1 + static_cast<int>(Avatar3D::AvatarPosition::PostMatchInterviewee));
    return kPoses[static_cast<int>(position)];
}

std::vector<engine::Ref<Avatar3D>> s_shownFigures;

/// The match day's reporter keeps what he wears; the next one dresses anew.
int ClothesOfTodaysReporter(engine::RandomStream& chance)
{
    static int &lastPressAvatar = OfCareer(-10), &lastReporterClothing = OfCareer(0);
    const UserMessageData* memory = DataManager::UserMsgData();
    if (const int reporter = memory ? memory->matchdayPressAvatar : -1; reporter != lastPressAvatar)
    {
        lastPressAvatar = reporter;
        lastReporterClothing = chance.Between(5, 9);
    }
    return lastReporterClothing;
}

void DrawFigure(engine::Easel& easel, std::istream& words)
{
    const bool holdsMicrophone = ReadWhole(words) != 0;
    easel.LookAt(kFigureView);
    Sitter(easel, Likeness::Read(words)).DrawBust();
    if (holdsMicrophone)
        easel.Draw(engine::Sheet::Get("clothes"), "microphone");
}

void DrawFiguresFeatures(engine::Easel& easel, std::istream& words)
{
    const auto expression = Sitter::Expression::Read(words);
    easel.LookAt(Sitter::kFeatures);
    Sitter(easel, Likeness::Read(words)).DrawFeatures(expression);
}

// The room keeps its shape and fills the picture; what is too much is cut off on both sides.
void DrawRoom(engine::Easel& easel, std::istream& words)
{
    std::string room;
    words >> room;
    easel.SetColor("first", ReadInk(words));
    easel.SetColor("second", ReadInk(words));
    const glm::vec2 seen = easel.Size() * std::min(kRoomSize.x / easel.Size().x, kRoomSize.y / easel.Size().y);
    easel.LookAt({(kRoomSize - seen) / 2.0f, (kRoomSize + seen) / 2.0f});
    easel.Draw(engine::Sheet::Get("rooms"), room);
}

template <class Choice>
Choice NamedIn(engine::LayoutValues& values, std::string_view attribute, Choice otherwise)
{
    const std::string name = values.Text(attribute, engine::NameOf(otherwise));
    if (const auto choice = engine::FromName<Choice>(name))
        return *choice;
    values.Element().Refuse(fmt::format("a figure has no {} named \"{}\"", attribute, name));
}
}

Avatar3D::Avatar3D() : _set(std::make_unique<FigureSet>()) {}
Avatar3D::~Avatar3D() = default;

void Avatar3D::Register()
{
    engine::DrawnPictures::AddKind("figure", DrawFigure);
    engine::DrawnPictures::AddKind("features", DrawFiguresFeatures);
    engine::DrawnPictures::AddKind("room", DrawRoom);
    Head::Register();
}

Avatar3D* Avatar3D::Instance()
{
    if (s_shownFigures.empty())
        return nullptr;
    return s_shownFigures.back();
}

void Avatar3D::Bind(engine::Binder& layout)
{
    engine::LayoutValues& values = layout.Values();
    SetAvatarPosition(NamedIn(values, "position", _currentPosition), NamedIn(values, "background", _currentBackground));
    PlayAnimation(NamedIn(values, "animation", AvatarAnimation::Idle));
    SetMood(NamedIn(values, "mood", _expression.mood));
    _cornerRadius = values.Real("corners", 12);
}

void Avatar3D::Enabled()
{
    s_shownFigures.push_back(this);
    // He turns anew, and the user may have changed clubs.
    SetAvatarPosition(_currentPosition, _currentBackground, _owner);
}

void Avatar3D::Disabled()
{
    std::erase_if(s_shownFigures, [this](const auto& figure) { return !figure || figure == this; });
    _leftToSay = 0;
    SetSpeaking(false);
    _set->Strike();
}

void Avatar3D::SetFromSeed(int seed, const Club* club)
{
    _likeness = {AvatarParts::FromSeed(seed), Likeness::kOwnClothes, {}};
    _likeness.WearColoursOf(club);
    _isReporter = Parts()._clothesID == kReportersClothes;
    if (_isReporter && !Parts().IsWoman())
        _likeness.parts._clothesID = ClothesOfTodaysReporter(_chance);
    _chance.Seed(_chance.Next() + static_cast<unsigned>(seed)); // or all would begin with the same gesture
    _isThere = true;
}

void Avatar3D::SetFromPlayer(const Player* player)
{
    _isThere = player;
    if (!player)
        return;
    SetFromSeed(AvatarSeed::GetSeedForPlayer(*player));
    WearKit(player);
}

void Avatar3D::RandomizeAvatar()
{
    const int gender = Parts()._genderID;
    _likeness.parts = AvatarParts::FromSeed(GetRandomAvatarSeed());
    _likeness.kit = Likeness::kOwnClothes;
    SetBody(gender);
}

int Avatar3D::GetRandomAvatarSeed()
{
    using engine::Random;
    AvatarParts parts = AvatarParts::FromSeed(Random::Between(0, std::numeric_limits<int>::max()));
    parts._clothesID = Random::Between(0, 13);
    parts._tattoosID = Random::Between(0, 5) == 0;
    return parts.Seed();
}

void Avatar3D::WearKit(int id, Ink color1, Ink color2, Ink color3)
{
    _shorts = Solid(color3);
    _likeness.WearKit(id, color1, color2);
    if (Parts().IsWoman())
        _likeness.kit = Likeness::kOwnClothes;
    else
        SetGlasses(AvatarParts::kNoAccessory);
}

void Avatar3D::WearKit(const Player* player)
{
    if (!player || player->_position == PlayingPosition::GK)
        WearKit(1, kPlainGrey, kPlainGrey, kPlainGrey);
    else
        WearKit(player->GetKitStyle(), player->GetKitColor(1), player->GetKitColor(2), player->GetKitColor(3));
}

void Avatar3D::SetAvatarPosition(AvatarPosition pos, AvatarBackground bg, const Club* owner)
{
    _currentPosition = pos;
    _heading = _chance.Real(PoseOf(pos).from, PoseOf(pos).to);
    SetBackground(bg, owner);
}

void Avatar3D::SetBackground(AvatarBackground bg, const Club* owner)
{
    _currentBackground = bg;
    _owner = owner;
    const Club* club = owner ? owner : MyClub();
    const Ink first = Ink::FromHex(club ? club->_color1 : "2F7FE0"),
              second = club ? Ink::FromHex(club->_color2) : kPaper;
    _room = fmt::format("room:{} {} {}", engine::NameOf(bg), first.ToHex(), second.ToHex());
    if (bg != AvatarBackground::Advertisers)
        return;
    _crest = ClubBadge::ImageOf(club);
    _sponsor = SponsorLogo::ImageOf(club ? club->_financeController->GetSponsor(SponsorshipType::Shirt)
                                         : FinanceController::kNoSponsor);
}

void Avatar3D::PlayAnimation(AvatarAnimation anim) { _set->SetTalkIndex(static_cast<int>(anim)); }

void Avatar3D::SetSpeaking(bool speak, bool longOnly)
{
    constexpr int kShortGestures = 3;
    if (speak)
        _leftToSay = kShortestSpeech;
    _speaks = speak;
    _set->Speak(speak, (longOnly ? kShortGestures : 0) + _chance.Below(0, kShortGestures));
}

Avatar3D::Mood Avatar3D::MoodAt(float morale)
{
    return MoodAfter(static_cast<int>(Utils::MoraleState::Okay) - static_cast<int>(Utils::GetMoraleState(morale)));
}

void Avatar3D::Step()
{
    const double seconds = engine::Time::UnscaledFrameSeconds();
    if ((_untilBlink -= seconds) <= 0)
    {
        _expression.eyesShut = !_expression.eyesShut;
        _untilBlink = _expression.eyesShut ? 0.12 : _chance.Real(2.5f, 6);
    }
    _set->Wait(static_cast<float>(seconds));
    if ((_leftToSay -= seconds) <= 0 && !_speaks)
        _expression.mouth = 0;
    else if ((_untilSyllable -= seconds) <= 0)
    {
        constexpr int kOpenMouths = Sitter::Expression::kMouths - 1;
        _expression.mouth = 1 + (_expression.mouth + _chance.Between(0, 1)) % kOpenMouths;
        _untilSyllable = _chance.Real(0.09f, 0.17f);
    }
}

void Avatar3D::Choose(int AvatarParts::*part, int number, int count)
{
    _likeness.parts.*part = number >= count ? 0 : number < 0 ? count - 1 : number;
    if (Parts().IsWoman())
        _likeness.kit = Likeness::kOwnClothes;
    _isThere = true;
}

void Avatar3D::SetHead(int newAge, int newID)
{
    Choose(&AvatarParts::_ageID, newAge, 2);
    Choose(&AvatarParts::_faceID, newID, kFacesToChoose);
}

void Avatar3D::NextHead() { SetHead(Parts()._ageID + (Parts()._faceID >= kFacesToChoose - 1), Parts()._faceID + 1); }

void Avatar3D::PreviousHead()
{
    SetHead(Parts()._ageID - (Parts()._faceID == 0), std::min(Parts()._faceID, kFacesToChoose) - 1);
}

int Avatar3D::ShownHair() const { return AvatarManager::GetHair(Parts()._hairStyleID, Parts()._genderID).value_or(0); }

void Avatar3D::SetHair(int style)
{
    Choose(&AvatarParts::_hairStyleID, style, AvatarManager::GetHairCount(Parts()._genderID));
}
void Avatar3D::SetEyes(int eyes) { Choose(&AvatarParts::_eyesID, eyes, AvatarManager::kEyesCount); }
void Avatar3D::SetGlasses(int glasses)
{
    Choose(&AvatarParts::_accessoryID, glasses, AvatarManager::GetAccessoryCount());
}
void Avatar3D::SetHairColor(int tone) { Choose(&AvatarParts::_hairColorID, tone, AvatarManager::kToneCount); }
void Avatar3D::SetSkinColor(int tone) { Choose(&AvatarParts::_skinColorID, tone, AvatarManager::kToneCount); }

void Avatar3D::SetFacialHair(int style)
{
    if (!Parts().IsWoman())
        Choose(&AvatarParts::_facialHairID, style, AvatarManager::GetFacialHairCount());
}

void Avatar3D::SetTattoos(int tattoos)
{
    if (!Parts().IsWoman())
        Choose(&AvatarParts::_tattoosID, tattoos, 2);
}

void Avatar3D::SetClothes(int clothes)
{
    _likeness.kit = Likeness::kOwnClothes;
    Choose(&AvatarParts::_clothesID, clothes, kReportersClothes);
}

/// Some women wear the reporters' jacket to the office, so for them it also takes the press wall or an interview.
bool Avatar3D::HoldsMicrophone() const
{
    const bool isAtWork = _currentBackground == AvatarBackground::Advertisers ||
                          _currentPosition == AvatarPosition::PreMatchPress ||
                          _currentPosition == AvatarPosition::PostMatchInterviewer;
    return _isReporter && !IsWearingKit() && (!Parts().IsWoman() || isAtWork);
}

/// On the press wall the club's crest and its shirt sponsor take turns.
void Avatar3D::DrawWall(engine::Painter& painter, const Bounds& frame) const
{
    constexpr int kRows = 5, kPlacesInARow = 9;
    constexpr float kApart = 24, kOpacity = 0.55f;
    constexpr glm::vec2 kFirst{4, 13}, kCrest{15, 15}, kBoard{20, 8};
    const float scale = std::max(frame.Size().x / kRoomSize.x, frame.Size().y / kRoomSize.y);
    for (int row = 0; row < kRows; ++row)
        for (int place = 0; place < kPlacesInARow; ++place)
        {
            const bool isCrest = (row + place) % 2 == 0;
            const glm::vec2 spot = kFirst + kApart * glm::vec2(place, row);
            painter.Picture(
                Bounds::Around(frame.Middle() + (spot - kRoomSize / 2.0f) * scale, (isCrest ? kCrest : kBoard) * scale),
                isCrest ? _crest : _sponsor, kAsDrawn.WithAlpha(kOpacity));
        }
}

void Avatar3D::Draw(engine::Painter& painter) const
{
    const Bounds frame = GetRect().LocalBounds();
    if (_currentBackground != AvatarBackground::None)
    {
        painter.BeginClip(frame, _cornerRadius);
        painter.Picture(frame, _room, kAsDrawn);
        if (_currentBackground == AvatarBackground::Advertisers)
            DrawWall(painter, frame);
        painter.EndClip();
    }
    if (_isThere && painter.Sees(frame) && !DrawInTheRound(painter, frame))
        DrawFlat(painter, frame);
}

bool Avatar3D::DrawInTheRound(engine::Painter& painter, const Bounds& frame) const
{
    constexpr float kWidest = 1.5f; // times its height: he reaches no farther, and every pixel costs
    const Bounds view =
        Bounds::Around(frame.Middle(), {std::min(frame.Size().x, kWidest * frame.Size().y), frame.Size().y});
    if (view.Size().x < 1 || view.Size().y < 1)
        return true;
    const Attire attire{.likeness = _likeness, .shorts = _shorts, .holdsMicrophone = HoldsMicrophone()};
    std::optional<space::Shot> shot =
        _set->Film(attire, _expression, {_heading, PoseOf(_currentPosition).distance}, view.Size());
    if (!shot)
        return false;
    painter.BeginClip(frame, _currentBackground == AvatarBackground::None ? 0 : _cornerRadius);
    painter.View(view, std::move(*shot));
    painter.EndClip();
    return true;
}

// What moves is a small picture of its own, so that talking draws little anew.
void Avatar3D::DrawFlat(engine::Painter& painter, const Bounds& frame) const
{
    const glm::vec2 room = frame.Size() * glm::vec2(0.9f, 0.97f) / kFigureView.Size();
    const float scale = std::min(room.x, room.y), middle = (frame.low.x + frame.high.x) / 2;
    const auto onScreen = [&](const Bounds& drawn) {
        const auto at = [&](float x, float y) {
            return glm::vec2(middle + (x - 50) * scale, frame.low.y + (kFigureView.high.y - y) * scale);
        };
        return Bounds{at(drawn.low.x, drawn.high.y), at(drawn.high.x, drawn.low.y)};
    };
    const std::string who = _likeness.Words();
    painter.Picture(onScreen(kFigureView), fmt::format("figure:{:d} {}", HoldsMicrophone(), who), kAsDrawn);
    painter.Picture(onScreen(Sitter::kFeatures), fmt::format("features:{} {}", _expression.Words(), who), kAsDrawn);
}
