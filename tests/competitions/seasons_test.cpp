#include "competitions/league_world.h"
#include "engine/core/log.h"

#include <gmock/gmock.h>

#include <map>

namespace
{
class Seasons : public LeagueWorld
{
protected:
    /// Clubs that have two matches on one day.
    std::vector<std::string> DoubleBookings()
    {
        std::map<std::pair<Date, int>, std::vector<const Fixture*>> matches;
        for (const Fixture* match : FixtureManager::GetAllFixtures())
            for (const int club : {int{match->_homeTeamID}, int{match->_awayTeamID}})
                if (club >= 0)
                    matches[{match->_matchDate, club}].push_back(match);
        std::vector<std::string> found;
        for (const auto& [place, played] : matches)
            if (played.size() > 1)
                found.push_back(place.first.ToText() + " club " + std::to_string(place.second) + ": " +
                                engine::NameOf(played[0]->_compID) + ", " + engine::NameOf(played[1]->_compID));
        return found;
    }
};
}

TEST_F(Seasons, BeginOnTheDaysThatClubsAreToldInJune)
{
    StartNewGame();
    const auto openingDays = [&] {
        std::map<std::string, Date> days;
        for (const Club* club : data->Clubs)
            if (club->_currentLeague)
                days[club->_clubName] =
                    FixtureManager::GetNextFixtureForClubInCompetition(club, club->_currentLeague->_compID)->_matchDate;
        return days;
    };
    const std::map<std::string, Date> told = openingDays();
    for (const int month : {6, 7})
        FixtureManager::CheckNextMonthsFixturesForSundayClashes(Date(2026, month, 23));
    EXPECT_TRUE(openingDays() == told);
}

TEST_F(Seasons, FollowEachOther)
{
    const std::int64_t errors = engine::Log::ErrorCount();
    GiveUser(*data->FindClub(799), UserRole::Manager); // who plays for a super cup in the weeks of his friendlies
    StartNewGame();
    for (int year = 2027; year <= 2029; ++year)
    {
        PlayUntil(DateManager::gameDate.AddDays(engine::Random::Between(10, 340)));
        SaveAndLoad();
        PlaySeason();
        EXPECT_THAT(DoubleBookings(), testing::IsEmpty()) << year;
        for (const Fixture* match : FixtureManager::GetAllFixtures())
            EXPECT_TRUE(match->_played) << year << engine::NameOf(match->_compID) << " round " << int{match->_round};
        for (const auto& cup : CompetitionManager::Cups)
            EXPECT_NE(cup->GetCupWinner(), nullptr) << year << cup->Name();
        for (const auto& league : CompetitionManager::Leagues)
        {
            EXPECT_TRUE(league->AllPlayed()) << year << league->Name();
            EXPECT_EQ(league->_teams.front()->_leagueInfo.played,
                      (league->_teamCount - 1) * (league->_country == Country::Scotland ? 4 : 2));
        }
        StartSeason(false);
    }
    EXPECT_EQ(engine::Log::ErrorCount(), errors) << "a season must leave no error in the log";
}
