#pragma once

#include "match/formation_manager.h"
#include "world/records/player.h"

#include <algorithm>
#include <span>

inline constexpr int kOldestProspect = 22;

/// The positions of a formation, slot by slot; the goalkeeper comes first.
using Eleven = std::array<PlayingPosition, 11>;

inline Eleven PositionsOf(FormationID formation)
{
    Eleven positions{};
    for (int slot = 0; slot < static_cast<int>(positions.size()); ++slot)
        positions[slot] = FormationManager::GetRoleForPos(formation, slot);
    return positions;
}

/// Each position once, in the order in which it first comes.
inline std::vector<PlayingPosition> DistinctPositionsOf(std::span<const PlayingPosition> positions)
{
    std::vector<PlayingPosition> distinct;
    for (const PlayingPosition position : positions)
        if (std::ranges::count(distinct, position) == 0)
            distinct.push_back(position);
    return distinct;
}

/// One man in reserve for each position of the formation, and two for the centre of the defence.
inline std::vector<PlayingPosition> ReservePositionsOf(const Eleven& positions)
{
    std::vector<PlayingPosition> places = DistinctPositionsOf(positions);
    if (const auto centreBack = std::ranges::find(places, PlayingPosition::CB); centreBack != places.end())
        places.insert(centreBack, PlayingPosition::CB);
    return places;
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

/// Those who suit, in the order of the list.
template <class Suits>
std::vector<Player*> Those(const std::vector<Player*>& players, Suits suits)
{
    std::vector<Player*> those;
    those.reserve(players.size());
    for (Player* player : players)
        if (std::invoke(suits, *player))
            those.push_back(player);
    return those;
}

/// Among those who suit, the first with the highest score; none when nobody does. Empty places are passed over.
template <class Players, class Score, class Suits>
Player* HighestScoring(const Players& players, Score score, Suits suits)
{
    Player* best = nullptr;
    std::decay_t<std::invoke_result_t<Score, Player&>> bestScore{};
    for (Player* player : players)
    {
        if (!player || !std::invoke(suits, *player))
            continue;
        if (const auto his = std::invoke(score, *player); !best || his > bestScore)
        {
            best = player;
            bestScore = his;
        }
    }
    return best;
}

template <class Players, class Score>
Player* HighestScoring(const Players& players, Score score)
{
    return HighestScoring(players, score, [](const Player&) { return true; });
}

inline Player* BestByTrade(const std::vector<Player*>& players, PlayingPosition position)
{
    return BestOf(players, [position](const Player& player) { return player._position == position; });
}

/// What it takes to push a man out of his own position.
inline bool IsClearlyBetter(const Player& rival, const Player& holder, PlayingPosition position)
{
    return rival.GetRatingForPosition(position) > holder._overall + 2;
}

inline void GiveStatus(Player* player, SquadStatus status, std::vector<Player*>& undecided)
{
    player->_squadStatus = status;
    std::erase(undecided, player);
}

/// 0 of nobody.
template <class Value>
float MeanOf(const std::vector<Player*>& players, Value value)
{
    float sum = 0;
    for (const Player* player : players)
        sum += std::invoke(value, *player);
    return players.empty() ? 0 : sum / static_cast<float>(players.size());
}
