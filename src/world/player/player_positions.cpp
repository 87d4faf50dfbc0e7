#include "engine/core/enum_names.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "match/formation_manager.h"
#include "world/records/player.h"

#include <algorithm>

using enum PlayingPosition;

namespace
{
constexpr int kPositions = static_cast<int>(Count);

/// Points a player loses out of his natural position (row) at a place on the pitch (column), by the order of positions.
constexpr float kOutOfPosition[kPositions][kPositions] = {
    {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0},                        // GK
    {-2, 0, -2.5, -2.5, -5, -5, -1, -2, -5, -5, -5, -4, -4, -4},       // CB
    {-2, -5, 0, -2, -1, -3, -4, -4, -2, -2, -4, -4, -4, -4},           // LB
    {-2, -5, -2, 0, -3, -1, -4, -4, -2, -2, -4, -4, -4, -4},           // RB
    {-2, -4, -0.5, -2, 0, -1, -5, -4, -0.5, -1.5, -4, -2, -3, -4},     // LWB
    {-2, -4, -2, -0.5, -1, 0, -5, -4, -1.5, -0.5, -4, -3, -2, -4},     // RWB
    {-3, -2, -4, -4, -5, -5, 0, -0.5, -5, -5, -4, -5, -5, -4},         // CDM
    {-2, -4, -4, -4, -4, -4, -0.5, 0, -3, -3, -2, -4, -4, -4},         // CM
    {-2, -5, -2, -2.5, -0.5, -1.5, -4, -3, 0, -2, -2.5, -0.5, -2, -4}, // LM
    {-2, -5, -2.5, -2, -1.5, -0.5, -4, -3, -2, 0, -2.5, -2, -0.5, -4}, // RM
    {-2, -5, -4, -4, -4, -4, -4, -2, -3, -3, 0, -3, -3, -2.5},         // CAM
    {-4, -5, -4, -4, -4, -4, -4, -4, -1, -4, -1, 0, -1, -2},           // LW
    {-2, -5, -4, -4, -4, -4, -4, -4, -4, -1, -1, -1, 0, -2},           // RW
    {-2, -4, -4, -4, -4, -4, -4, -4, -4, -4, -1, -2, -2, 0},           // CF
};

enum class Foot { Either, Left, Right };

/// Moves that come easily, to a flank only with the foot for it.
struct EasyMove
{
    PlayingPosition from, to;
    Foot foot;
    float boost;
};
constexpr EasyMove kEasyMoves[] = {
    {CB, RB, Foot::Right, 1.02f},   {CB, LB, Foot::Left, 1.02f},    {CDM, CB, Foot::Either, 1.05f},
    {LW, CAM, Foot::Either, 1.12f}, {RW, CAM, Foot::Either, 1.12f}, {CF, RW, Foot::Right, 1.02f},
    {CF, LW, Foot::Left, 1.02f},
};

struct PositionTexts
{
    PlayerRole role;
    const char* shortName;
};
constexpr PositionTexts kTexts[] = {
    {PlayerRole::GoalKeeper, "GoalkeeperShort"},
    {PlayerRole::Defender, "CenterBackShort"},
    {PlayerRole::Defender, "LeftBackShort"},
    {PlayerRole::Defender, "RightBackShort"},
    {PlayerRole::Defender, "LeftWBackShort"},
    {PlayerRole::Defender, "RightWBackShort"},
    {PlayerRole::Midfielder, "CenterDefensiveMidfieldShort"},
    {PlayerRole::Midfielder, "CenterMidfieldShort"},
    {PlayerRole::Midfielder, "LeftMidShort"},
    {PlayerRole::Midfielder, "RightMidShort"},
    {PlayerRole::Midfielder, "CenterAttackingMidfieldShort"},
    {PlayerRole::Forward, "LeftWingShort"},
    {PlayerRole::Forward, "RightWingShort"},
    {PlayerRole::Forward, "CenterForwardShort"},
};

bool PrefersRight(Side foot) { return foot == Side::Right || foot == Side::LeftPrefersRight; }

/// The same job on the side of the better foot.
PlayingPosition OnSideOfFoot(PlayingPosition left, Side foot)
{
    return PrefersRight(foot) ? static_cast<PlayingPosition>(static_cast<int>(left) + 1) : left;
}

std::string NoRole()
{
    engine::Log::Error("Player has no valid role");
    return {};
}
}

bool Player::IsWidePosition(PlayingPosition position)
{
    return (position >= LB && position <= RWB) || position == LM || position == RM || position == LW || position == RW;
}

float Player::PositionalModifier(PitchCoord location) const
{
    return PositionalModifier(FormationManager::GetPosForPitchCoord(location));
}

float Player::PositionalModifier(PlayingPosition position) const
{
    constexpr float kLost = -4;
    if (_position == GK)
        return 0;
    return IsPosition(position) && IsPosition(_position)
               ? kOutOfPosition[static_cast<int>(_position)][static_cast<int>(position)]
               : kLost;
}

