/*
 * Models by distance instead of by surface. The clay is a grid of numbers that tell how far each
 * point lies outside the lump, negative within it, and adding a shape merges its distances into
 * those already there. `Skin` then looks for neighbouring points of opposite sign, sets one vertex
 * in each cell around such an edge and joins them with patches. Shapes added after that don't
 * reach a mesh already made, so all adding comes first.
 */
#include "tools/models/heads/clay.h"

namespace heads
{
using glm::ivec3;

// The division rounds down, and the 2 extra points make sure that `high` is still covered: 16
// units at a grain of 0.45 give 37 points, which span 16.2.
Clay::Clay(vec3 low, vec3 high, float grain)
    : _low(low), _grain(grain), _size(ivec3((high - low) / grain) + 2), _outside(_size.x * _size.y * _size.z, kAir)
{
}

template <class Shape>
void Clay::AddWithin(ivec3 low, ivec3 high, const Shape& shape, float blend)
{
    low = glm::max(low, 0);
    high = glm::min(high, _size);
    for (ivec3 cell = low; cell.z < high.z; ++cell.z)
        for (cell.y = low.y; cell.y < high.y; ++cell.y)
            for (cell.x = low.x; cell.x < high.x; ++cell.x)
                if (const float outside = shape(PointOf(cell)); outside < kAir)
                    _outside[Index(cell)] = Joined(_outside[Index(cell)], outside, blend);
}

/// Block by block, since most of them are air.
void Clay::Add(const Field& shape, float blend)
{
    constexpr int kBlock = 3;
    for (ivec3 block(0); block.z < _size.z; block.z += kBlock)
        for (block.y = 0; block.y < _size.y; block.y += kBlock)
            for (block.x = 0; block.x < _size.x; block.x += kBlock)
            {
                const float middle = shape(PointOf(block + 1));
                // No point of a block is further than 1.73 grains from its middle. Deep inside,
                // one value therefore serves the whole block, and a block far outside is skipped;
                // only those between ask the shape at each point. This relies on a field that
                // changes by about 1 per unit at most.
                if (middle < -kAir)
                    AddWithin(
                        block, block + kBlock, [&](vec3) { return middle; }, blend);
                else if (middle < kAir + _grain)
                    AddWithin(block, block + kBlock, shape, blend);
            }
}

void Clay::Add(space::Bend from, space::Bend to, float blend)
{
    const float reach = std::max(from.radius, to.radius) + 2.5f;
    const auto cone = [&](vec3 point) {
        const space::Bend ball = NearestOn(from, to, point);
        return glm::distance(point, ball.at) - ball.radius;
    };
    AddWithin((glm::min(from.at, to.at) - reach - _low) / _grain,
              (glm::max(from.at, to.at) + reach - _low) / _grain + 1.0f, cone, blend);
}

float Clay::At(vec3 point) const
{
    // Stopping 1.001 short of the size leaves a further point on each axis to blend with: of 37
    // points, the last cell starts at 35 and reads 36. Places outside the grid get the value at
    // its border.
    const vec3 place = glm::clamp((point - _low) / _grain, vec3(0), vec3(_size) - 1.001f), share = glm::fract(place);
    const float* corner = &_outside[Index(place)];
    const auto alongX = [&](int y, int z) {
        const float* row = corner + Index({0, y, z});
        return glm::mix(row[0], row[1], share.x);
    };
    return glm::mix(glm::mix(alongX(0, 0), alongX(1, 0), share.y), glm::mix(alongX(0, 1), alongX(1, 1), share.y),
                    share.z);
}

space::Vertex Clay::VertexIn(ivec3 cell, const Field& hidden) const
{
    vec3 sum(0);
    float crossings = 0;
    for (int edge = 0; edge < 12; ++edge)
    {
        // Four edges run along each axis, and the two low bits of `edge` pick one: edge 6 runs
        // along y, shifted by 1 in x. At least one must be crossed, or the mean below divides by
        // zero; `Skin` asks only for cells beside a crossed edge.
        const int axis = edge / 4;
        ivec3 from = cell;
        from[(axis + 1) % 3] += edge & 1;
        from[(axis + 2) % 3] += edge >> 1 & 1;
        ivec3 to = from;
        ++to[axis];
        const float start = _outside[Index(from)], end = _outside[Index(to)];
        if ((start < 0) == (end < 0))
            continue;
        sum += glm::mix(PointOf(from), PointOf(to), start / (start - end));
        ++crossings;
    }

    space::Vertex vertex{.position = sum / crossings};
    for (int axis = 0; axis < 3; ++axis)
    {
        vec3 step(0);
        step[axis] = 0.7f * _grain;
        vertex.normal[axis] = At(vertex.position + step) - At(vertex.position - step);
    }
    vertex.normal = space::Normalised(vertex.normal);

    constexpr float kFeeler = 2.2f;
    const vec3 above = vertex.position + vertex.normal * kFeeler;
    // In the open, a point 2.2 above the skin is 2.2 away from it and stays white. In a crease
    // another wall is nearer: a distance of 1.1 gives half the brightness.
    const float open = glm::clamp(std::min(At(above), hidden(above) + 0.6f) / kFeeler, 0.0f, 1.0f);
    vertex.color = space::Packed({open, open, open, 1});
    return vertex;
}

/// A vertex in every cell that the skin passes through, and a patch across every edge that it crosses.
space::Mesh Clay::Skin(const Field& hidden) const
{
    space::Mesh mesh;
    std::vector<int> vertexOf(_outside.size(), -1);
    const auto vertex = [&](ivec3 cell) {
        int& index = vertexOf[Index(cell)];
        if (index < 0)
        {
            index = static_cast<int>(mesh.vertices.size());
            mesh.vertices.push_back(VertexIn(cell, hidden));
        }
        return static_cast<std::uint32_t>(index);
    };
    // The four cells that share the edge become the corners. `leaves` tells whether the edge runs
    // out of the lump, and swaps two corners so that the patch faces outwards both ways. It
    // reaches back one cell, which is why the loops below start at 1.
    const auto addPatch = [&](ivec3 cell, int axis, bool leaves) {
        ivec3 one(0), other(0);
        one[(axis + (leaves ? 1 : 2)) % 3] = other[(axis + (leaves ? 2 : 1)) % 3] = 1;
        const std::uint32_t a = vertex(cell - one - other), b = vertex(cell - other), c = vertex(cell),
                            d = vertex(cell - one);
        mesh.triangles.insert(mesh.triangles.end(), {a, b, c, a, c, d});
    };

    const std::size_t strides[] = {Index({1, 0, 0}), Index({0, 1, 0}), Index({0, 0, 1})};
    for (ivec3 cell(1); cell.z < _size.z - 1; ++cell.z)
        for (cell.y = 1; cell.y < _size.y - 1; ++cell.y)
            for (cell.x = 1; cell.x < _size.x - 1; ++cell.x)
            {
                const float* here = &_outside[Index(cell)];
                for (int axis = 0; axis < 3; ++axis)
                    if ((*here < 0) != (here[strides[axis]] < 0) && hidden(PointOf(cell)) > -1.6f * _grain)
                        addPatch(cell, axis, *here < 0);
            }
    return mesh;
}
}
