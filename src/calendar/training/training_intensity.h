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
/// They work and rest in turn again from the first Monday of July on, or of a pre-season that begins later.
void SetIntensityForNewSeason();
engine::Date DayOfNewSeasonIntensity();
/// The days of these two, while they are still to come: until then no choice lasts.
std::optional<engine::Date> GetDayOfPreSeasonIntensity();
std::optional<engine::Date> GetDayOfNewSeasonIntensity();
