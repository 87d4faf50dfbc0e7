#pragma once

#include "show/cue.h"

namespace Show
{
inline Cue<void()> TacticalEffectiveness, PlayersSelectPopUp;
inline Cue<void()> TrainingSchedule, TrainingPlanner, TakeTraining, TreatmentCentre;
/// The medical centre on any day; `TreatmentCentre` has the treatments before a match.
inline Cue<void()> MedicalCentre;
}
