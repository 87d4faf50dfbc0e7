#include "screens/match_day/qwb_tv_transition.h"

#include "engine/scene/stage.h"
#include "ui/kit/view.h"

void QWBTVTransition::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Click", [this] { OnTransitionFinished(); });
}

bool QWBTVTransition::DisplayTransition(std::function<void()> onComplete, const std::string& transitionStr)
{
    onTransitionComplete = std::move(onComplete);
    timeOnScreen = 0;
    View(*this)["transitionTitle"].Text(transitionStr);
    View(*this)["ident"].Show(false).Show();
    BringIn();
    return true;
}

void QWBTVTransition::ActivePanelUpdate()
{
    if (IsShown() && (timeOnScreen += static_cast<float>(engine::Time::FrameSeconds())) >= displayTimeInSeconds)
        OnTransitionFinished();
}

void QWBTVTransition::OnTransitionFinished()
{
    Dismiss();
    if (const auto done = std::exchange(onTransitionComplete, {}))
        done();
}
