#pragma once

#include "clubs.h"

/// Decides where everybody comes from: most from the club's own country, the best from all over the world, and enough
/// of every nation that it can call up a team. Then they get their names and faces.
void GiveNationalities(DataManager& world, const std::vector<ClubPlan>& clubs, NameBook& names);
