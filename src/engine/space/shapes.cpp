/*
 * Builds meshes in two ways. Face makes flat polygons, from which Box and then Beam are put
 * together; Patches lays a grid over a curved surface and smooths it, and Surface, Lathe, Ball and
 * Tube merely tell it where each grid point lies. The order of corners decides which side is out,
 * so rows must run from top to bottom.
 */
#include "engine/space/shapes.h"

#include <cmath>
#include <numbers>

namespace space
{
static constexpr float kHalfTurn = std::numbers::pi_v<float>;

Mesh Face(std::initializer_list<glm::vec3> corners)
{
    constexpr glm::vec2 kPictureCorners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    const glm::vec3* at = corners.begin();
    Mesh face;
    glm::vec3 area(0);
    for (std::uint32_t i = 2; i < corners.size(); ++i)
    {
        // Summing over the whole fan still gives a normal when some corners lie in one line. If
        // all do, the sum is zero and can't be normalised, so up is taken.
        area += glm::cross(at[i - 1] - at[0], at[i] - at[0]);
        face.triangles.insert(face.triangles.end(), {0, i - 1, i});
    }
    const glm::vec3 normal = area == glm::vec3(0) ? kUp : glm::normalize(area);
    for (std::size_t i = 0; i < corners.size(); ++i)
        face.vertices.push_back({.position = at[i], .normal = normal, .uv = kPictureCorners[i % 4]});
    return face;
}

Mesh Box(glm::vec3 low, glm::vec3 high)
{
    // Sorted, so that swapped corners don't turn the box inside out.
    const glm::vec3 a = glm::min(low, high), b = glm::max(low, high);
    Mesh box;
    box.Add(Face({{a.x, b.y, a.z}, {b.x, b.y, a.z}, {b.x, a.y, a.z}, {a.x, a.y, a.z}}));
    box.Add(Face({{b.x, b.y, b.z}, {a.x, b.y, b.z}, {a.x, a.y, b.z}, {b.x, a.y, b.z}}));
    box.Add(Face({{a.x, b.y, b.z}, {a.x, b.y, a.z}, {a.x, a.y, a.z}, {a.x, a.y, b.z}}));
    box.Add(Face({{b.x, b.y, a.z}, {b.x, b.y, b.z}, {b.x, a.y, b.z}, {b.x, a.y, a.z}}));
    box.Add(Face({{a.x, b.y, b.z}, {b.x, b.y, b.z}, {b.x, b.y, a.z}, {a.x, b.y, a.z}}));
    box.Add(Face({{a.x, a.y, a.z}, {b.x, a.y, a.z}, {b.x, a.y, b.z}, {a.x, a.y, b.z}}));
    return box;
}

Mesh Beam(glm::vec3 from, glm::vec3 to, float thickness)
{
    const float half = thickness / 2;
    return Box({-half, -half, 0}, {half, half, glm::distance(from, to)})
        .Transform(Place{from, Looking(to - from)}.Matrix());
}

static Mesh Patches(int across, int down, const std::function<glm::vec3(int column, int row)>& point)
{
    Mesh mesh;
    for (int row = 0; row <= down; ++row)
        for (int column = 0; column <= across; ++column)
        {
            mesh.vertices.push_back(
                {.position = point(column, row), .uv = glm::vec2(column, row) / glm::vec2(across, down)});
            if (row == 0 || column == 0)
                continue;
            const auto here = static_cast<std::uint32_t>(mesh.vertices.size() - 1);
            // A row has across + 1 points. With across = 2, point 4 has 1 above it, which gives
            // the triangles 0, 1, 4 and 0, 4, 3.
            const std::uint32_t above = here - across - 1;
            mesh.triangles.insert(mesh.triangles.end(), {above - 1, above, here, above - 1, here, here - 1});
        }
    return mesh.Smooth();
}

Mesh Surface(int across, int down, const std::function<glm::vec3(float, float)>& point)
{
    return Patches(across, down, [&](int column, int row) {
        return point(static_cast<float>(column) / across, static_cast<float>(row) / down);
    });
}

// From behind, by +x, to the front and on; the last side ends exactly where the first began.
static glm::vec3 Spoke(int side, int sides)
{
    // The remainder makes the last angle exactly 0, where the sine of a rounded full turn would
    // leave a gap. With 8 sides, side 4 is half a turn and faces +z.
    const float angle = 2 * kHalfTurn * (side % sides) / sides;
    return {std::sin(angle), 0, -std::cos(angle)};
}

Mesh Lathe(std::span<const glm::vec2> outline, int sides)
{
    return Patches(sides, static_cast<int>(outline.size()) - 1,
                   [&](int side, int row) { return Spoke(side, sides) * outline[row].x + kUp * outline[row].y; });
}

Mesh Ball(float radius, int sides)
{
    // With a single ring both points would lie on the axis and the ball would have no width.
    const int rings = std::max(sides / 2, 2);
    std::vector<glm::vec2> outline;
    for (int ring = 0; ring <= rings; ++ring)
        outline.push_back(radius * glm::vec2(std::sin(kHalfTurn * ring / rings), std::cos(kHalfTurn * ring / rings)));
    return Lathe(outline, sides);
}

Mesh Tube(std::span<const Bend> path, int sides)
{
    // Each ring is turned as little as can be from the one before, so that the tube doesn't twist.
    const int last = static_cast<int>(path.size()) - 1;
    std::vector<glm::quat> rings;
    glm::quat turn(1, 0, 0, 0);
    for (int i = 0; i <= last; ++i)
    {
        // Points from the next bend to the previous one, so a ring's +y looks back along the path
        // and the start counts as the top, as in Lathe. At the ends the bend itself stands in for
        // the missing neighbour. If both neighbours coincide, the last turn is kept.
        const glm::vec3 back = Normalised(path[std::max(i - 1, 0)].at - path[std::min(i + 1, last)].at);
        if (back != glm::vec3(0))
            turn = glm::quat(turn * kUp, back) * turn;
        rings.push_back(turn);
    }
    return Patches(sides, last, [&](int side, int row) {
        return path[row].at + rings[row] * Spoke(side, sides) * path[row].radius;
    });
}
}
