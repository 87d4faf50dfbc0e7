#pragma once

#include "engine/ui/element.h"
#include "engine/ui/layout/binder.h"

namespace kit
{
/// The user's three currencies as they are. It stays away where no career is played, and during a match.
class Wallet : public engine::Element
{
public:
    /// While somebody listens, every wallet is a button.
    static inline engine::Event<> Pressed;

protected:
    void LateStep() override;

private:
    std::optional<std::array<int, 3>> _shown;
    bool _isButton = false;
};
}
