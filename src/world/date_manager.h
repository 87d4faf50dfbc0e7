#pragma once

#include "world/records/record.h"

/// The one calendar of the game. A season runs from 7 June to the next 7 June; the first one starts on 23 June 2026.
class DateManager
{
public:
    static constexpr int startYear = 2026;
    static constexpr int startMonth = 6;
    static constexpr int startDay = 23;
    static constexpr int careerModeEndYear = 2066;

    static inline Date gameDate;
    static inline Event<> DateChanged;
    static inline int dayIndex = 1;    // day of the season, 1 on 7 June
    static inline Date fixtureWeekOne; // the first Tuesday on or after 1 July of the season's first year

    // world/season_calendar.cpp
    /// False when the text is no date; nothing changes then.
    static bool SetDate(const std::string& date);
    static void SetDate(Date newDate);
    static Date GetDate() { return gameDate; }
    static bool IsWeeklyProcessDay();
    static int GetDayIndex() { return dayIndex; }
    static int GetWeek() { return dayIndex / 7; }
    static int GetFixtureWeek(Date checkDate);
    static int GetFixtureWeek() { return GetFixtureWeek(gameDate); }
    static Date GetEndOfSeasonDate();
    static int GetDaysUntilEndOfSeason();
    /// The Fridays on which accounts are still to be settled, today included.
    static int GetWeeksUntilEndOfSeason();
    static Date GetGameStartDate() { return Date(startYear, startMonth, startDay); }
    static bool IsOutOfSeason();
    /// Whole years on the game date.
    static int GetAge(Date birth);
    static bool IsFinalSeasonOfCareerMode();

    /// Ends the day: the date moves on, and everything that counts days is told. calendar/date_step.cpp
    static void AdvanceDate();
};
