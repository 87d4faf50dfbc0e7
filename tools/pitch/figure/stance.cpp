/*
 * Works out a skeleton pose from a description of trunk, arms and feet. Solve poses the stance,
 * looks how deep knees and palms come out, changes hips and elbows and poses it anew until the
 * grass bears them. Trunk and arms are turned directly, while each leg is worked out backwards
 * from where its foot stands.
 */
#include "tools/pitch/figure/stance.h"

#include <algorithm>

namespace figure
{
namespace
{
const glm::vec3 kRight(1, 0, 0), kUp(0, 1, 0), kAhead(0, 0, 1);
constexpr float kToeHeight = 0.025f;

glm::quat About(glm::vec3 axis, float degrees) { return glm::angleAxis(glm::radians(degrees), axis); }
Turn Share(Turn turn, float share) { return {turn.pitch * share, turn.yaw * share, turn.roll * share}; }

/// `side` is -1 for the left. The shoulder rises with an arm that goes above it.
void PoseArm(Pose& pose, Joint shoulder, const Arm& arm, float side)
{
    // Starts at 70 degrees, whichever way the arm is raised: 130 gives a shrug of 10, and 166 or
    // more gives 16.
    const float shrug = std::clamp((std::max(arm.swing, arm.out) - 70) / 6, 0.0f, 16.0f);
    pose.turns[shoulder] = About(kAhead, side * shrug);
    // The shrug is taken back first, so swing and out still count against the chest.
    pose.turns[shoulder + 1] = About(kAhead, -side * shrug) * About(kRight, -arm.swing) *
                               About(kAhead, side * arm.out) * About(kUp, -side * arm.twist);
    pose.turns[shoulder + 2] = About(kRight, -arm.bend);
}

/// The knee bends about an axis halfway between those of hips and foot, so it points where both do.
void PoseLeg(Pose& pose, Joint upLeg, const Foot& foot)
{
    const glm::quat pelvis = pose.turns[Hips], boot = foot.turn.Rotation();
    const float thigh = -kSkeleton[upLeg + 1].offset.y, shin = -kSkeleton[upLeg + 2].offset.y;
    const glm::vec3 hip = pose.hips + pelvis * kSkeleton[upLeg].offset;
    // From the ball of the foot back to the ankle: a flat foot on the grass has its ankle at 0.025
    // + 0.055 = 0.08 m.
    const glm::vec3 toAnkle =
        glm::vec3(foot.x, std::max(foot.y, 0.0f) + kToeHeight, foot.z) - boot * kSkeleton[upLeg + 3].offset - hip;
    // Keeps thigh, shin and reach a real triangle, or the arc cosines below would have no answer.
    const float reach = std::clamp(glm::length(toAnkle), 0.15f, (thigh + shin) * 0.998f);

    const glm::vec3 up = -glm::normalize(toAnkle);
    const glm::vec3 ahead = glm::normalize(glm::cross(pelvis * kRight + boot * kRight, up));
    const glm::quat straight = glm::quat_cast(glm::mat3(glm::cross(up, ahead), up, ahead));
    // By the law of cosines: at a reach of 0.6 m the inner angle of the knee is about 90 degrees,
    // so it bends by the other 90.
    const float atHip = std::acos((thigh * thigh + reach * reach - shin * shin) / (2 * thigh * reach));
    const float atKnee = std::acos((thigh * thigh + shin * shin - reach * reach) / (2 * thigh * shin));
    const glm::quat upper = straight * glm::angleAxis(-atHip, kRight),
                    knee = glm::angleAxis(glm::pi<float>() - atKnee, kRight);

    pose.turns[upLeg] = glm::inverse(pelvis) * upper;
    pose.turns[upLeg + 1] = knee;
    // Undoes the whole leg, so the foot keeps its own direction however the knee bends.
    pose.turns[upLeg + 2] = glm::inverse(upper * knee) * boot;
    // The toes stay flat on the grass while the heel rises.
    pose.turns[upLeg + 3] =
        About(kRight, -std::clamp(foot.turn.pitch, 0.0f, 60.0f) * std::clamp(1 - foot.y / 0.06f, 0.0f, 1.0f));
}
}

glm::quat Turn::Rotation() const { return About(kUp, yaw) * About(kAhead, -roll) * About(kRight, pitch); }

// Arms need no change of sign, since PoseArm is told the side.
Stance Mirrored(Stance stance)
{
    std::swap(stance.left, stance.right);
    std::swap(stance.leftArm, stance.rightArm);
    for (float* across : {&stance.hips.x, &stance.left.x, &stance.right.x})
        *across = -*across;
    for (Turn* turn : {&stance.pelvis, &stance.chest, &stance.head, &stance.left.turn, &stance.right.turn})
        *turn = {turn->pitch, -turn->yaw, -turn->roll};
    return stance;
}

// Hips come before the legs, because PoseLeg reads them.
static Pose Posed(const Stance& stance)
{
    Pose pose;
    pose.hips = stance.hips;
    pose.turns[Hips] = stance.pelvis.Rotation();
    pose.turns[Spine] = pose.turns[Chest] = Share(stance.chest, 0.5f).Rotation();
    pose.turns[Neck] = pose.turns[Head] = Share(stance.head, 0.5f).Rotation();
    PoseArm(pose, LeftShoulder, stance.leftArm, -1);
    PoseArm(pose, RightShoulder, stance.rightArm, 1);
    PoseLeg(pose, LeftUpLeg, stance.left);
    PoseLeg(pose, RightUpLeg, stance.right);
    return pose;
}

/// The grass bears a knee by lifting the hips, and a hand by bending the elbow.
Pose Solve(Stance stance)
{
    constexpr float kKnee = 0.05f, kHand = 0.03f;
    for (int tries = 0; tries < 40; ++tries)
    {
        const Body body(Posed(stance));
        const float sunk = kKnee - std::min(body.at[LeftLeg].y, body.at[RightLeg].y);
        const float left = kHand - body.Palm(LeftHand).y, right = kHand - body.Palm(RightHand).y;
        if (std::max({sunk, left, right}) < 0.002f)
            break;
        stance.hips.y += std::max(sunk, 0.0f);
        // A palm 0.1 m too deep adds 10 degrees. Bending stops at 130, or where it already was if
        // that is more.
        for (auto [arm, depth] : {std::pair(&stance.leftArm, left), {&stance.rightArm, right}})
            arm->bend = std::min(arm->bend + 100 * std::max(depth, 0.0f), std::max(arm->bend, 130.0f));
    }
    return Posed(stance);
}
}
