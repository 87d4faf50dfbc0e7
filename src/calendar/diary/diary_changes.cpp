#include "calendar/diary/diary_manager.h"
#include "goals/store_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"

/// A day that becomes something else forgets the training that was planned for it.
void DiaryEntry::Replan(DiaryEvent activity, int param)
{
    const auto isOff = [](DiaryEvent event, int intensity) {
        return event == DiaryEvent::training && intensity == static_cast<int>(TrainingIntensity::dayOff);
    };
    const bool isBeforeAwayMatch =
        activity == DiaryEvent::training && (param == static_cast<int>(TrainingIntensity::gamePrepAwayNational) ||
                                             param == static_cast<int>(TrainingIntensity::gamePrepAwayInternational));
    const bool isJourneyOff = DiaryManager::IsTravelSession(todaysSessions[0]) && !isBeforeAwayMatch;
    const bool isAnotherDay =
        activity != todaysEvent || isOff(activity, param) != isOff(todaysEvent, eventParam) || isJourneyOff;
    if (isAnotherDay && todaysSessions != Sessions{})
        todaysSessions = GetSessionsOfRest(activity, param);
    SetEvent(activity, param);
}

std::vector<TrainingSlot> DiaryEntry::GetSlots() const
{
    std::vector<TrainingSlot> slots;
    for (int slot = 0; slot < dailySessions; ++slot)
        slots.push_back({todaysSessions[slot], playersInvolved[slot]});
    slots.insert(slots.end(), laterSessions.begin(), laterSessions.end());
    return slots;
}

void DiaryEntry::SetSlots(std::vector<TrainingSlot> slots)
{
    slots.resize(std::max<std::size_t>(slots.size(), dailySessions));
    for (int slot = 0; slot < dailySessions; ++slot)
    {
        todaysSessions[slot] = slots[slot].session;
        playersInvolved[slot] = slots[slot].players;
    }
    laterSessions.assign(slots.begin() + dailySessions, slots.end());
}

DiaryEvent DiaryEntry::RunningEvent() const
{
    const DiaryEntry first{
        todaysEvent == DiaryEvent::none ? static_cast<DiaryEvent>(eventParam) : todaysEvent, 0, {}, {}};
    return first.IsPaidEvent() ? first.todaysEvent : DiaryEvent::none;
}

bool DiaryEntry::IsTravelDay() const
{
    const auto kind = static_cast<TrainingIntensity>(eventParam);
    return todaysEvent == DiaryEvent::training &&
           (kind == TrainingIntensity::gamePrepAwayNational || kind == TrainingIntensity::gamePrepAwayInternational);
}

DiarySession DiaryEntry::GetTravel() const
{
    const DiarySession chosen = todaysSessions[0];
    if (!DiaryManager::IsTravelSession(chosen))
        return DiaryManager::GetDefaultTravelSession(static_cast<TrainingIntensity>(eventParam), MyClub());
    return GetTravel(chosen >= DiarySession::travelFirstClassNational);
}

DiarySession DiaryEntry::GetTravel(bool firstClass) const
{
    if (static_cast<TrainingIntensity>(eventParam) == TrainingIntensity::gamePrepAwayNational)
        return firstClass ? DiarySession::travelFirstClassNational : DiarySession::travelStandardNational;
    return firstClass ? DiarySession::travelFirstClassInternational : DiarySession::travelStandardInternational;
}

DiaryEntry::Sessions DiaryEntry::GetSessionsOfRest(DiaryEvent activity, int param)
{
    if (activity == DiaryEvent::recovery)
        return {DiarySession::recovery, DiarySession::analysis};
    if (activity == DiaryEvent::training && param == static_cast<int>(TrainingIntensity::dayOff))
        return {DiarySession::dayOff};
    return {};
}

