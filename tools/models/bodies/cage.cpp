/*
 * Collects points and faces into a coarse cage and turns it into a smooth surface of triangles
 * with normals. Faces refer to points by index, so the points are added first and bridged or
 * closed afterwards. Rounded then divides the cage by the Catmull-Clark rules, at least once even
 * for 0 rounds.
 */
#include "tools/models/bodies/cage.h"

#include <algorithm>
#include <map>

namespace bodies
{
/// Rounding draws a ring in, the more the fewer corners it has.
static float Allowance(std::size_t corners) { return 3 / (2 + std::cos(glm::two_pi<float>() / corners)); }

int Cage::Add(const Point& point)
{
    points.push_back(point);
    return static_cast<int>(points.size()) - 1;
}

Cage::Loop Cage::Ring(int count, const Point& middle, glm::vec3 first, glm::vec3 second)
{
    Loop ring;
    for (int i = 0; i < count; ++i)
    {
        const float angle = glm::two_pi<float>() * i / count;
        ring.push_back(Add(middle));
        // Repeated rounding shrinks a regular ring to (2 + cos(360° / count)) / 3 of its size.
        // Eight corners would keep 0.902 of it, so they start 1.108 times as far out.
        points.back().at += Allowance(count) * (first * std::cos(angle) + second * std::sin(angle));
    }
    return ring;
}

void Cage::Bridge(const Loop& from, const Loop& to, float side, const Loop& holesAt)
{
    // Corners are paired by position, so both loops need the same number. The remainder joins the
    // last corner to the first.
    for (std::size_t i = 0; i < from.size(); ++i)
        if (const std::size_t next = (i + 1) % from.size(); std::ranges::count(holesAt, i) == 0)
            Close({from[i], from[next], to[next], to[i]}, side);
}

// Continues a loop in the direction of middle. Each new corner follows its old one's spoke,
// flattened across that direction, so the tube does not twist. middle must lie away from the old
// loop's centre.
Cage::Loop Cage::Grow(const Loop& from, const Point& middle, float radius, float side)
{
    glm::vec3 start(0);
    for (int index : from)
        start += points[index].at / static_cast<float>(from.size());
    const glm::vec3 way = glm::normalize(middle.at - start);
    Loop ring;
    for (int index : from)
    {
        const glm::vec3 spoke = points[index].at - start;
        ring.push_back(Add(middle));
        points.back().at += glm::normalize(spoke - way * glm::dot(spoke, way)) * radius * Allowance(from.size());
    }
    Bridge(from, ring, side);
    return ring;
}

void Cage::Close(Loop loop, float side)
{
    // Turns the face over but keeps its first corner: 0, 1, 2, 3 becomes 0, 3, 2, 1.
    if (side < 0)
        std::reverse(loop.begin() + 1, loop.end());
    _faces.push_back(std::move(loop));
}

/// Every face and edge gets a point, and every corner moves towards its neighbours. The corners keep their indices.
Cage Cage::Divided() const
{
    struct Edge
    {
        Loop middles; // of the faces that share it
        int point = 0;
    };
    Cage fine;
    fine.points = points;
    std::map<std::pair<int, int>, Edge> edges;
    const auto edgeOf = [&](const Loop& face, std::size_t i) -> Edge& {
        return edges[std::minmax(face[i % face.size()], face[(i + 1) % face.size()])];
    };
    const auto meanOf = [&](const Loop& indices) {
        Point mean = Point::Nothing();
        for (int index : indices)
            mean.Add(fine.points[index], 1.0f / indices.size());
        return mean;
    };

    std::vector<Loop> around(points.size()), alongRim(points.size());
    for (const Loop& face : _faces)
    {
        // The middles go in before any edge point and in the order of the faces; the last loop
        // counts on finding them there.
        const int middle = fine.Add(meanOf(face));
        for (std::size_t i = 0; i < face.size(); ++i)
        {
            edgeOf(face, i).middles.push_back(middle);
            around[face[i]].push_back(middle);
        }
    }
    for (auto& [ends, edge] : edges)
    {
        const auto [a, b] = ends;
        const bool isRim = edge.middles.size() < 2;
        edge.point = fine.Add(isRim ? meanOf({a, b}) : meanOf({a, b, edge.middles[0], edge.middles[1]}));
        (isRim ? alongRim : around)[a].push_back(b);
        (isRim ? alongRim : around)[b].push_back(a);
    }

    // Gathered apart, because the means must still read the old corners.
    std::vector<Point> corners(points.size(), Point::Nothing());
    for (std::size_t i = 0; i < points.size(); ++i)
    {
        const bool isRim = !alongRim[i].empty();
        // Four faces and four neighbours give a pull of 0.5, three of each 0.67. A rim listens
        // only to its own two neighbours, and a point without faces stays put.
        const float pull = isRim ? 0.25f : around[i].empty() ? 0 : 4.0f / around[i].size();
        corners[i].Add(points[i], 1 - pull);
        corners[i].Add(meanOf(isRim ? alongRim[i] : around[i]), pull);
    }
    std::ranges::copy(corners, fine.points.begin());

    for (int middle = static_cast<int>(points.size()); const Loop& face : _faces)
    {
        for (std::size_t i = 0; i < face.size(); ++i)
            fine.Close({face[i], edgeOf(face, i).point, middle, edgeOf(face, i + face.size() - 1).point});
        ++middle;
    }
    return fine;
}

Surface Cage::Rounded(int rounds) const
{
    Cage round = Divided();
    for (int done = 1; done < rounds; ++done)
        round = round.Divided();
    // Keeps the coarse faces but takes the corners as one division moved them, which brings the
    // outline close to the rounded one. arm returns to its exact values.
    if (rounds == 0)
    {
        round._faces = _faces;
        round.points.resize(points.size());
        for (std::size_t i = 0; i < points.size(); ++i)
            round.points[i].arm = points[i].arm;
    }

    Surface surface{std::move(round.points), {}};
    for (const Loop& face : round._faces)
    {
        glm::vec3 area(0);
        for (std::size_t i = 2; i < face.size(); ++i)
        {
            surface.triangles.push_back({face[0], face[i - 1], face[i]});
            const glm::vec3 corner = surface.points[face[0]].at;
            area += glm::cross(surface.points[face[i - 1]].at - corner, surface.points[face[i]].at - corner);
        }
        // Each face counts equally at its corners, whatever its size.
        for (int index : face)
            surface.points[index].normal += glm::normalize(area);
    }
    // A point in no face has gathered no normal; the tiny upward push saves it from a division by
    // zero.
    return surface.With([](Point& point) { point.normal = glm::normalize(point.normal + 1e-6f * kUpward); });
}
}
