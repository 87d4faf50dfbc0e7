/*
 * Turns outlines on the ground into meshes and gathers them in Parts, with one mesh for each
 * Finish. A Site is a place plus a pointer to such Parts: At, Up and Scaled return changed copies,
 * and whatever is put through them lands in the same meshes, so the Parts must outlive their
 * sites. Solid shapes go through Put, which moves them into the model's space, while Shade
 * flattens a shape onto the ground along the sun's direction and stores a soft-edged patch. When
 * everything is in place, HangBelow turns the meshes into parts of an object.
 */
#include "tools/models/campus/site.h"

#include "presentation/ground/campus_plan.h"

#include <algorithm>
#include <cmath>

namespace campus
{
// Walks the four corners clockwise and lays an arc in each; reach is half the size. The radius
// must not exceed the shorter reach, or the centres of the arcs would change sides.
Outline Rounded(Spot reach, float radius, int stepsPerCorner)
{
    constexpr Spot kCorners[] = {{1, 1}, {1, -1}, {-1, -1}, {-1, 1}};
    const int steps = radius > 0 ? stepsPerCorner : 0;
    Outline outline;
    for (int corner = 0; corner < 4; ++corner)
        for (int step = 0; step <= steps; ++step)
        {
            const float angle = glm::radians(90.0f * corner + 90.0f * step / std::max(steps, 1));
            const Spot spot = kCorners[corner] * (reach - radius) + radius * Spot(std::sin(angle), std::cos(angle));
            // When the radius equals a reach, one arc ends where the next begins. A circle with 4
            // steps thus has 16 spots and not 20. Doubles must go, because Widened normalizes the
            // way from spot to spot.
            if (outline.empty() || std::min(distance(spot, outline.back()), distance(spot, outline[0])) > 0.001f)
                outline.push_back(spot);
        }
    return outline;
}

Mesh Cap(const Outline& outline, float height)
{
    Mesh cap;
    for (const Spot spot : outline)
        cap.vertices.push_back({.position = Lifted(spot, height)});
    // A fan around the first spot, which fills the outline correctly only because it is convex.
    // Fewer than three spots give no triangles.
    for (std::uint32_t i = 2; i < outline.size(); ++i)
        cap.triangles.insert(cap.triangles.end(), {0, i - 1, i});
    return cap;
}

Mesh Walls(const Outline& outline, float from, float to)
{
    Mesh walls;
    for (std::size_t i = 0; i < outline.size(); ++i)
    {
        const Spot p = outline[i], q = outline[(i + 1) % outline.size()];
        // For a clockwise outline this order makes the faces look outwards by the right-hand rule.
        // An outline running the other way would turn them inwards.
        walls.Add(space::Face({Lifted(q, to), Lifted(p, to), Lifted(p, from), Lifted(q, from)}));
    }
    return walls;
}

Mesh Turned(std::initializer_list<glm::vec2> outline, int sides) { return space::Lathe(outline, sides); }

void Parts::HangBelow(space::Object& parent)
{
    using enum space::Material::Blend;
    constexpr auto kUnlit = space::Material::Shading::Unlit;
    // Indexed by Finish, so the entries must keep the order of that enum.
    static const space::Material kMaterials[] = {
        {.name = "Matt"},
        {.name = "Club"},
        {.name = "Lit", .shading = kUnlit},
        {.name = "Shadow", .blend = Glass, .shading = kUnlit},
        {.name = "Glow", .blend = Glow, .shading = kUnlit, .inHaze = false, .order = 1},
    };
    for (std::size_t i = 0; i < std::size(meshes); ++i)
    {
        for (space::Vertex& vertex : meshes[i].vertices)
            vertex.uv = {0, 0}; // nothing has a picture, and so none are stored
        if (!meshes[i].triangles.empty())
            parent.Add(kMaterials[i].name, std::move(meshes[i]), std::make_shared<space::Material>(kMaterials[i]));
    }
}

std::pair<Point, Point> Parts::Corners() const
{
    // With nothing solid put yet, these come back as they are, with low above high. Lamps, shadows
    // and glow do not count.
    Point low(INFINITY), high(-INFINITY);
    for (const Finish finish : {Finish::Matt, Finish::Club})
        for (const space::Vertex& vertex : meshes[static_cast<int>(finish)].vertices)
            low = min(low, vertex.position), high = max(high, vertex.position);
    return {low, high};
}

Site Site::At(Spot spot, float heading) const
{
    Site site = *this;
    // The spot is measured in the old heading and scale, and the new heading applies only to what
    // is placed afterwards. Swapping the two lines would swing the spot around as well.
    site._place.position += _place.rotation * (_place.scale * Lifted(spot, 0));
    site._place.rotation *= space::Turned(heading);
    return site;
}

Site Site::Up(float height) const
{
    Site site = *this;
    site._place.position.y += height * _place.scale.y;
    return site;
}

Site Site::Scaled(float factor) const
{
    Site site = *this;
    site._place.scale *= factor;
    return site;
}

float Site::Chance(int which) const
{
    auto mixed = static_cast<std::uint32_t>(which);
    for (int axis = 0; axis < 3; ++axis)
    {
        // Positions count in steps of 1/8, so sites that round to the same step draw alike,
        // whatever their heading or scale. Negative steps wrap around in unsigned arithmetic,
        // which is well defined.
        mixed = (mixed + static_cast<std::uint32_t>(std::lround(_place.position[axis] * 8))) * 0x9E3779B1u;
        mixed ^= mixed >> 15;
    }
    // The upper 16 bits give at most 65535/65536. AnyOf relies on this: nine choices yield index 8
    // at most.
    return static_cast<float>(mixed * 0x85EBCA6Bu >> 16) / 65536;
}

void Site::Put(const Mesh& mesh, Coat coat, const space::Place& at) const
{
    constexpr float kLightAtTheFoot = 0.76f;
    Mesh& whole = _parts->meshes[static_cast<int>(coat.finish)];
    const std::size_t first = whole.vertices.size();
    whole.Add(at == space::Place() ? mesh : Mesh().Add(mesh, at), _place, coat.color);
    const glm::u8vec4 dimmed = space::Packed(coat.Times(kLightAtTheFoot).color);
    // Darkens the foot of upright faces, so that they shade off towards the ground. The test uses
    // heights in the model and not in the site, so a box on a roof keeps its colour. Starting at
    // first spares what was put earlier with other coats.
    for (std::size_t i = first; i < whole.vertices.size(); ++i)
        if (space::Vertex& vertex = whole.vertices[i]; vertex.position.y < 0.01f && vertex.normal.y < 0.5f)
            vertex.color = dimmed;
}

// Finds the convex hull by sorting the spots and walking them there and back, one side at a time.
// It comes out clockwise, as Cap and Widened need it.
static Outline HullOf(Outline spots)
{
    std::ranges::sort(spots, [](Spot a, Spot b) { return a.x != b.x ? a.x < b.x : a.y < b.y; });
    const auto turnsRight = [](Spot a, Spot b, Spot c) {
        // The margin also drops spots that are double or nearly on a straight line.
        return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x) < -0.02f;
    };
    Outline hull;
    for (int half = 0; half < 2; ++half)
    {
        const std::size_t first = hull.size();
        for (const Spot spot : spots)
        {
            while (hull.size() >= first + 2 && !turnsRight(hull[hull.size() - 2], hull.back(), spot))
                hull.pop_back();
            hull.push_back(spot);
        }
        // The last spot of one half is the first of the other.
        hull.pop_back();
        std::ranges::reverse(spots);
    }
    return hull;
}

