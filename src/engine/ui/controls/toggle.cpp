#include "engine/ui/controls/toggle.h"

#include "engine/ui/input.h"

#include <algorithm>

namespace engine
{
void Toggle::SetOn(bool on) { Set(on, false); }
void Toggle::SetOnQuietly(bool on) { Set(on, true); }

void Toggle::Set(bool on, bool quietly)
{
    if (on == _on)
        return;
    const Ref<Toggle> self = this;
    _on = on;
    Restyle();
    if (on && _group)
        _group->SwitchOthersOff(*this, quietly);
    if (quietly || !self)
        return;
    Changed.Raise(on);
    if (self)
        GetAction().Run(GetNode(), on);
}

void Toggle::SetGroup(ToggleGroup* group)
{
    if (_group)
        std::erase_if(_group->_toggles, [this](const Ref<Toggle>& each) { return each == this; });
    _group = group;
    if (!group)
        return;
    group->_toggles.push_back(this);
    if (_on)
        group->SwitchOthersOff(*this, true);
}

/// Of a group that needs a choice, the one that is on stays on.
static bool MayChange(bool isOn, const ToggleGroup* group) { return !isOn || !group || group->MayBeEmpty(); }

void Toggle::HearKeys()
{
    if ((!Input::WasPressed(Key::Enter) && !Input::WasPressed(Key::Space)) || !MayChange(_on, _group))
        return; // Enter on what is chosen already goes on to the button that stands out
    Input::Consume(Key::Enter);
    Input::Consume(Key::Space);
    PointerClicked({});
}

void Toggle::PointerClicked(const PointerEvent& event)
{
    if (!IsUsable() || !MayChange(_on, _group) || event.isRightButton)
        return;
    AnyUsed.Raise(this);
    SetOn(!_on);
}

void ToggleGroup::SwitchOthersOff(const Toggle& staysOn, bool quietly)
{
    for (const Ref<Toggle>& toggle : std::vector(_toggles))
        if (toggle && toggle != &staysOn)
            toggle->Set(false, quietly);
}
}
