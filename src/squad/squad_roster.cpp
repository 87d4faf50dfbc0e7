#include "squad/squad_controller.h"

#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <algorithm>

void SquadController::Initialise(Club* club)
{
    _club = club;
    _allPlayers.clear();
}

void SquadController::AddPlayer(Player* player)
{
    if (std::find(_allPlayers.begin(), _allPlayers.end(), player) == _allPlayers.end())
        _allPlayers.push_back(player);
}

void SquadController::RemovePlayer(Player* player) { std::erase(_allPlayers, player); }
