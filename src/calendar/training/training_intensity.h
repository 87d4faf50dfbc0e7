#pragma once

/// What the user's `trainingIntensity` holds.
inline constexpr int kVeryIntenseTraining = 0, kBalancedTraining = 1, kRelaxedTraining = 2;

/// It counts from tomorrow for all training that still is as the coaches planned it: calendar/diary/monthly_plan.cpp
void ChangeTrainingIntensity(int intensity);
/// The squad is worked hard in pre-season, and the head coach says so to a manager or coach.
void SetIntensityForPreSeason();
/// Then the next months are planned for balanced work, unless the user has asked for less. July stays as he saw it.
void SetIntensityForNewSeason();
/// So it stays until the month is over, or until the user asks for something else.
bool IsJulyHarderThanAskedFor();
