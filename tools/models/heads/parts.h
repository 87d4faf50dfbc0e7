#pragma once
// The parts of a head, each after the part of data/drawings that has the same number. All in the units of tracing.h.

#include "tools/models/heads/skull.h"

namespace heads
{
/// Both are to be dyed. Near: red is the hair's colour, green its sheen, blue bleach. Far: green is skin, and the mesh
/// is the back of the head too.
struct Hair
{
    space::Mesh near, far;
    space::Mesh band; // in its own colour; mostly empty
};
inline constexpr int kFarAround = 18;

/// `style` is "man-12" or "woman-3".
Hair MakeHair(const Skull& skull, const std::string& style);
/// Dyed like near hair. Empty for stubble, which is only painted.
space::Mesh MakeBeard(const Skull& skull, int number);

/// Painted like the face.
space::Mesh MakeNose(const Skull& skull, int number);
/// To be tinted like the skin.
space::Mesh MakeEars(int number);
space::Mesh MakeEarrings();
space::Mesh MakeGlasses(const Skull& skull, int number);

/// Turns the shade that Clay gave each vertex into dyes for hair.
space::Mesh& DyeAsHair(space::Mesh& mesh, const Field& sheen, const Field& bleach);
inline float Nowhere(vec3) { return 0; }
}
