#pragma once

#include "presentation/highlights/framing.h"

enum class ECamModes {
    TV_STANDARD = 0,
    TV_ALT = 1,
    TV_ALT2 = 2,
    TOPDOWN = 3,
    TOPDOWN_LP = 4,
    SIDE_LP = 5,
    ABOVEGOAL = 6,
    BEHINDGOAL = 8,
    SHOOTER_BEHIND = 9,
    MANAGERSIDE = 13,
    MANAGERFRONT = 14,
    STADIUMPAN = 15,
    STADIUMINTRO = 16,
    CELEBRATION = 17,
};

/// The cameras of the ground, of which one is on. Each has its rule for where it stands and what it looks at; the
/// cameraman then frames that for the shape of the picture.
class HLCameras
{
public:
    static constexpr float defaultCameraFoV = 33;

    /// What the cameras are told of the play in every frame.
    struct Play
    {
        float fZMulti = 1; // the end that is being attacked
        glm::vec3 keyPlayer{};
        glm::vec3 destination{};    // of the ball: a team-mate or the goal
        bool isCelebrating = false; // it is the scorer who is followed
        float overview = 0;         // 1 while a set piece waits, with all who wait for it
    };

    glm::vec3 tvCamPos{42, 18, 0};
    glm::vec3 vCamTargOffset{}; // from the scorer to the camera that films his celebration

    /// After a fast cut the picture doesn't swing round from where the last camera looked.
    void CameraSetType(ECamModes mode, bool bFastCut);
    ECamModes Mode() const { return iCamMode; }
    /// The place is read in every frame.
    void SetTargetObject(const glm::vec3* targetObj, bool setInstant);
    /// `ticks` are the sixtieths of a second since the last call.
    void UpdateCamera(const Play& play, float ticks);
    /// For a picture that is this many times as wide as high.
    Lens LensFor(float aspect) const;

private:
    Lens Aim() const;

    ECamModes iCamMode = ECamModes::TV_STANDARD;
    const glm::vec3* camTargetObject = nullptr;
    bool bSkipTending = true;
    // The cameraman follows with a soft hand: these lag a little behind what they stand for.
    glm::vec3 _followed{};
    Play _play;
    float _seconds = 0;
};
