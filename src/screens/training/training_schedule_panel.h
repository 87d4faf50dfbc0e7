#pragma once

#include "ui/panels/refreshing_panel.h"

/// Today's training, and how hard and at what the squad works week in, week out.
class TrainingSchedulePanel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

private:
    void ShowIntensity();
    void ShowFocus();
};
