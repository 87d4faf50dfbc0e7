#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "world/small_world.h"

#include <numeric>

namespace
{
using ID = CompetitionID;

class SeasonPlan : public SmallWorld
{
protected:
    SeasonPlan() { FixtureManager::Reset(true); }

    Date DayOf(int week, Weekday day) { return FixtureManager::GetGameDateFromTargetDate({week, day, 1, 1}); }
};
}

TEST_F(SeasonPlan, PutsTheSameWeeksIntoEveryYear)
{
    EXPECT_EQ(DayOf(1, Tuesday), Date(2026, 7, 7));
    EXPECT_EQ(DayOf(12, Wednesday), Date(2026, 9, 23));
    EXPECT_EQ(DayOf(47, Saturday), Date(2027, 5, 29));

    // A game loaded in any month finds the season it stands in.
    for (const Date loaded : {Date(2027, 6, 7), Date(2027, 8, 1), Date(2028, 1, 20), Date(2028, 6, 6)})
    {
        DateManager::SetDate(loaded);
        FixtureManager::UpdateStartDates();
        EXPECT_EQ(DayOf(1, Tuesday), Date(2027, 7, 6)) << loaded.ToText();
    }
}

TEST_F(SeasonPlan, KeepsLeaguesOffTheEveningsOfCups)
{
    const std::vector<ID> leagues{ID::EnglandLeague1, ID::SpainLeague1};
    FixtureManager::AddOccupiedDate(DayOf(3, Friday), leagues);
    const auto isTaken = [](Date day) { return FixtureManager::IsDateOccupied(day, ID::SpainLeague1, false); };
    EXPECT_TRUE(isTaken(DayOf(3, Monday)));
    EXPECT_FALSE(isTaken(DayOf(3, Tuesday)));
    EXPECT_FALSE(isTaken(DayOf(4, Saturday)));
    EXPECT_FALSE(FixtureManager::IsDateOccupied(DayOf(3, Monday), ID::ItalyLeague1, false));

    // Days outside the season's plan are nobody's.
    for (const Date day : {Date(2026, 6, 1), Date(2027, 7, 1)})
    {
        FixtureManager::AddOccupiedDate(day, leagues);
        EXPECT_FALSE(isTaken(day));
    }
}

TEST_F(SeasonPlan, StopsForTheNationalTeams)
{
    const auto isBreak = [&](int week, Weekday day, bool recovery) {
        return CompetitionManager::IsInternationalBreak(DayOf(week, day), recovery);
    };
    EXPECT_FALSE(isBreak(9, Sunday, true));
    EXPECT_TRUE(isBreak(9, Monday, false));
    EXPECT_TRUE(isBreak(10, Thursday, false));
    EXPECT_FALSE(isBreak(11, Tuesday, false));
    EXPECT_TRUE(isBreak(11, Tuesday, true));
    EXPECT_FALSE(isBreak(11, Wednesday, true));
    EXPECT_TRUE(FixtureManager::IsDateOccupied(DayOf(38, Saturday), ID::EnglandLeague1, true));

    DateManager::gameDate = DayOf(9, Tuesday);
    EXPECT_TRUE(CompetitionManager::IsInternationalBreak()) << "the whole week that ends with the call-up";
}

TEST_F(SeasonPlan, HasRoomForEveryContinentalMatch)
{
    const auto matches = [](ID competition) {
        const std::vector<TargetDate> dates = FixtureManager::GetTargetDates(competition);
        return std::accumulate(dates.begin(), dates.end(), 0,
                               [](int sum, const TargetDate& date) { return sum + date.matchCount; });
    };
    EXPECT_EQ(matches(ID::ChampionsLeague), 213);
    EXPECT_EQ(matches(ID::EuropaLeague), 205);
    EXPECT_EQ(matches(ID::EuropaConference), 173);
    EXPECT_EQ(matches(ID::Copa), 173);
    EXPECT_EQ(FixtureManager::GetTargetDates(ID::ChampionsLeague).back().round, 8);
}
