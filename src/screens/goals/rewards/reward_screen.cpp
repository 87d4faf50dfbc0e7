/*
 * Keeps reward screens to one at a time and sees that what they owe is paid when the manager
 * closes them. BringIn marks the screen as showing and calls Present, Claim and the way back both
 * end in OnClaimReward, and Dismiss calls PayWhatIsLeft. When the way out is over, the mark goes
 * and the ticker is asked for its next message.
 */
#include "screens/goals/rewards/reward_screen.h"

#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "messages/ticker_tape_list.h"
#include "presentation/sound/sound_manager.h"
#include "show/hub.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <cmath>

void RewardScreen::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Claim", [this] { GoBack(); });
}

void RewardScreen::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    _onScreen = this;
    Show::NavButtons(false);
    Present();
}

void RewardScreen::GoBack()
{
    if (IsShown() && !IsTransitioning())
        OnClaimReward();
}

void RewardScreen::Dismiss(bool calledByManager)
{
    BasePanel::Dismiss(calledByManager);
    if (calledByManager)
        PayWhatIsLeft();
}

void RewardScreen::DismissCompleteEvent()
{
    BasePanel::DismissCompleteEvent();
    // Cleared before the ticker moves on, because TakeTurn opens no other reward screen while it
    // is set.
    _onScreen = nullptr;
    Show::NavButtons(true);
    TickerTapeList::ShowNextMessage();
}

/// What it still owes waits with the rules, and comes again in the next scene.
void RewardScreen::Destroyed()
{
    if (_onScreen == this)
        _onScreen = nullptr;
}

void ShowReputation(View gauge, float reputation)
{
    gauge["rating"].Value(engine::Truncate(reputation));
    gauge["bar"].Value(reputation, 100);
}

engine::Routine SlideReputation(View gauge, float from)
{
    const float to = User().GetReputation(true);
    ShowReputation(gauge, from);
    int last = engine::Truncate(from);
    for (float seconds = 0; seconds < 1;)
    {
        co_await engine::NextFrame();
        seconds += static_cast<float>(engine::Time::FrameSeconds());
        const float now = std::lerp(from, to, std::min(seconds, 1.0f));
        ShowReputation(gauge, now);
        // From 40.6 to 42.2 it clicks at 41 and at 42. A frame that skips several points clicks
        // once.
        if (const int before = std::exchange(last, engine::Truncate(now)); before != last)
            SoundManager::Get().PlaySoundEffect(last > before ? SFX::buttonclick : SFX::buttonclick3);
    }
}
