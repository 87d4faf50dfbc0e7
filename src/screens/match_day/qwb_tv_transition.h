#pragma once

#include "ui/panels/base_panel.h"

/// A second of television. A tap or the back key ends it sooner.
class QWBTVTransition : public BasePanel
{
public:
    static constexpr float displayTimeInSeconds = 1;
    float timeOnScreen = 0;

    void Bind(engine::Binder& layout) override;
    /// `onComplete` is called once, however it ends.
    bool DisplayTransition(std::function<void()> onComplete, const std::string& transitionStr);
    void OnTransitionFinished();
    void GoBack() override { OnTransitionFinished(); }

protected:
    void ActivePanelUpdate() override;

private:
    std::function<void()> onTransitionComplete;
};
