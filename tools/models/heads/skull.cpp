/*
 * Describes a head as a surface around a middle that shifts with the height, and a coat of hair or
 * beard on it. At turns a bearing into a point on the skin, and Outside turns a point back into a
 * bearing and a signed distance, so both must use the same MiddleAt, DepthAt and Gauge. A Coat
 * samples the covered region on a grid once, when it is made, and later interpolates the distance
 * to its edge.
 */
#include "tools/models/heads/skull.h"

#include "presentation/people/head_measures.h"

#include <fmt/format.h>

namespace heads
{
namespace
{
constexpr float kFaceDepth = 18.5f;

/// 0 down to the eyes, 1 at the chin.
float Jaw(float y) { return std::pow(glm::clamp(-y / 28, 0.0f, 1.15f), 2.0f); }
/// The jaw stands forward of the skull, and the nape tucks in above the neck.
float MiddleAt(float y) { return 7.5f * Jaw(y); }
// At the chin, y = -28, the middle has moved forward to 7.5 and the back is 15.5 deep, so it lies
// at -8 instead of the -21.5 at the eyes.
float DepthAt(float y, bool inFront) { return inFront ? kFaceDepth : 21.5f - 6 * Jaw(y); }

/// 1 on the skin: between a circle and a rounded square, which keeps the face broad and flat.
float Gauge(float across, float deep)
{
    const float a = across * across, d = deep * deep;
    // Doubling both inputs doubles the result, which lets At divide a direction by its gauge to
    // land on the skin. Along an axis both shapes give 1; at (1, 1) the mix is about 1.37, where a
    // circle has 1.41.
    return glm::mix(std::sqrt(a + d), std::sqrt(std::sqrt(a * a + d * d)), 0.22f);
}

vec2 PlaceIn(const engine::Bounds& view, vec2 point) { return (Flipped(point) - view.low) / view.Size(); }
}

Skull::Skull(int shape) : _rim(Tracing(engine::Sheet::Get("faces"), {fmt::format("head-{}", shape)}))
{
    _rim.Soften(9);
}

vec3 Skull::At(Bearing bearing) const
{
    // At a quarter turn this is (0, 1), so the point lies exactly on the drawn outline.
    const vec2 way = Towards(bearing.back) / Gauge(std::sin(bearing.back), std::cos(bearing.back));
    const vec2 seen = Towards(bearing.around) * _rim.At(bearing.around) * way.y;
    return {seen, MiddleAt(seen.y) + way.x * DepthAt(seen.y, way.x > 0)};
}

vec3 Skull::Under(vec2 point) const
{
    float inside = MiddleAt(point.y), outside = 30;
    // Halves the stretch between the middle and 30 until about 0.0005 is left. A point beyond the
    // outline finds no skin and gets the depth of the middle.
    for (int step = 0; step < 16; ++step)
        (Outside({point, (inside + outside) / 2}) < 0 ? inside : outside) = (inside + outside) / 2;
    return {point, inside};
}

float Skull::Outside(vec3 point) const
{
    Bearing bearing;
    return Outside(point, bearing);
}

float Skull::Outside(vec3 point, Bearing& bearing) const
{
    point.z -= MiddleAt(point.y);
    bearing.around = std::atan2(point.y, point.x);
    const float across = glm::length(vec2(point)) / _rim.At(bearing.around),
                deep = point.z / DepthAt(point.y, point.z > 0), gauge = Gauge(across, deep);
    bearing.back = std::atan2(across, deep);
    // Measures along the ray from the middle: a point 40 away with a gauge of 1.25 is 8 outside.
    // Close to the middle the division would fail, so a fixed depth is returned.
    return gauge < 0.01f ? -kFaceDepth : glm::length(point) * (1 - 1 / gauge);
}

space::Mesh Skull::Half(float from, int around, int rings) const
{
    space::Mesh half = space::Surface(around, rings, [&](float u, float v) {
        return At({2 * kPi * (0.25f - u), from + v * kPi / 2});
    });
    // Normals come from the slope of Outside and not from the patches, so that the front and back
    // halves agree where they meet.
    const auto slope = [&](vec3 point, vec3 way) { return Outside(point + way * 0.8f) - Outside(point - way * 0.8f); };
    for (space::Vertex& vertex : half.vertices)
        vertex.normal = glm::normalize(vec3(slope(vertex.position, space::kRight), slope(vertex.position, space::kUp),
                                            slope(vertex.position, space::kAhead)));
    return half;
}

space::Mesh Skull::Front(int around, int rings) const
{
    space::Mesh front = Half(0, around, rings);
    return PaintAsFace(front);
}

space::Mesh Skull::Back(int around, int rings) const
{
    space::Mesh back = Half(kPi / 2, around, rings);
    for (space::Vertex& vertex : back.vertices)
        vertex.uv = PlaceIn(head_measures::kProfileView, {vertex.position.z, vertex.position.y});
    return back;
}

space::Mesh& PaintAsFace(space::Mesh& mesh)
{
    for (space::Vertex& vertex : mesh.vertices)
        vertex.uv = PlaceIn(head_measures::kFaceView, vertex.position);
    return mesh;
}

Coat::Coat(const Skull& skull, const std::function<bool(vec3, Bearing)>& covers,
           std::function<float(Bearing)> thickness)
    : _skull(skull), _thickness(std::move(thickness))
{
    const auto isCovered = [&](vec2 place) { return covers(skull.At(BearingOf(place)), BearingOf(place)); };
    const auto placeOf = [](int index) { return vec2(index % kAround, index / kAround); };
    std::vector<bool> covered;
    for (int index = 0; index < kAround * kBack; ++index)
        covered.push_back(isCovered(placeOf(index)));

    std::vector<vec3> edge;
    const auto findEdge = [&](int index, int neighbour, vec2 way) {
        if (covered[index] == covered[neighbour])
            return;
        // Four halvings narrow the crossing to a sixteenth of a cell, keeping `same` on the side
        // of `index`.
        vec2 same = placeOf(index), other = same + way;
        for (int step = 0; step < 4; ++step)
            (isCovered((same + other) / 2.0f) == covered[index] ? same : other) = (same + other) / 2.0f;
        edge.push_back(skull.At(BearingOf((same + other) / 2.0f)));
    };
    for (int index = 0; index < kAround * (kBack - 1); ++index)
    {
        findEdge(index, index - index % kAround + (index + 1) % kAround, {1, 0});
        findEdge(index, index + kAround, {0, 1});
    }

    for (int index = 0; index < kAround * kBack; ++index)
    {
        const vec3 point = skull.At(BearingOf(placeOf(index)));
        // These are squared distances, so the distance to the edge is capped at 20, also when
        // there is no edge at all.
        float nearest = 400;
        for (const vec3& onEdge : edge)
            nearest = std::min(nearest, glm::dot(point - onEdge, point - onEdge));
        _beyondEdge.push_back(std::sqrt(nearest) * (covered[index] ? -1 : 1));
    }
}

float Coat::BeyondEdge(Bearing bearing) const
{
    // Adding 1 keeps the index above 0 for angles from -pi on, and the remainder wraps it around
    // the ring. The 1.001 keeps the row after `place.y` within the grid.
    const vec2 place{(bearing.around / (2 * kPi) + 1) * kAround, bearing.back / kPi * (kBack - 1.001f)};
    const vec2 share = glm::fract(place);
    const auto along = [&](int row) {
        const float* ring = &_beyondEdge[row * kAround];
        return glm::mix(ring[int(place.x) % kAround], ring[(int(place.x) + 1) % kAround], share.x);
    };
    return glm::mix(along(int(place.y)), along(int(place.y) + 1), share.y);
}

float Coat::Outside(vec3 point, const Field& relief) const
{
    Bearing bearing;
    const float above = _skull.Outside(point, bearing), thickness = _thickness(bearing);
    // Far from the skin the relief and the edge are left out. Deeper than 6 inside the skull the
    // result is above 0, so the coat has no filling there.
    if (above - thickness > 5 || above < -6)
        return std::max(above - thickness, -above);
    // A thickness of 3 gives a rounding of 3.9 and lets the coat pass the edge by about 0.57.
    const float rounding = 0.6f + 1.1f * thickness, margin = 0.45f + 0.03f * rounding;
    return Common(above - thickness + relief(point), BeyondEdge(bearing) - margin, rounding);
}
}
