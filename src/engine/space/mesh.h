#pragma once

#include "engine/core/color.h"
#include "engine/space/place.h"

#include <cstdint>
#include <glm/ext/vector_uint4_sized.hpp>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

namespace space
{
using engine::Color;

/// Eight bits a channel.
glm::u8vec4 Packed(Color color);
Color Unpacked(glm::u8vec4 color);

struct Vertex
{
    glm::vec3 position{0, 0, 0};
    glm::vec3 normal = kUp;
    glm::vec2 uv{0, 0}; // from the top left corner of the picture
    glm::u8vec4 color{255, 255, 255, 255};
    glm::u8vec4 joints{0, 0, 0, 0};  // places in Mesh::joints
    glm::u8vec4 weights{0, 0, 0, 0}; // adding up to 255

    /// Moves with one joint, and by `share` with another.
    void Follow(int joint, int other = 0, float share = 0);
    /// For a mesh without joints: how much of its material's sway it takes, and how many swings it lags, both 0 to 1.
    void Sway(float share, float lag = 0);
};

/// Triangles. Seen from the front their corners run clockwise: cross(b - a, c - a) points at the viewer.
/// A mesh that is shared never changes; whoever moves its points, like a net, shares a new one.
struct Mesh
{
    struct Joint
    {
        std::string name;
        glm::mat4 fromRest{1}; // the inverse of where the joint was while the mesh was modelled
    };

    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> triangles; // three places in `vertices` each
    std::vector<Joint> joints;            // none when it is rigid; at most kMostJoints

    static constexpr int kMostJoints = 48;

    /// Takes in a copy of another mesh, whose joints are matched by name.
    Mesh& Add(const Mesh& part, const Place& at = {});
    /// The same in one colour.
    Mesh& Add(const Mesh& part, const Place& at, Color color);
    /// A negative scale mirrors it and keeps its outside out.
    Mesh& Transform(const glm::mat4& matrix);
    Mesh& Paint(Color color);
    /// Normals from the triangles: smooth where they share a vertex, or have vertices at the very same point.
    Mesh& Smooth();
    Mesh& TurnInsideOut();
};

using SharedMesh = std::shared_ptr<const Mesh>;
inline SharedMesh Share(Mesh mesh) { return std::make_shared<const Mesh>(std::move(mesh)); }
}
