#include "competitions/competition_manager.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/text_util.h"
#include "world/avatar_seed.h"
#include "world/date_manager.h"
#include "world/player/dominant_foot.h"
#include "world/player/origin.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;
using engine::Truncate;
using enum PlayingPosition;

namespace
{
struct Range
{
    float from = 0, to = 0;
    bool IsSet() const { return to > 0; }
    float Of(float value) const { return Random::Real(from * value, to * value); }
};

/// What makes a position: its main skill, which is full, the others as shares of that one, and finishing as a share of
/// attacking.
constexpr Range kMain = {1, 1};
struct Profile
{
    Range defending, midfielding, attacking, finishing;
    int paceFrom = 0, paceEnd = 0;
};

constexpr Profile kNewPlayers[] = {
    {},                                                              // GK
    {kMain, {0.75f, 0.92f}, {0.65f, 0.9f}, {0.85f, 0.95f}, 40, 90},  // CB
    {kMain, {0.75f, 0.85f}, {0.7f, 0.9f}, {0.85f, 0.95f}, 60, 90},   // LB
    {kMain, {0.75f, 0.85f}, {0.7f, 0.9f}, {0.85f, 0.95f}, 60, 90},   // RB
    {kMain, {0.86f, 0.88f}, {}, {0.94f, 0.99f}, 78, 90},             // LWB
    {kMain, {0.86f, 0.88f}, {}, {0.94f, 0.99f}, 78, 90},             // RWB
    {{0.93f, 0.97f}, kMain, {0.7f, 0.85f}, {0.85f, 0.95f}, 40, 90},  // CDM
    {{0.85f, 0.95f}, kMain, {0.85f, 0.95f}, {0.85f, 0.95f}, 40, 85}, // CM
    {{0.8f, 0.9f}, kMain, {0.8f, 0.95f}, {0.89f, 0.95f}, 60, 90},    // LM
    {{0.8f, 0.9f}, kMain, {0.8f, 0.95f}, {0.89f, 0.95f}, 60, 90},    // RM
    {{0.7f, 0.85f}, kMain, {0.93f, 0.97f}, {0.95f, 1.05f}, 40, 85},  // CAM
    {{0.7f, 0.85f}, {0.75f, 0.9f}, kMain, {0.9f, 0.99f}, 60, 90},    // LW
    {{0.7f, 0.85f}, {0.75f, 0.9f}, kMain, {0.9f, 0.99f}, 60, 90},    // RW
    {{0.7f, 0.85f}, {0.75f, 0.9f}, kMain, {0.98f, 1.07f}, 55, 90},   // CF
};
/// A wing-back's midfield play and attacking together always amount to this, which tells him from a full-back.
constexpr float kWingBackBalance = 1.842f;

/// The same for a player who learns a new position. Finishing that isn't named stays as it was.
constexpr Profile kRetrained[] = {
    {},                                                    // GK
    {kMain, {0.88f, 0.92f}, {0.75f, 0.85f}, {}},           // CB
    {kMain, {0.88f, 0.9f}, {0.84f, 0.87f}, {}},            // LB
    {kMain, {0.88f, 0.9f}, {0.84f, 0.87f}, {}},            // RB
    {kMain, {0.94f, 0.98f}, {0.93f, 0.95f}, {}},           // LWB
    {kMain, {0.94f, 0.98f}, {0.93f, 0.95f}, {}},           // RWB
    {{0.94f, 0.96f}, kMain, {0.75f, 0.8f}, {}},            // CDM
    {{0.88f, 0.9f}, kMain, {0.88f, 0.9f}, {}},             // CM
    {{0.84f, 0.88f}, kMain, {0.84f, 0.9f}, {}},            // LM
    {{0.84f, 0.88f}, kMain, {0.84f, 0.9f}, {}},            // RM
    {{0.7f, 0.8f}, kMain, {0.93f, 0.97f}, {}},             // CAM
    {{0.8f, 0.85f}, {0.85f, 0.9f}, kMain, {0.9f, 0.99f}},  // LW
    {{0.8f, 0.85f}, {0.85f, 0.9f}, kMain, {0.9f, 0.99f}},  // RW
    {{0.73f, 0.8f}, {0.8f, 0.85f}, kMain, {0.98f, 1.05f}}, // CF
};

/// Height in centimetres (the end is not included), and the pace of a player of average build.
struct Build
{
    int heightFrom, heightEnd;
    float paceFrom, paceTo;
};
constexpr Build kBuilds[] = {
    {189, 194, 30, 35}, // GK
    {188, 194, 30, 35}, // CB
    {174, 190, 41, 46}, // LB
    {174, 190, 41, 46}, // RB
    {175, 189, 41, 46}, // LWB
    {175, 189, 41, 46}, // RWB
    {180, 194, 30, 35}, // CDM
    {177, 192, 30, 35}, // CM
    {172, 189, 41, 46}, // LM
    {172, 189, 41, 46}, // RM
    {172, 188, 35, 40}, // CAM
    {170, 189, 45, 49}, // LW
    {170, 189, 45, 49}, // RW
    {178, 194, 32, 42}, // CF
};

constexpr float kLeastSkill = 20;

std::uint8_t CrossingFor(PlayingPosition position)
{
    return static_cast<std::uint8_t>(Player::IsWidePosition(position) ? Random::Below(75, 90) : Random::Below(50, 70));
}
}

