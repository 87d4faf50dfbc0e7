#pragma once

#include "show/cue.h"

namespace Show
{
inline Cue<void()> TacticalEffectiveness, PlayersSelectPopUp;
inline Cue<void()> TrainingSchedule, TrainingPlanner, TakeTraining, TreatmentCentre;
}
