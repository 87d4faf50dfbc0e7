/*
 * Extends the pitch's skeleton with ten finger bones and works out where a bone is in the
 * modelling pose. ModelledPlace climbs to the root through the parents and applies their offsets
 * and turns on the way back.
 */
#include "tools/models/bodies/bones.h"

namespace bodies
{
std::vector<figure::Bone> SkeletonOf(Gender gender)
{
    constexpr const char* kNames[2][kFingerBones] = {
        {"MR_LeftIndex1", "MR_LeftIndex2", "MR_LeftFinger1", "MR_LeftFinger2", "MR_LeftThumb"},
        {"MR_RightIndex1", "MR_RightIndex2", "MR_RightFinger1", "MR_RightFinger2", "MR_RightThumb"}};
    std::vector<figure::Bone> bones(figure::kSkeleton.begin(), figure::kSkeleton.end());
    for (float side : kSides)
    {
        if (gender == Gender::Woman)
            bones[OnSide(side, figure::RightArm)].offset.x -= side * 0.028f;
        const auto& names = kNames[side > 0];
        const int hand = OnSide(side, figure::RightHand);
        const glm::vec3 knuckle(0, -kKnuckles, 0), middleJoint(0, kKnuckles - kMiddleJoints, 0);
        // The order of these five, left hand first, must match FingerBone and OnSide, which
        // compute the indices that the second joints use as parents.
        bones.push_back({names[Index1], hand, knuckle});
        bones.push_back({names[Index2], OnSide(side, Index1), middleJoint});
        bones.push_back({names[Finger1], hand, knuckle});
        bones.push_back({names[Finger2], OnSide(side, Finger1), middleJoint});
        bones.push_back({names[Thumb], hand, {-side * 0.006f, -0.03f, 0.024f}});
    }
    return bones;
}

Place ModelledPlace(Gender gender, int bone)
{
    const figure::Bone own = SkeletonOf(gender)[bone];
    if (own.parent < 0)
        return {};
    const Place parent = ModelledPlace(gender, own.parent);
    // Only the upper arms are turned; forearms, hands and fingers inherit it through their
    // parents.
    const float out = bone == figure::RightArm ? kArmsOut : bone == figure::LeftArm ? -kArmsOut : 0;
    return {parent * own.offset, parent.turn * About(kForward, out)};
}
}
