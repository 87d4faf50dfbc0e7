#pragma once

#include "engine/ui/controls/control.h"

namespace engine
{
class Button : public Control
{
public:
    Event<> Clicked;

    /// As if the user had pressed it; nothing while it can't be used.
    void Click();
    void PointerClicked(const PointerEvent& event) override;
};
}
