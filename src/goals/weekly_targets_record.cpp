#include "goals/weekly_targets_controller.h"

WeeklyTargetsController::WeeklyTargetsController()
{
    for (CurrentTarget& target : weeklyTargets)
        target.targetType = kWeeklyTypes; // no challenge
}
