#include "engine/core/numbers.h"
#include "match/formation_manager.h"
#include "match/match_squad.h"
#include "squad/development/play_styles.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
/// A part of the side: how much a row of the pitch belongs to it, and the skill that it lives on.
struct Unit
{
    float (*weight)(int row);
    float (Player::*skill)(bool withMods, float matchMod) const;
};
constexpr Unit kDefence{Player::GetDefenseWeighting, &Player::GetDefense};
constexpr Unit kMidfield{Player::GetMidfieldWeighting, &Player::GetPossession};
constexpr Unit kAttack{Player::GetAttackWeighting, &Player::GetAttacking};

/// An empty slot keeps its weight: ten men rate lower than eleven.
template <class... Tactic>
float RateUnit(const MatchSquad& side, const Unit& unit, Tactic... tactic)
{
    float total = 0, weights = 0;
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
    {
        const float weight = unit.weight(FormationManager::GetPositionOrigin(side._formation, slot, tactic...).y);
        weights += weight;
        if (const Player* player = side._activePlayers[slot])
            total += weight * (player->*unit.skill)(true, 1);
    }
    return total / weights;
}

template <class Tactic>
float RateOnce(const MatchSquad& side, const Unit& unit, Tactic tactic, float& cached)
{
    if (!side._initialised)
        return 0;
    if (cached < 0)
        cached = RateUnit(side, unit, tactic);
    return cached;
}

/// The mean over all eleven slots.
float PerSlot(const MatchSquad& side, float Player::*value)
{
    float sum = 0;
    for (const Player* player : side._activePlayers)
        if (player)
            sum += player->*value;
    return sum / MatchSquad::kSlots;
}

/// Who counts how much at the user's club, in thirtieths: with one assistant, and with two.
struct StaffWeights
{
    int manager, assistant, secondAssistant, coach;
};
constexpr StaffWeights kUserInDugout[] = {{4, 14, 0, 12}, {3, 10, 9, 9}};
constexpr StaffWeights kManagerOverruled[] = {{13, 9, 0, 6}, {14, 5, 5, 5}};
constexpr StaffWeights kManagerTrusted[] = {{15, 9, 0, 6}, {15, 5, 5, 6}};

/// The game leans towards a user of little name, most in his first matches, and against one who keeps winning.
float HelpForUser()
{
    const RUDUser& user = User();
    const float rating = user.GetRating();
    float help = (65 - rating) / 40;

    int result = 0, furtherWins = 0;
    user.userMessageData.GetCurrentStreak(result, furtherWins);
    if (result == 1)
        help += 0.5f * std::min(0, 3 - std::min(furtherWins, 10));

    if (rating >= 55 || DateManager::gameDate.Year() != DateManager::startYear)
        return help;
    int played = user._currentClubRecords ? user._currentClubRecords->_played : 0;
    for (const ClubRecord& spell : user._playerClubRecords)
        played += spell._played;
    return help + std::max(0.0f, user.playingAnyClubMode ? (20 - played) * 0.04f : (40 - played) * 0.06f);
}
}

float MatchSquad::GetDefensiveRating()
{
    return RateOnce(*this, kDefence, _defenseTactic, cachedDefenseRatingWithModsAndMentality);
}

float MatchSquad::GetMidRating()
{
    return RateOnce(*this, kMidfield, _mentality, cachedMidfieldRatingWithModsAndMentality);
}

float MatchSquad::GetAttackRating()
{
    return RateOnce(*this, kAttack, _mentality, cachedAttackRatingWithModsAndMentality);
}

float MatchSquad::GetRatingWithoutTactics() const
{
    return _initialised ? RateUnit(*this, kDefence) + RateUnit(*this, kMidfield) + RateUnit(*this, kAttack) : 0;
}

float MatchSquad::GetTeamRating() { return (GetDefensiveRating() + GetMidRating() + GetAttackRating()) / 3; }

void MatchSquad::ClearCachedRatings()
{
    cachedDefenseRatingWithModsAndMentality = cachedMidfieldRatingWithModsAndMentality =
        cachedAttackRatingWithModsAndMentality = -1;
}

int MatchSquad::GetFitnessRating() const { return engine::Truncate(PerSlot(*this, &Player::_fitness)); }

/// Everybody who shares the manager's idea of football helps, everybody else hinders.
float MatchSquad::GetStyleRating() const
{
    if (!_manager)
        return 0;
    const PlayStyle style = _manager->GetPreferredPlaystyle();
    float rating = 0;
    for (const Staff* staff : {_assManager, _coach})
        if (staff)
            rating += staff->GetPreferredPlaystyle() == style ? 0.25f : -0.25f;
    for (const Player* player : _activePlayers)
        if (player)
            rating += Prefers(*player, style) ? 0.2f : -0.2f;
    return rating;
}

/// On the scale of the players' ratings. A computer club is as well coached as its manager is good.
float MatchSquad::GetStaffQuality() const
{
    if (!_manager || !_assManager || !_coach)
        return 0;
    if (!IsUsers())
        return 1.02f * _manager->GetRating() + 0.75f;

    const bool hasSecond = _assManager2 && _assManager2->_staffID != Staff::kCaretaker;
    const StaffWeights& weights = IsRunByUser()                             ? kUserInDugout[hasSecond]
                                  : User().ForceManagerToMatchYourPlayStyle ? kManagerOverruled[hasSecond]
                                                                            : kManagerTrusted[hasSecond];
    return (weights.manager * _manager->GetRating() + weights.assistant * _assManager->GetRating() +
            (hasSecond ? weights.secondAssistant * _assManager2->GetRating() : 0) +
            weights.coach * _coach->GetRating()) /
           30.0f;
}

/// Staff who are better than their players lift them, worse ones hold them back; great players need less coaching.
float MatchSquad::GetStaffMod()
{
    if (DebugManager::ForceStaffModToOne)
        return 1;
    if (_staffMod == 0)
    {
        constexpr float kGreat = 84;
        const float players = PerSlot(*this, &Player::_overall);
        float staff = GetStaffQuality();
        if (players > kGreat && staff < players)
            staff += (players - kGreat) / 2.5f;
        _staffMod = 1 + 0.005f * (GetStyleRating() + staff + 1 - players + (IsUsers() ? HelpForUser() : 0));
    }
    return std::clamp(_staffMod, staffModMin, staffModMax);
}

float MatchSquad::GetStaffModForFriendly() { return GetStaffMod() * (IsUsers() ? friendlyStaffModBoost : 1); }
