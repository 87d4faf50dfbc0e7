#pragma once

#include "world/persistence/data_manager.h"

#include <algorithm>

class Club;
class Player;

/// Those of the world's players who pass the test, in list order.
template <class Test>
std::vector<Player*> PlayersWho(Test test)
{
    std::vector<Player*> found;
    for (Player* player : DataManager::Instance()->Players)
        if (test(*player))
            found.push_back(player);
    return found;
}

/// He plays for nobody, and would.
bool IsFree(const Player& player);
/// Nobody looks at his own players, at those who have just left him, or at a squad that is short already.
bool IsElsewhereAndCanBeSpared(const Player& player, const Club& buyer);
/// By the foreign-player rules of its league.
bool MaySign(const Club& club, Player& player);
/// Some club has an option or an obligation to buy him.
bool IsOptioned(const Player& player);
/// Where he plays; without a club, where he comes from.
Country WhereHeIs(const Player& player);
