#pragma once

#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"

/// A screen in the hub's chain of pop-ups that hands something over. One is up at a time, and however it is closed,
/// what it had to give is given.
class RewardScreen : public BasePanel
{
public:
    using BasePanel::BringIn;
    using BasePanel::Dismiss;

    /// From the start of any one's way in to the end of its way out.
    static bool IsShowingMsg() { return _onScreen != nullptr; }

    /// Gives the layout the action "Claim".
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void Dismiss(bool calledByManager) override;
    void DismissCompleteEvent() override;
    void GoBack() override;

protected:
    virtual void Present() = 0;
    virtual void OnClaimReward() { Dismiss(); }
    virtual void PayWhatIsLeft() = 0;
    void Destroyed() override;

private:
    static inline RewardScreen* _onScreen = nullptr;
};

/// Moves a <reputation> to the user's present one in a second, with a tick at each whole point.
engine::Routine SlideReputation(View gauge, float from);
void ShowReputation(View gauge, float reputation);
