#pragma once

#include "engine/core/date.h"

// As Date numbers them.
enum Weekday { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };
enum Month { January = 1, February, March, April, May, June, July, August, September, October, November, December };

constexpr engine::Date OnOrAfter(engine::Date day, Weekday weekday)
{
    return day.AddDays((weekday - day.Weekday() + 7) % 7);
}

constexpr int kSeasonChangeDay = 7; // of June

constexpr bool IsFirstDayOfSeason(engine::Date day) { return day.Month() == June && day.Day() == kSeasonChangeDay; }

/// The year in which the season of this day began.
constexpr int SeasonYear(engine::Date day)
{
    return day >= engine::Date(day.Year(), June, kSeasonChangeDay) ? day.Year() : day.Year() - 1;
}
