#include "match/match_squad.h"
#include "squad/eleven.h"
#include "squad/squad_controller.h"

#include <algorithm>

void SquadController::StoreMatchLineup() { StoreLineup(*_matchSquad, _lastStartingEleven, _lastStartingSubs); }

void SquadController::StoreU23MatchLineup(const MatchSquad* u23matchSquad)
{
    StoreLineup(*u23matchSquad, _lastStartingU23Eleven, _lastStartingU23Subs);
}

void SquadController::StoreLineup(const MatchSquad& side, std::vector<Player*>& eleven, std::vector<Player*>& subs)
{
    eleven.assign(side._activePlayers.begin(), side._activePlayers.end());
    subs = side._reserves;
    std::erase(eleven, nullptr);
    std::erase(subs, nullptr);
    for (Player* player : PlayersAndScholars())
        player->ClearLastMatchStats();
    for (const std::vector<Player*>* list : {&eleven, &subs}) // trialists are on no list of the club
        for (Player* player : *list)
        {
            player->ClearLastMatchStats();
            player->_lastClubMatchStartTime = list == &eleven ? 0 : -1;
        }
}

bool SquadController::WasPlayerInLastStartingEleven(const Player* player) const
{
    return player && std::ranges::count(_lastStartingEleven, player) > 0;
}

bool SquadController::WasPlayerOnLastSubsBench(const Player* player) const
{
    return player && std::ranges::count(_lastStartingSubs, player) > 0;
}

float SquadController::GetPlayerMatchPoints(const Player* player) { return player->_matchRating[0] / 100.0f; }

int SquadController::GetPlayerExtraMatchPoints(const Player* player)
{
    return player->_lastMatchStats._goals * 2 + player->_lastMatchStats._assists;
}

/// The best rated of those who played; between equals, goals and assists decide.
float SquadController::GetLastMatchStarPlayer(const Fixture& fixture, const Player* excludePlayer,
                                              Player*& bestPlayer) const
{
    const bool isU23 = fixture._fixtureType == FixtureType::U23;
    std::vector<Player*> played = isU23 ? _lastStartingU23Eleven : _lastStartingEleven;
    for (Player* substitute : isU23 ? _lastStartingU23Subs : _lastStartingSubs)
        if (substitute && substitute->_lastClubMatchStartTime >= 0)
            played.push_back(substitute);
    bestPlayer = HighestScoring(
        played,
        [](const Player& player) { return std::pair(player._matchRating[0], GetPlayerExtraMatchPoints(&player)); },
        [&](const Player& player) { return &player != excludePlayer; });
    return bestPlayer ? GetPlayerMatchPoints(bestPlayer) : -1;
}

float SquadController::GetLastMatchWorstPlayer(const Player* excludePlayer, Player*& worstPlayer) const
{
    worstPlayer = HighestScoring(
        _lastStartingEleven, [](const Player& player) { return -player._matchRating[0]; },
        [&](const Player& player) { return &player != excludePlayer; });
    return worstPlayer ? GetPlayerMatchPoints(worstPlayer) : -1;
}

Player* SquadController::GetLastMatchMostOutOfPositionPlayer() const
{
    const Eleven positions = PositionsOf(_matchSquad->GetFormation(true));
    Player* worst = nullptr;
    float lowest = FormationManager::outOfPositionAllowance;
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
    {
        Player* player = _matchSquad->_activePlayers[slot];
        if (!player || positions[slot] == PlayingPosition::GK)
            continue;
        if (const float effectiveness = player->GetPositionalEffectiveness(positions[slot]); effectiveness < lowest)
        {
            worst = player;
            lowest = effectiveness;
        }
    }
    return worst;
}
