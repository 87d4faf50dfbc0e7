#pragma once

#include "show/cue.h"
#include "world/records/football.h"

#include <string>

namespace Show
{
inline Cue<void(bool immediate)> SeasonAwards;
/// Players are ids joined by commas, the eleven first.
inline Cue<void(const std::string&players, FormationID formation, int managerID)> TeamOfTheWeek, TeamOfTheSeason;
}
