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

void Toggle::HearKeys()
{
    if (Input::WasPressed(Key::Enter) || Input::WasPressed(Key::Space))
        PointerClicked({});
}

void Toggle::PointerClicked(const PointerEvent& event)
{
    const bool mayChange = !_on || !_group || _group->MayBeEmpty();
    if (!IsUsable() || !mayChange || event.isRightButton)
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
