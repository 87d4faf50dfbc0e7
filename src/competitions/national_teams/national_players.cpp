#include "competitions/national_teams/national_players.h"

#include "world/persistence/data_manager.h"
#include "world/records/player.h"

#include <algorithm>

NationalPlayers GetPlayersByNation()
{
    NationalPlayers nations;
    for (Player* player : DataManager::Instance()->Players)
        nations[player->_countryID].push_back(player);
    return nations;
}

std::vector<Player*> GetPlayersOf(Country nation)
{
    std::vector<Player*> players;
    std::ranges::copy_if(DataManager::Instance()->Players, std::back_inserter(players),
                         [&](const Player* player) { return player->_countryID == nation; });
    return players;
}

bool TakesPart(Country nation, CompetitionManager::InternationalType internationalType)
{
    using enum CompetitionManager::InternationalType;
    const int region = static_cast<int>(nation) / 100; // nations are numbered by region
    switch (internationalType)
    {
    case EuroChamps:
        return region == 2 || region == 3;
    case AfricanCupOfNations:
        return region == 4 || region == 8;
    case CopaAmerica:
        return region == 0 || region == 1;
    default:
        return true;
    }
}
