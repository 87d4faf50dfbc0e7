/*
 * Turns points of a small three-dimensional plot into flat polygons and ellipses on an easel.
 * Shapes end in Patch, Line or Dot, which project through OnPaper and fill at once, so there is no
 * depth test and callers must order their calls. Face adds the lighting and drops sides that look
 * away; Patch and Floor do neither. The constructor sets the view and lays the ground, and the
 * larger things are built from the simple shapes.
 */
#include "presentation/ground/flat/diorama.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <numbers>

namespace
{
// A step along x or y moves 0.9 sideways and 0.45 down the paper; a step up in z moves a full
// unit.
constexpr float kAcross = 0.9f, kDown = 0.45f;
// Points along kTowardsViewer fall on one spot of the paper: (1, 1, 0.9) projects to (0, 0). It
// must follow kDown. The sun's direction has a length of about 1, so its dot product with a normal
// is a cosine.
constexpr glm::vec3 kTowardsViewer{1, 1, 2 * kDown}, kTowardsSun{0.1f, 0.5f, 0.86f};

glm::vec2 OnPaper(glm::vec3 point) { return {(point.x - point.y) * kAcross, (point.x + point.y) * kDown - point.z}; }
}

Diorama::Diorama(engine::Easel& easel, Spot reach) : _easel(easel)
{
    // The plot is 2 * (x + y) * kAcross wide, and 2.04 leaves a narrow margin. The height follows
    // from the ratio, and what the plot doesn't need is left above it for buildings.
    const float width = 2.04f * (reach.x + reach.y) * kAcross, height = width / kRatio;
    // The front corner lies at (x + y) * kDown; the 5 covers the 3 units of earth below it and a
    // gap of 2.
    const float bottom = (reach.x + reach.y) * kDown + 5;
    easel.LookAt({{-width / 2, bottom - height}, {width / 2, bottom}});
    Box({-reach, -3}, {reach, 0}, engine::Rgb(0x4A4038));
    Floor(-reach, reach, kLawn);
}

void Diorama::Patch(const std::vector<Point>& corners, Ink ink)
{
    std::vector<glm::vec2> outline;
    for (const Point corner : corners)
        outline.push_back(OnPaper(corner));
    _easel.Fill(engine::Path::Polygon(outline), ink);
}

void Diorama::Face(const std::vector<Point>& corners, Point inside, Ink ink)
{
    // The first, second and last corners must not lie in one line, or there is no normal. The
    // winding is free, as the normal is flipped away from `inside`.
    Point outwards = glm::normalize(glm::cross(corners[1] - corners[0], corners.back() - corners[0]));
    if (glm::dot(outwards, corners[0] - inside) < 0)
        outwards = -outwards;
    if (glm::dot(outwards, kTowardsViewer) > 0)
        Patch(corners, Shaded(ink, 0.45f * std::max(0.86f - glm::dot(outwards, kTowardsSun), 0.0f)));
}

void Diorama::Line(Point from, Point to, float width, Ink ink)
{
    // The width is measured on the paper. Both ends must project to different spots, or the
    // direction has no length.
    const glm::vec2 start = OnPaper(from), end = OnPaper(to), way = glm::normalize(end - start);
    const glm::vec2 side = glm::vec2(-way.y, way.x) * (width / 2);
    _easel.Fill(engine::Path::Polygon({start - side, start + side, end + side, end - side}), ink);
}

void Diorama::Dot(Point at, float radius, Ink ink)
{
    _easel.Fill(engine::Path::Ellipse(OnPaper(at), {radius, radius}), ink);
}

void Diorama::Floor(Spot from, Spot to, Ink ink, float height)
{
    Patch({{from, height}, {to.x, from.y, height}, {to, height}, {from.x, to.y, height}}, ink);
}

void Diorama::Disc(Spot middle, Spot radii, Ink ink)
{
    constexpr int kCorners = 48;
    std::vector<Point> rim;
    for (int corner = 0; corner < kCorners; ++corner)
    {
        const float angle = 2 * std::numbers::pi_v<float> * corner / kCorners;
        rim.emplace_back(middle + radii * Spot(std::cos(angle), std::sin(angle)), 0);
    }
    Patch(rim, ink);
}

void Diorama::Box(Point from, Point to, Ink ink)
{
    // The other two sides and the bottom would face away from the viewer, so they are not built.
    // This needs `from` to be the lower corner in all three coordinates.
    const Point inside = (from + to) / 2.0f;
    Face({{from.x, to.y, from.z}, {to.x, to.y, from.z}, to, {from.x, to.y, to.z}}, inside, ink);
    Face({{to.x, from.y, from.z}, {to.x, to.y, from.z}, to, {to.x, from.y, to.z}}, inside, ink);
    Floor(from, to, ink, to.z);
}

