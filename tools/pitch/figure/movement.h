#pragma once
// A movement, described once: key stances, and how the ground passes under them. Its clip stays on the spot; whoever
// plays it moves and turns the figure along its path, and then no planted foot slides.

#include "tools/pitch/figure/stance.h"

#include <glm/vec2.hpp>
#include <vector>

namespace figure
{
constexpr int kFramesPerSecond = 30;

struct Key
{
    float frame;
    Stance stance;
};

/// Metres a second towards `heading`, while he looks towards `facing`. Both count in degrees from how he stood at
/// first.
struct Pace
{
    float frame;
    float speed, heading = 0, facing = 0;
};

struct Movement
{
    int frames = 0;
    std::vector<Key> keys{}; // in order, from frame 0 to the last; a loop ends as it began
    std::vector<Pace> path{{0, 0}};
    bool loops = false;
};

Movement Mirrored(Movement movement);

/// A movement worked out: a pose and a place for any moment.
class Motion
{
public:
    explicit Motion(Movement movement);

    int Frames() const { return _movement.frames; }
    bool Loops() const { return _movement.loops; }
    Pose PoseAt(float frame) const;
    glm::vec3 PlaceAt(float frame) const;
    float FacingAt(float frame) const;
    /// A point that is given from the root, seen from where he began.
    glm::vec3 OnGround(float frame, glm::vec3 point) const;

private:
    using Channels = std::array<float, sizeof(Stance) / sizeof(float)>;

    Foot Carried(const Foot& foot, float from, float to) const;
    void PlantFeet(Foot Stance::*side);
    void FindSlopes();
    void KeepPlanted(Foot Stance::*side);

    Movement _movement;
    std::vector<glm::vec3> _places; // at each frame
    std::vector<Stance> _slopes;    // at each key, per frame
};
}
