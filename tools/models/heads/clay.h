#pragma once

#include "engine/space/shapes.h"
#include "tools/models/heads/tracing.h"

namespace heads
{
/// How far a point lies outside a shape, roughly; below 0 within it.
using Field = std::function<float(vec3)>;

/// The nearer of two shapes, with a fillet of about `blend` where they meet.
inline float Joined(float one, float other, float blend)
{
    const float overlap = std::max(blend - std::abs(one - other), 0.0f) / blend;
    return std::min(one, other) - overlap * overlap * blend / 4;
}
/// What two shapes have in common, with its edge rounded.
inline float Common(float one, float other, float rounding) { return -Joined(-one, -other, rounding); }

/// The ball of a cone with round ends that lies next to a point.
inline space::Bend NearestOn(const space::Bend& from, const space::Bend& to, vec3 point)
{
    const vec3 way = to.at - from.at;
    const float along = glm::clamp(glm::dot(point - from.at, way) / std::max(glm::dot(way, way), 1e-6f), 0.0f, 1.0f);
    return {from.at + way * along, glm::mix(from.radius, to.radius, along)};
}

/// A lump to which shapes are added, and whose skin then becomes a mesh.
class Clay
{
public:
    /// It must stay between `low` and `high`. Nothing finer than `grain` shows.
    Clay(vec3 low, vec3 high, float grain);

    void Add(const Field& shape, float blend = 0.3f);
    /// A cone with round ends; a ball when both are the same.
    void Add(space::Bend from, space::Bend to, float blend = 0.3f);
    void Add(space::Bend ball, float blend = 0.3f) { Add(ball, ball, blend); }

    float At(vec3 point) const;
    /// Without what lies well within `hidden`. Its vertices are white, and darker in creases and next to `hidden`.
    space::Mesh Skin(const Field& hidden) const;

private:
    static constexpr float kAir = 4;

    vec3 PointOf(glm::ivec3 cell) const { return _low + vec3(cell) * _grain; }
    std::size_t Index(glm::ivec3 cell) const { return (cell.z * _size.y + cell.y) * _size.x + cell.x; }
    template <class Shape>
    void AddWithin(glm::ivec3 low, glm::ivec3 high, const Shape& shape, float blend);
    space::Vertex VertexIn(glm::ivec3 cell, const Field& hidden) const;

    vec3 _low;
    float _grain;
    glm::ivec3 _size;
    std::vector<float> _outside;
};
}
