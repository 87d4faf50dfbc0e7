#pragma once

#include "calendar/training/week_planner.h"
#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"

/// The days from tomorrow to Sunday. Changes are kept only by its button.
class TrainingPlannerPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    bool HasUnkeptChanges() const override { return _week.HasChanges(); }
    void OnSelectSession(int day, int slot);
    void OnSelectPlayers(int day, int slot);

private:
    void UpdateTrainingDays();
    void ShowDay(View card, int day);
    void OnSubmit();

    WeekPlanner _week;
    bool skipSetupOnReturn = false; // while he only looks up what needs drilling
    engine::Subscription _returnHome;
};
