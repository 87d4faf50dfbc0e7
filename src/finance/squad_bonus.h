#pragma once

#include "world/calendar_days.h"

/// What the squad may be promised for reaching the season's target, and what it thinks of that.
struct SquadBonus
{
    int percentOfWages; // of a year
    float morale;
};
constexpr SquadBonus kSquadBonuses[] = {{0, -0.15f}, {5, 0.02f}, {10, 0.06f}};

/// When it asks.
constexpr engine::Date DayOfSquadBonus(int year) { return {year, July, 25}; }
