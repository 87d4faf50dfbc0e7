#pragma once

#include "world/records/country.h"

#include <cstdint>
#include <string>
#include <vector>

class Club;
enum class ExpectedFinish;

// The expected rank, one step more ambitious, and one less.
std::int8_t GetNextHighestExpectedRank(const Club& club);
std::int8_t GetNextLowestExpectedRank(const Club& club);
/// The same, but on to a rank that is really another target.
std::int8_t GetRankOfBolderTarget(const Club& club);
std::int8_t GetRankOfHumblerTarget(const Club& club);
/// A place that it has lost in a play-off doesn't count.
bool HasReachedTarget(const Club& club);
/// Not before its first match, nor on the season's last day, when it is the next season's target already.
bool IsTargetUnderWay(const Club& club);
/// Less can't be asked of anybody in its league.
bool HasHumblestTarget(const Club& club);
/// Behind the target's name the worst place that still meets it: "Mid-table (14th or better)". Not where the name says
/// so, nor where a play-off could still take that place away.
std::string WithWorstPlace(const std::string& name, ExpectedFinish target, const Club& club);
/// Targets between which the user may choose, a rank for each: up to three bolder ones, of which the boldest give way
/// to humbler ones.
std::vector<int> GetExpectedFinishOptions(int startRank, Country country, int tier);
