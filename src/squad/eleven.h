#pragma once

#include "match/formation_manager.h"
#include "world/records/player.h"

/// The positions of a formation, slot by slot; the goalkeeper comes first.
using Eleven = std::array<PlayingPosition, 11>;

inline Eleven PositionsOf(FormationID formation)
{
    Eleven positions{};
    for (int slot = 0; slot < static_cast<int>(positions.size()); ++slot)
        positions[slot] = FormationManager::GetRoleForPos(formation, slot);
    return positions;
}

/// The best of those who suit: the first of equals, none when nobody does.
template <class Suits>
Player* BestOf(const std::vector<Player*>& players, Suits suits)
{
    Player* best = nullptr;
    for (Player* player : players)
        if ((!best || player->_overall > best->_overall) && suits(*player))
            best = player;
    return best;
}
