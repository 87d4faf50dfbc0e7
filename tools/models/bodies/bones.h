#pragma once
// The pitch's skeleton with fingers, in a man's and a woman's breadth, and the pose in which bodies are modelled.

#include "tools/pitch/figure/skeleton.h"

#include <vector>

namespace bodies
{
enum class Gender { Man, Woman };

/// The three lesser fingers move as one.
enum FingerBone { Index1, Index2, Finger1, Finger2, Thumb, kFingerBones };
constexpr int kBones = figure::kJoints + 2 * kFingerBones;

/// `side` is 1 for his right and -1 for his left.
constexpr int OnSide(float side, figure::Joint right) { return side > 0 ? right : right - 4; }
constexpr int OnSide(float side, FingerBone bone)
{
    return int{figure::kJoints} + (side > 0 ? kFingerBones : 0) + bone;
}
constexpr float kSides[] = {-1, 1};

/// With the arms half raised, a shoulder has as far to bend either way.
constexpr float kArmsOut = 30;
constexpr float kKnuckles = 0.094f, kMiddleJoints = 0.138f; // below the wrist

inline const glm::vec3 kAcross(1, 0, 0), kUpward(0, 1, 0), kForward(0, 0, 1);
inline glm::quat About(glm::vec3 axis, float degrees) { return glm::angleAxis(glm::radians(degrees), axis); }

std::vector<figure::Bone> SkeletonOf(Gender gender);

struct Place
{
    glm::vec3 at{0};
    glm::quat turn{1, 0, 0, 0};

    glm::vec3 operator*(glm::vec3 point) const { return at + turn * point; }
};
/// Where a bone is while the body is modelled.
Place ModelledPlace(Gender gender, int bone);
}