/// Every edge moved outwards by about so much.
static Outline Widened(const Outline& outline, float by)
{
    Outline wider;
    for (std::size_t i = 0, count = outline.size(); i < count; ++i)
    {
        const Spot in = normalize(outline[i] - outline[(i + count - 1) % count]);
        const Spot out = normalize(outline[(i + 1) % count] - outline[i]);
        // At a right angle the divisor is 1 and the corner moves by the full diagonal, so both
        // edges move by exactly `by`. The lower bound of 0.7 keeps sharp corners from shooting far
        // out.
        const Spot along = (in + out) / std::max(1 + dot(in, out), 0.7f);
        wider.push_back(outline[i] + by * Spot(-along.y, along.x));
    }
    return wider;
}

/// The inner outline, filled or not, and a band from there to the outer one, whose vertices come last.
static Mesh Banded(const Outline& inner, const Outline& outer, float height, bool isFilled)
{
    // The inner vertices stay even when unfilled, because the band's triangles refer to them. With
    // four spots the inner ones are 0 to 3 and the outer ones 4 to 7.
    Mesh band = Cap(inner, height);
    if (!isFilled)
        band.triangles.clear();
    const auto count = static_cast<std::uint32_t>(inner.size());
    for (std::uint32_t i = 0; i < count; ++i)
    {
        const std::uint32_t next = (i + 1) % count;
        band.vertices.push_back({.position = Lifted(outer[i], height)});
        band.triangles.insert(band.triangles.end(), {i, count + i, count + next, i, count + next, next});
    }
    return band;
}

