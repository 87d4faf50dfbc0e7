/*
 * Flies a camera over the model of a club's grounds. LateStep turns pinches and held keys into
 * turns and zooms and then moves the camera, while drags and the wheel reach it as events. Compose
 * reads the camera back to build the shot. LateStep and Compose do nothing until SetBuilding has
 * loaded the whole table and set _canFly.
 */
#include "presentation/ground/grounds_view.h"

#include "engine/core/log.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/ui/input.h"
#include "presentation/highlights/highlight_viewer.h"

#include <algorithm>

using engine::Input;
using engine::Key;

void GroundsView::SetBuilding(const Club& club, ConstructionType building, std::optional<int> level)
{
    GroundPicture::SetBuilding(club, building, level);
    // Loading comes before UpdateFocusTargets because the focus positions are read from the
    // models. isFirst holds when the view couldn't fly until now, so Init runs once there are
    // targets.
    const bool isFirst = !std::exchange(_canFly, Model().Load());
    if (!_canFly)
        return;
    Model().UpdateFocusTargets(_camCont);
    if (isFirst)
        _camCont.Init();
    if (const FocusTarget target = StadiumController::TargetOf(building); target != _camCont.ActiveTarget())
        _camCont.SetFocus(target);
}

void GroundsView::ToggleCamera()
{
    // UpdateFocusTargets picks the air or the ground focuses by the camera's mode, so it has to
    // run after the toggle and before the reset.
    _camCont.ToggleGroundCamera();
    Model().UpdateFocusTargets(_camCont);
    _camCont.ResetFocus();
}

void GroundsView::DragMoved(const engine::PointerEvent& event)
{
    // With two fingers down the gesture belongs to FollowPinch, and a turn would mix with the
    // zoom.
    if (Input::Touches().size() < 2)
        _camCont.Turn(event.movement / engine::Screen::Scale());
}

void GroundsView::WheelTurned(float lines)
{
    constexpr float kSpreadPerLine = 30;
    _camCont.Zoom(lines * kSpreadPerLine);
}

void GroundsView::FollowPinch()
{
    const auto touches = Input::Touches();
    if (_drags == 0 || touches.size() != 2)
        return;
    const glm::vec2 apart = touches[0].position - touches[1].position;
    // Takes back this frame's movement of both touches. If each moved 5 outwards and they are now
    // 100 apart, they were 90 apart before, and the zoom is 10 over the screen's scale.
    const glm::vec2 before = apart - touches[0].movement + touches[1].movement;
    _camCont.Zoom((length(apart) - length(before)) / engine::Screen::Scale());
}

void GroundsView::FollowKeys(float seconds)
{
    constexpr float kUnitsPerSecond = 260;
    const auto axis = [&](Key less, Key more) {
        // Opposite keys held together cancel out. A frame of 0.02 seconds gives 5.2 units.
        return kUnitsPerSecond * seconds * static_cast<float>(Input::IsHeld(more) - Input::IsHeld(less));
    };
    const glm::vec3 way(axis(Key::Right, Key::Left), axis(Key::Up, Key::Down), axis(Key{'S'}, Key{'W'}));
    if (Input::WasPressed(Key{'O'}))
        engine::Log::Info("x angle = {} y Angle = {} Distance = {}", _camCont.xDeg, _camCont.yDeg, _camCont.Distance());
    if (way == glm::vec3(0) || !engine::Pointer::IsOn())
        return;
    // Keys aren't aimed at a spot, so the view takes them only while it is the frontmost node at
    // its own position.
    const std::vector<engine::Node*> inFront = engine::Pointer::NodesAt(GetRect().WorldPosition());
    if (inFront.empty() || inFront.front() != &GetNode())
        return;
    _camCont.Turn(way);
    _camCont.Zoom(way.z);
}

void GroundsView::LateStep()
{
    if (!CanFly())
        return;
    const auto seconds = static_cast<float>(engine::Time::UnscaledFrameSeconds());
    FollowPinch();
    FollowKeys(seconds);
    _camCont.Move(seconds);
}

bool GroundsView::Compose(space::Shot& shot, float ratio) const
{
    constexpr float kUsualRatio = 1.3f, kHazeDepth = 1100;
    // Model() lets callers change the buildings after SetBuilding, so they are loaded again before
    // FloorAt and AddTable use them.
    if (!_canFly || !Model().Load())
        return false;
    const glm::vec3 at = _camCont.position;
    const float floor = Model().FloorAt({at.x, at.z});
    shot.camera = _camCont.Above(floor);
    // The lens widens as the camera comes down, and a narrow view sees as much from side to side as a usual one.
    const float lens = glm::mix(0.58f, 0.31f, glm::smoothstep(6.0f, 24.0f, at.y));
    // The lens is the tangent of half the angle: 0.31 gives about 34 degrees from a height of 24
    // up, 0.58 about 60 degrees at 6 and below. A ratio of 0.65 doubles the tangent.
    shot.camera.fieldOfView = glm::degrees(2 * std::atan(lens * std::max(kUsualRatio / ratio, 1.0f)));
    shot.camera.nearest = std::clamp((at.y - floor) / 4, 0.8f, 40.0f);
    shot.camera.farthest = _camCont.Distance() + kHazeDepth;
    shot.light.haze = engine::Rgb(0x1C3563);
    shot.light.hazeFrom = _camCont.Distance() * 1.15f;
    shot.light.hazeTo = shot.light.hazeFrom + kHazeDepth;
    // The finest edges are for the picture that stays.
    if ((_drags > 0 || !_camCont.IsAtRest()) && HighlightViewer::GraphicsLevel() > 0)
        shot.smoothing = space::Smoothing::Filtered;
    // Comes after the camera is set, since AddTable reads its position and its far plane.
    Model().AddTable(shot);
    return true;
}