DiaryEntry* DiaryManager::GetDaysEvent(Date date)
{
    const Date today = DateManager::gameDate;
    const int monthsAhead = (date.Year() - today.Year()) * 12 + date.Month() - today.Month();
    if (monthsAhead < 0 || monthsAhead > 1)
        return nullptr;
    MonthDiary& month = monthsAhead == 0 ? thisMonthsDiary : nextMonthsDiary;
    return date.Day() <= static_cast<int>(month.size()) ? &month[date.Day() - 1] : nullptr;
}

DiaryEntry* DiaryManager::GetScheduleForToday() { return GetDaysEvent(DateManager::gameDate); }

/// From tomorrow to Sunday.
std::vector<DiaryEntry*> DiaryManager::GetScheduleForRestOfThisWeek(Date today)
{
    std::vector<DiaryEntry*> days;
    for (Date date = today.AddDays(1); date.Weekday() != Monday; date = date.AddDays(1))
    {
        DiaryEntry* day = GetDaysEvent(date);
        if (!day)
            break;
        days.push_back(day);
    }
    return days;
}

/// Rehabilitation works at once; every other event waits for its day to end.
void DiaryManager::SetTodaysEvent(DiaryEvent diaryEvent, int param)
{
    if (diaryEvent != DiaryEvent::squadRehab)
        return SetEventOnDate(DateManager::gameDate, diaryEvent, param);
    squadRehabCooldownDaysRemaining = totalSquadRehabCooldownDays;
    StoreManager::DoSquadRehab();
    DiaryChanged.Raise();
}

void DiaryManager::SetTomorrowsEvent(DiaryEvent diaryEvent, int param)
{
    SetEventOnDate(DateManager::gameDate.AddDays(1), diaryEvent, param);
}

void DiaryManager::SetEventOnDate(Date onDate, DiaryEvent diaryEvent, int param)
{
    if (DiaryEntry* day = GetDaysEvent(onDate))
    {
        day->Replan(diaryEvent, param);
        RemoveTrainingDaysForScheduledEvents({}, thisMonthsDiary);
        RemoveTrainingDaysForScheduledEvents(thisMonthsDiary, nextMonthsDiary);
    }
    DiaryChanged.Raise();
}

/// The day of recovery goes with the match; it would keep the days before it from being planned anew.
void DiaryManager::RemoveFixtureOnDate(Date onDate)
{
    DiaryEntry* day = GetDaysEvent(onDate);
    if (!day || (day->todaysEvent != DiaryEvent::match && day->todaysEvent != DiaryEvent::friendly))
        return;
    day->Replan(DiaryEvent::none, -1);
    DiaryEntry* dayAfter = GetDaysEvent(onDate.AddDays(1));
    if (dayAfter && dayAfter->todaysEvent == DiaryEvent::recovery)
        dayAfter->Replan(DiaryEvent::none, -1);
}

void DiaryManager::ConfirmNextMonth(MonthDiary plan)
{
    for (DiaryEntry& day : plan)
        if (day.IsPaidEvent() && day.eventParam < 0)
            day.eventParam = GetActivityIAPCost(day.todaysEvent, day.eventParam, true);
    nextMonthsDiary = std::move(plan);
    DiaryChanged.Raise();
}

/// In the summer in which the season began. Its diary is made on its first day, 7 June.
Date DiaryManager::GetPreSeasonStartDate(PreSeasonStart preSeasonStart)
{
    const Date firstOfJuly(SeasonYear(DateManager::gameDate), July, 1);
    switch (preSeasonStart)
    {
    case PreSeasonStart::early:
        return firstOfJuly.AddDays(-7);
    case PreSeasonStart::late:
        return firstOfJuly.AddDays(7);
    default:
        return firstOfJuly;
    }
}

/// The squad is on holiday from 24 May until pre-season.
bool DiaryManager::IsTrainingAvailable(Date today) const
{
    const int day = today.Day();
    switch (today.Month())
    {
    case 5:
        return day < 24;
    case 6:
        return preSeasonStart == PreSeasonStart::early && day >= 24;
    case 7:
        return preSeasonStart != PreSeasonStart::late || day > 7;
    default:
        return true;
    }
}
