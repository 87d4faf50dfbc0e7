#pragma once

#include "engine/ui/element.h"
#include "engine/ui/layout/binder.h"
#include "ui/kit/pages/balance_displays.h"

#include <array>

namespace kit
{
/// The user's three currencies, counting up and down as they change; what changed out of sight is simply there. It
/// stays away where no career is played, and during a match. With `plain="yes"` it is in every scene, and no button.
class Wallet : public engine::Element, public engine::Bound
{
public:
    /// While somebody listens, every wallet is a button.
    static inline engine::Event<> Pressed;

    void Bind(engine::Binder& layout) override { _isPlain = layout.Values().Bool("plain", false); }
    /// It keeps its numbers for so long: what has been paid is still on its way.
    void WaitFor(double seconds) { _secondsToWait = seconds; }
    bool IsAnimating() const { return _coins.IsAnimating(); }

protected:
    void LateStep() override;
    void Disabled() override { _shown.reset(); }

private:
    CurrencyDisplay _coins;
    DirectorPointsDisplay _points;
    TokensDisplay _tokens;
    double _secondsToWait = 0;
    std::optional<std::array<int, 3>> _shown; // none while it is out of sight
    bool _isPlain = false, _isButton = false;
};
}
