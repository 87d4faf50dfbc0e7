#pragma once

#include "clubs.h"

/// A summer passes: boys grow, old hands slow down, players and managers change clubs, free agents find one.
void PlaySummer(DataManager& world, const std::vector<ClubPlan>& clubs);
