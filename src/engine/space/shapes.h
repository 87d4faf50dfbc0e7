#pragma once
// What models are put together from, with Mesh::Add. All are white, and have their outside out.

#include "engine/space/mesh.h"

#include <functional>
#include <span>

namespace space
{
/// Flat and convex, its corners clockwise as seen from the front. Four corners show a picture from its top left corner.
Mesh Face(std::initializer_list<glm::vec3> corners);
Mesh Box(glm::vec3 low, glm::vec3 high);
/// A box of square section from one point to another.
Mesh Beam(glm::vec3 from, glm::vec3 to, float thickness);

/// Any smooth surface, of so many patches across and down. `point` is asked for u and v from 0 to 1, which are also its
/// picture's; from the front u runs to the right and v downwards.
Mesh Surface(int across, int down, const std::function<glm::vec3(float u, float v)>& point);
/// Around the y axis, from an outline of (radius, height) that runs from top to bottom. u = 0.5 faces +z.
Mesh Lathe(std::span<const glm::vec2> outline, int sides);
Mesh Ball(float radius, int sides);

struct Bend
{
    glm::vec3 at;
    float radius;
};
/// Round, along a path. It is open at an end whose radius isn't 0.
Mesh Tube(std::span<const Bend> path, int sides);
}
