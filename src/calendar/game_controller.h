#pragma once

#include "engine/scene/node.h"
#include "world/records/country.h"
#include "world/records/record.h"
#include "world/user/user_role.h"

class Club;
class Fixture;
class Player;
class RUDUser;

/// Moves the world through time, one day after the other, for as long as nothing needs the user.
class GameController : public engine::Component
{
public:
    static GameController* Instance();
    static void Create();

    Club* _myClub = nullptr; // none while the user has no job
    RUDUser* currentUser = nullptr;
    Fixture* _todaysFixture = nullptr;
    Fixture* _todaysU23Fixture = nullptr;
    bool matchDay = false; // today's match of the user waits to be played
    static inline bool saveAtEndOfDay = false;
    static inline bool pauseMessagesWhileNewClubSetUp = false;

    static inline Event<> AdvanceStarted, AdvanceFinished, ClubChanged;
    static inline Event<int> ProcessingStageChanged;

    // calendar/game_controller.cpp
    void Initialise();
    Club* GetMyClub() const { return _myClub; }
    bool IsMatchDay() const { return matchDay; }
    bool IsAdvancing() const { return advancing; }
    void Advance();
    void HaltAdvance();
    void ResumeAdvance() { pauseAdvance = false; }
    static void DoSaveAtEndOfDay() { saveAtEndOfDay = true; }
    void StartAdvance();
    void StopAdvance();
    engine::Routine AdvanceDate();

    // The day: calendar/day_loop.cpp; its matches: calendar/match_days.cpp
    engine::Routine AdvancementProcess();
    engine::Routine ProcessTeamFitness(Date date);
    engine::Routine ProcessMatches(Date date);
    engine::Routine CheckAllLastWeeksFixturesArePlayed(Date today);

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
    void SetClub(Club* club, int term, bool customClub, bool anyClubMode, UserRole userRole);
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
    bool advancing = false;
    bool haltAdvancement = false;
    bool pauseAdvance = false; // the calendar strip still shows the last day's step
};

/// The user's club; none without a job or a running game.
Club* MyClub();
