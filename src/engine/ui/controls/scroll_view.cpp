#include "engine/ui/controls/scroll_view.h"

#include "engine/scene/stage.h"
#include "engine/ui/painting/painter.h"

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
constexpr float kHardToAimAt = 60; // the same; what only creeps can be tapped
constexpr float kWheelLine = 60;   // units

constexpr float kBarWidth = 3, kHeldBarWidth = 6, kBarMargin = 4, kBarReach = 12, kShortestBar = 32;
constexpr float kFadeHeight = 28;

// Beyond its end the content follows the finger less and less.
float Rubber(float beyond, float window)
{
    return std::copysign((1 - 1 / (std::abs(beyond) * 0.55f / window + 1)) * window, beyond);
}

// How far one axis must be moved back so that the content covers the window, or begins where the window begins.
float Back(float contentLow, float contentHigh, float windowLow, float windowHigh, bool beginsHigh)
{
    float back = 0;
    if (contentHigh - contentLow <= windowHigh - windowLow)
        back = beginsHigh ? windowHigh - contentHigh : windowLow - contentLow;
    else if (contentLow > windowLow)
        back = windowLow - contentLow;
    else if (contentHigh < windowHigh)
        back = windowHigh - contentHigh;
    return std::abs(back) > kTolerance ? back : 0;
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
    const glm::vec2 at = GetRect().ToLocal(_content->WorldPosition());
    const glm::vec2 scale = _content->Scale();
    return {at + own.low * scale, at + own.high * scale};
}

glm::vec2 ScrollView::ClampingOffset(glm::vec2 movement) const
{
    if (!_content)
        return {0, 0};
    const Bounds content = ContentBounds(), window = GetRect().LocalBounds();
    const glm::vec2 low = content.low + movement, high = content.high + movement;
    return {_horizontal ? Back(low.x, high.x, window.low.x, window.high.x, false) : 0,
            _vertical ? Back(low.y, high.y, window.low.y, window.high.y, true) : 0};
}

glm::vec2 ScrollView::Share() const
{
    if (!_content)
        return {0, 1};
    const Bounds content = ContentBounds(), window = GetRect().LocalBounds();
    const glm::vec2 way = content.Size() - window.Size();
    return {way.x > 0 ? (window.low.x - content.low.x) / way.x : 0,
            way.y > 0 ? (window.low.y - content.low.y) / way.y : 1};
}

void ScrollView::SetShare(glm::vec2 share)
{
    if (!_content)
        return;
    const glm::vec2 way = glm::max(ContentBounds().Size() - GetRect().Size(), glm::vec2(0));
    _velocity = {0, 0};
    MoveBy((Share() - share) * way);
}

void ScrollView::SetVerticalPosition(float share) { SetShare({Share().x, share}); }

void ScrollView::MoveBy(glm::vec2 movement) { _content->SetPosition(_content->Position() + movement); }

bool ScrollView::HoldStill()
{
    const glm::vec2 velocity = std::exchange(_velocity, glm::vec2(0));
    return glm::length(velocity) > kHardToAimAt;
}

float ScrollView::PreferredWidth() const { return _content ? _content->PreferredWidth() : 0; }

float ScrollView::PreferredHeight(float forWidth) const
{
    return _content ? _content->PreferredHeight(_horizontal ? _content->PreferredWidth() : forWidth) : 0;
}

float ScrollView::LeastHeight(float forWidth) const
{
    if (!_vertical)
        return PreferredHeight(forWidth);
    return _rigid && _content ? _content->LeastHeight(forWidth) : 0;
}

void ScrollView::SetRigid(bool rigid)
{
    if (std::exchange(_rigid, rigid) != rigid)
        GetRect().Changed();
}

void ScrollView::Compensate(glm::vec2 movement)
{
    MoveBy(movement);
    _contentAtStart += movement;
    _lastPosition += movement;
}

void ScrollView::ScrollTo(const Rect& element)
{
    if (!_content)
        return;
    const auto inWindow = [&](glm::vec2 corner) { return GetRect().ToLocal(element.ToWorld() * glm::vec3(corner, 1)); };
    const Bounds own = element.LocalBounds(), window = GetRect().LocalBounds();
    glm::vec2 movement = glm::max(window.low - inWindow(own.low), 0.0f);
    movement = glm::min(movement, window.high - inWindow(own.high)) * glm::vec2(_horizontal, _vertical);
    _velocity = {0, 0};
    MoveBy(movement + ClampingOffset(movement));
}

std::optional<Bounds> ScrollView::BarBounds() const
{
    if (!_content || !_vertical || _content->Height() <= GetRect().Height() + 1)
        return std::nullopt;
    const Bounds track = GetRect().LocalBounds().Inset({kBarMargin, 2 * kBarMargin});
    const float length = std::max(kShortestBar, track.Size().y * GetRect().Height() / _content->Height());
    const float low = track.low.y + std::clamp(Share().y, 0.0f, 1.0f) * (track.Size().y - length);
    return Bounds{{track.high.x - (_draggingBar ? kHeldBarWidth : kBarWidth), low}, {track.high.x, low + length}};
}

