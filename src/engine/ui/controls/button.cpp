#include "engine/ui/controls/button.h"

#include "engine/scene/stage.h"
#include "engine/ui/input.h"

namespace engine
{
void Button::Click()
{
    if (!IsUsable())
        return;
    const Ref<Button> self = this; // a listener may destroy it
    AnyUsed.Raise(this);
    Clicked.Raise();
    if (self)
        GetAction().Run(GetNode());
}

void Button::PointerPressed(const PointerEvent& event)
{
    Control::PointerPressed(event);
    _hasRepeated = false;
    _repeating.Stop();
    if (_repeats && !event.isRightButton)
        _repeating = StartRoutine(Repeat());
}

void Button::PointerReleased(const PointerEvent& event)
{
    Control::PointerReleased(event);
    _repeating.Stop();
}

Routine Button::Repeat()
{
    constexpr double kFirstWait = 0.4, kSlowest = 0.14, kFastest = 0.04, kQuickening = 0.92;
    co_await Seconds(kFirstWait);
    for (double wait = kSlowest;; wait = std::max(kFastest, wait * kQuickening))
    {
        _hasRepeated = true;
        Click();
        co_await Seconds(wait);
    }
}

void Button::PointerClicked(const PointerEvent& event)
{
    if (event.isRightButton || _hasRepeated)
        return;
    if (IsSetUsable())
        Click();
    else
        Refused.Raise();
}

void Button::HearKeys()
{
    if (!Input::WasPressed(Key::Enter) && !Input::WasPressed(Key::Space))
        return;
    Input::Consume(Key::Enter);
    Input::Consume(Key::Space);
    Strike();
}

void Button::Strike()
{
    constexpr double kSecondsOfDoubleStrike = 0.4;
    static double onceUntil = 0; // for every button, as another may have come into its place
    if (Time::RealSeconds() < onceUntil)
        return;
    const bool isMeantOnce = IsDeliberate(); // a listener may destroy it
    Click();
    if (isMeantOnce)
        onceUntil = Time::RealSeconds() + kSecondsOfDoubleStrike;
}
}
