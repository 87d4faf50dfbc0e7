#include "calendar/day_part.h"
#include "calendar/game_controller.h"
#include "career/season_books.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/text/terms.h"
#include "finance/accounts/tv_money.h"
#include "finance/fanbase_campaign_controller.h"
#include "messages/mail_manager.h"
#include "messages/newspaper.h"
#include "messages/ticker_tape_list.h"
#include "show/career.h"
#include "show/hub.h"
#include "show/notices.h"
#include "squad/overview/squad_summary.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

using engine::NextFrame;

namespace
{
constexpr double kPauseBeforeFirstDay = 0.3;
constexpr std::size_t kClubsPaidEachFrame = 100;

/// From 1 to 23 June nobody plays.
bool ArePlayersOnHoliday(Date today) { return today.Month() == June && today.Day() < 24; }

/// The weekly processing day of this week closes the season's books.
bool IsLastWeekOfSeason(Date today) { return today >= Date(today.Year(), 5, 31) && today < Date(today.Year(), 6, 7); }

bool IsWeekBeforeLast(Date today) { return today.Month() == May && today.Day() >= 24 && today.Day() <= 30; }

void GiveUpSaving()
{
    DataManager& data = *DataManager::Instance();
    data.seasonChangeUnfinished = true;
    data.notice = engine::Terms::Get("SeasonChangeFailed");
    Show::Notification(engine::Terms::Get("SeasonChangeFailedTitle"), data.notice, true);
}
}

engine::Routine GameController::AdvancementProcess()
{
    StartAdvance();
    try
    {
        co_await PassDays();
    }
    catch (...)
    {
        engine::LogCaught("the day loop"); // the user can go on: the next advance takes this day up again
    }
    RunPart([&] { LookForTodaysMatch(); });
    haltAdvancement = false; // last, as the other matches of that day may ask for a halt, too
    StopAdvance();
}

/// Ends when something needs the user. A halt takes effect when the day is over; only a match of his own leaves the day
/// unfinished, and the next advance goes on with the same date.
engine::Routine GameController::PassDays()
{
    co_await engine::Seconds(kPauseBeforeFirstDay);
    do
    {
        const Date today = DateManager::gameDate;
        saveAtEndOfDay = false;
        if (!ArePlayersOnHoliday(today))
        {
            co_await ProcessMatches(today);
            if (matchDay)
                co_return;
            co_await ProcessTeamFitness(today); // last, as a day that waits for the user's match begins twice
        }

        RunPart([&] { CompetitionManager::CheckInternationalSchedule(today); });
        RunPart([&] { ProcessSeasonDates(today); });
        if (IsFirstDayOfSeason(today))
            co_await PrepareNewSeasonIfOver();
        co_await NextFrame();

        const bool isWeeklyDay = DateManager::IsWeeklyProcessDay();
        RunPart([&] { ProcessStaffMarket(today); });
        co_await NextFrame();

        RunPart([&] { LookAhead(today); });
        if (today.AddDays(1).Day() == 1)
        {
            ProcessMonthEnd(today);
            co_await NextFrame();
        }
        RunPart([&] { ProcessSeasonAwards(today); });

        if (isWeeklyDay)
        {
            if (IsWeekBeforeLast(today))
            {
                RunPart([&] { PreventRelegationFromBottomLeague(); }); // it changes the places that are paid for
                co_await AwardFinalTvMoney();
            }
            if (IsLastWeekOfSeason(today))
            {
                co_await FinishSeason();
                // Who is out of work goes on to the jobs of the new season, with its divisions, targets and budgets.
                haltAdvancement = MyClub() || careerEnded;
                continue;
            }
            ProcessWeek(today);
            StartRoutine(CheckAllLastWeeksFixturesArePlayed(today));
        }
        else if (today.Weekday() == Wednesday)
            RunPart([&] { ProcessEndOfSeasonWednesday(today); });

        ProcessDailyUpdates(today);
        RunPart([&] { ProcessTransferWindows(today); });
        RunPart(ReviewUsersSquad); // whatever the market's plans have made of it
        RunPart([&] { User().campaignController.DailyUpdate(MyClub()); });
        co_await AdvanceDate();

        if (saveAtEndOfDay || (DateManager::gameDate.Month() == July && DateManager::gameDate.Day() == 1))
            co_await SaveAndWait();
    } while (!haltAdvancement);
}

engine::Routine GameController::PrepareNewSeasonIfOver()
{
    haltAdvancement = true;
    if (!FixtureManager::GetFixturesFromDate(DateManager::gameDate).empty())
    {
        engine::Log::Error("There are matches after the season's end, so no new season begins");
        GiveUpSaving();
        co_return;
    }
    Show::NavButtons(false);
    co_await CheckAllSeasonsFixturesArePlayed();
    SeasonFinished.Raise();
    co_await ChangeSeason(&GameController::PrepareNewSeason);
    Show::NavButtons(true);

    const std::vector<Player*>& players = DataManager::Instance()->Players;
    engine::Log::Info("Total Players: {}", players.size());
    engine::Log::Info("Available Players after recycling: {}",
                      std::ranges::count_if(players, [](const Player* player) { return player->_clubID > 0; }));
    co_await NextFrame();
}

/// One half of the change of season. An error in it leaves a world between two seasons, which is never saved.
engine::Routine GameController::ChangeSeason(engine::Routine (GameController::*half)())
{
    DataManager& data = *DataManager::Instance();
    const bool wasBroken = std::exchange(data.seasonChangeUnfinished, true);
    const std::int64_t failedBefore = s_failedParts;
    _todaysFixture = nullptr; // the old season's fixtures are dropped
    try
    {
        co_await (this->*half)();
    }
    catch (...)
    {
        engine::LogCaught("the change of season");
        ++s_failedParts;
    }
    if (s_failedParts != failedBefore)
        GiveUpSaving();
    else
        data.seasonChangeUnfinished = wasBroken;
}

engine::Routine GameController::FinishSeason()
{
    if (DateManager::IsFinalSeasonOfCareerMode())
    {
        EndCareer();
        co_return;
    }
    co_await ChangeSeason(&GameController::EndOfSeason);
    co_await SaveAndWait();
}

void GameController::EndCareer()
{
    careerEnded = true;
    DataManager::Instance()->seasonChangeUnfinished = true; // no season follows
    SeasonFinished.Raise();
    MailManager::ClearMail(true);
    TickerTapeList::StartNewJob();
    Newspaper::ClearNewspaperHeadlines();
    SeasonBooks::Close();
    CompetitionManager::CreditChampions(); // nobody goes up or down any more: the last tables stand
    Show::MyProfile(true);
}

engine::Routine GameController::AwardFinalTvMoney()
{
    int numberRetrained = 0;
    const std::vector<Club*>& clubs = DataManager::Instance()->Clubs;
    for (std::size_t i = 0; i < clubs.size(); ++i)
    {
        Club& club = *clubs[i];
        RunPart([&] {
            ::AwardFinalTvMoney(club);
            if (&club != MyClub())
                numberRetrained += club._staffController->RefreshStaffInLongTermRoleDifferentThanPreferred();
        });
        if (i % kClubsPaidEachFrame == 0)
            co_await NextFrame();
    }
    engine::Log::Info("{} staff retrained via RefreshStaffInLongTermRoleDifferentThanPreferred", numberRetrained);
}

engine::Routine GameController::SaveAndWait()
{
    if (!DataManager::Instance()->CanBeSaved()) // the user has been told
        co_return;
    Show::NotifiedSave();
    while (Show::WaitingForNotifiedSave())
        co_await NextFrame();
}
