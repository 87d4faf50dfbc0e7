#pragma once

#include "engine/ui/layout/binder.h"
#include "screens/match_day/match_display_panel.h"

/// The assistant speaks up. While he waits for an answer to a suggestion, the match waits too.
class PitchDisplay_Advice : public MatchDisplayPanel, public engine::Bound
{
public:
    static constexpr float visibleTime = 2, visibleTimeForActions = 4.5f;

    void Bind(engine::Binder& layout) override;
    void PanelBringIn() override;
    void ShowAdviceDisplay(const UpcomingAdvice& advice);
    void OnActionRequest();
    void DoDismiss();
    /// With a click, as no button does it.
    void OnDismissRequest();
    bool CanActionAdvice() const { return _advice && _advice->IsActionable() && !_advice->forceClickThrough; }

protected:
    void Step() override;

private:
    /// Takes the user to the screen on which he can do something about it.
    void OnClick(MatchAdviceType adviceType);

    std::optional<UpcomingAdvice> _advice; // the one that is on the screen
    float _seconds = 0, _secondsLeft = 0;
};
