#pragma once

#include "engine/scene/node.h"
#include "world/my_club.h"
#include "world/of_career.h"
#include "world/records/country.h"
#include "world/records/record.h"
#include "world/user/user_role.h"

#include <functional>

class Club;
class Fixture;
class Mail;
class Player;
class RUDUser;

/// Moves the world through time, one day after the other, for as long as nothing needs the user.
class GameController : public engine::Component
{
public:
    static constexpr int maxPlayersFromTeamInTeamOfTheWeekAndSeason = 4;

    static GameController* Instance();
    static void Create();

    RUDUser* currentUser = nullptr;
    Fixture* _todaysFixture = nullptr;
    bool matchDay = false; // today's match of the user waits to be played
    static inline bool& saveAtEndOfDay = OfCareer(false);
    static inline bool& pauseMessagesWhileNewClubSetUp = OfCareer(false);
    static inline bool& lossForced = OfCareer(false); // the match that the user left is lost, and not yet saved as such

    static inline Event<> AdvanceFinished, ClubChanged;
    static inline Event<int> ProcessingStageChanged; // 1 to 5 while a new season is prepared
    /// The match, and whether it was played in full: others take their result from the clubs' ratings.
    static inline Event<const Fixture*, bool> MatchPlayed;
    /// The season is over, and so may be the career. Its tables stand until the new season's fixtures are made.
    static inline Event<> SeasonFinished;

    // calendar/game_controller.cpp
    void Initialise();
    Fixture* GetTodaysFixture() const { return _todaysFixture; }
    void SetTodaysU23Fixture(Fixture* fixture) { _todaysFixture = fixture; }
    bool IsMatchDay() const { return matchDay; }
    static bool HasCareerEnded() { return Instance() && Instance()->careerEnded; }
    bool IsAdvancing() const { return advancing; }
    /// The user wants to go on: to today's match, or from day to day until something needs him.
    void Advance();
    /// The running advance ends with the day that is being processed.
    void HaltAdvance();
    /// The calendar strip has shown the new day.
    void ResumeAdvance() { pauseAdvance = false; }
    static void DoSaveAtEndOfDay() { saveAtEndOfDay = true; }
    void StartAdvance();
    void StopAdvance();
    engine::Routine AdvanceDate();

    // What stands between the user and the next day: calendar/advance_gates.cpp
    enum class NextStep { Mail, Match, Days, EndOfCareer, LeftClub };
    NextStep GetNextStep() const;
    /// The user wants to go on, and first his affairs are looked into. What is then to be done is up to the caller.
    NextStep PassAdvanceGates();
    static Mail* GetMailHoldingUpAdvance();
    static void PerformEssentialStaffCheck();
    /// -1 without a club or a match.
    static int GetDaysToNextMatch();
    /// The day on which the user may take training himself, and has his players treated.
    bool IsEveOfMatch() const;
    static bool IsPreparingForMatch();

    // The day: calendar/day_loop.cpp; its matches: calendar/match_days.cpp
    engine::Routine AdvancementProcess();
    engine::Routine ProcessTeamFitness(Date date);
    engine::Routine ProcessMatches(Date date);
    engine::Routine CheckAllLastWeeksFixturesArePlayed(Date today);
    engine::Routine CheckAllSeasonsFixturesArePlayed();

    // The season: calendar/season_change.cpp
    engine::Routine EndOfSeason();
    engine::Routine PrepareNewSeason();
    void SeasonContractUpdates();
    void CheckAcademyForFirstTeamPlayers();
    void PreventRelegationFromBottomLeague();

    // Transfer windows: calendar/transfer_window_days.cpp
    void OpenTransferWindow(Date tomorrowDate);
    void WarnAboutClosingTransferWindow();
    void CloseTransferWindow();
    void CheckManagersThoughtsOnSummerWindow();
    void CheckManagersThoughtsOnWinterWindow();

    // Awards: calendar/monthly_awards.cpp, calendar/team_awards.cpp
    static void SendManagerOfTheMonthAndTopScorersEmails(Country forCountry, bool lastOfSeason);
    static void CalculateTeamOfTheWeek(Club* myClub);
    static void CalculateTeamOfTheSeason(Club* myClub);

    // The user's job: calendar/user_job.cpp
    void SetClub(Club* club, int term, UserRole userRole, bool anyClubMode = false);
    /// He looks for the same kind of work.
    void LeaveClub();
    void CheckForAgentJobOffers();

    // Rumours, television and loans: calendar/daily_news.cpp
    void CheckForStaffAndPlayerRumours(Date today);
    void CheckForTelevisedFixtureTomorrow(Date today);
    static void CheckForLoanRecalls(Date today);
    static void CheckOurLoanPlayersGameTime(Club* myClub);

protected:
    void Created() override;
    void Destroyed() override;

private:
    // calendar/day_loop.cpp
    engine::Routine PassDays();
    engine::Routine PrepareNewSeasonIfOver();
    engine::Routine ChangeSeason(engine::Routine (GameController::*half)());
    engine::Routine FinishSeason();
    engine::Routine AwardFinalTvMoney();
    engine::Routine SaveAndWait();
    void EndCareer();

    // calendar/match_days.cpp
    void LookForTodaysMatch();
    void PlayTodaysMatch();
    void PlayOrLeaveUsersMatch(Fixture& fixture);
    engine::Routine PlayMissedMatches(std::function<std::vector<Fixture*>()> findMatches, bool instantly);

    // The parts of a day, in the order in which the day loop runs them. Deadlines and the staff market:
    // calendar/season_dates.cpp; what lies ahead of the user: calendar/look_ahead.cpp
    void ProcessSeasonDates(Date today);
    void ProcessStaffMarket(Date today);
    void LookAhead(Date today);
    void AskForTrainingTimes(Date today);
    void LookAtNextMatch(Date today);
    void ProcessMonthEnd(Date today); // calendar/month_end.cpp
    void ProcessSeasonAwards(Date today);
    void ProcessWeek(Date today); // calendar/weekly_updates.cpp
    void ProcessEndOfSeasonWednesday(Date today);
    void ProcessDailyUpdates(Date today);    // calendar/daily_updates.cpp
    void ProcessTransferWindows(Date today); // calendar/transfer_window_days.cpp

    bool advancing = false;
    bool haltAdvancement = false;
    bool careerEnded = false;  // the last season is over, and its promotions are done
    bool pauseAdvance = false; // the calendar strip still shows the last day's step
};
