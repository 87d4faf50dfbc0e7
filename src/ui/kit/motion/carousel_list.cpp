/*
 * Turns items around a circle seen from the front. The first item's angle fixes those of the
 * others: a drag, a coasting or a timed turn works out a new one, AssignAngles spreads it and
 * finds the focused item, and RepositionItems makes places, sizes and drawing order of the angles.
 * Step reads the input before it turns, so a snap begun on release moves in the same frame.
 */
#include "ui/kit/motion/carousel_list.h"

#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "ui/panels/ui_manager.h"
#include "ui/touch_input.h"

#include <glm/geometric.hpp>

static float OnCircle(float angle)
{
    // 390 becomes 30 and -30 becomes 330. Both 0 and 360 can come out, and FromFront takes either
    // for the front.
    return angle > 360 ? std::fmod(angle, 360.0f) : angle < 0 ? 360 - std::fmod(-angle, 360.0f) : angle;
}

static float FromFront(float angle) { return std::min(angle, 360 - angle); }

void CarouselList::Bind(engine::Binder& layout)
{
    engine::LayoutValues& values = layout.Values();
    m_controlMethod = static_cast<CarouselControl>(values.Word("turned-by", {"drag", "press", "swipe"}));
    m_easing = values.Bool("eases", false) ? Tweener::Type::Cubic_EaseOut : Tweener::Type::None;
    m_radius = values.Real("circle", m_radius);
    m_speed = values.Real("speed", m_speed);
    m_fakePerspective = values.Has("front-scale");
    maxScale = values.Real("front-scale", maxScale);
    minScale = values.Real("back-scale", minScale);
    // Unless it is given, the floor sinks with the back scale: 4 at the back makes it 4, where the
    // default of 10 would cut that off.
    hardMinScale = values.Real("least-scale", std::min(hardMinScale, minScale));
    hideBeyondAngle = values.Real("hide-beyond", hideBeyondAngle);
    m_forcedSpacing = values.Real("degrees-apart", m_forcedSpacing);
    m_residualVelocity = values.Bool("coasts", false);
    m_rotateItems = values.Bool("faces-out", false);

    m_listItems.clear();
    // AddItem moves and reorders the children, so the loop runs over a copy.
    for (const engine::Rect* item : std::vector(GetRect().Children()))
        AddItem(item->GetNode());
}

void CarouselList::AddItem(engine::Node& item)
{
    item.MoveTo(GetNode());
    m_listItems.push_back({item});
    const int count = GetItemCount();
    // Half of what the arc spans: five items 20 degrees apart give 50. With the first in focus
    // they stand at 0, 20, 40, 320 and 340, as the fourth would be at 60 and so goes before the
    // focus instead.
    m_loopAngle = std::max(m_forcedSpacing, 0.0f) * static_cast<float>(count) / 2;
    m_angleInc = m_forcedSpacing > 0 ? m_forcedSpacing : 360.0f / static_cast<float>(count);
    for (int i = 0; i < count; ++i)
    {
        const int afterFocus = (i - m_currentItemIndex + count) % count;
        const bool standsBefore = IsArc() && m_angleInc * static_cast<float>(afterFocus) > m_loopAngle;
        m_listItems[i].m_currentAngle =
            OnCircle(m_angleInc * static_cast<float>(afterFocus - (standsBefore ? count : 0)));
    }
    RepositionItems();
}

// The screen has no depth: those further back are drawn first.
void CarouselList::RepositionItems()
{
    std::vector<CarouselItem> backToFront = m_listItems;
    std::erase_if(backToFront, [](const CarouselItem& each) { return !each.m_item; });
    std::ranges::stable_sort(backToFront, std::greater(),
                             [](const CarouselItem& each) { return FromFront(each.m_currentAngle); });
    for (const auto& [item, angle] : backToFront)
    {
        const float scale = std::max(std::lerp(maxScale, minScale, FromFront(angle) / 180), hardMinScale);
        item->SetOn(FromFront(angle) <= hideBeyondAngle && (!m_fakePerspective || scale > 0));
        item->SetPlace(GetNode().Children().size());
        engine::Rect& rect = *item->Get<engine::Rect>();
        const glm::quat turn = glm::angleAxis(glm::radians(angle), glm::vec3(0, 1, 0));
        const glm::vec3 place = turn * glm::vec3(0, 0, -m_radius);
        rect.SetLocalPosition({GetRect().LocalBounds().Middle() + glm::vec2(place), m_fakePerspective ? 0 : place.z});
        if (m_fakePerspective)
            rect.SetScale(scale);
        if (m_rotateItems)
            rect.SetRotation(turn);
    }
}

// On an arc, the item that leaves at one end comes in at the other.
void CarouselList::AssignAngles(float first, bool keepsToArc)
{
    constexpr float kFocusBand = 0.45f; // of the way to the next item
    float angle = first;
    for (int i = 0; i < GetItemCount(); ++i, angle += m_angleInc)
    {
        angle = OnCircle(angle);
        // Past the end of the arc an item moves by the whole span: with a half of 50, 60 becomes
        // -40 and so 320. The next item counts on from there.
        if (keepsToArc && IsArc() && FromFront(angle) > m_loopAngle)
            angle = OnCircle(angle + (angle > 180 ? 2 : -2) * m_loopAngle);
        m_listItems[i].m_currentAngle = angle;
        // Less than half a step, so evenly spaced items don't share the band, and between two of
        // them the last focus stands.
        if (FromFront(angle) < kFocusBand * m_angleInc)
        {
            m_currentItemIndex = i;
            FocusChanged.Raise();
        }
    }
    RepositionItems();
}

