#include "engine/ui/keyboard.h"

#include "engine/scene/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/input.h"
#include "engine/ui/layout/styled.h"
#include "engine/ui/pointer.h"
#include "engine/ui/text.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>
#include <map>

namespace engine
{
namespace
{
constexpr float kLine = 56, kShareOfPage = 0.9f; // of what a key scrolls: units, and of the window
constexpr float kDetour = 1000;                  // added to the way to what doesn't lie straight ahead

std::function<std::vector<Node*>()>& Scope()
{
    static std::function<std::vector<Node*>()> scope;
    return scope;
}

std::vector<Node*> NodesInFront()
{
    if (Node* options = Dropdown::OpenOptions())
        return {options};
    if (Scope())
        return Scope()();
    std::vector<Node*> all;
    for (const Canvas* canvas : Canvas::Shown())
        all.push_back(&canvas->GetNode());
    return all;
}

template <class C>
std::vector<C*> InFront()
{
    std::vector<C*> found;
    for (const Node* node : NodesInFront())
        for (C* each : node->GetAllBelow<C>())
            if (each->IsEnabled() && each->GetRect().IsSeen())
                found.push_back(each);
    return found;
}

bool HasMark(const Control& control, std::string_view mark)
{
    const Styled* styled = control.Get<Styled>();
    return styled && styled->HasMark(mark);
}

/// As the layout lists them. A way out comes after all that there is to do. Whoever has the focus keeps his place when
/// he is switched off, as a stepper's button is at its limit.
std::vector<Control*> Reachable()
{
    std::vector<Control*> controls = InFront<Control>();
    std::erase_if(controls,
                  [](const Control* each) { return !each->HasFocus() && (!each->IsUsable() || !each->TakesKeys()); });
    std::ranges::stable_partition(controls, [](const Control* each) { return !HasMark(*each, "way-out"); });
    return controls;
}

Bounds OnScreen(const Element& element) { return element.GetRect().WorldBounds(); }

ScrollView* WindowAround(const Component& component)
{
    return component.GetNode().Parent() ? component.GetNode().Parent()->GetAbove<ScrollView>() : nullptr;
}

/// In every window around it: its middle, or the window's where that is smaller.
bool IsInSight(const Control& control)
{
    const Bounds own = OnScreen(control);
    for (const ScrollView* window = WindowAround(control); window; window = WindowAround(*window))
        if (const Bounds seen = OnScreen(*window); !seen.Contains(own.Middle()) && !own.Contains(seen.Middle()))
            return false;
    return true;
}

/// Also in a list that is a part of it. Everything is on the screen, which is no window.
bool IsWithin(const Component& component, const ScrollView* window)
{
    const ScrollView* around = WindowAround(component);
    return around == window || (around && IsWithin(*around, window));
}

/// Switched on, or a row that its screen has marked.
bool IsChosen(const Control& control) { return control.IsLit() || HasMark(control, "chosen"); }

void Give(Control& control)
{
    if (auto* field = dynamic_cast<InputField*>(&control))
        field->Select();
    else
        control.TakeFocusByKey();
    for (ScrollView* window = WindowAround(control); window; window = WindowAround(*window))
        window->ScrollTo(control.GetRect());
}

/// The one that the user would scroll: around the focus, under the mouse, or the largest.
ScrollView* WindowToScroll(glm::vec2 way)
{
    const auto canMove = [&](const ScrollView* window) { return window->CanMove(-way); };
    if (const Control* focused = Control::Focused())
        for (ScrollView* window = WindowAround(*focused); window; window = WindowAround(*window))
            if (canMove(window))
                return window;
    std::vector<ScrollView*> windows = InFront<ScrollView>();
    std::erase_if(windows, std::not_fn(canMove));
    const auto area = [](const ScrollView* window) {
        const Bounds bounds = OnScreen(*window);
        const bool isUnderMouse = Input::HasMouse() && bounds.Contains(Input::MousePosition());
        return bounds.Size().x * bounds.Size().y * (isUnderMouse ? 1000.0f : 1.0f);
    };
    const auto largest = std::ranges::max_element(windows, {}, area);
    return largest == windows.end() ? nullptr : *largest;
}

/// How far one has to look for it when going that way; no number when it lies elsewhere.
float Distance(const Bounds& from, const Bounds& to, glm::vec2 way)
{
    const glm::vec2 aside(std::abs(way.y), std::abs(way.x));
    const glm::vec2 middles = to.Middle() - from.Middle();
    const float ahead = glm::dot(middles, way);
    const float reach = glm::dot((from.Size() + to.Size()) / 2.0f, glm::abs(way));
    const float gap = ahead - reach; // below 0 where they overlap
    if (ahead <= 1 || gap < -reach / 2)
        return std::numeric_limits<float>::infinity();
    const float slip = std::abs(glm::dot(middles, aside)) - glm::dot((from.Size() + to.Size()) / 2.0f, aside);
    const float detour = slip > 0 ? kDetour + 3 * slip : 0;
    return std::max(gap, 0.0f) + detour + 0.1f * std::abs(glm::dot(middles, aside));
}

Control* NearestThatWay(const Bounds& from, const std::vector<Control*>& among, glm::vec2 way)
{
    Control* nearest = nullptr;
    float least = std::numeric_limits<float>::infinity();
    for (Control* each : among)
        if (const float distance = Distance(from, OnScreen(*each), way); distance < least)
            nearest = each, least = distance;
    return nearest;
}

/// What is chosen, or else the first that is in sight, of the list that offers most.
Control* WhereToBegin(const std::vector<Control*>& controls)
{
    std::map<const ScrollView*, int> offered;
    for (const Control* each : controls)
        if (const ScrollView* window = WindowAround(*each))
            ++offered[window];
    Control* first = nullptr;
    std::pair<int, bool> best(0, false);
    for (Control* each : controls)
        if (const std::pair found(offered[WindowAround(*each)], IsChosen(*each)); found > best && IsInSight(*each))
            first = each, best = found;
    return first;
}

/// Within the list around it first, which scrolls on, then in the page around that, and so on to the whole screen.
void Move(glm::vec2 way)
{
    const std::vector<Control*> controls = Reachable();
    Control* from = Control::Focused();
    if (std::ranges::find(controls, from) == controls.end())
    {
        if (Control* first = WhereToBegin(controls))
            return Give(*first);
        if (ScrollView* window = WindowToScroll(way))
            return window->MoveOn(way * kLine);
        return controls.empty() ? void() : Give(*controls.front());
    }
    Bounds place = OnScreen(*from);
    for (ScrollView* window = WindowAround(*from);; window = WindowAround(*window))
    {
        std::vector<Control*> others = controls;
        std::erase_if(others, [window](const Control* each) {
            return WindowAround(*each) != window && !(IsWithin(*each, window) && IsInSight(*each));
        });
        if (Control* next = NearestThatWay(place, others, way))
            return Give(*next);
        if (!window)
            return;
        if (window->CanMove(-way))
            return window->MoveOn(way * kLine);
        const Bounds seen = OnScreen(*window); // what has been scrolled away stands at its edge
        place = {glm::clamp(place.low, seen.low, seen.high), glm::clamp(place.high, seen.low, seen.high)};
    }
}

/// Up for more than 0; the page's whole length for Home and End.
void Scroll(float way, bool toEnd)
{
    ScrollView* window = WindowToScroll({0, way});
    if (!window)
        return;
    if (Control* focused = Control::Focused(); focused && !Input::IsTyping())
        focused->DropFocus(); // it would soon be out of sight
    if (toEnd)
        window->SetVerticalPosition(way > 0 ? 1.0f : 0.0f);
    else
        window->MoveOn(glm::vec2(0, way * kShareOfPage) * window->GetRect().Size());
}

/// Where nothing does, the only button with words on it: a dialogue's "OK". It isn't the only one because another is
/// off. What somebody says is no button, though a press lets him finish.
void PressWhatStandsOut()
{
    if (Control* focused = Control::Focused(); focused && !IsInSight(*focused))
        return Give(*focused);
    std::vector<Button*> withWords;
    for (Button* button : InFront<Button>())
    {
        if (button->StandsOut() && !button->IsDeliberate() && button->IsUsable())
            return button->Strike();
        const auto texts = button->GetNode().GetAllBelow<Text>();
        if (!HasMark(*button, "speech") &&
            std::ranges::any_of(texts, [](const Text* each) { return !each->GetText().empty(); }))
            withWords.push_back(button);
    }
    if (withWords.size() == 1 && !withWords.front()->IsDeliberate())
        withWords.front()->Strike();
}

void Hear(Key key)
{
    switch (key)
    {
    case Key::Tab:
        return Keyboard::Walk(Input::IsHeld(Key::Shift) ? -1 : 1);
    case Key::PageUp:
        return Scroll(1, false);
    case Key::PageDown:
        return Scroll(-1, false);
    default:
        break;
    }
    if (Input::IsTyping())
        return;
    switch (key)
    {
    case Key::Up:
        return Move({0, 1});
    case Key::Down:
        return Move({0, -1});
    case Key::Left:
        return Move({-1, 0});
    case Key::Right:
        return Move({1, 0});
    case Key::Home:
        return Scroll(1, true);
    case Key::End:
        return Scroll(-1, true);
    default:
        return;
    }
}
}

void Keyboard::SetScope(std::function<std::vector<Node*>()> scope) { Scope() = std::move(scope); }

void Keyboard::Walk(int way)
{
    const std::vector<Control*> controls = Reachable();
    const int count = static_cast<int>(controls.size());
    const auto at = static_cast<int>(std::ranges::find(controls, Control::Focused()) - controls.begin());
    if (count > 0)
        Give(*controls[at == count ? (way > 0 ? 0 : count - 1) : (at + way + count) % count]);
}

void Keyboard::ListenToOnlyField()
{
    std::vector<InputField*> fields = InFront<InputField>();
    std::erase_if(fields, [](const InputField* each) { return !each->IsUsable(); });
    if (fields.size() == 1 && !Control::Focused())
        fields.front()->Select();
}

bool Keyboard::MayHear(const Control& focused) { return Input::IsTyping() || IsInSight(focused); }

void Keyboard::HearKeys()
{
    Dropdown::HearKeysOfOpenOne();
    for (const Key key : std::vector(Input::Presses().begin(), Input::Presses().end()))
        Hear(key);
    if (!Input::IsTyping() && (Input::WasPressed(Key::Enter) || Input::WasPressed(Key::Space)))
        PressWhatStandsOut();
}
}
