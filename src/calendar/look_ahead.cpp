#include "calendar/diary/diary_manager.h"
#include "calendar/game_controller.h"
#include "career/jobs/job_application.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/summer_review.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

namespace
{
constexpr int kDaysForMatchPreparation = 2; // the user stops here to prepare his next match
constexpr int kDaysToPrediction = 3;
constexpr int kDaysToPreparationAdvice = 4;
constexpr int kDiaryDaysAhead = 8;
constexpr int kJuneDiaryDay = 23;

/// Next month's diary is made eight days before this month ends; July's when the season's fixtures are settled.
bool IsDiaryDay(Date today)
{
    const int day =
        today.Month() == June ? kJuneDiaryDay : Date::DaysInMonth(today.Year(), today.Month()) - kDiaryDaysAhead;
    return today.Day() == day;
}

bool IsLastDayToFillAPost(Date day)
{
    for (int role = 0; role < static_cast<int>(StaffType::Max); ++role)
        if (StaffTransferMarket::LastDayToFill(static_cast<StaffType>(role)) == day)
            return true;
    return false;
}

/// First those of staff, then the players'.
bool DoContractsEnd(Date day) { return day.Month() == June && (day.Day() == kStaffReviewDay || day.Day() == 30); }

/// The letters and talks name these as the last days on which he can still act, so the user stands on each of them.
bool IsLastChance(Date day)
{
    return day == TransferMarket::GetSummerWindowEndDate() || day == TransferMarket::GetWinterWindowEndDate() ||
           DoContractsEnd(day) ||
           (User().userMessageData.DaysOverTransferBudget > 0 && day == GetLastDayOverBudget()) ||
           IsLastDayToFillAPost(day);
}

/// Before the first league match the papers expect the clubs to finish in the order of their ratings.
void PrintPrediction(const Club& club)
{
    std::vector<Club*> table = club._currentLeague->GetLeagueTable();
    std::ranges::stable_sort(table, std::greater(), &Club::GetClubRating);
    const auto place = std::ranges::find(table, &club);
    Newspaper::SetPendingNewspaper(NewsPaperHeadline::Prediction, club._clubID, "",
                                   place == table.end() ? -1 : static_cast<int>(place - table.begin()) + 1, -1, 1);
}
}

void GameController::LookAhead(Date today)
{
    AskForTrainingTimes(today);
    if (IsDiaryDay(today))
    {
        FixtureManager::CheckNextMonthsFixturesForSundayClashes(today);
        User().diary.SetupNextMonthsDiary(today);
    }
    if (today.Month() == June && today.Day() == 25 && MyClub() && User().userRole == UserRole::Chairman)
        TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::AdvisorBudgetDeadline, "", "ButtonOkay");
    if (MyClub() && IsLastChance(today.AddDays(1)))
        haltAdvancement = true;
    if (MyClub())
        LookAtNextMatch(today);
    else if (JobApplication::AreBoardsSeeingAnybody())
        haltAdvancement = true; // these few days of the year are his best chance
}

void GameController::AskForTrainingTimes(Date today)
{
    if (today.Month() != May || today.Day() != 25 || !MyClub() || !IsFootballRole(User().userRole) ||
        DateManager::IsFinalSeasonOfCareerMode())
        return;
    Staff* speaker = MyClub()->GetAssistantManager();
    if (!speaker)
        speaker = MyClub()->GetStaffMember(StaffType::HeadCoach);
    if (speaker)
        TickerTapeList::NewMessage(speaker, TickerTapePanelType::TrainingTimeSet, "", "ButtonOkay");
}

void GameController::LookAtNextMatch(Date today)
{
    const Fixture* next = FixtureManager::GetNextFixtureForClub(MyClub());
    if (!next)
        return;
    const int daysAway = next->_matchDate - today;
    const bool runsFootball = IsFootballRole(User().userRole);
    if (runsFootball && daysAway == kDaysForMatchPreparation && !User().userMessageData.managerTookTodaysTraining)
        haltAdvancement = true;

    if (!MyClub()->_currentLeague || MyClub()->_leagueInfo.played > 0 || next->_fixtureType != FixtureType::League)
        return;
    if (daysAway == kDaysToPrediction)
        PrintPrediction(*MyClub());
    else if (daysAway == kDaysToPreparationAdvice && today.Year() == DateManager::startYear && runsFootball)
        if (Staff* assistant = MyClub()->GetAssistantManager())
            TickerTapeList::NewMessage(assistant, TickerTapePanelType::MatchPrepExp, "ButtonOkay", "PreparationTitle");
}
