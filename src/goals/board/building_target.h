#pragma once

#include "goals/targets_controller.h"

class Club;

/// Whether a building that the board wants can still be opened this season.
enum class BuildingPace { InTime, InTimeIfSpedUp, TooLate };

/// As fast as the work goes, or would go if it began today. In time for any other target.
BuildingPace PaceOfTarget(Club& club, const TargetsController& targets, int slot);
