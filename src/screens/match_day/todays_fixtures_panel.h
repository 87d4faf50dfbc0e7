#pragma once

#include "screens/match_day/match_day_panel.h"

/// Around the grounds, before the user's own match.
class TodaysFixturesPanel : public MatchDayPanel
{
public:
    TodaysFixturesPanel() : MatchDayPanel(MatchDayStep::TodaysFixtures) {}
    using BasePanel::BringIn;

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void OnBeginMatch() { TodaysMatch().Done(_step, MatchDayStep::Bumper); }

protected:
    void ActivePanelUpdate() override;
};
