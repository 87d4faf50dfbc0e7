#pragma once

#include "match/day/match_day_controller.h"
#include "show/match_day.h"
#include "ui/panels/catalogue.h"

/// The screen of one step of match day. There is no way back from it; its layout's action "Continue" is the way on.
class MatchDayPanel : public BasePanel
{
public:
    explicit MatchDayPanel(MatchDayStep step) : _step(step) { m_allowBackOnEsc = false; }

    void Bind(engine::Binder& layout) override
    {
        BasePanel::Bind(layout);
        layout.On("Continue", [this] { Continue(); });
    }
    void GoBack() override {}
    virtual void Continue() { TodaysMatch().Done(_step); }

    /// In a catalogue: the step's cue brings this screen in.
    template <std::derived_from<MatchDayPanel> T>
    static void Takes(Catalogue& area, Show::Step& step, const std::string& screenName = {})
    {
        area.Answer<T>(
            step, [](BasePanel& screen) { return screen.BringIn(), true; }, screenName);
    }

protected:
    MatchDayStep _step;
};
