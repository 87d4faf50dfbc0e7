#include "calendar/diary/diary_manager.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/user/rud_user.h"

using enum DiaryEvent;

/// Rehabilitation is only bought in the store, when many need it.
std::vector<DiaryEvent> DiaryManager::GetPotentialEventsForDay(const MonthDiary& diary, Date day)
{
    std::vector<DiaryEvent> events;
    const int freeDays = GetDaysUntilMatchOrEvent(diary, day);
    if (freeDays <= 0)
        return events;
    // Top clubs lose too many players to their nations to go away shortly before a break.
    const bool isTopClub = MyClub()->GetTier(true) == 1;
    const int daysToBreak = isTopClub ? GetDaysUntilInternational(day) : 0;

    for (int i = static_cast<int>(squadStaffLuxuryBreak); i <= static_cast<int>(friendly); ++i)
    {
        const auto event = static_cast<DiaryEvent>(i);
        const int needed = GetDaysNeededForActivity(event);
        const bool isUnsuitable =
            event == squadRehab || (event == managerAwayTrip && IsFootballRole(User().userRole)) ||
            (event == friendly && day.Month() != July) || (event != staffBreak && isTopClub && needed > daysToBreak);
        if (!isUnsuitable && needed <= freeDays)
            events.push_back(event);
    }
    return events;
}

std::vector<DiaryEvent> DiaryManager::GetPotentialBoostsForDay(const MonthDiary& diary, Date day)
{
    std::vector<DiaryEvent> boosts = GetPotentialEventsForDay(diary, day);
    std::erase(boosts, friendly);
    return boosts;
}

std::vector<DiaryEvent> DiaryManager::GetPotentialBoostsForDay(Date day) const
{
    const bool isThisMonth = day.Month() == DateManager::gameDate.Month();
    return GetPotentialBoostsForDay(isThisMonth ? thisMonthsDiary : nextMonthsDiary, day);
}

bool DiaryManager::HasRoomFor(DiaryEvent boost, Date day) const
{
    return std::ranges::count(GetPotentialBoostsForDay(day), boost) > 0;
}

/// 0 while an event lasts, and while an earlier one of this month still needs its days.
int DiaryManager::GetDaysUntilMatchOrEvent(const MonthDiary& diary, Date day)
{
    const Club* club = MyClub();
    if (!club)
        return 0;
    const int today = day.Day() - 1, days = static_cast<int>(diary.size());
    if (today < days && diary[today].RunningEvent() != none)
        return 0;
    for (int earlier = std::min(today, days) - 1; earlier >= 0; --earlier)
        if (diary[earlier].todaysEvent > match)
        {
            if (today - earlier < GetDaysNeededForActivity(diary[earlier].todaysEvent))
                return 0;
            break;
        }

    for (int later = today; later < days; ++later)
        if (diary[later].todaysEvent >= match)
            return later - today;

    const Date nextMonth = Date(day.Year(), day.Month(), 1).AddMonths(1);
    const auto fixtures =
        FixtureManager::GetAllFixturesForClubBetweenDates(club->_clubID, nextMonth, nextMonth.AddMonths(1).AddDays(-1));
    return days - today + (fixtures.empty() ? 0 : fixtures.front()->_matchDate.Day());
}

/// Looks as far as the end of next month.
int DiaryManager::GetDaysUntilInternational(Date day)
{
    const Date end = Date(day.Year(), day.Month(), 1).AddMonths(2);
    Date date = day;
    while (date < end && !CompetitionManager::IsInternationalBreak(date, false))
        date = date.AddDays(1);
    return date - day;
}

bool DiaryManager::CanAddSquadDayOffToday(const MonthDiary& diary)
{
    const Date today = DateManager::gameDate;
    if (today.Day() > static_cast<int>(diary.size()))
        return false;
    const DiaryEntry& entry = diary[today.Day() - 1];
    const bool isOff = entry.todaysEvent == training && entry.eventParam == static_cast<int>(TrainingIntensity::dayOff);
    return !isOff && !User().userMessageData.managerTookTodaysTraining && GetDaysUntilMatchOrEvent(diary, today) > 0;
}
