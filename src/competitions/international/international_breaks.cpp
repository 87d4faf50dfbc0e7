#include "competitions/competition_manager.h"
#include "world/date_manager.h"

#include <algorithm>

namespace
{
constexpr int kBreakWeeks[] = {CompetitionManager::internationalBreak1, CompetitionManager::internationalBreak2,
                               CompetitionManager::internationalBreak3, CompetitionManager::internationalBreak4};
}

bool CompetitionManager::IsInternationalBreak(Date checkDate, bool includeRecoveryDays)
{
    const int week = DateManager::GetFixtureWeek(checkDate);
    const int day = checkDate.Weekday();
    return std::ranges::any_of(kBreakWeeks, [&](int breakWeek) {
        return (week == breakWeek && day == Monday) || week == breakWeek + 1 ||
               (includeRecoveryDays && week == breakWeek + 2 && day == Tuesday);
    });
}

bool CompetitionManager::IsInternationalBreak() { return IsWeekInternationalBreak(DateManager::GetFixtureWeek()); }

bool CompetitionManager::IsWeekInternationalBreak(int fixtureWeek)
{
    return std::ranges::find(kBreakWeeks, fixtureWeek) != std::end(kBreakWeeks);
}
