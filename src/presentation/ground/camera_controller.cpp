/*
 * Moves a camera around the buildings of a ground, one of which is its target. SetFocus, Turn and
 * Zoom merely change the angles and the distance it should have; Move, given the seconds that
 * passed, brings it a share nearer to them, and Arrive puts it there at once. Focuses have to be
 * handed over with UpdateFocusTarget before Init, which starts at the stadium. Once the camera is
 * there, its values equal the desired ones exactly, and IsAtRest relies on that.
 */
#include "presentation/ground/camera_controller.h"

#include "engine/core/log.h"
#include "engine/scene/screen.h"

#include <algorithm>

namespace
{
// clang-format off
//                                          distances            pitch    on arrival
constexpr CameraSettings kAirSettings[campus::kTargets] = {
    {1.1f, 2.30f, 7,   12, 85,  34, 52}, // Stadium
    {0.8f, 1.90f, 11,  12, 85,  27, 20}, // Facilities
    {0.8f, 2.00f, 11,  12, 85,  29, 14}, // YouthGround
    {0.8f, 2.00f, 11,  12, 85,  31, 24}, // TrainingGround
    {0.8f, 2.05f, 14,  12, 85,  26, 26}, // FitnessCenter
    {0.8f, 2.05f, 14,  12, 85,  26, 18}, // MedicalCenter
    {0.8f, 2.05f, 14,  12, 85,  24, -16}, // ScoutingCenter
};
constexpr CameraSettings kGroundSettings = {0.6f, 1, 1.5f,  -12, 14,  -6, 3};
// clang-format on

constexpr float kPanSpeed = 5, kZoomDampening = 10; // the share of what is left, each second
constexpr float kPanEndThreshold = 0.1f, kRotEndThreshold = 0.1f;
constexpr float kDegreesPerUnit = 0.3f, kZoomPerUnit = 0.005f;

float DegreesBetween(glm::quat a, glm::quat b)
{
    // A quaternion and its negative are the same rotation, hence the absolute value. Rounding may
    // lift it above 1, where acos has no answer, so angles below about 0.16 degrees count as 0.
    const float alike = std::abs(dot(a, b));
    return alike > 0.999999f ? 0 : glm::degrees(2 * std::acos(alike));
}

/// By the shorter way round, and all the way once it is near.
glm::quat TurnedTowards(glm::quat from, glm::quat to, float share)
{
    const glm::quat turn = normalize(lerp(from, dot(from, to) < 0 ? -to : to, share));
    // Steps by a share of the rest would go on and on. Returning the goal itself lets the exact
    // comparisons in Move and IsAtRest come true.
    return DegreesBetween(turn, to) < kRotEndThreshold ? to : turn;
}
}

CameraSettings CameraController::AlterSettingsForOrientation(CameraSettings cameraSettings)
{
    if (engine::Screen::IsLandscape())
        cameraSettings.defaultDistance *= 1.2f;
    return cameraSettings;
}

float CameraController::ClampAngle(float angle, float min, float max)
{
    // Brings the angle back by one full turn at most before it is limited: -370 becomes -10.
    return std::clamp(angle < -360 ? angle + 360 : angle > 360 ? angle - 360 : angle, min, max);
}

CameraFocus CameraController::Target() const
{
    return _focuses[static_cast<int>(_activeTarget)].value_or(CameraFocus());
}

glm::vec3 CameraController::PositionAt(glm::quat turn, float distance) const
{
    // Steps back from the target against the view. Distances count in sizes of the target: 2 at a
    // size of 10 is 20 away.
    return Target().position - turn * space::kAhead * (distance * Target().size);
}

void CameraController::Init()
{
    if (!_focuses[static_cast<int>(FocusTarget::Stadium)])
        engine::Log::Error("Update focus targets before calling Init on camera");
    SetFocus(FocusTarget::Stadium);
    Arrive();
}

void CameraController::SetFocus(FocusTarget newTarget)
{
    // Count is no target and would index past the end of the arrays.
    if (newTarget >= FocusTarget::Count)
        return;
    _activeTarget = newTarget;
    _activeSettings =
        AlterSettingsForOrientation(cameraGrounded ? kGroundSettings : kAirSettings[static_cast<int>(newTarget)]);
    xDeg = _activeSettings.defaultXAngle + Target().heading;
    yDeg = _activeSettings.defaultYAngle;
    desiredDistance = _activeSettings.defaultDistance;
    targetTweening = true;
}

void CameraController::UpdateFocusTarget(FocusTarget newTarget, CameraFocus newFocus)
{
    if (newTarget >= FocusTarget::Count)
        return;
    // The first focus of a target counts as a move too, as an empty optional differs from any
    // value. A pan under way goes on even if nothing moved.
    const bool hasMoved = std::exchange(_focuses[static_cast<int>(newTarget)], newFocus) != newFocus;
    targetTweening |= hasMoved && newTarget == _activeTarget;
}

void CameraController::Arrive()
{
    targetTweening = false;
    rotation = DesiredRotation();
    currentDistance = desiredDistance;
    position = PositionAt(rotation, currentDistance);
}

void CameraController::Turn(glm::vec2 movement)
{
    // Stays within half a turn either way: 190 becomes -170, which is the same direction.
    xDeg = std::remainder(xDeg + movement.x * kDegreesPerUnit, 360.0f);
    yDeg = ClampAngle(yDeg - movement.y * kDegreesPerUnit, static_cast<float>(_activeSettings.yMinLimit),
                      static_cast<float>(_activeSettings.yMaxLimit));
}

void CameraController::Zoom(float spread)
{
    // The exponent makes equal spreads change the distance by equal factors: 100 units bring it to
    // about 0.61 of what it was, and -100 undo that unless a limit was met.
    desiredDistance = std::clamp(desiredDistance * std::exp(-spread * kZoomPerUnit), _activeSettings.minDistance,
                                 _activeSettings.maxDistance);
}

void CameraController::Move(float seconds)
{
    // A frame of 0.02 seconds covers 0.1 of the rest in a pan and 0.2 otherwise. A slow one of 0.3
    // seconds would give 1.5 in a pan and overshoot, so 1 is the most.
    const float share = std::clamp(seconds * (targetTweening ? kPanSpeed : kZoomDampening), 0.0f, 1.0f);
    rotation = TurnedTowards(rotation, DesiredRotation(), share);
    const glm::vec3 desiredPosition = PositionAt(DesiredRotation(), desiredDistance);
    // A pan goes straight to the new place, as the target itself may have changed. Otherwise the
    // position follows from angle and distance, so the camera circles its target.
    if (targetTweening)
        position = mix(position, desiredPosition, share);
    else
    {
        currentDistance = glm::mix(currentDistance, desiredDistance, share);
        position = PositionAt(rotation, currentDistance);
    }
    // A camera that has come to rest shows the very same picture, which isn't drawn again.
    if (rotation == DesiredRotation() && distance(position, desiredPosition) < kPanEndThreshold)
        Arrive();
}

bool CameraController::IsAtRest() const
{
    // The position needs no check: outside a pan it follows from the rotation and the distance.
    return !targetTweening && rotation == DesiredRotation() && currentDistance == desiredDistance;
}

space::Camera CameraController::Above(float floor) const
{
    space::Camera camera{.position = position, .rotation = rotation};
    if (position.y < floor)
    {
        camera.position.y = floor;
        // Aims from the raised place at the point that the camera itself looks at. Its own
        // position stays below the floor, so the movement isn't disturbed.
        camera.LookAt(position + rotation * space::kAhead * Distance());
    }
    return camera;
}
