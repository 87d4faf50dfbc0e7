#pragma once

#include "calendar/diary/diary_manager.h"
#include "engine/core/date.h"
#include "world/of_career.h"

#include <set>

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
    /// Those that he has submitted with changes, for as long as this career is played without a pause.
    static inline auto& daysPlannedByHand = OfCareer<std::set<engine::Date>>();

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
