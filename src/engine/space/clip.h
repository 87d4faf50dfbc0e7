#pragma once

#include "engine/space/object.h"

#include <unordered_map>

namespace space
{
/// A movement of named objects. It never runs by itself: a Rig is posed at any moment of it.
struct Clip
{
    /// Straight from one key to the next. Positions or rotations, one for each time.
    struct Track
    {
        std::string object;
        std::vector<float> times;
        std::vector<glm::vec3> positions;
        std::vector<glm::quat> rotations;
    };

    std::string name;
    std::vector<Track> tracks;

    float Seconds() const;
};

/// Poses the objects of one tree, which must outlive it.
class Rig
{
public:
    explicit Rig(Object& root);

    /// `position` runs from 0 to 1 through the clip. With less `weight` than 1, only that far from the pose as it is.
    void Pose(const Clip& clip, float position, float weight = 1);

private:
    std::unordered_map<std::string, Object*> _named;
};
}
