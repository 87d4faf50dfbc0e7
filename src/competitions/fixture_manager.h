#pragma once

#include "competitions/competition.h"
#include "engine/core/files.h"

class CupData;

/// The season's matches: every fixture of the world, in the order in which they were made.
class FixtureManager
{
public:
    using Fixtures = std::vector<Fixture*>;

    // The store and its file: competitions/fixture_store.cpp
    static void HardReset();
    static int AddFixture(std::unique_ptr<Fixture> newFixture, bool duringSeason = false);
    static void RemoveFixture(Fixture* fixture);
    static const Fixtures& GetAllFixtures();
    static int GetFirstFreeFixtureID();
    static void SaveFixtureListBinaryMemoryEfficient(const std::string& filePath, Callback<bool> callback = {});
    static void LoadFixtures(std::span<const std::uint8_t> fixtureData);
    static void LoadFixtures(const std::string& path);

    // Questions about them: competitions/fixture_queries.cpp
    static Fixtures GetAllFixturesForCompetition(CompetitionID compID);
    static Fixtures GetAllFixturesForClub(int clubID);
    static Fixtures GetAllFixturesForClubInCompetition(int clubID, CompetitionID compID);
    static Fixtures GetAllFixturesBetweenClubs(int clubID1, int clubID2);
    static Fixtures GetFixturesForClubFromDate(int clubID, Date date, bool played);
    static Fixtures GetFixturesForClubForMonth(Club* club, int month);
    static Fixtures GetLastXFixturesForClub(int clubID, int count, bool excludeFriendlies);
    static Fixtures GetLastXFixturesForClubAndCompetition(int clubID, CompetitionID competitionID, int count);
    static Fixtures GetFixturesFromDate(Date date);
    static Fixtures GetFixturesForDate(Date date);
    static Fixtures GetFixturesForCompetitionForDate(CompetitionID compID, Date date);
    static Fixtures GetAllFixturesForMonth(int month, int year);
    static Fixtures GetAllFixturesBetweenDates(Date fromInclusive, Date toInclusive);
    static Fixtures GetAllFixturesForCompetitionBetweenDates(CompetitionID compID, Date fromInclusive,
                                                             Date toInclusive);
    static Fixtures GetAllFixturesForClubBetweenDates(int clubID, Date fromInclusive, Date toInclusive);
    static Fixtures GetAllFixturesForClubInCompettionBetweenDates(int clubID, CompetitionID compID, Date fromInclusive,
                                                                  Date toInclusive);
    static Fixture* GetFixture(int fixtureID);
    static Fixture* GetNextFixtureForClub(Club* club);
    static Fixture* GetNextFixtureForClub(int clubID);
    static Fixture* GetNextFixtureForClubInCompetition(Club* club, CompetitionID competitionID);
    static Fixture* GetFixtureForClubOnDate(Club* club, Date date);
    static Fixtures GetNextTwoFixturesForClub(Club* club);
    static bool AnyRemainingSeasonFixtures();
    static bool AnyRemainingSeasonFixturesInCompetition(CompetitionID compID);
    static bool AnyRemainingSeasonFixturesForClub(int clubID);
    /// True while MORE matches follow, whatever the name says.
    static bool IsFinalFixtureForClub(Fixture* fixture, int clubID);
    static bool MatchPlayedInLastXDaysForClub(int days, int clubID);

    // The season's plan: competitions/season_plan.cpp
    static void Reset(bool firstSeason);
    static Date GetGameDateFromTargetDate(const TargetDate& date);
    static std::vector<TargetDate> GetTargetDates(CompetitionID competitionID);
    static void AddOccupiedDate(Date date, const std::vector<CompetitionID>& leaguesAffected);
    static bool IsDateOccupied(Date date, CompetitionID leagueID, bool includeInternationalBreak);
    static int GetLeagueDuration(int tier);

    // Making a season: competitions/season_fixtures.cpp, league_fixtures.cpp, cup_fixtures.cpp, friendlies.cpp
    static void GenerateFixtures(bool firstSeason);
    static Fixtures GenerateLeagueFixtures();
    static void SendFixtureEmails();
    static Fixtures GenerateCopaLiberatoresFixtures();
    static Fixtures GenerateChampionsLeagueFixtures();
    static Fixtures GenerateEuropaFixtures();
    static Fixtures GenerateEuropaConferenceFixtures();
    static Fixtures GenerateCupFixtures();
    static Fixtures GenerateWinnersCups();
    static Fixtures GenerateSuperCups();
    static void GenerateFriendlies(Club* userClub, bool teamSwitch, bool newSeason);
    static Fixture* GeneratePreSeasonStarterFriendlyForMyClub();

    // Moving matches: competitions/rescheduling.cpp
    static void RescheduleGameIfCupClash(Fixture* newFixture, bool isReplay);
    static void RescheduleMatch(Fixture* rescheduleFixture, int daysUntilNearestGame, int daysDesiredBetweenMatches);
    static void CheckNextMonthsFixturesForSundayClashes(Date today);
};
