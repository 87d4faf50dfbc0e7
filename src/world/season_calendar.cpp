/*
 * Keeps the game's date and answers where in the season it falls. SetDate derives the day index
 * and the first fixture week from the date, and the queries rely on these being set together. The
 * season turns in June on kSeasonChangeDay, and startYear is treated apart because its June
 * doesn't end a season.
 */
#include "engine/core/log.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/of_career.h"
#include "world/persistence/data_manager.h"
#include "world/settlement_days.h"
#include "world/user/rud_user.h"

namespace
{
// Assigns the fields directly, so DateChanged isn't raised here.
const WhenCareerGoes kBackToToday([] {
    DateManager::gameDate = DateManager::fixtureWeekOne = Date::Today();
    DateManager::dayIndex = 1;
});
}

// Text that can't be parsed is logged and leaves the current date as it was.
bool DateManager::SetDate(const std::string& date)
{
    const std::optional<Date> parsed = Date::Parse(date);
    if (!parsed)
    {
        engine::Log::Error("Not a valid date");
        return false;
    }
    SetDate(*parsed);
    return true;
}

void DateManager::SetDate(Date newDate)
{
    const int year = SeasonYear(newDate);
    gameDate = newDate;
    // Counting from the day before the change day makes the change day itself 1, not 0.
    dayIndex = newDate - Date(year, June, kSeasonChangeDay - 1);
    fixtureWeekOne = OnOrAfter(Date(year, July, 1), Tuesday);
    // Raised last, so that listeners find all three fields already updated.
    DateChanged.Raise();
}

bool DateManager::IsWeeklyProcessDay()
{
    if (gameDate.Weekday() != Friday)
        return false;
    if (IsFirstDayOfSeason(gameDate))
        return false;
    // On the Friday right after the change day the year decides: 2023 is skipped because 2024
    // divides by 4, while 2024 is processed.
    if (gameDate.Month() == June && gameDate.Day() == kSeasonChangeDay + 1)
        return (gameDate.Year() + 1) % 4 != 0;
    return true;
}

// Days 0 to 6 after fixtureWeekOne are week 1, and day 7 begins week 2.
int DateManager::GetFixtureWeek(Date checkDate) { return (checkDate - fixtureWeekOne) / 7 + 1; }

Date DateManager::GetEndOfSeasonDate()
{
    const Date thisYear(gameDate.Year(), June, kSeasonChangeDay);
    // In startYear the end is always next June, even for a date before the change day.
    const bool isThisYear = gameDate <= thisYear && gameDate.Year() != startYear;
    return isThisYear ? thisYear : thisYear.AddYears(1);
}

int DateManager::GetDaysUntilEndOfSeason() { return GetEndOfSeasonDate() - gameDate; }

// Today counts if it is a Friday; the end date itself doesn't.
int DateManager::GetWeeksUntilEndOfSeason() { return CountSettlementDays(gameDate, GetEndOfSeasonDate()); }

bool DateManager::IsOutOfSeason()
{
    return gameDate.Year() > startYear && gameDate.Month() == June && gameDate.Day() >= 4 &&
           gameDate.Day() <= kSeasonChangeDay;
}

bool DateManager::IsFinalSeasonOfCareerMode()
{
    const DataManager* data = DataManager::Instance();
    const RUDUser* user = data ? data->CurrentUser : nullptr;
    if (!user || !user->IsPlayingCareerMode() ||
        (user->userRole != UserRole::Manager && user->userRole != UserRole::Coach))
        return false;
    // The final season begins in July of the year before careerModeEndYear.
    return gameDate.Year() == careerModeEndYear ||
           (gameDate.Year() == careerModeEndYear - 1 && gameDate.Month() > June);
}

int DateManager::GetAge(Date birth)
{
    // The comparison takes one year off before the birthday: born in October 1980, he is 43 in May
    // 2024.
    return gameDate.Year() - birth.Year() - (gameDate.DayOfYear() < birth.DayOfYear());
}
