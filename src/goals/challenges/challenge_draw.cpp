#include "engine/core/random.h"
#include "goals/weekly_targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
Date MondayAfter(Date day) { return OnOrAfter(day.AddDays(1), Monday); }

/// Only what the user's role and club let him do, and no agent in his first season, or for who has one.
bool IsWithinReach(WeeklyTargetType kind)
{
    switch (kind)
    {
    case WeeklyTargetType::HireAgent:
        return User().GetAgent() < Utils::GetDefaultAgent() &&
               DateManager::gameDate >= Date(DateManager::startYear + 1, 5, 1);
    case WeeklyTargetType::PositiveTeamTalk:
        return IsFootballRole(User().userRole);
    case WeeklyTargetType::BoostPlayersAttribute: // courses for one skill are a director's or chairman's business
    case WeeklyTargetType::StartFanbaseCampaign:
        return !IsFootballRole(User().userRole);
    case WeeklyTargetType::WatchU23Match:
        return MyClub() && MyClub()->GetStaffMember(StaffType::U23Manager);
    default:
        return true;
    }
}
}

void WeeklyTargetsController::AdvanceDay()
{
    if (primaryTargetMatchesRemaining == 0)
    {
        if (DateManager::gameDate != kFirstDay)
            return;
        GenerateNewPrimaryTarget(true);
        GenerateNewWeeklyTargets();
        return;
    }
    if (primaryTargetMatchesRemaining < 0 && ++primaryTargetMatchesRemaining == 0)
        GenerateNewPrimaryTarget(true);
    CheckForChallengeExpirationAndGeneration();
}

/// A clock that was set back must not make the user wait for more than a week.
void WeeklyTargetsController::CheckForChallengeExpirationAndGeneration()
{
    if (DateManager::gameDate <= kFirstDay)
        return;
    const Date today = deviceClock().date;
    if (today >= targetsExpiryDate)
        GenerateNewWeeklyTargets();
    else
        targetsExpiryDate = std::min(targetsExpiryDate, MondayAfter(today));
}

/// Never of the same kind as the last.
void WeeklyTargetsController::GenerateNewPrimaryTarget(bool resetTarget)
{
    using enum PrimaryTargetType;
    std::vector kinds{EarnPoints, ScoreGoals, GoStreak, CleanSheets};
    std::erase(kinds, primaryTarget.targetType);
    const PrimaryTargetType kind = engine::Random::AnyOf(kinds);
    primaryTarget = PrimaryTarget::After(RecordOf(kind), kind);
    RecordOf(kind).TargetSet(primaryTarget.targetValue);
    primaryTargetMatchesRemaining = primarytargetMatches;

    if (resetTarget)
    {
        TickerTapeList::ClearPendingTickerTapeWithParam(TickerTapePanelType::PrimaryTargetAchieved, -1);
        if (Club* club = MyClub())
            TickerTapeList::NewMessage(club, TickerTapePanelType::NewPrimaryTarget, "ButtonOkay", "SeeChallenges");
    }
    AnnounceNewChallenges();
}

/// What is unfinished has failed, and what is unclaimed is lost.
void WeeklyTargetsController::GenerateNewWeeklyTargets()
{
    for (const WeeklyTarget& challenge : weeklyTargets)
        if (challenge.IsRunning())
            RecordOf(challenge.targetType).TargetFailed();
    std::vector<WeeklyTargetType> pool = GetPotentialWeeklyTargets();
    for (int slot = 0; slot < weeklyTargetSlots; ++slot)
        SetupNewWeeklyTarget(slot, pool);
    targetsExpiryDate = MondayAfter(deviceClock().date);
    AnnounceNewChallenges();
}

std::vector<WeeklyTargetType> WeeklyTargetsController::GetPotentialWeeklyTargets() const
{
    std::vector<WeeklyTargetType> pool;
    for (int i = 0; i < static_cast<int>(WeeklyTargetType::Max); ++i)
    {
        const auto kind = static_cast<WeeklyTargetType>(i);
        if (IsWithinReach(kind) && std::ranges::count(weeklyTargets, kind, &WeeklyTarget::targetType) == 0)
            pool.push_back(kind);
    }
    return pool;
}

void WeeklyTargetsController::SetupNewWeeklyTarget(int slot, std::vector<WeeklyTargetType>& pool)
{
    const WeeklyTargetType kind = engine::Random::AnyOf(pool);
    std::erase(pool, kind);
    weeklyTargets.at(slot) = WeeklyTarget::After(RecordOf(kind), kind);
    RecordOf(kind).TargetSet(weeklyTargets[slot].targetValue);
}

/// What it replaces hasn't failed.
void WeeklyTargetsController::RerollWeeklyTarget(int targetIdx)
{
    std::vector<WeeklyTargetType> pool = GetPotentialWeeklyTargets();
    SetupNewWeeklyTarget(targetIdx, pool);
    AnnounceNewChallenges();
}

void WeeklyTargetsController::RerollTargets(bool weeklyOnly)
{
    for (int slot = 0; slot < weeklyTargetSlots; ++slot)
        if (!weeklyTargets[slot].completed)
            RerollWeeklyTarget(slot);
    if (!weeklyOnly)
        RerollPrimaryTarget();
}

void WeeklyTargetsController::AnnounceNewChallenges()
{
    highlightNewChallenges = true;
    TargetsUpdated.Raise();
}
