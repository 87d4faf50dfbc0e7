#pragma once

#include "world/records/player.h"

#include <algorithm>
#include <vector>

/// Players from whom the user picks some.
class PlayerPick
{
public:
    struct Row
    {
        Player* player;
        bool isSelected;
    };
    std::vector<Row> rows;

    PlayerPick() = default;
    /// While nobody has been picked, everybody is. Trialists, whose ids lie below 0, always are, and are never stored.
    PlayerPick(const std::vector<Player*>& candidates, const std::vector<int>& picked)
    {
        for (Player* player : candidates)
            rows.push_back(
                {player, picked.empty() || player->_pID < 0 || std::ranges::count(picked, player->_pID) > 0});
    }

    template <class Test>
    void SelectOnly(Test isWanted)
    {
        for (Row& row : rows)
            row.isSelected = isWanted(*row.player);
    }
    void SelectAll(bool isSelected)
    {
        SelectOnly([=](const Player&) { return isSelected; });
    }

    int Count() const { return static_cast<int>(std::ranges::count(rows, true, &Row::isSelected)); }
    std::vector<Player*> GetPlayers() const
    {
        std::vector<Player*> players;
        for (const Row& row : rows)
            if (row.isSelected)
                players.push_back(row.player);
        return players;
    }
    std::vector<int> GetIDs() const
    {
        std::vector<int> ids;
        for (const Player* player : GetPlayers())
            if (player->_pID >= 0)
                ids.push_back(player->_pID);
        return ids;
    }
};
