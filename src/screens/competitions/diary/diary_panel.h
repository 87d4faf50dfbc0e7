#pragma once

#include "calendar/diary/diary_plan.h"
#include "ui/kit/view.h"
#include "ui/panels/refreshing_panel.h"

/// The club's month on one sheet, with the month after it behind: to look at, or to plan.
class DiaryPanel : public RefreshingPanel
{
public:
    bool HasUnkeptChanges() const override { return _plan && _plan->HasChanges(); }
    using RefreshingPanel::Dismiss;
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
    void DismissCompleteEvent() override;

    void ShowDiaryReadOnly();
    void ShowNextMonthsDiary();
    /// Today's pop-up opens by itself, with what can be booked at once.
    void SetOpenOnEditingToday(bool withDayOff);
    void OnSelectEntry(Date day);

    /// The plan that this day belongs to; none for a day that is only looked at.
    DiaryPlan* PlanFor(Date day);
    std::optional<DiaryEntry> EntryOn(Date day);
    const Fixture* MatchOn(Date day);

private:
    void Open();
    Date FirstDay() const;
    void SetEntry(View cell, Date day);
    void ShowBookings(const std::vector<Date>& days);
    void OnConfirm();

    std::optional<DiaryPlan> _plan; // while the user is planning
    MonthDiary _following;          // how the month after it would look
    bool allowBoostAdditionToday = false, _offersDayOff = false;
};
