#include "engine/core/log.h"
#include "world/date_manager.h"
#include "world/of_career.h"
#include "world/persistence/data_manager.h"
#include "world/settlement_days.h"
#include "world/user/rud_user.h"

namespace
{
constexpr int kJune = 6;
constexpr int kTuesday = 2;
constexpr int kFriday = 5;
constexpr int kSeasonChangeDay = 7;

const WhenCareerGoes kBackToToday([] {
    DateManager::gameDate = DateManager::fixtureWeekOne = Date::Today();
    DateManager::dayIndex = 1;
});

/// The year in which the season of this day began: on 7 June.
int SeasonYear(Date date) { return date >= Date(date.Year(), kJune, kSeasonChangeDay) ? date.Year() : date.Year() - 1; }

Date FirstTuesdayOfJuly(int year)
{
    Date day(year, 7, 1);
    while (day.Weekday() != kTuesday)
        day = day.AddDays(1);
    return day;
}
}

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
    dayIndex = newDate - Date(year, kJune, kSeasonChangeDay - 1);
    fixtureWeekOne = FirstTuesdayOfJuly(year);
    DateChanged.Raise();
}

bool DateManager::IsWeeklyProcessDay()
{
    if (gameDate.Weekday() != kFriday)
        return false;
    if (gameDate.Month() == kJune && gameDate.Day() == kSeasonChangeDay)
        return false;
    if (gameDate.Month() == kJune && gameDate.Day() == kSeasonChangeDay + 1)
        return (gameDate.Year() + 1) % 4 != 0;
    return true;
}

int DateManager::GetFixtureWeek(Date checkDate) { return (checkDate - fixtureWeekOne) / 7 + 1; }

Date DateManager::GetEndOfSeasonDate()
{
    const Date thisYear(gameDate.Year(), kJune, kSeasonChangeDay);
    const bool isThisYear = gameDate <= thisYear && gameDate.Year() != startYear;
    return isThisYear ? thisYear : thisYear.AddYears(1);
}

int DateManager::GetDaysUntilEndOfSeason() { return GetEndOfSeasonDate() - gameDate; }

int DateManager::GetWeeksUntilEndOfSeason() { return CountSettlementDays(gameDate, GetEndOfSeasonDate()); }

bool DateManager::IsOutOfSeason()
{
    return gameDate.Year() > startYear && gameDate.Month() == kJune && gameDate.Day() >= 4 &&
           gameDate.Day() <= kSeasonChangeDay;
}

bool DateManager::IsFinalSeasonOfCareerMode()
{
    const DataManager* data = DataManager::Instance();
    const RUDUser* user = data ? data->CurrentUser : nullptr;
    if (!user || !user->IsPlayingCareerMode() ||
        (user->userRole != UserRole::Manager && user->userRole != UserRole::Coach))
        return false;
    return gameDate.Year() == careerModeEndYear || (gameDate.Year() == careerModeEndYear - 1 && gameDate.Month() > 6);
}

int DateManager::GetAge(Date birth)
{
    return gameDate.Year() - birth.Year() - (gameDate.DayOfYear() < birth.DayOfYear());
}
