#include "competitions/league_world.h"
#include "competitions/overview/browsing.h"
#include "competitions/overview/rounds.h"
#include "competitions/overview/standings.h"

#include <gmock/gmock.h>

namespace
{
class CompetitionOverview : public LeagueWorld
{
protected:
    CompetitionOverview() { StartNewGame(); }

    /// A letter for each place: Up, Play-off, Threatened, Down; Last sixteen, Knock-out play-off.
    static std::string ZonesOf(CompetitionID competition)
    {
        std::string zones;
        for (const Standings::Row& row : Standings::Of(competition))
            zones += ".UPTDLK"[static_cast<int>(row.zone)];
        return zones;
    }

    /// A table, or rounds that halve down to one final, drawn or not.
    static void ExpectReadable(CompetitionID id)
    {
        SCOPED_TRACE(CompetitionManager::GetCompetitionName(id) + " on " + DateManager::gameDate.ToText());
        if (const League* league = CompetitionManager::GetLeagueByID(id))
        {
            EXPECT_EQ(std::ssize(Standings::Of(id)), league->_teamCount);
            return;
        }
        const std::vector<Rounds::Round> rounds = Rounds::OfKnockout(id);
        ASSERT_GE(rounds.size(), 4u);
        for (std::size_t fromEnd = 0; fromEnd < 3; ++fromEnd)
            EXPECT_EQ(rounds.rbegin()[fromEnd].ties.size(), 1u << fromEnd);
        for (int index = 0; const Rounds::Round& round : rounds)
        {
            EXPECT_NE(Rounds::Name(id, round.number), "");
            EXPECT_FALSE(index++ > Rounds::Current(rounds) && round.IsDrawn());
        }
    }
};

TEST_F(CompetitionOverview, PlacesSayWhereTheyLead)
{
    using enum CompetitionID;
    EXPECT_EQ(ZonesOf(EnglandLeague2), "UUPPPP...............DDD");
    EXPECT_EQ(ZonesOf(FranceLeague1), "...............TDD");
    EXPECT_EQ(ZonesOf(Copa), std::string(8, 'L') + std::string(16, 'K') + std::string(8, '.'));
    EXPECT_EQ(ZonesOf(ChampionsLeague), "") << "its clubs have yet to qualify";

    EXPECT_EQ(Standings::Of(BrazilLeague1).front().qualification.competition, Copa);
    EXPECT_EQ(Standings::Of(EnglandLeague2).front().qualification.competition, None);
    const std::vector<Standings::Stretch> france = Standings::KeyTo(Standings::Of(FranceLeague1));
    EXPECT_EQ(france[0].last, CompetitionManager::GetGuaranteedCLOrCopaQualifiers(Country::France));
    EXPECT_EQ(france[1].qualification, (Standings::Qualification{ChampionsLeague, 2}));
}

TEST_F(CompetitionOverview, ClubsStandByStrengthUntilTheirFirstMatchOfALeaguePhase)
{
    const auto isByStrength = [](std::span<const Standings::Row> rows) {
        return std::ranges::is_sorted(rows, std::greater(), [](const auto& row) { return row.club->GetClubRating(); });
    };
    EXPECT_TRUE(isByStrength(Standings::Of(CompetitionID::Copa)));

    Fixture& first = *FixtureManager::GetAllFixturesForCompetition(CompetitionID::Copa).front();
    first._played = true;
    first._homeScore = 1;
    CompetitionManager::Copa->Load();
    const Standings::Table table = Standings::Of(CompetitionID::Copa);
    EXPECT_EQ(table.front().club, first._homeTeam);
    EXPECT_TRUE(isByStrength(std::span(table).subspan(1, table.size() - 2)));
    EXPECT_EQ(table.back().club, first._awayTeam);
}

TEST_F(CompetitionOverview, EveryCompetitionCanBeReadAllSeasonLong)
{
    EXPECT_EQ(Browsing::PlacesWithTables().size(), 18u + 1);
    for (const Date day :
         {DateManager::gameDate, Date(2026, 9, 1), Date(2027, 1, 10), Date(2027, 3, 12), Date(2027, 6, 6)})
    {
        PlayUntil(day);
        for (const Browsing::Place& place : Browsing::PlacesWithTables())
            std::ranges::for_each(Browsing::CompetitionsOf(place), ExpectReadable);
    }
    EXPECT_EQ(Browsing::PlacesWithTables().size(), 18u + 4);

    for (const CompetitionID id :
         {CompetitionID::ChampionsLeague, CompetitionID::EnglandCup1, CompetitionID::EnglandCup2})
    {
        const std::vector<Rounds::Round> rounds = Rounds::OfKnockout(id);
        for (const Rounds::Tie& semiFinal : rounds.rbegin()[1].ties)
            EXPECT_TRUE(rounds.back().ties[0].first->Involves(semiFinal.Winner()));
        EXPECT_EQ(Browsing::PastWinners(id).front().club, rounds.back().ties[0].Winner());
        EXPECT_EQ(Browsing::PastWinners(id).front().yearWon, 2027);
    }
}

TEST_F(CompetitionOverview, FixturesAreChosenByCompetitionMonthAndClub)
{
    const League& league = *CompetitionManager::GetLeague(Country::England, 2);
    const auto select = [&](int month, bool yourClubOnly) {
        return Browsing::Select(FixtureManager::GetAllFixtures(), league._compID, month, yourClubOnly);
    };
    EXPECT_THAT(select(0, true), testing::IsEmpty()) << "he has no club";
    EXPECT_EQ(select(0, false).size(), 24u * 23 + 5) << "with the play-off";

    GiveUser(*league._teams[0], UserRole::Manager);
    EXPECT_EQ(select(0, true).size(), 46u);
    EXPECT_TRUE(std::ranges::is_sorted(select(0, true), {}, &Fixture::GetMatchDate));
    EXPECT_THAT(select(10, true),
                testing::UnorderedElementsAreArray(FixtureManager::GetAllFixturesForClubInCompetitionBetweenDates(
                    MyClub()->_clubID, league._compID, Date(2026, 10, 1), Date(2026, 10, 31))));
    EXPECT_EQ(Browsing::PlacesWithTables().front().country, Country::England);
}

TEST_F(CompetitionOverview, CupTiesDoNotInflateTheFiguresOfAMatch)
{
    Club& club = *data->Clubs.front();
    club._leagueInfo.played = 1;
    club._seasonStats.played = 3;
    club._seasonStats.possession = 3 * 550;
    EXPECT_FLOAT_EQ(Standings::ClubFigures(club).possession, 55);
}
}

TEST_F(CompetitionOverview, TheCrowdIsTheMeanOfWhoReallyCame)
{
    const League& league = *CompetitionManager::GetLeague(Country::England, 2);
    Club& club = *league._teams[0];
    int crowds = 0, matches = 0;
    for (Fixture* match : FixtureManager::GetAllFixturesForClub(&club))
        if (match->_homeTeam == &club && match->_compID == league._compID && matches < 3)
        {
            club._financeController->AddFixtureRevenue(match);
            crowds += match->GetAttendance(false);
            ++matches;
        }
    EXPECT_EQ(Standings::ClubFigures(club).averageAttendance, crowds / matches);
}
