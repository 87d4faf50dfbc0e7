#include "calendar/shipped_game.h"
#include "squad/squad_controller.h"
#include "world/util/world_summary.h"

using SquadsOverYears = ShippedGame;

namespace
{
std::map<int, WorldSummary::Tier> Tiers()
{
    std::map<int, WorldSummary::Tier> tiers;
    for (const WorldSummary::Tier& tier : WorldSummary::Of(*DataManager::Instance()).tiers)
        tiers[tier.tier] = tier;
    return tiers;
}
}

TEST_F(SquadsOverYears, StayFootballTeams)
{
    UnattendedPlay::TakeJob(UserRole::Director);
    const auto start = Tiers();
    for (int year = 2027; year <= 2029; ++year)
    {
        ASSERT_TRUE(UnattendedPlay::Until(Date(year, 9, 15)));
        for (const auto& [number, tier] : Tiers())
        {
            SCOPED_TRACE(fmt::format("tier {} in {}", number, year));
            EXPECT_GE(tier.smallestSquad, 16);
            EXPECT_LE(tier.largestSquad, 40);
            if (tier.clubs < 10) // the mean of two clubs says nothing
                continue;
            // No club brings up a youngster who can't reach 50, and short squads are filled with free agents: the
            // divisions below the fourth gain about a point a season, and up to five players.
            const bool isLowly = number > 4;
            EXPECT_GE(tier.rating, start.at(number).rating - 2.5);
            EXPECT_LE(tier.rating, std::max<double>(start.at(number).rating, 50) + (isLowly ? 4 : 2.5));
            EXPECT_NEAR(tier.age, start.at(number).age, isLowly ? 2 : 1.5);
            EXPECT_NEAR(tier.squad, start.at(number).squad, isLowly ? 6 : 5);
        }
    }
}
