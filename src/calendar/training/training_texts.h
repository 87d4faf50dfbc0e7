#pragma once

#include <string>

/// The names of what the user's `trainingIntensity` and `TrainingFocus` hold. An unknown focus has none.
std::string GetTrainingIntensityString(int intensity);
std::string GetTrainingFocusText(int trainingFocus);
std::string GetCurrentFocusText();
