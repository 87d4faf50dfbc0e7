#pragma once
// The one skeleton of everybody in the game: 1.82 m tall, in metres. x is to his right, y up, z ahead of him.

#include <array>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

namespace figure
{
enum Joint {
    Reference,
    Hips,
    Spine,
    Chest,
    Neck,
    Head,
    LeftShoulder,
    LeftArm,
    LeftForeArm,
    LeftHand,
    RightShoulder,
    RightArm,
    RightForeArm,
    RightHand,
    LeftUpLeg,
    LeftLeg,
    LeftFoot,
    LeftToeBase,
    RightUpLeg,
    RightLeg,
    RightFoot,
    RightToeBase,
    kJoints,
};

struct Bone
{
    const char* name;
    int parent;       // always earlier in the list; -1 for the root, which is on the ground
    glm::vec3 offset; // from the parent. At rest no joint is turned: he stands upright, his arms hanging.
};

inline const std::array<Bone, kJoints> kSkeleton = {{
    {"MR_Reference", -1, {0, 0, 0}},
    {"MR_Hips", Reference, {0, 0.98f, 0}},
    {"MR_Spine", Hips, {0, 0.10f, 0}},
    {"MR_Chest", Spine, {0, 0.18f, 0}},
    {"MR_Neck", Chest, {0, 0.24f, 0}},
    {"MR_Head", Neck, {0, 0.08f, 0}},
    {"MR_LeftShoulder", Chest, {-0.04f, 0.19f, 0}},
    {"MR_LeftArm", LeftShoulder, {-0.15f, 0, 0}},
    {"MR_LeftForeArm", LeftArm, {0, -0.29f, 0}},
    {"MR_LeftHand", LeftForeArm, {0, -0.26f, 0}},
    {"MR_RightShoulder", Chest, {0.04f, 0.19f, 0}},
    {"MR_RightArm", RightShoulder, {0.15f, 0, 0}},
    {"MR_RightForeArm", RightArm, {0, -0.29f, 0}},
    {"MR_RightHand", RightForeArm, {0, -0.26f, 0}},
    {"MR_LeftUpLeg", Hips, {-0.09f, -0.05f, 0}},
    {"MR_LeftLeg", LeftUpLeg, {0, -0.43f, 0}},
    {"MR_LeftFoot", LeftLeg, {0, -0.42f, 0}},
    {"MR_LeftToeBase", LeftFoot, {0, -0.055f, 0.14f}},
    {"MR_RightUpLeg", Hips, {0.09f, -0.05f, 0}},
    {"MR_RightLeg", RightUpLeg, {0, -0.43f, 0}},
    {"MR_RightFoot", RightLeg, {0, -0.42f, 0}},
    {"MR_RightToeBase", RightFoot, {0, -0.055f, 0.14f}},
}};

/// What a clip stores for one moment: where the hips are, and how each joint is turned against its parent.
struct Pose
{
    glm::vec3 hips = kSkeleton[Hips].offset;
    std::array<glm::quat, kJoints> turns;

    Pose() { turns.fill({1, 0, 0, 0}); }
};

/// The joints of a pose, seen from the root.
struct Body
{
    std::array<glm::vec3, kJoints> at;
    std::array<glm::quat, kJoints> turns;

    explicit Body(const Pose& pose);
    glm::vec3 On(Joint joint, glm::vec3 offset) const { return at[joint] + turns[joint] * offset; }
    glm::vec3 Instep(Joint foot) const { return (at[foot] + at[foot + 1]) / 2.0f; }
    glm::vec3 Palm(Joint hand) const { return On(hand, {0, -0.09f, 0}); }
    glm::vec3 BetweenHands() const { return (Palm(LeftHand) + Palm(RightHand)) / 2.0f; }
    glm::vec3 MiddleOfHead() const { return On(Head, {0, 0.12f, 0.01f}); }
};

Pose Blend(const Pose& from, const Pose& to, float share);
}
