#include "calendar/training/training_texts.h"

#include "engine/text/terms.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

std::string GetTrainingIntensityString(int intensity)
{
    return engine::Terms::Get(intensity == 0   ? "VeryIntense"
                              : intensity == 2 ? "IntensityRelaxed"
                                               : "IntensityBalanced");
}

std::string GetTrainingFocusText(int trainingFocus)
{
    constexpr const char* kNames[] = {"FocusBalanced", "Defending", "Possession", "Attacking", "Finishing",
                                      "Playing Style", "SetPlay",   "Morale",     "Condition"};
    return trainingFocus >= 0 && trainingFocus < std::ssize(kNames) ? engine::Terms::Get(kNames[trainingFocus]) : "";
}

std::string GetCurrentFocusText() { return GetTrainingFocusText(User().TrainingFocus); }