static Mesh Feathered(const Outline& inner, const Outline& outer, Color color)
{
    Mesh patch = Banded(inner, outer, HeightOf(Layer::Shadow), true).Paint(color);
    // Relies on Banded putting the outer vertices last: the colour fades from the inner outline to
    // nothing at the outer one.
    for (std::size_t i = inner.size(); i < patch.vertices.size(); ++i)
        patch.vertices[i].color.a = 0;
    return patch;
}

void Site::Shade(const Mesh& mesh, const space::Place& at) const
{
    constexpr Color kShadow = {0.04f, 0.08f, 0.2f, 0.36f};
    Outline thrown;
    float height = 0;
    // The mesh is brought into the model's space here, so the patch is added without a place. The
    // shadow therefore falls on height 0 even from a raised site.
    const Mesh placed = Mesh(mesh).Transform(_place.Matrix() * at.Matrix());
    for (const space::Vertex& vertex : placed.vertices)
    {
        const Point& point = vertex.position;
        thrown.push_back({point.x - kToSun.x * point.y / kToSun.y, point.z - kToSun.z * point.y / kToSun.y});
        height = std::max(height, point.y);
    }
    // Fewer than three corners enclose no area and throw no shadow. The soft rim grows with
    // height: 0.8 for something 5 high, and 1.4 from 11 upwards.
    if (const Outline hull = HullOf(std::move(thrown)); hull.size() >= 3)
        _parts->meshes[static_cast<int>(Finish::Shadow)].Add(
            Feathered(hull, Widened(hull, std::min(0.3f + 0.1f * height, 1.4f)), kShadow));
}

void Site::Pool(float radius, float strength) const
{
    const auto circle = [](float r) { return Rounded({r, r}, r, 3); };
    _parts->meshes[static_cast<int>(Finish::Glow)].Add(
        Feathered(circle(radius / 8), circle(radius), {1, 0.8f, 0.45f, strength}), _place);
}

void Site::Stand(const Mesh& mesh, Coat coat, const space::Place& at) const
{
    Put(mesh, coat, at);
    Shade(mesh, at);
}

void Site::Box(Spot reach, float from, float to, Coat coat) const
{
    Put(space::Box(Lifted(-reach, from), Lifted(reach, to)), coat);
}

void Site::Prism(const Outline& outline, float from, float to, Coat coat) const
{
    Put(Walls(outline, from, to).Add(Cap(outline, to)), coat);
}

void Site::Rod(Point from, Point to, float thickness, Coat coat) const
{
    // The 0.6 is a radius of a four-sided tube, so a rod measures 1.2 times its thickness from
    // corner to corner and about 0.85 times across its sides.
    const space::Bend ends[] = {{from, thickness * 0.6f}, {to, thickness * 0.6f}};
    Put(space::Tube(ends, 4), coat);
}

void Site::Floor(Spot reach, Layer layer, Coat coat, float radius) const
{
    Put(Cap(Rounded(reach, radius, radius > 6 ? 8 : 4), HeightOf(layer)), coat);
}

void Site::Stroke(Spot from, Spot to, float width, Layer layer, Coat coat) const
{
    // Half the width along the stroke, turned by 90 degrees to reach its sides. The ends must
    // differ, as a stroke without length has no direction.
    const Spot way = normalize(to - from) * width / 2.0f, left(-way.y, way.x);
    Put(Cap({from + left, to + left, to - left, from - left}, HeightOf(layer)), coat);
}

void Site::Border(const Outline& outline, float width, Layer layer, Coat coat) const
{
    // The band lies outside the outline, so the area within keeps its full size.
    Put(Banded(outline, Widened(outline, width), HeightOf(layer), false), coat);
}
}
