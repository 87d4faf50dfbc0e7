#pragma once

#include "engine/ui/controls/control.h"

namespace engine
{
class Button : public Control
{
public:
    Event<> Clicked;
    /// Pressed while it is switched off.
    Event<> Refused;

    /// As if the user had pressed it; nothing while it can't be used.
    void Click();
    /// The same by a key. What can't be taken back is meant once, also when it is struck twice.
    void Strike();
    /// Held, it clicks again and again, faster and faster.
    void SetRepeats(bool repeats) { _repeats = repeats; }

    void PointerPressed(const PointerEvent& event) override;
    void PointerReleased(const PointerEvent& event) override;
    void PointerClicked(const PointerEvent& event) override;
    void HearKeys() override;

private:
    Routine Repeat();

    RoutineHandle _repeating;
    bool _repeats = false, _hasRepeated = false;
};
}
