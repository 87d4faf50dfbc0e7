#pragma once
// A gesture as one would describe it: where the hands go and what the body does meanwhile. The feet stay where they
// are.

#include "engine/space/clip.h"
#include "tools/models/bodies/bones.h"
#include "tools/pitch/figure/stance.h"

namespace bodies
{
/// Told as for the right hand; the left one does it in a mirror. Metres and degrees.
struct Hand
{
    glm::vec3 wrist;                  // where it would be if he stood upright: it goes with his chest
    float elbow = 15;                 // away from his ribs
    float roll = 0;                   // from thumb up towards palm up
    float flex = 0;                   // towards the palm
    float curl = 0.2f, index = 0.15f; // 1 is a fist
};

struct Bearing
{
    figure::Turn chest{}, head{};
    float sway = 0, dip = 0; // of his hips, to the right and down
    float shrug = 0;
};

struct Beat
{
    float seconds;
    Hand right, left;
    Bearing bearing{};
};

struct Act
{
    std::string name;
    std::vector<Beat> beats;
    bool isLeftArmOnly = false;
};

space::Clip Performed(const Act& act, Gender gender);
/// How every bone is turned when his hands are at rest.
std::vector<glm::quat> AtEase();

std::vector<Act> TalkingActs();
std::vector<Act> TouchlineActs();
}
