#pragma once

#include "world/records/country.h"

#include <cstdint>
#include <vector>

class Club;

// The expected rank, one step more ambitious, and one less.
std::int8_t GetNextHighestExpectedRank(const Club& club);
std::int8_t GetNextLowestExpectedRank(const Club& club);
/// Targets between which the user may choose, a rank for each: up to three bolder ones, of which the boldest give way
/// to humbler ones.
std::vector<int> GetExpectedFinishOptions(int startRank, Country country, int tier);