/// The skills of a position around a main skill; `mostInGoal` is what he may show as a goalkeeper.
static void ApplyProfile(Player& player, const Profile& profile, float main, float mostInGoal)
{
    player.SetGoalkeeping(Random::Real(kLeastSkill, std::min(main - 5, mostInGoal)));
    const auto skill = [main](const Range& share) { return share.from == 1 && share.to == 1 ? main : share.Of(main); };
    player.SetDefending(skill(profile.defending));
    const float midfielding = skill(profile.midfielding);
    player.SetMidfielding(midfielding);
    const float attacking =
        profile.attacking.IsSet() ? skill(profile.attacking) : main * kWingBackBalance - midfielding;
    player.SetAttacking(attacking);
    if (profile.finishing.IsSet())
        player.SetFinishing(profile.finishing.Of(attacking));
}

/// Goalkeepers are hardly footballers with the ball at their feet.
static void ApplyGoalkeeperProfile(Player& player, float goalkeeping)
{
    const auto outfield = [goalkeeping](float most) {
        return Random::Real(kLeastSkill, std::min(goalkeeping - 10, most));
    };
    player.SetGoalkeeping(goalkeeping);
    player.SetDefending(outfield(35));
    player.SetMidfielding(outfield(40));
    player.SetAttacking(outfield(30));
    player.SetFinishing(outfield(30));
    player.SetPace(outfield(70));
    player._crossing = Truncate<std::uint8_t>(Random::Real(kLeastSkill, std::min(goalkeeping - 5, 50.0f)));
}

/// Makes him a player of that position who will be about that good once he is grown. How far he is depends on his age;
/// lesser talents are nearer to their end.
void Player::SetPlayerPotentialRatingAndPosition(int targetPotential, PlayingPosition targetPos)
{
    if (!IsPosition(targetPos))
        return;
    const float potential = std::clamp(targetPotential, 45, 92);
    const float main = Random::Real(potential - 2, potential + 2);
    if (targetPos == GK)
        ApplyGoalkeeperProfile(*this, main);
    else
    {
        const Profile& profile = kNewPlayers[static_cast<int>(targetPos)];
        ApplyProfile(*this, profile, main, 30);
        SetPace(Random::Below(profile.paceFrom, profile.paceEnd));
        _crossing = CrossingFor(targetPos);
    }

    const float expected = 100 * GetExpectedGrowthPercent(GetGrowthMonth(), -1);
    const float ahead = potential > 80 ? 4 : potential > 70 ? 6 : 8;
    const int grown = std::clamp(Truncate(Random::Real(expected + ahead, expected + ahead + 14)), 40, 95);
    _baseLevel = 0;
    _cumulativeGrowth = grown / 100.0f;
    _position = GetBestPosition();
    _secondaryPosition = GetSecondaryPosition();
}

/// Lighter players are faster.
void Player::SetHeightWeightPaceForGeneratedPlayer()
{
    if (!IsPosition(_position))
        return;
    const Build& build = kBuilds[static_cast<int>(_position)];
    const int height = Random::Below(build.heightFrom, build.heightEnd);
    const int weight = Truncate(height / (Random::Real(215, 265) / 100));
    _height = static_cast<std::uint8_t>(height);
    _weight = static_cast<std::uint8_t>(weight);
    const float bodyMassIndex = 10'000.0f * weight / height / height;
    SetPace(Random::Real(build.paceFrom, build.paceTo) + 100 - weight / 2.0f - bodyMassIndex);
}

static bool IsOnTheLeft(PlayingPosition position)
{
    return position == LB || position == LWB || position == LM || position == LW;
}

/// Full-backs kick with the foot of their side; some wingers cut in from the other one.
Side DrawFoot(PlayingPosition position)
{
    const bool isWinger = position == LW || position == RW;
    const float luck = Random::Real(0, 1);
    if (IsOnTheLeft(position))
        return luck < (isWinger ? 0.4f : 0.15f) ? Side::RightPrefersLeft : Side::Left;
    if (Player::IsWidePosition(position))
        return luck < (isWinger ? 0.25f : 0.06f) ? Side::LeftPrefersRight : Side::Right;
    return luck < 0.19f   ? Side::Left
           : luck < 0.92f ? Side::Right
           : luck < 0.96f ? Side::LeftPrefersRight
                          : Side::RightPrefersLeft;
}