void ScrollView::DrawOver(Painter& painter) const
{
    if (const Color fade = _fade.Get(); fade.a > 0 && _content && _vertical)
    {
        const Bounds window = GetRect().LocalBounds();
        const float height = std::min(kFadeHeight, window.low.y - ContentBounds().low.y);
        if (height >= 1)
            painter.Box({window.low, {window.high.x, window.low.y + height}}, {fade.WithAlpha(0), fade});
    }
    if (const auto bar = BarBounds())
        painter.Fill(*bar, _bar.Get(), kHeldBarWidth);
}

bool ScrollView::Grabs(const PointerEvent& event)
{
    const auto bar = BarBounds();
    const glm::vec2 at = GetRect().ToLocal(event.position);
    _draggingBar = bar && event.isMouse && !event.isRightButton && at.x >= GetRect().LocalBounds().high.x - kBarReach;
    if (_draggingBar)
    {
        _heldBarAt = at.y >= bar->low.y && at.y <= bar->high.y ? bar->high.y - at.y : bar->Size().y / 2;
        DragBar(event);
    }
    return _draggingBar;
}

void ScrollView::DragBar(const PointerEvent& event)
{
    const auto bar = BarBounds();
    if (!bar)
        return;
    const Bounds track = GetRect().LocalBounds().Inset({kBarMargin, 2 * kBarMargin});
    const float low = GetRect().ToLocal(event.position).y + _heldBarAt - bar->Size().y;
    SetVerticalPosition(std::clamp((low - track.low.y) / std::max(track.Size().y - bar->Size().y, 1.0f), 0.0f, 1.0f));
}

bool ScrollView::CanMove(glm::vec2 direction) const
{
    const bool across = std::abs(direction.x) > std::abs(direction.y);
    const glm::vec2 step =
        across ? glm::vec2(std::copysign(2.0f, direction.x), 0) : glm::vec2(0, std::copysign(2.0f, direction.y));
    return _content && (across ? _horizontal : _vertical) && glm::dot(step + ClampingOffset(step), step) > 2;
}

// At its end it leaves the drag to a window around it that can still move. What fits its window doesn't stir.
bool ScrollView::WantsDrag(glm::vec2 direction) const
{
    if (CanMove(direction))
        return true;
    const ScrollView* outer = GetNode().Parent()->GetAbove<ScrollView>();
    return CanMove(-direction) && !(outer && outer->CanMove(direction));
}

bool ScrollView::WantsWheel(float lines) const
{
    return CanMove(_vertical ? glm::vec2(0, -lines) : glm::vec2(lines, 0));
}

void ScrollView::DragStarted(const PointerEvent& event)
{
    if (!_content || _draggingBar)
        return;
    _dragging = true;
    _contentAtStart = _content->Position();
    _pointerAtStart = GetRect().ToLocal(event.pressedAt); // the finger keeps holding what it touched
}

void ScrollView::DragMoved(const PointerEvent& event)
{
    if (_draggingBar)
        return DragBar(event);
    if (!_dragging || !_content)
        return;
    glm::vec2 way = GetRect().ToLocal(event.position) - _pointerAtStart;
    way *= glm::vec2(_horizontal, _vertical);
    const glm::vec2 movement = _contentAtStart + way - _content->Position();
    const glm::vec2 back = ClampingOffset(movement);
    const glm::vec2 window = GetRect().Size();
    const glm::vec2 beyond(back.x == 0 ? 0 : Rubber(-back.x, window.x), back.y == 0 ? 0 : Rubber(-back.y, window.y));
    MoveBy(movement + back + beyond);
}

void ScrollView::DragEnded(const PointerEvent&) { _dragging = _draggingBar = false; }

void ScrollView::WheelTurned(float lines)
{
    const float way = lines * kWheelLine;
    MoveOn(_vertical ? glm::vec2(0, way) : glm::vec2(-way, 0));
}

void ScrollView::MoveOn(glm::vec2 way)
{
    if (!_content)
        return;
    const glm::vec2 movement = -way * glm::vec2(_horizontal, _vertical);
    _velocity = {0, 0};
    Compensate(movement + ClampingOffset(movement)); // who drags it meanwhile goes on from there
}

void ScrollView::LateStep()
{
    const auto seconds = static_cast<float>(Time::UnscaledFrameSeconds());
    if (!_content || seconds <= 0 || !GetRect().IsSeen())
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
    MoveBy(_velocity * seconds);
    _velocity *= std::pow(kSlowing, seconds);
    if (glm::length(_velocity) < kStandsStill)
        _velocity = {0, 0};
}
}
