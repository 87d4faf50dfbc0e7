#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

class Player;

/// At most so many of them; equals keep their order.
template <class Measure>
std::vector<Player*> HighestFirst(std::vector<Player*> players, Measure measure, std::size_t most = SIZE_MAX)
{
    std::ranges::stable_sort(players, std::greater(), measure);
    players.resize(std::min(players.size(), most));
    return players;
}
