/*
 * Plays the part of a finger, a mouse and a keyboard by reporting to engine::Input and then
 * running frames in which the game reacts. Time passes only through Frame, in steps of a thirtieth
 * of a second unless the caller gives another. Reach turns a target into a point, scrolling if
 * need be, and Press, MoveTo and Tap take that point. Whether the finger is down is read back from
 * Input, so a second press, or a release without a press, is refused.
 */
#include "app/tools/hand.h"

#include "app/screens.h"
#include "engine/scene/stage.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/pointer.h"
#include "ui/panels/panel_manager.h"
#include "ui/scenes/change_scene.h"

using engine::Input;
using engine::TouchPhase;

namespace
{
constexpr double kFrameSeconds = 1.0 / 30;
constexpr std::int64_t kFinger = 1;

engine::DrawList s_drawn;
glm::vec2 s_lastTap(0); // who plays looks at what has come before he presses there again

std::optional<glm::vec2> Finger()
{
    for (const engine::Touch& touch : Input::Touches())
        if (touch.finger == kFinger)
            return touch.position;
    return std::nullopt;
}

void Touch(TouchPhase phase, glm::vec2 at)
{
    // The frame makes sure that one phase is delivered before the next is reported.
    Input::ReportTouch(kFinger, phase, at);
    Hand::Frame();
}

bool IsOnItsWay()
{
    const PanelManager* panels = PanelManager::Instance();
    return (panels && panels->IsAnyTransitioning()) ||
           engine::Stage::ActiveScene() == ChangeScene::NameOf(SceneID::Loading) ||
           engine::Stage::ActiveScene() == ChangeScene::NameOf(SceneID::Restart);
}

/// Every list that it lies in is moved until it stands in the middle, or as near as can be.
void ScrollIntoView(const Sight& sight, const Sight::Thing& thing)
{
    // `scroll` is the index of the list around a thing, and below 0 there is none: the walk goes
    // from the innermost list outwards.
    glm::vec2 middle = Sight::Middle(thing.bounds);
    for (int at = thing.scroll; at >= 0; at = sight[at].scroll)
    {
        auto& scroll = *sight[at].node->Get<engine::ScrollView>();
        if (!scroll.Content() || sight[at].bounds.Contains(middle))
            continue;
        const engine::Rect& window = scroll.GetRect();
        // With the window's centre at (0, 0) and the thing at (40, -300), the difference is (-40,
        // 300). A list that scrolls only vertically keeps (0, 300), and the clamping offset takes
        // back what would go past its end.
        glm::vec2 movement = Sight::Middle(window.LocalBounds()) - window.ToLocal(middle);
        movement *= glm::vec2(scroll.ScrollsHorizontally(), scroll.ScrollsVertically());
        movement += scroll.ClampingOffset(movement);
        scroll.StopMoving();
        scroll.Content()->SetPosition(scroll.Content()->Position() + movement);
        // The thing has moved along, so the outer lists are judged by its new place. The 0 turns
        // the movement as a direction, without the window's own position.
        middle += glm::vec2(window.ToWorld() * glm::vec3(movement, 0));
    }
    Hand::Wait(0.2); // a list that recycles its rows catches up
}

glm::vec2 PointOn(const Sight& sight, const Sight::Thing& thing, const Target& target, bool toPress)
{
    const auto refuse = [&](const char* why) { throw std::runtime_error(target.Words() + why); };
    if (!thing.IsInView())
        refuse(" is out of view");
    if (!toPress)
        return thing.reachAt.value_or(Sight::Middle(thing.seen));

    int control = thing.control;
    for (int below = sight.IndexOf(thing); control < 0 && below < thing.end; ++below) // a widget around its control
        control = sight[below].control;
    if (control < 0)
        refuse(" is nothing that can be pressed");
    if (!sight[control].usable)
        refuse(" is off");
    if (!sight[control].reachAt)
        refuse(" is covered");
    return *sight[control].reachAt;
}
}

void Hand::Frame(double seconds)
{
    engine::Pointer::Deliver();
    engine::Stage::Frame(seconds, [] { Screens::Draw(s_drawn); });
    Input::BeginFrame();
}

