#include "engine/ui/pointer.h"

#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/input.h"
#include "engine/ui/keyboard.h"

#include <algorithm>
#include <array>
#include <glm/geometric.hpp>

namespace engine
{
namespace
{
// A finger never holds quite still: a press becomes a drag only after this many units.
constexpr float kDragBegins = 8;
constexpr double kSecondsOfDoubleClick = 0.4;
constexpr float kSamePlace = 24;                            // units
constexpr std::int64_t kLeftButton = -1, kRightButton = -2; // beside the fingers, whose numbers aren't negative

// A press from its beginning to its end.
struct Press
{
    std::int64_t finger;
    PointerEvent event;
    Ref<Node> node;
    Ref<Component> pressed;      // a TakesPress
    Ref<Component> dragged = {}; // a TakesDrag
    bool moved = false;
};

struct Click
{
    glm::vec2 position{0, 0};
    double time = -1;
    Ref<Component> target = {}; // none once it means something else
};

struct PointerState
{
    std::vector<Press> presses;
    Click lastClick;
    std::vector<Ref<Component>> hovered;
    std::array<bool, 2> buttonsHeld{};
    bool on = true;
};

PointerState& ThePointer()
{
    static PointerState state;
    return state;
}

template <class Target, class Method, class... Args>
void Tell(Component* component, Method method, const Args&... args)
{
    if (auto* target = dynamic_cast<Target*>(component))
        Guard(std::source_location::current(), [&] { (target->*method)(args...); });
}

// The nearest component at or above a node that takes part in this and, if asked, wants to.
template <class Target, class Wants>
Component* FindTarget(const Node* node, const Wants& wants)
{
    for (; node; node = node->Parent())
        for (const auto& component : node->Components())
            if (auto* target = dynamic_cast<Target*>(component.get());
                target && component->IsEnabled() && wants(*target))
                return component.get();
    return nullptr;
}
template <class Target>
Component* FindTarget(const Node* node)
{
    return FindTarget<Target>(node, [](const Target&) { return true; });
}

Node* TopNodeAt(glm::vec2 position)
{
    const std::vector<Node*> nodes = Pointer::NodesAt(position);
    return nodes.empty() ? nullptr : nodes.front();
}

bool IsAtOrBelow(const Node* node, const Node& above)
{
    while (node && node != &above)
        node = node->Parent();
    return node;
}

bool StopsMovement(const Node* node)
{
    bool stopped = false;
    FindTarget<TakesDrag>(node, [&](TakesDrag& each) {
        stopped |= each.HoldStill();
        return false; // all of them
    });
    return stopped;
}

void Begin(std::int64_t finger, glm::vec2 position)
{
    if (Pointer::IsSecondClick(position))
        return;
    Node* node = TopNodeAt(position);
    Component* target = StopsMovement(node) ? nullptr : FindTarget<TakesPress>(node);
    if (Control* focused = Control::Focused(); focused && !IsAtOrBelow(node, focused->GetNode()))
        focused->DropFocus();
    const PointerEvent event{position, {0, 0}, position, finger == kRightButton, finger < 0};
    if (Component* grabs = FindTarget<TakesDrag>(node, [&](TakesDrag& each) { return each.Grabs(event); }))
    {
        ThePointer().presses.push_back({finger, event, node, nullptr, grabs, true});
        return Tell<TakesDrag>(grabs, &TakesDrag::DragStarted, event);
    }
    ThePointer().presses.push_back({finger, event, node, target});
    Tell<TakesPress>(target, &TakesPress::PointerPressed, event);
}

// A press that turns into a drag of something else is over for the element that was pressed.
void BeginDrag(Press& press)
{
    press.moved = true;
    const glm::vec2 direction = press.event.position - press.event.pressedAt;
    press.dragged = FindTarget<TakesDrag>(press.node, [&](const TakesDrag& each) { return each.WantsDrag(direction); });
    if (!press.dragged)
        return;
    if (press.pressed != press.dragged)
        Tell<TakesPress>(std::exchange(press.pressed, nullptr), &TakesPress::PointerReleased, press.event);
    Tell<TakesDrag>(press.dragged, &TakesDrag::DragStarted, press.event);
}

void Move(Press& press, glm::vec2 position)
{
    press.event.movement = position - press.event.position;
    press.event.position = position;
    if (press.event.movement == glm::vec2(0))
        return;
    if (!press.moved && glm::distance(position, press.event.pressedAt) >= kDragBegins * Screen::Scale())
        BeginDrag(press);
    Tell<TakesDrag>(press.dragged, &TakesDrag::DragMoved, press.event);
}

void End(Press press, bool mayClick)
{
    press.event.isCancelled = !mayClick;
    Tell<TakesDrag>(press.dragged, &TakesDrag::DragEnded, press.event);
    Tell<TakesPress>(press.pressed, &TakesPress::PointerReleased, press.event);
    if (mayClick && press.pressed && !press.dragged &&
        IsAtOrBelow(TopNodeAt(press.event.position), press.pressed->GetNode()))
    {
        ThePointer().lastClick = {press.event.position, Time::RealSeconds(), press.pressed};
        Tell<TakesPress>(press.pressed, &TakesPress::PointerClicked, press.event);
    }
}

void Follow(std::int64_t finger, glm::vec2 position, TouchPhase phase)
{
    if (phase == TouchPhase::Began)
        return Begin(finger, position);
    auto& presses = ThePointer().presses;
    const auto press =
        std::find_if(presses.begin(), presses.end(), [&](const Press& each) { return each.finger == finger; });
    if (press == presses.end())
        return;
    Move(*press, position);
    if (phase != TouchPhase::Ended && phase != TouchPhase::Cancelled)
        return;
    Press over = std::move(*press);
    presses.erase(press);
    End(std::move(over), phase == TouchPhase::Ended);
}

void FollowMouseButton(MouseButton button, std::int64_t finger)
{
    const bool held = Input::IsHeld(button);
    const bool before = std::exchange(ThePointer().buttonsHeld[static_cast<int>(button)], held);
    if (ThePointer().on && (held || before))
        Follow(finger, Input::PositionOf(button),
               !before ? TouchPhase::Began
               : held  ? TouchPhase::Moved
                       : TouchPhase::Ended);
}

void Hover(const Node* node)
{
    std::vector<Ref<Component>> now;
    for (; node; node = node->Parent())
        for (const auto& component : node->Components())
            if (dynamic_cast<TakesHover*>(component.get()) && component->IsEnabled())
                now.push_back(component.get());
    const std::vector<Ref<Component>> before = std::exchange(ThePointer().hovered, now);
    const auto holds = [](const auto& list, Component* component) {
        return std::any_of(list.begin(), list.end(), [&](const auto& each) { return each == component; });
    };
    for (const Ref<Component>& component : before)
        if (component && !holds(now, component))
            Tell<TakesHover>(component, &TakesHover::PointerLeft);
    for (const Ref<Component>& component : now)
        if (component && !holds(before, component))
            Tell<TakesHover>(component, &TakesHover::PointerEntered);
}

// Elements that are told of no more movements aren't left pressed or hovered.
void LetGo()
{
    for (Press& press : std::exchange(ThePointer().presses, {}))
        End(std::move(press), false);
    Hover(nullptr);
}

// A finger hovers over what it presses; once it is lifted it is nowhere.
void FollowHover()
{
    for (const Touch& touch : Input::Touches())
        if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Cancelled)
            return Hover(TopNodeAt(touch.position));
    Hover(Input::IsMouseInside() ? TopNodeAt(Input::MousePosition()) : nullptr);
}
}

