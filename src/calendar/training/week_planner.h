#pragma once

#include "calendar/diary/diary_manager.h"
#include "engine/core/date.h"

#include <vector>

/// The rest of this week as the user would like it. The diary learns of it when he submits.
class WeekPlanner
{
public:
    struct Day
    {
        engine::Date date;
        DiaryEntry entry;
    };
    /// From tomorrow to Sunday.
    std::vector<Day> days;
    /// Those that he has submitted with changes.
    static std::vector<engine::Date>& daysPlannedByHand;

    void SetupTrainingSessions();
    bool HasChanges() const;
    /// Matches, trips and holidays aren't the user's to plan.
    bool HasAnythingToPlan() const;
    /// The week has room for one.
    bool CanDoRecoveryDay() const;
    std::vector<DiarySession> CreateSessionOptions(int day, int slot) const;

    /// Recovery or a day off takes the whole day.
    void OnChangeSession(int day, int slot, DiarySession newSession);
    void OnSetRecoveryDay(int day);
    void OnCancelSessions(int day);
    void OnSetTrainingDay(int day);
    void OnSubmit() const;
};
