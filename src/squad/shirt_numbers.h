#pragma once

#include "squad/eleven.h"

class SquadController;

/// Who plays in each slot of the formation; a place may be empty.
using FirstTeam = std::array<Player*, 11>;

/// New numbers for everybody: 1 to 11 by position for the first team, then for cover, then for the others.
void NumberSquad(const SquadController& squad, const Eleven& positions, const FirstTeam& firstTeam);

/// The user gives a player a number. A team-mate who wore it takes the lowest free one that suits him.
void AssignShirtNumber(Player& player, int number);
