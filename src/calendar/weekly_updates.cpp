#include "calendar/day_part.h"
#include "calendar/game_controller.h"
#include "goals/achievement_manager.h"
#include "goals/awards/awards_ceremony.h"
#include "goals/awards/season_awards.h"
#include "goals/rewards/season_rewards.h"
#include "goals/targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

namespace
{
bool IsIn(Date today, int month, int firstDay, int lastDay)
{
    return today.Month() == month && today.Day() >= firstDay && today.Day() <= lastDay;
}

void RemindOfLoanWatch(const Club& club, bool runsFootball)
{
    if (club._squadController->GetNumLoanedPlayers() == 0)
        return;
    if (Staff* speaker = runsFootball ? club.GetAssistantManager() : club.GetStaffMember(StaffType::Manager))
        TickerTapeList::NewMessage(speaker, TickerTapePanelType::LoanWatch, "", "ButtonOkay");
}

/// Before and in the middle of a season a computer manager asks himself whether his tactics are right.
void CheckTactics(Club& club, Date today)
{
    const bool runsFootball = IsFootballRole(User().userRole);
    if (IsIn(today, June, 24, 30) && today.Year() > DateManager::startYear)
    {
        if (!runsFootball)
            club.CheckManagersTacticsStartOfSeason();
    }
    else if (IsIn(today, January, 1, 7))
    {
        if (!runsFootball)
            club.CheckManagersTacticsMidSeason();
    }
    else if (IsIn(today, August, 8, 14))
        RemindOfLoanWatch(club, runsFootball);
}
}

void GameController::ProcessWeek(Date today)
{
    RunPart([&] { CheckForStaffAndPlayerRumours(today); });
    ForEachClub([](Club& club) { club.WeeklyUpdate(); });
    if (IsIn(today, June, 12, 18))
        ForEachClub([](Club& club) { club._squadController->ExtendTopPlayerDeals(); });
    if (MyClub())
        RunPart([&] { CheckTactics(*MyClub(), today); });
}

/// On the last Wednesdays the season's rewards and its best eleven are settled.
void GameController::ProcessEndOfSeasonWednesday(Date today)
{
    if (today == SeasonRewards::GetDay(today.Year()))
    {
        SeasonRewards::SetPending();
        if (SeasonRewards::endSeasonRewardsPending && DateManager::IsFinalSeasonOfCareerMode())
            AchievementManager::UnlockAchievement(AchievementManager::Achievement::ReachTheEndOfCareerMode);
    }
    if (IsIn(today, May, 21, 27))
        CalculateTeamOfTheSeason(MyClub());
}

/// On the Thursday before the season ends its awards are given; in July the club looks at the wages for the new one.
void GameController::ProcessSeasonAwards(Date today)
{
    if (!MyClub())
        return;
    const Date tomorrow = today.AddDays(1);
    if (today.Weekday() == Thursday && (IsIn(tomorrow, May, 31, 31) || IsIn(tomorrow, June, 1, 6)))
    {
        if (MyClub()->_currentLeague)
            SeasonAwards::GetBestOfLeagueWinners(*MyClub()->_currentLeague);
        AwardsCeremony::SetAwardsPending();
        haltAdvancement = true;
    }
    if (IsIn(today, July, 2, 2) && today.Year() > DateManager::startYear)
        MyClub()->_squadController->CheckPlayerWages();
}
