#pragma once

#include "engine/core/date.h"

#include <optional>

/// What the user's `trainingIntensity` holds.
inline constexpr int kVeryIntenseTraining = 0, kBalancedTraining = 1, kRelaxedTraining = 2;

/// It counts from tomorrow for all training that still is as the coaches planned it: calendar/diary/monthly_plan.cpp
void ChangeTrainingIntensity(int intensity);
inline constexpr int kDaysBeforePreSeason = 2;
/// The squad is worked hard in pre-season, and the head coach says so to a manager or coach.
void SetIntensityForPreSeason();
/// The day of that, while it is still to come: until then no choice lasts.
std::optional<engine::Date> GetDayOfPreSeasonIntensity();
/// Then the next months are planned for balanced work, unless the user has asked for less. July stays as he saw it.
void SetIntensityForNewSeason();
/// So it stays until the month is over, or until the user asks for something else.
bool IsJulyHarderThanAskedFor();
