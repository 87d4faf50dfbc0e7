#pragma once

#include "engine/ui/controls/control.h"

#include <cstdint>

namespace kit
{
/// Lets whoever has a keyboard type an amount: a click or Tab leads to it, and digits take its place. Enter, Tab or a
/// click elsewhere sets it, and Escape takes them back. A finger does nothing here, as a phone would bring up its
/// keyboard.
class TypedAmount : public engine::Control
{
public:
    engine::Event<> Changed;
    engine::Event<std::int64_t> Ended;

    /// What Backspace begins with.
    void SetStanding(std::int64_t amount) { _standing = amount; }
    const std::optional<std::int64_t>& Typed() const { return _typed; }

    void Step() override;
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
    void Forget();

    std::int64_t _standing = 0;
    std::optional<std::int64_t> _typed;
};
}
