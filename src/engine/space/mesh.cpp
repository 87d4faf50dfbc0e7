/*
 * Builds and changes triangle meshes in memory. Parts are appended to a mesh by Add, which
 * renumbers their corners and joints and then moves only what it added; Transform sends the whole
 * mesh through the same Move. Normals and the order of corners have to agree about which side is
 * outside, so what mirrors a mesh or turns it over also flips its triangles. Colours and weights
 * are kept as bytes.
 */
#include "engine/space/mesh.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <span>
#include <tuple>

namespace space
{
// Limits to 0 to 1 and rounds: 0.5 gives 128. Anything not above 0, a NaN included, gives 0.
static std::uint8_t ToByte(float share)
{
    return static_cast<std::uint8_t>(std::nearbyint(share > 0 ? std::min(share, 1.0f) * 255 : 0));
}

glm::u8vec4 Packed(Color color) { return {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)}; }
Color Unpacked(glm::u8vec4 color) { return {color.r / 255.0f, color.g / 255.0f, color.b / 255.0f, color.a / 255.0f}; }

void Vertex::Follow(int joint, int other, float share)
{
    joints = {joint, other, 0, 0};
    // The first weight is what the second leaves over, so that they add up to 255 after rounding:
    // a share of 0.5 gives 127 and 128.
    weights = {255 - ToByte(share), ToByte(share), 0, 0};
}

void Vertex::Sway(float share, float lag) { weights = {ToByte(share), ToByte(lag), 0, 0}; }

static void Flip(std::span<std::uint32_t> triangles)
{
    for (std::size_t first = 0; first + 2 < triangles.size(); first += 3)
        std::swap(triangles[first + 1], triangles[first + 2]);
}

static void Move(std::span<Vertex> vertices, std::span<std::uint32_t> triangles, const glm::mat4& matrix)
{
    if (matrix == glm::mat4(1))
        return;
    // Under an uneven scale the matrix itself would tilt normals off their surface; the inverse
    // transposed keeps them upright on it.
    const glm::mat3 forNormals = glm::transpose(glm::inverse(glm::mat3(matrix)));
    for (Vertex& vertex : vertices)
    {
        vertex.position = PointThrough(matrix, vertex.position);
        vertex.normal = Normalised(forNormals * vertex.normal);
    }
    // A negative determinant means mirroring, which turns the corners' order round, so it is
    // turned back.
    if (glm::determinant(glm::mat3(matrix)) < 0)
        Flip(triangles);
}

Mesh& Mesh::Add(const Mesh& part, const Place& at)
{
    // Growing a list can move the very vertices being copied from, so a mesh added to itself is
    // copied first.
    if (&part == this)
        return Add(Mesh(part), at);

    // For each joint of the part, its place in this mesh. If the part has A and B and this one has
    // B, it becomes 1, 0 and A is appended.
    std::vector<std::uint8_t> ours;
    for (const Joint& joint : part.joints)
    {
        const auto known = std::ranges::find(joints, joint.name, &Joint::name);
        ours.push_back(static_cast<std::uint8_t>(known - joints.begin()));
        if (known == joints.end())
            joints.push_back(joint);
    }

    const std::size_t firstVertex = vertices.size(), firstCorner = triangles.size();
    vertices.insert(vertices.end(), part.vertices.begin(), part.vertices.end());
    for (const std::uint32_t corner : part.triangles)
        triangles.push_back(static_cast<std::uint32_t>(firstVertex) + corner);
    // Taken after the insertion, which may have moved the vertices.
    const std::span added = std::span(vertices).subspan(firstVertex);
    if (!ours.empty())
        for (Vertex& vertex : added)
            for (int i = 0; i < 4; ++i)
                vertex.joints[i] = ours.at(vertex.joints[i]);
    Move(added, std::span(triangles).subspan(firstCorner), at.Matrix());
    return *this;
}

Mesh& Mesh::Add(const Mesh& part, const Place& at, Color color)
{
    const std::size_t first = vertices.size();
    Add(part, at);
    for (Vertex& vertex : std::span(vertices).subspan(first))
        vertex.color = Packed(color);
    return *this;
}

Mesh& Mesh::Transform(const glm::mat4& matrix)
{
    Move(vertices, triangles, matrix);
    return *this;
}

Mesh& Mesh::Paint(Color color)
{
    for (Vertex& vertex : vertices)
        vertex.color = Packed(color);
    return *this;
}

Mesh& Mesh::Smooth()
{
    // Positions are rounded to this grid, so that vertices at one spot share a sum even where the
    // triangles don't share a vertex.
    constexpr float kSpotsPerMetre = 20000;
    std::map<std::tuple<long, long, long>, glm::vec3> atSpot;
    std::vector<glm::vec3*> sums;
    for (const Vertex& vertex : vertices)
    {
        const glm::vec3 spot = vertex.position * kSpotsPerMetre;
        // Entries of a std::map stay in place as others are added, so these pointers hold.
        sums.push_back(
            &atSpot.try_emplace({std::lround(spot.x), std::lround(spot.y), std::lround(spot.z)}, 0).first->second);
    }
    for (std::size_t first = 0; first + 2 < triangles.size(); first += 3)
    {
        const std::span corners = std::span(triangles).subspan(first, 3);
        const glm::vec3 a = vertices[corners[0]].position;
        // Its length is twice the triangle's area, so larger triangles count for more.
        const glm::vec3 area = glm::cross(vertices[corners[1]].position - a, vertices[corners[2]].position - a);
        for (const std::uint32_t corner : corners)
            *sums[corner] += area * kSpotsPerMetre; // an eyelid's triangles would be too small to have a direction
    }
    // A vertex whose sum has no direction, such as one without triangles, keeps the normal it had.
    for (std::size_t i = 0; i < vertices.size(); ++i)
        if (const glm::vec3 normal = Normalised(*sums[i]); normal != glm::vec3(0))
            vertices[i].normal = normal;
    return *this;
}

Mesh& Mesh::TurnInsideOut()
{
    for (Vertex& vertex : vertices)
        vertex.normal = -vertex.normal;
    Flip(triangles);
    return *this;
}
}
