#pragma once

#include "engine/ui/controls/control.h"

#include <cstdint>

namespace kit
{
/// Lets whoever has a keyboard type an amount: a click or Tab leads to it, and digits take its place. Enter, Tab or a
/// click elsewhere leaves it, and Escape takes them back. A finger does nothing here, as a phone would bring up its
/// keyboard.
class TypedAmount : public engine::Control
{
public:
    engine::Event<> Changed;
    /// He has left it: nothing typed, or what he wants.
    engine::Event<std::optional<std::int64_t>> Ended;

    /// What Backspace begins with.
    void SetStanding(std::int64_t amount) { _standing = amount; }
    const std::optional<std::int64_t>& Typed() const { return _typed; }

    void PointerPressed(const engine::PointerEvent& event) override;
    void HearKeys() override;
    /// Nothing is sent before he has seen what his sum means.
    bool HasWorkInHand() const override { return _typed.has_value(); }
    bool TakesKeys() const override;

protected:
    void Disabled() override;
    void FocusGained() override;
    void FocusLost() override;

private:
    std::int64_t _standing = 0;
    std::optional<std::int64_t> _typed;
};
}
