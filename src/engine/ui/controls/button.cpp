#include "engine/ui/controls/button.h"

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

void Button::PointerClicked(const PointerEvent& event)
{
    if (!event.isRightButton)
        Click();
}
}
