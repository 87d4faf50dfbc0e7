#include "calendar/shipped_game.h"
#include "squad/squad_controller.h"
#include "world/util/world_summary.h"

using SquadsOverYears = ShippedGame;

namespace
{
/// The average over hundreds of clubs: from game to game luck moves it by a tenth.
struct Average
{
    double clubs = 0, squad = 0, rating = 0, age = 0;

    void Add(const WorldSummary::Tier& tier)
    {
        const auto blend = [share = tier.clubs / (clubs + tier.clubs)](double& mean, double value) {
            mean += share * (value - mean);
        };
        clubs += tier.clubs;
        blend(squad, tier.squad);
        blend(rating, tier.rating);
        blend(age, tier.age);
    }
};

/// Of the four upper tiers, and of those below.
std::array<Average, 2> Averages()
{
    std::array<Average, 2> averages;
    for (const WorldSummary::Tier& tier : WorldSummary::Of(*DataManager::Instance()).tiers)
    {
        averages[tier.tier > 4].Add(tier);
        EXPECT_GE(tier.smallestSquad, 14);
        EXPECT_LE(tier.largestSquad, 45);
    }
    return averages;
}
}

TEST_F(SquadsOverYears, StayFootballTeams)
{
    UnattendedPlay::TakeJob(UserRole::Director);
    const auto [upper, lower] = Averages();
    for (int year = 2027; year <= 2029; ++year)
    {
        SCOPED_TRACE(year);
        ASSERT_TRUE(UnattendedPlay::Until(Date(year, 9, 15)));
        const auto [upperNow, lowerNow] = Averages();
        EXPECT_NEAR(upperNow.rating, upper.rating, 1);
        EXPECT_NEAR(upperNow.age, upper.age, 1.5);
        EXPECT_NEAR(upperNow.squad, upper.squad, 3);
        // Down there no club brings up a youngster who can't reach 50, and short squads are filled with free agents.
        EXPECT_NEAR(lowerNow.rating, lower.rating, 3);
        EXPECT_NEAR(lowerNow.age, lower.age, 1.5);
        EXPECT_NEAR(lowerNow.squad, lower.squad, 5);
    }
}
