#include "engine/ui/controls/control.h"

#include "engine/text/text_util.h"
#include "engine/ui/box.h"
#include "engine/ui/group.h"
#include "engine/ui/layout/actions.h"
#include "engine/ui/layout/styled.h"
#include "engine/ui/layout/theme.h"

namespace engine
{
static Ref<Control> s_focus;
static bool s_focusShows = false;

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

static BoxLook RingLook(float radius, std::string_view color)
{
    constexpr Color kNothing{0, 0, 0, 0};
    return {kNothing, kNothing, std::max(radius, 0.0f), Theme::Get(color), 2};
}

/// Dark within light, so that it is seen on any colour, and inside the control, as lists cut off what is outside.
void Control::DrawOver(Painter& painter) const
{
    if (!HasFocus() || !s_focusShows)
        return;
    const Box* box = Get<Box>();
    const float radius = box ? box->ClipRadius() : 0;
    const Bounds own = GetRect().LocalBounds();
    painter.Box(own.Inset({2, 2}), RingLook(radius - 2, "ground"));
    painter.Box(own, RingLook(radius, "text"));
}

Control* Control::Focused() { return s_focus; }

void Control::TakeFocus()
{
    if (HasFocus())
        return;
    if (Control* before = s_focus)
        before->DropFocus();
    s_focus = this;
    s_focusShows = false;
    FocusGained();
}

void Control::TakeFocusByKey()
{
    TakeFocus();
    s_focusShows = true;
}

void Control::DropFocus()
{
    if (!HasFocus())
        return;
    s_focus = nullptr;
    FocusLost();
}

bool Control::HasFocus() const { return s_focus == this; }

void Control::SetDeliberate(bool deliberate)
{
    if (deliberate && !_deliberate)
        DropFocus();
    _deliberate = deliberate;
}
}
