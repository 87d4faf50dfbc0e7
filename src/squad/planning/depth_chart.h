#pragma once

#include "squad/eleven.h"

/// For each slot of a formation, who would play there, the first choice first. Nobody stands in it twice.
using DepthChart = std::array<std::vector<Player*>, 11>;

DepthChart DepthChartOf(std::vector<Player*> squad, FormationID formation, std::size_t maxDepth);
/// Nobody stands behind the first choice, and no other place of the same role has a man to spare.
bool LacksCover(const DepthChart& chart, FormationID formation, int slot);
