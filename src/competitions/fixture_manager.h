#pragma once

#include "competitions/competition.h"
#include "engine/core/files.h"
#include "world/records/fixture.h"

class CupData;

/// The season's matches: every fixture of the world, in the order in which they were made.
class FixtureManager
{
public:
    using Fixtures = std::vector<Fixture*>;

    using NewFixtures = std::vector<std::unique_ptr<Fixture>>;
    using TargetDate = ::TargetDate;

    // The store and its file: competitions/fixture_store.cpp
    static void HardReset();
    /// Gives the match its id and puts it at the end of the store.
    static int AddFixture(std::unique_ptr<Fixture> newFixture, bool duringSeason = false);
    /// For a season in the making: the ids come when all its matches are there.
    static void AddFixtures(NewFixtures newFixtures);
    static void NumberNewFixtures();
    /// Out of the store. Like last season's matches it stays in memory for a season, because somebody may hold it.
    static void RemoveFixture(Fixture* fixture);
    static void ClearForNewSeason();
    static const Fixtures& GetAllFixtures();
    static int GetFirstFreeFixtureID();
    static void SaveFixtureListBinary(const std::string& filePath);
    /// Replaces the store. A damaged file is refused, and the store stays as it was.
    static void LoadFixtures(std::span<const std::uint8_t> fixtureData);
    static void LoadFixtures(const std::string& path);

    // Questions about them: competitions/fixture_queries.cpp
    static Fixtures GetAllFixturesForCompetition(CompetitionID compID);
    static Fixtures GetAllFixturesForClub(int clubID);
    static Fixtures GetAllFixturesForClub(const Club* club);
    static Fixtures GetAllFixturesForClubInCompetition(int clubID, CompetitionID compID);
    static Fixtures GetAllFixturesBetweenClubs(int clubID1, int clubID2);
    static Fixtures GetFixturesForClubFromDate(int clubID, Date date, bool played);
    static Fixtures GetFixturesForClubFromDate(const Club* club, Date date, bool played);
    static Fixtures GetFixturesForClubForMonth(const Club* club, int month);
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
    static Fixture* GetNextFixtureForClub(const Club* club);
    static Fixture* GetNextFixtureForClub(int clubID);
    static Fixture* GetNextFixtureForClubInCompetition(const Club* club, CompetitionID competitionID);
    static Fixture* GetFixtureForClubOnDate(const Club* club, Date date);
    static Fixtures GetNextTwoFixturesForClub(const Club* club);
    static bool AnyRemainingSeasonFixtures();
    static bool AnyRemainingSeasonFixturesInCompetition(CompetitionID compID);
    static bool AnyRemainingSeasonFixturesForClub(int clubID);
    /// True while MORE matches follow, whatever the name says.
    static bool IsFinalFixtureForClub(const Fixture* fixture, int clubID);
    static bool MatchPlayedInLastXDaysForClub(int days, int clubID);

    // The season's plan: competitions/season_plan.cpp
    static inline Date dayOne;  // 1 July
    static inline Date weekOne; // the first Tuesday from then on
    static void Reset(bool firstSeason);
    /// Takes the two days from the calendar: at the start of a season, and when a game is loaded.
    static void UpdateStartDates();
    static Date GetGameDateFromTargetDate(const TargetDate& date);
    /// The days of a continental competition; none for any other.
    static std::vector<TargetDate> GetTargetDates(CompetitionID competitionID);
    /// Keeps leagues off half a week: its Tuesday to Thursday, or its Friday to Monday.
    static void AddOccupiedDate(Date date, const std::vector<CompetitionID>& leaguesAffected);
    static bool IsDateOccupied(Date date, CompetitionID leagueID, bool includeInternationalBreak);
    static int GetLeagueDuration(int tier);

    // Making a season: competitions/season_fixtures.cpp, league_fixtures.cpp
    /// A match's two places in the shuffled list of a league's clubs.
    struct MatchSeed
    {
        int home = 0, away = 0;
    };
    static void GenerateFixtures(bool firstSeason);
    static NewFixtures GenerateLeagueFixtures();
    static std::vector<std::vector<MatchSeed>> GenerateMatchSeeds(int teams, int timesToPlayEachother);
    static void CheckFixturesForInternationalBreakClash();
    static void SendFixtureEmails();

    // Cups and continents, mostly without clubs at first: competitions/cup_fixtures.cpp
    static std::unique_ptr<Fixture> NewMatch(CompetitionID competition, Date day, int round);
    static NewFixtures GenerateCopaLiberatoresFixtures();
    static NewFixtures GenerateChampionsLeagueFixtures();
    static NewFixtures GenerateEuropaFixtures();
    static NewFixtures GenerateEuropaConferenceFixtures();
    static NewFixtures GenerateCupFixtures();
    static NewFixtures GenerateFixturesForCup(const CupData& cup);

    // competitions/one_match_competitions.cpp
    static NewFixtures GenerateWinnersCups();
    static NewFixtures GenerateSuperCups();

    // competitions/friendlies.cpp
    static void GenerateFriendlies(Club* userClub, bool teamSwitch, bool newSeason);
    static std::vector<TargetDate> GetTargetDatesForFriendlies(const Club& club);
    static std::unique_ptr<Fixture> GeneratePreSeasonStarterFriendlyForMyClub();

    // Moving matches: competitions/rescheduling.cpp
    /// After clubs were drawn into a cup match: it, or what stands beside it, moves to a free day.
    static void RescheduleGameIfCupClash(Fixture* newFixture, bool isReplay);
    static void RescheduleMatch(Fixture* rescheduleFixture, int daysUntilNearestGame, int daysDesiredBetweenMatches);
    static void CheckNextMonthsFixturesForSundayClashes(Date today);
    static void MoveSundayLeagueFixtureForCupGames(Date startDate);
};
