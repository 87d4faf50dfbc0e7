#include "engine/ui/controls/control.h"

#include "engine/text/text_util.h"
#include "engine/ui/group.h"
#include "engine/ui/layout/actions.h"
#include "engine/ui/layout/styled.h"

namespace engine
{
static Ref<Control> s_focus;

Action Action::Parse(std::string_view text)
{
    const std::size_t bracket = text.find('(');
    if (bracket == std::string_view::npos)
        return {std::string(text), {}};
    const auto number = ParseWhole(text.substr(bracket + 1, text.size() - bracket - 2));
    if (!text.ends_with(')') || !number)
        throw std::runtime_error("\"" + std::string(text) + "\" should read like \"Advance\" or \"ShowTab(2)\"");
    return {std::string(text.substr(0, bracket)), number};
}

void Action::Run(const Node& from, int otherwise) const
{
    if (name.empty())
        return;
    const auto* known = Actions::FindAbove(from, name);
    if (!known)
        return Log::Error("\"{}\" asks for \"{}\", which nothing above it can do", from.Name(), name);
    const auto action = *known; // it may rebuild the screen that holds it
    Guard(std::source_location::current(), [&] { action(number.value_or(otherwise)); });
}

void Control::SetUsable(bool usable)
{
    if (std::exchange(_usable, usable) != usable)
        Restyle();
}

void Control::Restyle()
{
    if (Styled* styled = Get<Styled>())
        styled->MarksChanged();
}

void Control::GroupChanged() { _groupsLetUse = Group::LetsUse(GetNode()); }

void Control::Enabled() { GroupChanged(); }

void Control::Disabled()
{
    _pressed = _hovered = false;
    DropFocus();
}

ControlState Control::State() const
{
    if (!_usable)
        return ControlState::Disabled;
    if (IsLit())
        return ControlState::On;
    if (!_groupsLetUse)
        return ControlState::Normal;
    if (_pressed)
        return ControlState::Pressed;
    return _hovered || HasFocus() ? ControlState::Hovered : ControlState::Normal;
}

void Control::Prepare(Painter& painter) const { painter.SetState(State()); }

Control* Control::Focused() { return s_focus; }

void Control::TakeFocus()
{
    if (HasFocus())
        return;
    if (Control* before = s_focus)
        before->DropFocus();
    s_focus = this;
    FocusGained();
}

void Control::DropFocus()
{
    if (!HasFocus())
        return;
    s_focus = nullptr;
    FocusLost();
}

bool Control::HasFocus() const { return s_focus == this; }
}