float Player::GetBoostForPositionalChange(PlayingPosition oldPos, PlayingPosition newPos, Side dominantFoot)
{
    const Foot foot = PrefersRight(dominantFoot) ? Foot::Right : Foot::Left;
    for (const EasyMove& move : kEasyMoves)
        if (move.from == oldPos && move.to == newPos && (move.foot == Foot::Either || move.foot == foot))
            return move.boost;
    return 1;
}

/// The position that his strengths suggest: his best line, and a flank when he can cross.
PlayingPosition Player::GetBestPosition() const
{
    const float keeping = GetGoalkeeping(), defending = GetDefending();
    const float midfielding = GetMidfielding(), attacking = GetAttacking();
    const bool wide = _crossing >= 75;

    if (keeping > attacking && keeping > midfielding && keeping > defending)
        return GK;
    if (defending > attacking && defending > midfielding)
    {
        const bool joinsAttacks = (attacking + midfielding) / 2 > 0.92f * defending;
        return wide ? OnSideOfFoot(joinsAttacks ? LWB : LB, _dominantFoot) : CB;
    }
    if (midfielding > attacking)
    {
        if (wide)
            return OnSideOfFoot(LM, _dominantFoot);
        if (attacking > 1.06f * defending)
            return CAM;
        return defending > 1.06f * attacking ? CDM : CM;
    }
    return wide ? OnSideOfFoot(LW, _dominantFoot) : CF;
}

/// The other position that he plays nearly as well, or Count.
PlayingPosition Player::GetSecondaryPosition()
{
    UpdateOverallRating();
    PlayingPosition best = Count;
    float bestRating = 0;
    for (int i = 0; i < kPositions; ++i)
    {
        const auto position = static_cast<PlayingPosition>(i);
        const float rating = position == _position ? 0 : GetRatingForPosition(position);
        if (rating > bestRating)
        {
            best = position;
            bestRating = rating;
        }
    }
    return bestRating > 0.96f * _overall - 1 ? best : Count;
}

/// The four positions that he could learn best. Goalkeepers stay in goal.
void Player::GetPotentialPositions(std::vector<PlayingPosition>& options, std::vector<int>& optionRatings) const
{
    constexpr std::size_t kOptions = 4;
    options.clear();
    optionRatings.clear();
    if (_position == GK)
        return;

    std::vector<std::pair<float, PlayingPosition>> rated;
    for (int i = 0; i < kPositions; ++i)
        if (const auto position = static_cast<PlayingPosition>(i); position != _position)
            rated.emplace_back(GetRatingForPosition(position), position);
    std::ranges::stable_sort(rated, std::greater(), &std::pair<float, PlayingPosition>::first);
    rated.resize(std::min(rated.size(), kOptions));
    for (const auto& [rating, position] : rated)
    {
        options.push_back(position);
        optionRatings.push_back(engine::Truncate(rating));
    }
}

bool Player::IsSuitableForRole(PlayingPosition position, bool includeSecondaryPosition) const
{
    return position == Count || position == _position || (includeSecondaryPosition && position == _secondaryPosition);
}

bool Player::IsSuitableForRoles(const std::vector<PlayingPosition>& positions) const
{
    return std::ranges::any_of(positions,
                               [this](PlayingPosition position) { return IsSuitableForRole(position, false); });
}

PlayerRole Player::GetRole(PlayingPosition position)
{
    return IsPosition(position) ? kTexts[static_cast<int>(position)].role : PlayerRole::Forward;
}

std::string Player::GetRoleString(PlayingPosition position)
{
    constexpr const char* kLines[] = {"POSGK", "POSDEF", "POSMID", "POSFOR"};
    return IsPosition(position) ? engine::Terms::Get(kLines[static_cast<int>(GetRole(position))]) : NoRole();
}

std::string Player::GetExactRoleString(PlayingPosition position)
{
    return IsPosition(position) ? engine::Terms::Get(kTexts[static_cast<int>(position)].shortName) : NoRole();
}

std::string Player::GetPositionName(PlayingPosition position)
{
    return engine::Terms::Get(fmt::format("PositionName{}", engine::NameOf(position)));
}

std::string Player::GetSquadStatusString() const
{
    if (IsAcademyPlayer())
        return engine::Terms::Get("Youth Player");
    switch (_squadStatus)
    {
    case SquadStatus::FirstString:
        return engine::Terms::Get("First_String");
    case SquadStatus::SecondString:
    case SquadStatus::Reserves:
        return engine::Terms::Get("Reserves");
    case SquadStatus::Prospects:
        return engine::Terms::Get("Prospect");
    case SquadStatus::Surplus:
        return engine::Terms::Get("Surplus");
    default:
        return engine::Terms::Get("NoSquadRole");
    }
}

/// Scouts still see something to report in a young player, or in one who is short of his potential.
bool Player::CanGetPotentialReport() const
{
    return GetAge() < 23 || (GetAge() < 26 && _overall < 0.94f * GetPotential());
}
