#pragma once

#include "world/records/competition_id.h"

#include <string>

/// For where there is little room, in the user's language.
std::string GetShortCompetitionName(CompetitionID compID);
