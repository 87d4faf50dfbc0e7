#pragma once

#include "competitions/competition_manager.h"

#include <map>

/// Players by nation, each nation's in the order of the world's list: it decides between equals.
using NationalPlayers = std::map<Country, std::vector<Player*>>;

NationalPlayers GetPlayersByNation();
std::vector<Player*> GetPlayersOf(Country nation);

/// Whether a nation plays the tournament of its continent. The World Cup and an ordinary break are for all.
bool TakesPart(Country nation, CompetitionManager::InternationalType internationalType);
/// What their matches did to one nation's players. They stay on duty.
void EndInternationalBreakForNation(Country nation);