/// A record that nobody needs any more becomes a young free agent with a life of his own.
void Player::GenerateAsNewPlayer(int targetPotential, PlayingPosition targetPos, Country country, int age, int clubID)
{
    if (country == Country::RestOfWorld)
        country = CompetitionManager::GetRandomCountryForOtherCountriesClub(clubID);
    const Origin origin = Origin::Of(country, engine::Characters(_playerName, 1));
    _countryID = origin.nation;
    _dob = DateManager::gameDate.AddDays(-(Random::Below(50, 300) + 365 * age));
    _dominantFoot = DrawFoot(targetPos); // first, as it decides his flank
    SetPlayerPotentialRatingAndPosition(targetPotential, targetPos);
    SetHeightWeightPaceForGeneratedPlayer();

    _personality = static_cast<std::uint8_t>(Random::Below(30, 90));
    _behaviour = static_cast<std::uint8_t>(
        Random::Below(std::max<int>(_personality, 25) - 5, std::min<int>(_personality, 80) + 10));
    _aggression = Truncate<std::uint8_t>(Random::Real(20, std::min(_behaviour + 10, 90)));
    _preferredPlaystyle = static_cast<std::int8_t>(Random::Below(1, 5));
    _morale = Random::Below(70, 80);
    _moraleChange = 0;

    // The topmost bit of the face's seed marks a difficult character.
    const std::uint32_t face = AvatarSeed::GetRandomSeed(_countryID, age, StaffType::Max) & 0x7fffffff;
    _avatarID = static_cast<int>(face | (_personality < 50 ? 0x80000000 : 0));
    _playerName = Utils::GetRandomLetter() + origin.surname;

    // Nothing of the old career is left.
    SetWage(0);
    _clubID = Club::FREE_AGENT;
    _currentClub = nullptr;
    _lastClubID = 0;
    _totalMatchesPlayedForClub = 0;
    _transferState = 0;
    _listedValue = 0;
    _squadStatus = SquadStatus::None;
    _potentialScouted = _onInternationalDuty = _retiring = _wontRenew = _canRecallFromLoan = false;
    _injuryIndex = -1;
    _matchRating.fill(650);
    NewSeason();
    _seasonStatsHistorical.Reset();
    _careerStats.Reset();
}

/// He learns another position and stays about as good as he is; his skills are set for full growth.
void Player::RetrainForNewPosition(int targetRating, PlayingPosition targetPos)
{
    if (!IsPosition(targetPos))
        return;
    const float main = std::min(targetRating * 1.02f / GetCurrentGrowth(), 95.0f);
    if (targetPos == GK)
    {
        SetGoalkeeping(Random::Real(main - 2, main + 2));
        const auto outfield = [main] { return Random::Real(kLeastSkill, std::min(main - 5, 30.0f)); };
        SetDefending(outfield());
        SetMidfielding(outfield());
        SetAttacking(outfield());
        _crossing = Truncate<std::uint8_t>(Random::Real(kLeastSkill, std::min(main - 5, 60.0f)));
    }
    else
    {
        ApplyProfile(*this, kRetrained[static_cast<int>(targetPos)], main, 35);
        _crossing = CrossingFor(targetPos);
    }
    if (IsWidePosition(targetPos))
        LearnTheFlank(targetPos);

    _position = GetBestPosition();
    _secondaryPosition = GetSecondaryPosition();
}

/// Flanks need pace. Whichever foot he was born with, he comes to prefer that of his side.
void Player::LearnTheFlank(PlayingPosition targetPos)
{
    SetPace(Random::Real(1.05f * GetPace(), 1.1f * GetPace()));
    if (GetPace() < 70)
        SetPace(GetPace() + 7);
    const bool isLeftFooted = IsLeftFooted(*this);
    if (IsOnTheLeft(targetPos))
        _dominantFoot = isLeftFooted ? Side::Left : Side::RightPrefersLeft;
    else
        _dominantFoot = isLeftFooted ? Side::LeftPrefersRight : Side::Right;
}

/// A look ahead on a copy; he himself stays as he is.
int Player::GetRetrainForNewPositionExactRating(int targetRating, PlayingPosition targetPos,
                                                PlayingPosition& actualPos) const
{
    Player retrained = *this;
    retrained.RetrainForNewPosition(targetRating, targetPos);
    actualPos = retrained._position;
    return retrained.GetRoundedOverallRating();
}
