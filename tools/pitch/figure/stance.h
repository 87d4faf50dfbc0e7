#pragma once
// A pose as one would describe it: where hips and feet are, how the trunk leans and what the arms do. The knees
// follow by themselves. Metres and degrees.

#include "tools/pitch/figure/skeleton.h"

namespace figure
{
/// Positive is forward or down, to his right, and leaning to his right.
struct Turn
{
    float pitch = 0, yaw = 0, roll = 0;

    glm::quat Rotation() const;
};

/// The ball of the foot, seen from the root; height 0 is on the grass. A positive pitch lifts the heel.
struct Foot
{
    float x = 0, y = 0, z = 0;
    Turn turn{};
    float plantedWith = 0; // in a movement, -1 or 1: it stands where it does in the key before or after
};
inline Foot Stays(float pitch = 0) { return {0, 0, 0, {pitch}, -1}; }
inline Foot Lands(float pitch = 0) { return {0, 0, 0, {pitch}, 1}; }

/// Raised forward, raised sideways, bent at the elbow, and turned so that the forearm points inward.
struct Arm
{
    float swing = 0, out = 8, bend = 12, twist = 0;
};

struct Stance
{
    glm::vec3 hips{0, 0.97f, 0};
    Turn pelvis{}, chest{}, head{}; // each against the one below it
    Foot left{-0.13f, 0, 0.12f, {0, -8}}, right{0.13f, 0, 0.12f, {0, 8}};
    Arm leftArm{}, rightArm{};
};

Stance Mirrored(Stance stance);
/// A foot that is out of reach is approached with a straight leg.
Pose Solve(Stance stance);
}