void Hand::Frame() { Frame(kFrameSeconds); }
const engine::DrawList& Hand::Drawn() { return s_drawn; }
void Hand::DrawAgain() { Screens::Draw(s_drawn); }
bool Hand::IsLocked() { return !engine::Pointer::IsOn(); }

void Hand::Wait(double seconds)
{
    // Half a frame of tolerance absorbs rounding: 0.1 seconds are three frames, 0.5 are fifteen,
    // and up to a sixtieth of a second is none.
    for (double left = seconds; left > kFrameSeconds / 2; left -= kFrameSeconds)
        Frame();
}

void Hand::Settle()
{
    constexpr double kPatience = 10;
    constexpr int kQuietFrames = 3; // a new scene brings in its screens a frame after it has come
    // Quiet frames have to come in a row; one busy frame starts the count again. When the patience
    // runs out it returns without an error, so a caller can't take the game to be at rest.
    int quiet = 0;
    for (double waited = 0; quiet < kQuietFrames && waited < kPatience; waited += kFrameSeconds)
    {
        Frame();
        quiet = IsLocked() || IsOnItsWay() || engine::Pointer::IsSecondClick(s_lastTap) ? 0 : quiet + 1;
    }
}

glm::vec2 Hand::Reach(const Target& target, bool toPress)
{
    if (toPress && IsLocked())
        throw std::runtime_error(target.Words() + " can't be pressed: input is locked");
    const Sight sight;
    const Sight::Thing* thing = target.Find(sight);
    if (const auto point = target.Point(); point && !thing)
        return *point;
    if (!thing)
        throw std::runtime_error(target.Words() + (target.Find(sight, true) ? " is covered" : " isn't on the screen"));
    if (thing->scroll < 0 || thing->seen.Contains(Sight::Middle(thing->bounds)))
        return PointOn(sight, *thing, target, toPress);

    const engine::Ref<engine::Node> node = thing->node;
    ScrollIntoView(sight, *thing);
    const Sight scrolled;
    // The first Sight still has the places from before the scrolling, so the same node is looked
    // up in a new one.
    const auto same = std::ranges::find(scrolled.things, node.Get(), &Sight::Thing::node);
    if (same == scrolled.things.end())
        throw std::runtime_error(target.Words() + " went away while it was scrolled into view");
    const glm::vec2 point = PointOn(scrolled, *same, target, toPress);
    while (toPress && engine::Pointer::IsSecondClick(point)) // it has come to where the last tap was
        Frame();
    return point;
}

void Hand::Press(glm::vec2 at)
{
    if (Finger())
        throw std::runtime_error("the finger is down already");
    Touch(TouchPhase::Began, at);
}

void Hand::MoveTo(glm::vec2 to)
{
    constexpr int kFramesOnTheWay = 8, kFramesAtRest = 8; // it arrives without a fling
    const std::optional<glm::vec2> from = Finger();
    if (!from)
        throw std::runtime_error("no finger is down");
    // Each step is reckoned from the start, so no rounding adds up and the eighth lands on `to`;
    // from 0 to 80 the fourth is at 40.
    for (int frame = 1; frame <= kFramesOnTheWay; ++frame)
        Touch(TouchPhase::Moved, *from + (to - *from) * (static_cast<float>(frame) / kFramesOnTheWay));
    Wait(kFramesAtRest * kFrameSeconds);
}

void Hand::Release()
{
    if (!Finger())
        throw std::runtime_error("no finger is down");
    Touch(TouchPhase::Ended, *Finger());
}

void Hand::Tap(glm::vec2 at)
{
    // Settle waits until a tap here would no longer count as a second click.
    s_lastTap = at;
    Press(at);
    Release();
}

void Hand::TurnWheel(glm::vec2 at, float notches)
{
    Input::ReportMouse(at);
    Input::ReportWheel(-notches);
    Wait(0.5);
    Input::ReportMouse({-1, -1}); // it leaves nothing hovered
}

void Hand::Type(const std::string& text)
{
    if (!Input::IsTyping())
        throw std::runtime_error("no field waits for typing: tap one first");
    Input::ReportText(text);
    Frame();
}

void Hand::Strike(engine::Key key)
{
    // Down and up are a frame apart; the release is left for the next frame to hear.
    Input::ReportKey(key, true);
    Frame();
    Input::ReportKey(key, false);
}
