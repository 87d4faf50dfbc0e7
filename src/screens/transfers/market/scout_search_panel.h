#pragma once

#include "transfers/scouting/scout_briefing.h"
#include "ui/panels/refreshing_panel.h"

/// The user tells a scout what to look for.
class ScoutSearch_Panel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    /// Brings it in, with a new request.
    void SetStaff(Staff* scoutStaff);
    void RefreshPanel() override;

private:
    void ShowPositions();
    void ShowPlace();
    void ShowWishes();
    void SearchClicked();

    std::optional<ScoutBriefing> _briefing;
};
