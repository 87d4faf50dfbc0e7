#pragma once

#include "goals/targets_controller.h"
#include "world/records/football.h"

class Club;

/// The building that a target wants; `max` for any other target.
ConstructionType BuildingOf(TargetsController::TargetType target);

/// Whether a building that the board wants can still be opened before its targets are paid for.
enum class BuildingPace { InTime, InTimeIfSpedUp, TooLate };

/// As fast as the work goes, or would go if it began today. In time for any other target.
BuildingPace PaceOfTarget(Club& club, const TargetsController& targets, int slot);
