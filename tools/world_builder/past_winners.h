#pragma once

#include "clubs.h"
#include "engine/core/bytes.h"

/// The file with the winners of every league and cup before the game's first season. The competitions must be set up.
engine::Bytes WritePastWinners(const std::vector<ClubPlan>& clubs);
