/*
 * Turns a pose, whose joints are each turned against their parent, into places and turns seen from
 * the root, and mixes two poses joint by joint.
 */
#include "tools/pitch/figure/skeleton.h"

namespace figure
{
Body::Body(const Pose& pose)
{
    at[Reference] = {0, 0, 0};
    turns[Reference] = pose.turns[Reference];
    for (int joint = Hips; joint < kJoints; ++joint)
    {
        // Parents come earlier, so theirs are already worked out.
        const int parent = kSkeleton[joint].parent;
        at[joint] = at[parent] + turns[parent] * (joint == Hips ? pose.hips : kSkeleton[joint].offset);
        turns[joint] = turns[parent] * pose.turns[joint];
    }
}

Pose Blend(const Pose& from, const Pose& to, float share)
{
    Pose between;
    between.hips = glm::mix(from.hips, to.hips, share);
    for (int joint = 0; joint < kJoints; ++joint)
        between.turns[joint] = glm::slerp(from.turns[joint], to.turns[joint], share);
    return between;
}
}
