#include "calendar/training/week_planner.h"

#include "calendar/diary/diary_plan.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/career_file.h"
#include "world/user/rud_user.h"

#include <algorithm>

std::vector<Date>& WeekPlanner::daysPlannedByHand = OfCareer<std::vector<Date>>("daysPlannedByHand");

static bool IsUsersToPlan(const DiaryEntry& day)
{
    return day.todaysEvent == DiaryEvent::training || day.todaysEvent == DiaryEvent::recovery;
}

static void SpendResting(DiaryEntry& day, DiaryEvent event, int param)
{
    if (!IsUsersToPlan(day))
        return;
    day = {event, param, DiaryEntry::GetSessionsOfRest(event, param), {}};
}

void WeekPlanner::SetupTrainingSessions()
{
    days.clear();
    Date date = DateManager::gameDate;
    for (const DiaryEntry* entry : User().diary.GetScheduleForRestOfThisWeek(date))
        days.push_back({date = date.AddDays(1), *entry});
}

bool WeekPlanner::HasChanges() const
{
    WeekPlanner asStored;
    asStored.SetupTrainingSessions();
    return !std::ranges::equal(days, asStored.days, AreAlike, &Day::entry, &Day::entry);
}

bool WeekPlanner::HasAnythingToPlan() const
{
    return std::ranges::any_of(days, [](const Day& day) { return IsUsersToPlan(day.entry); });
}

bool WeekPlanner::CanDoRecoveryDay() const
{
    return std::ranges::none_of(days, [](const Day& day) { return day.entry.todaysEvent == DiaryEvent::recovery; });
}

std::vector<DiarySession> WeekPlanner::CreateSessionOptions(int day, int slot) const
{
    return DiaryManager::GetAllAvailableSessionsForTrainingDay(days.at(day).entry.todaysSessions, slot,
                                                               {.ahead = true, .mayRecover = CanDoRecoveryDay()});
}

void WeekPlanner::OnChangeSession(int day, int slot, DiarySession newSession)
{
    if (newSession == DiarySession::recovery)
        OnSetRecoveryDay(day);
    else if (newSession == DiarySession::dayOff)
        OnCancelSessions(day);
    else
        days.at(day).entry.todaysSessions.at(slot) = newSession;
}

void WeekPlanner::OnSetRecoveryDay(int day)
{
    if (CanDoRecoveryDay())
        SpendResting(days.at(day).entry, DiaryEvent::recovery, -1);
}

void WeekPlanner::OnCancelSessions(int day)
{
    SpendResting(days.at(day).entry, DiaryEvent::training, static_cast<int>(TrainingIntensity::dayOff));
}

void WeekPlanner::OnSetTrainingDay(int day)
{
    if (DiaryEntry& entry = days.at(day).entry; IsUsersToPlan(entry))
        entry = {DiaryEvent::training,
                 static_cast<int>(TrainingIntensity::medium),
                 {DiarySession::lowIntensity, DiarySession::medIntensity},
                 {}};
}

/// A match or a trip that has come into the diary meanwhile stays.
void WeekPlanner::OnSubmit() const
{
    for (const Day& day : days)
        if (DiaryEntry* stored = User().diary.GetDaysEvent(day.date);
            stored && IsUsersToPlan(*stored) && IsUsersToPlan(day.entry))
        {
            if (stored->todaysSessions != day.entry.todaysSessions ||
                stored->playersInvolved != day.entry.playersInvolved)
                daysPlannedByHand.push_back(day.date);
            *stored = day.entry;
        }
    DiaryManager::DiaryChanged.Raise();
}
