#include "engine/ui/controls/scroll_view.h"

#include "engine/scene/stage.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <utility>

namespace engine
{
namespace
{
constexpr float kTolerance = 0.001f;
constexpr float kSlowing = 0.135f; // share of the speed that is left after a second
constexpr float kSpringBack = 12;  // how fast an overshoot fades
constexpr float kStandsStill = 5;  // units a second
constexpr float kWheelLine = 60;   // units

// Beyond its end the content follows the finger less and less.
float Rubber(float beyond, float window)
{
    return std::copysign((1 - 1 / (std::abs(beyond) * 0.55f / window + 1)) * window, beyond);
}

// How far one axis must be moved back so that the content covers the window, or begins where the window begins.
float Back(float contentLow, float contentHigh, float windowLow, float windowHigh, bool beginsHigh)
{
    if (contentHigh - contentLow <= windowHigh - windowLow)
        return beginsHigh ? windowHigh - contentHigh : windowLow - contentLow;
    if (contentLow > windowLow + kTolerance)
        return windowLow - contentLow;
    return contentHigh < windowHigh - kTolerance ? windowHigh - contentHigh : 0;
}
}

void ScrollView::SetContent(Rect* content)
{
    _content = content;
    _velocity = {0, 0};
    if (content)
        _lastPosition = _toldPosition = content->Position();
}

void ScrollView::SetScrolls(bool horizontally, bool vertically)
{
    _horizontal = horizontally;
    _vertical = vertically;
}

// In the viewport's own space, whose corners it is compared with.
Bounds ScrollView::ContentBounds() const
{
    const Bounds own = _content->LocalBounds();
    const glm::vec2 at = Viewport().ToLocal(_content->WorldPosition());
    const glm::vec2 scale = _content->Scale();
    return {at + own.low * scale, at + own.high * scale};
}

glm::vec2 ScrollView::ClampingOffset(glm::vec2 movement) const
{
    if (_movement == Movement::Unrestricted || !_content)
        return {0, 0};
    const Bounds content = ContentBounds(), window = Viewport().LocalBounds();
    const glm::vec2 low = content.low + movement, high = content.high + movement;
    return {_horizontal ? Back(low.x, high.x, window.low.x, window.high.x, false) : 0,
            _vertical ? Back(low.y, high.y, window.low.y, window.high.y, true) : 0};
}

glm::vec2 ScrollView::Share() const
{
    if (!_content)
        return {0, 1};
    const Bounds content = ContentBounds(), window = Viewport().LocalBounds();
    const glm::vec2 way = content.Size() - window.Size();
    return {way.x > 0 ? (window.low.x - content.low.x) / way.x : 0,
            way.y > 0 ? (window.low.y - content.low.y) / way.y : 1};
}

void ScrollView::SetShare(glm::vec2 share)
{
    if (!_content)
        return;
    const glm::vec2 way = glm::max(ContentBounds().Size() - Viewport().Size(), glm::vec2(0));
    _velocity = {0, 0};
    MoveBy((Share() - share) * way);
}

void ScrollView::SetVerticalPosition(float share) { SetShare({Share().x, share}); }
void ScrollView::SetHorizontalPosition(float share) { SetShare({share, Share().y}); }

void ScrollView::MoveBy(glm::vec2 movement) { _content->SetPosition(_content->Position() + movement); }

bool ScrollView::HoldStill()
{
    const glm::vec2 velocity = std::exchange(_velocity, glm::vec2(0));
    return glm::length(velocity) > kStandsStill;
}

bool ScrollView::WantsDrag(glm::vec2 direction) const
{
    return std::abs(direction.x) > std::abs(direction.y) ? _horizontal : _vertical;
}

void ScrollView::DragStarted(const PointerEvent& event)
{
    if (!_content)
        return;
    _dragging = true;
    _contentAtStart = _content->Position();
    _pointerAtStart = Viewport().ToLocal(event.pressedAt); // the finger keeps holding what it touched
}

void ScrollView::DragMoved(const PointerEvent& event)
{
    if (!_dragging || !_content)
        return;
    glm::vec2 way = Viewport().ToLocal(event.position) - _pointerAtStart;
    way *= glm::vec2(_horizontal, _vertical);
    const glm::vec2 movement = _contentAtStart + way - _content->Position();
    const glm::vec2 back = ClampingOffset(movement);
    const glm::vec2 window = Viewport().Size();
    glm::vec2 beyond{0, 0};
    if (_movement == Movement::Elastic)
        beyond = {back.x == 0 ? 0 : Rubber(-back.x, window.x), back.y == 0 ? 0 : Rubber(-back.y, window.y)};
    MoveBy(movement + back + beyond);
}

void ScrollView::DragEnded(const PointerEvent&) { _dragging = false; }

void ScrollView::WheelTurned(float lines)
{
    if (!_content)
        return;
    const float way = lines * kWheelLine;
    const glm::vec2 movement = _vertical ? glm::vec2(0, -way) : glm::vec2(way, 0);
    _velocity = {0, 0};
    MoveBy(movement + ClampingOffset(movement));
}

void ScrollView::LateStep()
{
    const auto seconds = static_cast<float>(Time::UnscaledFrameSeconds());
    if (!_content || seconds <= 0)
        return;
    if (_dragging)
    {
        const glm::vec2 speed = (_content->Position() - _lastPosition) / seconds;
        _velocity = glm::mix(_velocity, speed, std::min(1.0f, seconds * 10));
    }
    else
        Glide(seconds);

    if (_content->Position() != _toldPosition)
    {
        _toldPosition = _content->Position();
        Moved.Raise(Share()); // a list that reuses its rows moves the content by a row or more here
    }
    if (_content)
        _lastPosition = _content->Position();
}

void ScrollView::Glide(float seconds)
{
    const glm::vec2 back = ClampingOffset({0, 0});
    if (back != glm::vec2(0))
    {
        _velocity = {0, 0};
        const bool nearly = glm::length(back) < 0.5f;
        MoveBy(nearly ? back : back * (1 - std::exp(-kSpringBack * seconds)));
        return;
    }
    if (_velocity == glm::vec2(0))
        return;
    const glm::vec2 movement = _velocity * seconds;
    MoveBy(movement + (_movement == Movement::Clamped ? ClampingOffset(movement) : glm::vec2(0)));
    _velocity *= std::pow(kSlowing, seconds);
    if (glm::length(_velocity) < kStandsStill)
        _velocity = {0, 0};
}
}
