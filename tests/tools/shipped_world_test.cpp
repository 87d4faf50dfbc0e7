#include "calendar/shipped_game.h"

using ShippedWorld = ShippedGame;

namespace
{
std::vector<Player*> PlayersAged(int from, int to)
{
    std::vector<Player*> players = DataManager::Instance()->Players;
    std::erase_if(players, [&](const Player* player) {
        return !player->_currentClub || player->GetAge() < from || player->GetAge() > to;
    });
    return players;
}

double MeanGrowth(const std::vector<Player*>& players)
{
    double sum = 0;
    for (const Player* player : players)
        sum += player->_cumulativeGrowth;
    return sum / static_cast<double>(players.size());
}
}

// Otherwise every rating in the world would rise in a career's first years.
TEST_F(ShippedWorld, StartsGrownMenWhereItsBoysWillOneDayStand)
{
    const double grownMen = MeanGrowth(PlayersAged(27, 30));
    const std::vector<Player*> boys = PlayersAged(17, 20);
    for (int month = 0; month < 120; ++month)
    {
        DateManager::gameDate = DateManager::gameDate.AddMonths(1);
        for (Player* boy : boys)
            boy->ApplyGrowth();
    }
    EXPECT_NEAR(MeanGrowth(boys), grownMen, 0.01);
}
