/*
 * Cuts and reshapes triangle meshes whose points carry normals, bone weights, texture places and
 * shade. Outside, Between and Patch turn their arguments into a Field and leave the cutting to
 * Where, which keeps what is negative and puts new points on the border through Crossing and
 * Mixed. The const methods return a new Surface, so calls can be chained. Where keeps the corner
 * order of triangles, and Hemmed depends on it to tell border edges from inner ones.
 */
#include "tools/models/bodies/surface.h"

#include <algorithm>
#include <map>
#include <set>

namespace bodies
{
namespace
{
// Starts from Nothing because the defaults of a fresh Point (arm -0.1, uv -1, shade 1) would leak
// into the sums. Blending two differing normals shortens them, hence the normalize.
Point Mixed(const Point& from, const Point& to, float share)
{
    Point between = Point::Nothing();
    between.Add(from, 1 - share);
    between.Add(to, share);
    between.normal = glm::normalize(between.normal);
    return between;
}

// Bisects the edge: `least` stays where the region is negative, `most` where it is not. If the
// probe at 0.5 is inside, the next one is at 0.75; ten halvings narrow the border to 1/1024 of the
// edge, even for curved fields.
Point Crossing(const Point& inside, const Point& outside, const Field& region)
{
    float least = 0, most = 1;
    Point probe = inside;
    for (int step = 0; step < 10; ++step)
    {
        const float share = (least + most) / 2;
        // Only at, normal and arm follow the share. A region that reads weights, uv or shade would
        // see those of the inside point all along the edge.
        probe.at = glm::mix(inside.at, outside.at, share);
        probe.normal = glm::mix(inside.normal, outside.normal, share);
        probe.arm = glm::mix(inside.arm, outside.arm, share);
        (region(probe) < 0 ? least : most) = share;
    }
    return Mixed(inside, outside, (least + most) / 2);
}
}

Weights Weights::Towards(const Weights& other, float share) const
{
    Weights between;
    for (int bone = 0; bone < kBones; ++bone)
        between[bone] = glm::mix((*this)[bone], other[bone], share);
    return between;
}

void Point::Add(const Point& other, float share)
{
    at += share * other.at;
    normal += share * other.normal;
    uv += share * other.uv;
    arm += share * other.arm;
    shade += share * other.shade;
    for (int bone = 0; bone < kBones; ++bone)
        weights[bone] += share * other.weights[bone];
}

Surface Surface::Where(const Field& region) const
{
    Surface kept;
    std::vector<int> keptAs;
    for (const Point& point : points)
    {
        const bool isInside = region(point) < 0;
        // Maps old indices to new ones, with -1 for dropped points. A value of exactly 0 counts as
        // outside.
        keptAs.push_back(isInside ? static_cast<int>(kept.points.size()) : -1);
        if (isInside)
            kept.points.push_back(point);
    }

    // Keyed by the inside and the outside end, so two triangles that share a cut edge also share
    // the new point and the mesh stays joined.
    std::map<std::pair<int, int>, int> crossings;
    const auto crossing = [&](int inside, int outside) {
        const auto [known, isNew] = crossings.try_emplace({inside, outside}, kept.points.size());
        if (isNew)
            kept.points.push_back(Crossing(points[inside], points[outside], region));
        return known->second;
    };
    for (const auto& triangle : triangles)
    {
        // One corner inside gives a triangle, two give four corners, hence the size of the array;
        // none gives nothing. Walking the edges in order preserves the winding.
        int corners[4], count = 0;
        for (int i = 0; i < 3; ++i)
        {
            const int from = triangle[i], to = triangle[(i + 1) % 3];
            if (keptAs[from] >= 0)
                corners[count++] = keptAs[from];
            if ((keptAs[from] >= 0) != (keptAs[to] >= 0))
                corners[count++] = keptAs[from] >= 0 ? crossing(from, to) : crossing(to, from);
        }
        for (int i = 2; i < count; ++i)
            kept.triangles.push_back({corners[0], corners[i - 1], corners[i]});
    }
    return kept;
}

Surface Surface::Outside(const Field& region) const
{
    return Where([&](const Point& point) { return -region(point); });
}

Surface Surface::Between(const Field& field, float least, float most) const
{
    return Where([&](const Point& point) { return field(point) - most; }).Where([&](const Point& point) {
        return least - field(point);
    });
}

Surface Surface::Patch(const Outline& outline, float facing) const
{
    const auto turning = [](glm::vec2 a, glm::vec2 b) { return a.x * b.y - a.y * b.x; };
    // Either winding of the outline will do: the turn at its second corner sets the sign that
    // makes the inner side of each edge negative. The first three corners must not lie on one
    // line.
    const float sense = turning(outline[1] - outline[0], outline[2] - outline[1]) > 0 ? -1 : 1;
    Surface patch;
    for (std::size_t i = 0; i < outline.size(); ++i)
    {
        const glm::vec2 from = outline[i], along = outline[(i + 1) % outline.size()] - from;
        patch = (i == 0 ? *this : patch).Where([&](const Point& point) {
            return sense * turning(along, glm::vec2(point.at) - from);
        });
    }
    // The front is whatever has z above -0.01, the back whatever lies below it.
    return patch.Where([&](const Point& point) { return -facing * (point.at.z + 0.01f); });
}

Surface Surface::With(const std::function<void(Point&)>& change) const
{
    Surface changed = *this;
    std::ranges::for_each(changed.points, change);
    return changed;
}

Surface Surface::Lifted(const Field& height) const
{
    return With([&](Point& point) { point.at += point.normal * height(point); });
}

Surface Surface::Lifted(float height) const
{
    return Lifted([=](const Point&) { return height; });
}

Surface Surface::Hemmed(float depth) const
{
    // Neighbours run along a shared edge in opposite directions, so the second erases what the
    // first inserted. Triangles 0,1,2 and 2,1,3 cancel 1-2 and leave the four outer edges.
    std::set<std::pair<int, int>> edges; // those that only one triangle has
    for (const auto& triangle : triangles)
        for (int i = 0; i < 3; ++i)
            if (edges.erase({triangle[(i + 1) % 3], triangle[i]}) == 0)
                edges.insert({triangle[i], triangle[(i + 1) % 3]});

    std::map<int, glm::vec3> outward;
    for (const auto& [from, to] : edges)
        for (int end : {from, to})
            outward.try_emplace(end, 0).first->second +=
                glm::cross(points[to].at - points[from].at, points[end].normal);

    Surface hemmed = *this;
    std::map<int, int> below;
    for (const auto& [index, way] : outward)
    {
        Point under = points[index];
        // The sliver of normal gives normalize a direction where the edges at a point cancel out.
        const glm::vec3 out = glm::normalize(way + under.normal * 1e-9f);
        // A depth of 0.012 goes 0.0025 outwards and 0.012 down; a depth of 0.003 goes only 0.0015
        // outwards.
        under.at += out * std::min(depth * 0.5f, 0.0025f) - under.normal * depth;
        under.normal = glm::normalize(out + 0.2f * under.normal);
        under.shade *= 0.62f;
        below[index] = static_cast<int>(hemmed.points.size());
        hemmed.points.push_back(under);
    }
    for (const auto& [from, to] : edges)
    {
        // Runs from `to` to `from`, against the border edge, so that the hem winds like the cloth
        // it continues.
        hemmed.triangles.push_back({to, from, below[from]});
        hemmed.triangles.push_back({to, below[from], below[to]});
    }
    return hemmed;
}

void Surface::Add(const Surface& other)
{
    // Must be read before the insert: with 4 points already here, the other's triangle 0,1,2
    // becomes 4,5,6.
    const int first = static_cast<int>(points.size());
    points.insert(points.end(), other.points.begin(), other.points.end());
    for (const auto& [a, b, c] : other.triangles)
        triangles.push_back({first + a, first + b, first + c});
}

// `from` may be the greater, which makes the value fall as the input rises, but the two must
// differ. Ease(1.16, 1.02, 1.09) is 0.5.
float Ease(float from, float to, float value) { return glm::smoothstep(0.0f, 1.0f, (value - from) / (to - from)); }

Outline OnSide(float side, Outline outline)
{
    for (glm::vec2& corner : outline)
        corner.x *= side;
    return outline;
}

Outline Disc(glm::vec2 middle, float radius)
{
    Outline disc;
    for (int corner = 0; corner < 8; ++corner)
        disc.push_back(middle + radius * glm::vec2(About(kForward, 45.0f * corner) * kAcross));
    return disc;
}

Outline Oblong(glm::vec2 least, glm::vec2 most) { return {least, {most.x, least.y}, most, {least.x, most.y}}; }
}
