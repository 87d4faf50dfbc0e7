#pragma once

#include "screens/match_day/match_day_panel.h"
#include "ui/sound_effect.h"

/// The score and the figures at a break.
class HalfTimePanel : public MatchDayPanel
{
public:
    HalfTimePanel() : MatchDayPanel(MatchDayStep::HalfTime) {}

    using MatchDayPanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    static SFX GetHalfTimeCommentary(int homeGoals, int awayGoals, float homeXG, float awayXG);

private:
    void OnResume();

    int _nextPeriod = 0; // of the break that was last announced
};
