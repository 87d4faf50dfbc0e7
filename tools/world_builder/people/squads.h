#pragma once

#include "clubs.h"

/// Fills every club with players, then the pool of free agents and the records of retired players that newborn players
/// will take over. Nobody has a country or a name yet.
void FillSquads(DataManager& world, const std::vector<ClubPlan>& clubs);
void AddFreeAgents(DataManager& world, const std::vector<ClubPlan>& clubs);
void AddRetiredPlayers(DataManager& world);

/// Shares what a club can pay among its players: the best earn many times what the youngest do.
void PayWages(const std::vector<ClubPlan>& clubs, const DataManager& world);
