#include "ui/kit/input/typed_amount.h"

#include "engine/ui/input.h"
#include "ui/panels/base_panel.h"
#include "ui/panels/panel_group.h"

#include <algorithm>

using engine::Input, engine::Key;

namespace kit
{
/// In a pop-up nobody has to say first where he types. When something covers it, the keys are for that.
void TypedAmount::Step()
{
    const auto* panel = GetNode().GetAbove<BasePanel>();
    if (HasFocus() && panel && !panel->IsInFront())
    {
        Forget();
        DropFocus();
    }
    else if (!Focused() && Input::HasMouse() && IsUsable() && panel && panel->IsInFront() &&
             panel->GetParentGroup()->isPopupGroup)
        TakeFocus();
}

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
    // While nothing is typed, these mean what they always do.
    constexpr Key kForOthers[] = {Key::Enter, Key::Escape, Key::Space, Key::Left, Key::Right,
                                  Key::Up,    Key::Down,   Key::Home,  Key::End};
    const std::optional<std::int64_t> before = _typed;
    for (const char each : Input::TypedText())
        if (each >= '0' && each <= '9' && _typed.value_or(0) < kEnough)
            _typed = 10 * _typed.value_or(0) + (each - '0');
    for (auto left = std::ranges::count(Input::Presses(), Key::Backspace); left > 0; --left)
        _typed = _typed.value_or(_standing) / 10;
    if (_typed && Input::WasPressed(Key::Escape))
    {
        Input::Consume(Key::Escape);
        _typed.reset();
    }
    if (_typed != before)
    {
        TakeFocusByKey();
        Changed.Raise();
    }
    if (_typed && Input::WasPressed(Key::Enter))
    {
        Input::Consume(Key::Enter); // he has to see first what it means
        Ended.Raise(*std::exchange(_typed, std::nullopt));
    }
    else if (!_typed && std::ranges::find_first_of(Input::Presses(), kForOthers) != Input::Presses().end())
        DropFocus();
}

void TypedAmount::Forget()
{
    if (std::exchange(_typed, std::nullopt))
        Changed.Raise();
}

void TypedAmount::Disabled()
{
    Forget();
    Control::Disabled();
}

void TypedAmount::FocusGained() { Input::SetTyping(true); }

void TypedAmount::FocusLost()
{
    Input::SetTyping(false);
    if (_typed)
        Ended.Raise(*std::exchange(_typed, std::nullopt));
}
}