void Pointer::Deliver()
{
    const auto touches = Input::Touches();
    for (const Touch& touch : std::vector(touches.begin(), touches.end()))
        if (IsOn())
            Follow(touch.finger, touch.position, touch.phase);
    FollowMouseButton(MouseButton::Left, kLeftButton);
    FollowMouseButton(MouseButton::Right, kRightButton);
    if (!IsOn())
        return LetGo();
    if (Control* focused = Control::Focused(); focused && Keyboard::MayHear(*focused))
        Guard(std::source_location::current(), [&] { focused->HearKeys(); });
    Guard(std::source_location::current(), Keyboard::HearKeys);
    if (const float lines = Input::Wheel(); lines != 0)
    {
        const auto wants = [&](const TakesWheel& each) { return each.WantsWheel(lines); };
        Tell<TakesWheel>(FindTarget<TakesWheel>(TopNodeAt(Input::MousePosition()), wants), &TakesWheel::WheelTurned,
                         lines);
    }
    FollowHover();
    Delivered.Raise();
}

void Pointer::SetOn(bool on) { ThePointer().on = on; }
bool Pointer::IsOn() { return ThePointer().on; }

/// From now on, as nobody can have seen the new meaning before: it may come long after the first click.
static void IgnoreClicksFrom(double time)
{
    Click& last = ThePointer().lastClick;
    last.target = nullptr;
    if (last.time >= 0)
        last.time = time;
}
void Pointer::IgnoreSecondClick() { IgnoreClicksFrom(Time::RealSeconds()); }
void Pointer::IgnoreHastyClick(double seconds)
{
    IgnoreClicksFrom(Time::RealSeconds() + seconds - kSecondsOfDoubleClick);
}

static bool IsDeliberate(const Component* target)
{
    const auto* control = dynamic_cast<const Control*>(target);
    return control && control->IsDeliberate();
}

void Pointer::IgnoreClickFromBefore(double seconds)
{
    const Component* now = FindTarget<TakesPress>(TopNodeAt(ThePointer().lastClick.position));
    IsDeliberate(now) ? IgnoreHastyClick(seconds) : IgnoreSecondClick();
}

bool Pointer::IsSecondClick(glm::vec2 position)
{
    const Click& last = ThePointer().lastClick;
    return last.time >= 0 && Time::RealSeconds() - last.time < kSecondsOfDoubleClick &&
           glm::distance(position, last.position) < kSamePlace * Screen::Scale() &&
           (!last.target || FindTarget<TakesPress>(TopNodeAt(position)) != last.target || IsDeliberate(last.target));
}

std::vector<Node*> Pointer::NodesAt(glm::vec2 position)
{
    std::vector<Node*> found;
    for (const Canvas* canvas : Canvas::Shown())
        canvas->GetRect().FindAt(position, found);
    std::reverse(found.begin(), found.end());
    return found;
}

void Pointer::Clear() { ThePointer() = {}; }
}
