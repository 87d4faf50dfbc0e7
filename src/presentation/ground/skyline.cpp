/*
 * Reduces solid geometry to a grid of heights around the world's origin, and works out from it how
 * low a camera may go. The constructor flattens the objects into triangles, and Raise lifts the
 * squares that a triangle may touch. After that the grid stays as it is, so a Skyline has to be
 * built anew when its objects change.
 */
#include "presentation/ground/skyline.h"

#include "engine/core/numbers.h"
#include "engine/space/shot.h"

#include <algorithm>

namespace
{
constexpr int kSquaresAcross = 200; // more than the whole table
constexpr float kFlat = 0.5f, kHeadroom = 2, kSteepness = 4;

int SquareOf(float metres)
{
    // Spot 0 falls in square 100, and 200 squares of 3 metres span 600. Spots further out count
    // towards the outermost squares, which keeps the index within the grid.
    return engine::Truncate(std::clamp(metres / Skyline::kSquare + kSquaresAcross / 2, 0.0f, kSquaresAcross - 1.0f));
}
}

Skyline::Skyline(std::initializer_list<const space::Object*> objects) : _heights(kSquaresAcross * kSquaresAcross)
{
    space::Shot shown;
    for (const space::Object* object : objects)
        shown.Add(*object);
    for (const space::Shot::Item& item : shown.items)
    {
        if (item.instances || item.material.blend != space::Material::Blend::Solid)
            continue;
        // A copy is transformed, since the mesh itself may be shared.
        const space::Mesh mesh = space::Mesh(*item.mesh).Transform(item.toWorld);
        const space::Vertex* vertices = mesh.vertices.data();
        for (const std::uint32_t *corner = mesh.triangles.data(), *end = corner + mesh.triangles.size(); corner < end;
             corner += 3)
            Raise(vertices[corner[0]].position, vertices[corner[1]].position, vertices[corner[2]].position);
    }
}

void Skyline::Raise(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c)
{
    const float top = std::max({a.y, b.y, c.y});
    if (!(top > kFlat))
        return;
    _highest = std::max(_highest, top);
    // The triangle's whole bounding box is filled up to its highest corner, so a slanting one
    // counts as wider and higher than it is, but not as lower.
    const auto [west, east] = std::minmax({a.x, b.x, c.x});
    const auto [south, north] = std::minmax({a.z, b.z, c.z});
    for (int row = SquareOf(south), lastRow = SquareOf(north); row <= lastRow; ++row)
        for (int column = SquareOf(west), lastColumn = SquareOf(east); column <= lastColumn; ++column)
        {
            float& height = _heights[row * kSquaresAcross + column];
            height = std::max(height, top);
        }
}

float Skyline::At(int column, int row) const { return _heights[row * kSquaresAcross + column]; }
float Skyline::HeightAt(glm::vec2 spot) const { return At(SquareOf(spot.x), SquareOf(spot.y)); }

float Skyline::FloorAt(glm::vec2 spot) const
{
    // Further away than this even the highest square has sloped down to nothing. A highest point
    // of 40 gives 16 metres.
    const float reach = _highest / kSteepness + 2 * kSquare;
    float floor = 0;
    for (int row = SquareOf(spot.y - reach), lastRow = SquareOf(spot.y + reach); row <= lastRow; ++row)
        for (int column = SquareOf(spot.x - reach), lastColumn = SquareOf(spot.x + reach); column <= lastColumn;
             ++column)
            if (const float height = At(column, row); height > floor)
            {
                const glm::vec2 middle = (glm::vec2(column, row) + (0.5f - kSquaresAcross / 2)) * kSquare;
                // The first 3 metres from a square's middle are level, which takes in its corners.
                // Then the floor drops 4 for each metre: a square 40 high with its middle 8 metres
                // away gives 40 - 4 * (8 - 3) = 20, and 22 with the headroom.
                floor = std::max(floor, height - kSteepness * std::max(distance(spot, middle) - kSquare, 0.0f));
            }
    return floor + kHeadroom;
}