void Diorama::Pitch(Spot middle, Spot reach)
{
    constexpr int kStripes = 10;
    constexpr Ink kGrass = engine::Rgb(0x3FA565), kMown = engine::Rgb(0x48B470), kChalk = engine::Rgb(0xE4F5EA);
    const float chalk = 0.15f + reach.x / 130, stripe = 2 * reach.x / kStripes;
    const Spot corner = middle - reach;
    Floor(corner - 1.5f, middle + reach + 1.5f, kGrass);
    for (int mown = 0; mown < kStripes; mown += 2)
        Floor(corner + Spot(mown * stripe, 0), corner + Spot((mown + 1) * stripe, 2 * reach.y), kMown);

    // Joins neighbouring spots with chalk. They count in shares of the reach, so 1 is the edge
    // whatever the size of the pitch.
    const auto mark = [&](std::initializer_list<Spot> shares) {
        for (const Spot* share = shares.begin() + 1; share != shares.end(); ++share)
            Line({middle + reach * share[-1], 0}, {middle + reach * *share, 0}, chalk, kChalk);
    };
    // The ring is what the smaller green disc leaves of the chalk one. The halfway line comes
    // later, or the green would cover it.
    Disc(middle, Spot(reach.y * 0.27f + chalk), kChalk);
    Disc(middle, Spot(reach.y * 0.27f), kGrass);
    mark({{0, -1}, {0, 1}});
    for (const float end : {-1.0f, 1.0f})
    {
        mark({{0, -1}, {end, -1}, {end, 1}, {0, 1}});
        mark({{end, -0.58f}, {end * 0.69f, -0.58f}, {end * 0.69f, 0.58f}, {end, 0.58f}});
        mark({{end, -0.26f}, {end * 0.9f, -0.26f}, {end * 0.9f, 0.26f}, {end, 0.26f}});
    }
}

float Diorama::Building(Spot from, Spot to, int storeys, Ink stripe)
{
    constexpr float kStorey = 4.5f, kBay = 4;
    const float height = storeys * kStorey + 1.5f;
    // The shadow lies along x and grows with the height. It comes first, so that the walls cover
    // the part under the house.
    Floor(from, to + Spot(0.35f * height, 0), Ink{0, 0, 0, 0.18f});
    Box({from, 0}, {to, height - 1.2f}, kPaper);
    Box({from, height - 1.2f}, {to, height}, stripe);
    Floor(from + 0.8f, to - 0.8f, kConcrete, height);
    for (int storey = 0; storey < storeys; ++storey)
    {
        const float sill = storey * kStorey + 1.3f, lintel = sill + 2.3f;
        // Only whole bays get a window, 3 wide with 1 of wall: from -32 to -18 there is room for
        // three.
        for (float x = from.x + 1; x + kBay <= to.x; x += kBay)
            Patch({{x, to.y, sill}, {x + 3, to.y, sill}, {x + 3, to.y, lintel}, {x, to.y, lintel}},
                  Shaded(kGlass, 0.3f));
        for (float y = from.y + 1; y + kBay <= to.y; y += kBay)
            Patch({{to.x, y, sill}, {to.x, y + 3, sill}, {to.x, y + 3, lintel}, {to.x, y, lintel}},
                  Shaded(kGlass, 0.5f));
    }
    return height;
}

void Diorama::Tree(Spot at)
{
    Disc(at + Spot(1, 0), {2.6f, 2}, Ink{0, 0, 0, 0.2f});
    Line({at, 0}, {at, 4}, 0.8f, engine::Rgb(0x6B4A32));
    Dot({at, 5.5f}, 3, engine::Rgb(0x3B9160));
    Dot({at + Spot(-0.4f, 0.4f), 6.3f}, 1.8f, engine::Rgb(0x54AD76));
}

void Diorama::Floodlight(Spot at, float height)
{
    const Point lamps{at, height}, across{1.5f, -1.5f, 0};
    Line({at, 0}, lamps, 0.7f, kConcrete);
    // The faint discs add up towards the lamps, where all three overlap.
    for (const float glow : {7.0f, 5.5f, 4.0f})
        Dot(lamps, glow, Ink{1, 0.96f, 0.76f, 0.08f});
    // `across` has opposite x and y, so the row of lamps lies level on the paper.
    Line(lamps - across, lamps + across, 3, kLamp);
}

void Diorama::Crane(Spot at, float height)
{
    constexpr Ink kYellow = engine::Rgb(0xFFB547);
    const Point top{at, height}, peak = top + Point(0, 0, 5), tip = top + Point(-0.7f * height, 0, 0),
                                 tail = top + Point(8, 0, 0);
    // At height 30 the jib reaches 21 out towards lower x, the hook hangs at 16.5 and the load 9
    // below it.
    const Point hook = top + Point(-0.55f * height, 0, 0), load = hook - Point(0, 0, 0.3f * height);
    Box({at - 2.0f, 0}, {at + 2.0f, 1.5f}, kConcrete);
    Line({at, 1.5f}, peak, 1.4f, kYellow);
    Line(tip, tail, 1.2f, kYellow);
    for (const Point end : {tip, tail})
        Line(peak, end, 0.3f, kYellow);
    Line(hook, load, 0.25f, kPaper);
    Box(load - Point(3, 0.6f, 1), load + Point(3, 0.6f, 0), engine::Rgb(0xD9603B));
    Box(tail - Point(3, 1, 2.5f), tail + Point(0, 1, 0), kPaving);
}
