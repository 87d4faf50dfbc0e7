#pragma once

#include "world/records/competition_id.h"

#include <string>

/// For where there is little room. A name that the user has given the competition plays no part.
std::string GetShortCompetitionName(CompetitionID compID);
