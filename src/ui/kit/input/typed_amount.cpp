#include "ui/kit/input/typed_amount.h"

#include "engine/ui/input.h"

#include <algorithm>

using engine::Input, engine::Key;

namespace kit
{
void TypedAmount::PointerPressed(const engine::PointerEvent& event)
{
    Control::PointerPressed(event);
    if (event.isMouse && !event.isRightButton && IsUsable())
        TakeFocusByKey();
}

/// The arrows go past it, from one button to the other.
bool TypedAmount::TakesKeys() const { return std::ranges::count(Input::Presses(), Key::Tab) > 0; }

void TypedAmount::HearKeys()
{
    constexpr std::int64_t kEnough = 1'000'000'000;
    const std::optional<std::int64_t> before = _typed;
    for (const char each : Input::TypedText())
        if (each >= '0' && each <= '9' && _typed.value_or(0) < kEnough)
            _typed = 10 * _typed.value_or(0) + (each - '0');
    for (auto left = std::ranges::count(Input::Presses(), Key::Backspace); left > 0; --left)
        _typed = _typed.value_or(_standing) / 10;
    if (Input::WasPressed(Key::Escape))
        _typed.reset();
    if (_typed != before)
        Changed.Raise();
    if (!Input::WasPressed(Key::Escape) && !Input::WasPressed(Key::Enter))
        return;
    Input::Consume(Key::Escape); // neither closes the page nor sends what was typed
    Input::Consume(Key::Enter);
    DropFocus();
}

void TypedAmount::Disabled()
{
    _typed.reset();
    Control::Disabled();
}

void TypedAmount::FocusGained() { Input::SetTyping(true); }

void TypedAmount::FocusLost()
{
    Input::SetTyping(false);
    Ended.Raise(std::exchange(_typed, std::nullopt));
}
}
