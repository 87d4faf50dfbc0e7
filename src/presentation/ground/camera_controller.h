#pragma once

#include "engine/space/shot.h"
#include "presentation/ground/campus_plan.h"

#include <array>

/// A point to circle around, and the size of what stands there.
struct CameraFocus
{
    glm::vec3 position{0, 0, 0};
    float size = 1;
    float heading = 0; // added to that of the settings

    bool operator==(const CameraFocus&) const = default;
};

/// Distances count in sizes of the focus, so that a cabin fills the picture as a tower does. Angles are in degrees.
struct CameraSettings
{
    float minDistance, defaultDistance, maxDistance;
    int yMinLimit, yMaxLimit;
    float defaultYAngle, defaultXAngle;
};

/// Flies from building to building, and circles the one in focus under the user's hand.
class CameraController
{
public:
    /// Stands at the stadium. Its focus must have been given.
    void Init();
    void SetFocus(FocusTarget newTarget);
    void ResetFocus() { SetFocus(_activeTarget); }
    /// When the building in focus has changed its size, the camera keeps its bearing and makes room.
    void UpdateFocusTarget(FocusTarget newTarget, CameraFocus newFocus);
    void ToggleGroundCamera() { cameraGrounded = !cameraGrounded; }
    /// Ends the flight at once.
    void Arrive();

    /// A drag, in units of the layout: right and up.
    void Turn(glm::vec2 movement);
    /// By so many units that two fingers have moved apart.
    void Zoom(float spread);
    /// Once a frame.
    void Move(float seconds);

    FocusTarget ActiveTarget() const { return _activeTarget; }
    bool IsAtRest() const;
    float Distance() const { return distance(position, Target().position); }
    /// What it sees from where it is, or from `floor` when that is higher.
    space::Camera Above(float floor) const;

    static CameraSettings AlterSettingsForOrientation(CameraSettings cameraSettings);
    static float ClampAngle(float angle, float min, float max);

    bool targetTweening = false, cameraGrounded = false;
    float xDeg = 0, yDeg = 0; // the heading and the pitch that it turns to
    glm::vec3 position{0, 0, 0};

private:
    CameraFocus Target() const;
    glm::quat DesiredRotation() const { return space::Turned(xDeg, yDeg); }
    glm::vec3 PositionAt(glm::quat turn, float distance) const;

    std::array<std::optional<CameraFocus>, campus::kTargets> _focuses;
    FocusTarget _activeTarget = FocusTarget::Stadium;
    CameraSettings _activeSettings{1, 1, 1, 0, 0, 0, 0};
    glm::quat rotation{1, 0, 0, 0};
    float currentDistance = 1, desiredDistance = 1;
};
