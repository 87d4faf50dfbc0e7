/*
 * Thins a mesh by sliding vertices on to neighbours, which removes the triangles between them. The
 * fans say which triangles still touch each vertex; Thin weighs the slides of a vertex through
 * them, and Slide keeps them up to date. Remaining vertices keep their place, normal and colour,
 * since the input is only read. Result then leaves out what has collapsed and numbers the rest
 * anew.
 */
#include "tools/models/heads/thinning.h"

#include <algorithm>
#include <array>
#include <glm/glm.hpp>
#include <tuple>
#include <utility>

namespace heads
{
namespace
{
using Corners = std::array<std::uint32_t, 3>;

/// Slides vertices on to their neighbours, one at a time.
class Thinner
{
public:
    // Refers to the mesh's vertices, so the mesh must outlive the Thinner. `_vertices` is declared
    // first because the other two take their size from it.
    explicit Thinner(const space::Mesh& mesh)
        : _vertices(mesh.vertices), _fans(_vertices.size()), _harm(_vertices.size())
    {
        for (std::size_t first = 0; first < mesh.triangles.size(); first += 3)
        {
            _triangles.push_back({mesh.triangles[first], mesh.triangles[first + 1], mesh.triangles[first + 2]});
            for (const std::uint32_t corner : _triangles.back())
                _fans[corner].push_back(first / 3);
        }
    }

    void Thin(float tolerance)
    {
        for (std::uint32_t from = 0; from < _vertices.size(); ++from)
        {
            if (IsOnEdge(from))
                continue;
            std::uint32_t best = from;
            float least = tolerance;
            for (const std::size_t triangle : _fans[from])
            {
                // In a closed fan the corner after `from` names each neighbour exactly once.
                const std::uint32_t to = After(_triangles[triangle], from);
                // A forbidden slide returns `least` itself and so fails the comparison.
                if (const float harm = HarmOfSliding(from, to, least); harm < least)
                    std::tie(best, least) = std::pair{to, harm};
            }
            if (best != from)
                Slide(from, best, least);
        }
    }

    space::Mesh Result() const
    {
        space::Mesh mesh;
        std::vector<std::uint32_t> kept;
        for (std::size_t index = 0; index < _vertices.size(); ++index)
        {
            // A dropped vertex is given a number too, but no remaining triangle asks for it, since
            // its fan is empty.
            kept.push_back(mesh.vertices.size());
            if (!_fans[index].empty())
                mesh.vertices.push_back(_vertices[index]);
        }
        for (const auto& [a, b, c] : _triangles)
            if (a != b && b != c && c != a)
                mesh.triangles.insert(mesh.triangles.end(), {kept[a], kept[b], kept[c]});
        return mesh;
    }

private:
    static std::uint32_t After(const Corners& corners, std::uint32_t corner)
    {
        return corners[0] == corner ? corners[1] : corners[1] == corner ? corners[2] : corners[0];
    }

    /// In a closed fan each neighbour is once the second corner and once the third.
    bool IsOnEdge(std::uint32_t vertex) const
    {
        std::uint32_t unmatched = 0;
        // Pairs cancel out, and 1 is added so that vertex 0 leaves a trace too. The pairs 4-5, 5-6
        // and 6-4 give 0, while 4-5 and 5-6 alone leave 5 ^ 7 = 2.
        for (const std::size_t triangle : _fans[vertex])
            for (const std::uint32_t corner : _triangles[triangle])
                unmatched ^= corner == vertex ? 0 : corner + 1;
        return unmatched != 0;
    }

    /// By how far the vertex then lies from the surface, and by how much its light changes. `enough` when it mustn't.
    float HarmOfSliding(std::uint32_t from, std::uint32_t to, float enough) const
    {
        const space::Vertex &gone = _vertices[from], &a = _vertices[to];
        float harm = enough, mostInside = -0.2f;
        for (const std::size_t triangle : _fans[from])
        {
            const std::uint32_t second = After(_triangles[triangle], from), third = After(_triangles[triangle], second);
            if (second == to || third == to)
                continue;
            const space::Vertex &b = _vertices[second], &c = _vertices[third];
            const glm::vec3 ab = b.position - a.position, ac = c.position - a.position, across = glm::cross(ab, ac);
            const float area = glm::length(across), longest = std::max(glm::dot(ab, ab), glm::dot(ac, ac));
            // `area` is twice the triangle's. Three normals that agree with it would add up to 3
            // times `area`; below 1.8 the slide is refused. An area of 0 is refused too, which
            // keeps the divisions below possible.
            if (area <= 0.06f * longest || glm::dot(across, a.normal + b.normal + c.normal) < 1.8f * area)
                return enough; // a sliver, or folded over

            const glm::vec3 off = gone.position - a.position;
            const float ofB = glm::dot(glm::cross(off, ac), across) / (area * area),
                        ofC = glm::dot(glm::cross(ab, off), across) / (area * area), ofA = 1 - ofB - ofC;
            // Judges by the triangle that holds the old place best, even if it lies slightly
            // outside. If no triangle does, `harm` stays at `enough` and the slide is refused.
            if (std::min({ofA, ofB, ofC}) < mostInside)
                continue;
            mostInside = std::min({ofA, ofB, ofC});
            const glm::vec3 normal = glm::normalize(a.normal * ofA + b.normal * ofB + c.normal * ofC);
            const glm::vec3 shade = glm::vec3(a.color) * ofA + glm::vec3(b.color) * ofB + glm::vec3(c.color) * ofC;
            // Earlier harm counts on, so that many small slides can't add up unnoticed: 0.05 off
            // the plane with 0.1 done before makes 0.05 + 0.06 = 0.11.
            harm = std::abs(glm::dot(off, across)) / area + 0.7f * glm::distance(normal, gone.normal) +
                   glm::distance(shade, glm::vec3(gone.color)) / 400 + 0.6f * _harm[from];
        }
        return harm;
    }

    void Slide(std::uint32_t from, std::uint32_t to, float harm)
    {
        // Empties the fan first, which marks the vertex as gone and lets the loop change other
        // fans while it runs over the old one.
        for (const std::size_t triangle : std::exchange(_fans[from], {}))
        {
            Corners& corners = _triangles[triangle];
            // Must be asked before the replacement, after which `to` is in every one of these
            // triangles.
            const bool collapses = std::ranges::count(corners, to) != 0;
            std::ranges::replace(corners, from, to);
            for (const std::uint32_t corner : corners)
            {
                _harm[corner] = std::max(_harm[corner], harm);
                if (collapses)
                    std::erase(_fans[corner], triangle);
            }
            if (!collapses)
                _fans[to].push_back(triangle);
        }
    }

    const std::vector<space::Vertex>& _vertices;
    std::vector<Corners> _triangles;
    std::vector<std::vector<std::size_t>> _fans; // the triangles around each vertex
    std::vector<float> _harm;                    // that has been done next to it
};
}

space::Mesh Thinned(space::Mesh mesh, float tolerance)
{
    Thinner thinner(mesh);
    // The limit rises, so that the least harmful slides are made first. A tolerance of 0.3 gives
    // 0.075, 0.15, 0.225 and 0.3.
    for (const float share : {0.25f, 0.5f, 0.75f, 1.0f})
        thinner.Thin(share * tolerance);
    return thinner.Result();
}
}