void CarouselList::Step()
{
    if (!m_interactable || m_listItems.empty())
        return;
    // While input is locked or the list is out of sight, presses and coasting wait, but a turn
    // under way goes on below.
    if (const UIManager* input = UIManager::Instance(); GetRect().IsSeen() && !(input && input->InputLocked()))
    {
        const bool held = TouchInput::WasLeftMousePressed(), wasHeld = std::exchange(_wasHeld, held);
        if (held && !wasHeld)
        {
            m_pressStartTime = engine::Time::RealSeconds();
            m_mouseStartLoc = TouchInput::GetTouchPosition();
        }
        if (m_controlMethod == CarouselControl::Drag)
            FollowDrag(held, wasHeld);
        else if (m_controlMethod == CarouselControl::Swipe)
            FollowSwipe(held, wasHeld);
    }
    if (rotating)
        Turn();
}

void CarouselList::FollowDrag(bool held, bool wasHeld)
{
    constexpr float kCoasting = 0.95f;
    if (held && !wasHeld)
    {
        recentVelocity = {};
        averageVelocity = 0;
        rotating = false;
    }
    else if (held)
    {
        const float x = TouchInput::GetTouchPosition().x;
        // The way since the last frame, not since the press, as the exchange moves the start
        // along: 10 units at speed 5 in 0.02 seconds turn by 1 degree.
        const float step =
            (x - std::exchange(m_mouseStartLoc.x, x)) * m_speed * static_cast<float>(engine::Time::FrameSeconds());
        recentVelocity[velocityIterator++ % recentVelocity.size()] = step;
        AssignAngles(FirstAngle() - step);
    }
    else if (wasHeld)
    {
        const float mean = m_residualVelocity ? (recentVelocity[0] + recentVelocity[1] + recentVelocity[2]) / 3 : 0;
        averageVelocity = std::abs(mean);
        m_clockWise = mean > 0;
        if (m_residualVelocity)
            engine::Log::Info("Residual Velocity: {}", averageVelocity);
        if (averageVelocity == 0)
            Snap();
    }
    else if (averageVelocity > 0)
    {
        // Items may run past the ends of the arc here; Turn brings them back. From 2 degrees a
        // frame, the speed is below 1 after 14 frames.
        AssignAngles(FirstAngle() + (m_clockWise ? -averageVelocity : averageVelocity), false);
        averageVelocity *= kCoasting;
        if (averageVelocity < 1)
            Snap();
    }
}

void CarouselList::FollowSwipe(bool held, bool wasHeld)
{
    constexpr float kLeastLength = 40, kLeastSideways = 0.6f;
    if (held || !wasHeld || engine::Time::RealSeconds() - m_pressStartTime > m_swipeWindow)
        return;
    const glm::vec2 m_mouseDistance = TouchInput::GetTouchPosition() - m_mouseStartLoc;
    // Tested first, the length also keeps a zero vector from normalize. A move of 60 by 70 counts
    // with a sideways share of 0.65; one of 45 by 80 doesn't with 0.49.
    if (std::abs(m_mouseDistance.x) <= kLeastLength || std::abs(glm::normalize(m_mouseDistance).x) < kLeastSideways)
        return;
    // The first item's angle starts anew at 360, so a running turn passes on the way that it has still to go.
    const float left = rotating ? m_targetAngle - _turnedTo : 0;
    m_clockWise = m_mouseDistance.x > 0;
    m_startAngle = _turnedTo = FirstAngle();
    m_targetAngle = m_startAngle + left + (m_clockWise ? m_angleInc : -m_angleInc);
    tweenDur = 0;
    rotating = true;
}

void CarouselList::Snap()
{
    tweenDur = averageVelocity = 0;
    m_startAngle = FirstAngle();
    // A multiple of the step puts some item in front: 100 with a step of 72 goes to 72. If there
    // is no way to go, Turn still runs once and sets the angles.
    m_targetAngle = engine::Rounded(m_startAngle / m_angleInc) * m_angleInc;
    m_clockWise = m_targetAngle < m_startAngle;
    rotating = true;
}

void CarouselList::Turn()
{
    // Whole turns drop out, 400 leaving 40, since they end at the same place. At speed 5, 28
    // degrees take 5.6 seconds.
    const float change = std::fmod(m_targetAngle - m_startAngle, 360.0f);
    const float duration = std::abs(change) / m_speed;
    tweenDur += static_cast<float>(engine::Time::FrameSeconds());
    rotating = tweenDur <= duration && duration > 0;
    _turnedTo = rotating ? Tweener::Tween(m_easing, tweenDur, m_startAngle, change, duration, 0, 0) : m_targetAngle;
    AssignAngles(_turnedTo);
}
