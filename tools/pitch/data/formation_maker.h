#pragma once

#include "pitch/team/formations.h"

/// Where the players of a formation stand, with and without the ball, for each zone that the ball may be in.
HVQEngine::FormationData MakeFormation(const HVQEngine::TDBFormInfo& formation);
