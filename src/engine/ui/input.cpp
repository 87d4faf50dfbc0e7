#include "engine/ui/input.h"

#include <algorithm>
#include <array>
#include <bitset>
#include <functional>
#include <optional>
#include <utility>
#include <vector>

namespace engine
{
namespace
{
constexpr std::size_t kKeys = static_cast<std::size_t>(Key::Count);

struct MouseButtonState
{
    bool held = false;
    bool wentDown = false;                 // in this frame
    bool goesUp = false;                   // with the next one
    std::optional<glm::vec2> at{}, upAt{}; // where, however far the mouse has moved since
};

struct State
{
    std::vector<Touch> touches;
    std::vector<Touch> later; // what became of touches that began in this frame
    std::optional<glm::vec2> mouse;
    bool mouseIsInside = false;
    std::array<MouseButtonState, 2> buttons;
    float wheel = 0;
    std::bitset<kKeys> held, pressed;
    std::vector<Key> presses;
    Key lastKey = Key::None;                   // that this frame hears; its repetitions still count
    std::vector<std::function<void()>> behind; // reports that came after it
    std::string typed, composition;
    std::string kept; // a composition that became text before the input method said so
    bool typing = false, beginsAnew = false;
};

State& TheState()
{
    static State state;
    return state;
}

Touch* FindTouch(std::int64_t finger)
{
    for (Touch& touch : TheState().touches)
        if (touch.finger == finger)
            return &touch;
    return nullptr;
}

/// A frame hears letters first and then one key that does more than print them. What comes behind that key waits for
/// the next frame, so that all is heard in the order in which it came; and so does Control behind letters, or they
/// would be heard as shortcuts.
bool Waits(std::function<void()> report, Key key = Key::None)
{
    State& state = TheState();
    const bool waits = !state.behind.empty() || (state.lastKey != Key::None && key != state.lastKey) ||
                       (key == Key::Control && !state.presses.empty());
    if (waits)
        state.behind.push_back(std::move(report));
    return waits;
}

bool PrintsNothing(Key key) { return key < Key::Shift || (key >= Key::Space && Input::IsHeld(Key::Control)); }

bool IsOver(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled; }

void MoveTouch(Touch& touch, glm::vec2 position)
{
    touch.movement += position - touch.position;
    touch.position = position;
}
}

std::span<const Touch> Input::Touches() { return TheState().touches; }
bool Input::HasMouse() { return TheState().mouse.has_value(); }
bool Input::IsMouseInside() { return TheState().mouseIsInside; }
glm::vec2 Input::MousePosition() { return TheState().mouse.value_or(glm::vec2(0)); }
glm::vec2 Input::PositionOf(MouseButton button)
{
    return TheState().buttons[static_cast<int>(button)].at.value_or(MousePosition());
}
bool Input::IsHeld(MouseButton button) { return TheState().buttons[static_cast<int>(button)].held; }
float Input::Wheel() { return TheState().wheel; }
bool Input::WasPressed(Key key) { return TheState().pressed[static_cast<std::size_t>(key) % kKeys]; }
bool Input::IsHeld(Key key) { return TheState().held[static_cast<std::size_t>(key) % kKeys]; }
std::span<const Key> Input::Presses() { return TheState().presses; }
const std::string& Input::TypedText() { return TheState().typed; }
void Input::SetTyping(bool typing) { TheState().typing = typing; }
bool Input::IsTyping() { return TheState().typing; }
const std::string& Input::Composition() { return TheState().composition; }
bool Input::TakeNewBeginning() { return std::exchange(TheState().beginsAnew, false) && !TheState().kept.empty(); }
void Input::Clear() { TheState() = {}; }

void Input::Consume(Key key)
{
    TheState().pressed.reset(static_cast<std::size_t>(key) % kKeys);
    std::erase(TheState().presses, key);
}

void Input::KeepComposition()
{
    State& state = TheState();
    if (state.composition.empty())
        return;
    state.kept = std::exchange(state.composition, {});
    state.beginsAnew = true;
}

void Input::BeginFrame()
{
    State& state = TheState();
    std::erase_if(state.touches, IsOver);
    for (Touch& touch : state.touches)
    {
        touch.phase = TouchPhase::Stationary;
        touch.movement = {0, 0};
    }
    for (const Touch& each : std::exchange(state.later, {}))
        ReportTouch(each.finger, each.phase, each.position);

    for (MouseButtonState& button : state.buttons)
        button = {.held = button.held && !button.goesUp, .at = button.upAt};
    state.wheel = 0;
    state.pressed.reset();
    state.presses.clear();
    state.typed.clear();
    state.lastKey = Key::None;
    for (const auto& report : std::exchange(state.behind, {}))
        report();
}

void Input::ReportTouch(std::int64_t finger, TouchPhase phase, glm::vec2 position)
{
    State& state = TheState();
    Touch* touch = FindTouch(finger);
    if (phase == TouchPhase::Began)
    {
        if (touch)
            *touch = {finger, position, {0, 0}, phase};
        else
            state.touches.push_back({finger, position, {0, 0}, phase});
        return;
    }
    if (!touch || IsOver(*touch))
        return;
    if (touch->phase == TouchPhase::Began)
    {
        state.later.push_back({finger, position, {0, 0}, phase});
        return;
    }
    MoveTouch(*touch, position);
    touch->phase = phase;
}

void Input::ReportMouse(glm::vec2 position)
{
    TheState().mouse = position;
    TheState().mouseIsInside = true;
}

void Input::ReportMouseLeavesWindow() { TheState().mouseIsInside = false; }

void Input::ReportMouseButton(MouseButton which, bool down)
{
    MouseButtonState& button = TheState().buttons[static_cast<int>(which)];
    const std::optional<glm::vec2> here = TheState().mouse;
    if (down)
        button = {.held = true, .wentDown = !button.held, .at = here};
    else if (button.wentDown)
    {
        button.goesUp = true;
        button.upAt = here;
    }
    else
        button = {.at = here};
}

void Input::ReportWheel(float lines) { TheState().wheel += lines; }

void Input::ReportKey(Key key, bool down)
{
    if (Waits([=] { ReportKey(key, down); }, key))
        return;
    State& state = TheState();
    const std::size_t index = static_cast<std::size_t>(key) % kKeys;
    if (down)
    {
        if (key != Key::Shift && key != Key::Control) // an input method lets it pass only when it is done
        {
            state.typed += state.composition;
            KeepComposition();
        }
        if (PrintsNothing(key))
            state.lastKey = key;
        if (!state.held[index])
            state.pressed.set(index);
        state.presses.push_back(key);
    }
    state.held[index] = down;
}

void Input::ReportText(std::string_view text)
{
    if (Waits([text = std::string(text)] { ReportText(text); }))
        return;
    if (text == TheState().kept)
        TheState().kept.clear();
    else
        TheState().typed += text;
}

void Input::ReportComposition(std::string_view text)
{
    if (Waits([text = std::string(text)] { ReportComposition(text); }))
        return;
    TheState().composition = text;
    if (!text.empty())
        TheState().kept.clear();
}
}
