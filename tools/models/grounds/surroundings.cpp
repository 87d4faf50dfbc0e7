// What lies beyond the stands: a forecourt, a road with houses or a town, trees, hills and the sky.
#include "tools/models/grounds/site.h"

#include <cmath>

namespace grounds
{
namespace
{
constexpr float kLandLevel = -0.1f, kSkyRadius = 520, kRoadWidth = 7;
constexpr Color kMeadow = Rgb(0x5E9648), kPaving = Rgb(0xB4AFA4), kAsphalt = Rgb(0x5C626B);

template <std::size_t kCount>
Color AnyColour(Site& site, const Color (&colours)[kCount])
{
    return colours[site.chance.Below(0, kCount)];
}

/// On the side that is turned away from the sun.
void CastShadow(Site& site, vec3 foot, float radius, float height)
{
    const vec3 toSun = site.scene.Light().toSun;
    const vec3 at = vec3(foot.x, 0, foot.z) - vec3(toSun.x, 0, toSun.z) * height * 0.55f;
    site.surroundings.shadows.Add(Smudge(radius * 1.9f, {0.02f, 0.06f, 0.06f, 0.6f}), {at, space::Turned(0, -90)});
}

void Tree(Site& site, vec3 foot)
{
    constexpr Color kLeaves[] = {Rgb(0x4C8A3C), Rgb(0x3D7A40), Rgb(0x67993E), Rgb(0x55913F), Rgb(0x87A040)};
    static const Mesh fine = space::Ball(1, 10), plain = space::Ball(1, 8);
    const Mesh& crown = Frontage::DepthOf(foot) < 35 ? fine : plain;
    const float size = site.chance.Real(2.4f, 4);
    const bool isPoplar = site.chance.Between(0, 4) == 0;
    const Color leaves = AnyColour(site, kLeaves);
    const glm::quat turn = space::Turned(site.chance.Real(0, 360));
    Lot& lot = site.surroundings;
    lot.Paint(Strut(foot, foot + kUp * size, size * 0.2f), Rgb(0x6B5138));
    // A poplar is one stretched ball from 0.3 to 4.1 times `size` above the foot, so at size 3 it
    // ends 12.3 metres up. Other trees get three balls, the highest ending at 2.85 times `size`.
    // The trunk ends at 1 times `size`, inside the crown either way.
    if (isPoplar)
        lot.Paint(crown, leaves, {foot + kUp * size * 2.2f, turn, vec3(0.62f, 1.9f, 0.62f) * size});
    else
        for (const glm::vec4 bough :
             {glm::vec4(0, 1.9f, 0, 0.95f), {0.6f, 1.3f, 0.2f, 0.72f}, {-0.55f, 1.35f, -0.2f, 0.76f}})
            lot.Paint(crown, leaves, {foot + turn * vec3(bough) * size, turn, vec3(bough.w * size)});
    CastShadow(site, foot, size * (isPoplar ? 0.7f : 1.1f), size * 2);
}

/// Upright and facing +z.
Mesh Pane(float x, float sill, float z, vec2 size)
{
    const float left = x + size.x / 2, right = x - size.x / 2, top = sill + size.y;
    return Face({{left, top, z}, {right, top, z}, {right, sill, z}, {left, sill, z}});
}

void House(Site& site, const space::Place& at)
{
    constexpr Color kWalls[] = {Rgb(0xB8704E), Rgb(0xA85E46), Rgb(0xE8DCC2), Rgb(0xC98A5E), Rgb(0xDCD6CC)};
    constexpr Color kTiles[] = {Rgb(0x5A6270), Rgb(0x8E4E3C), Rgb(0x6B5D5A)};
    constexpr float x = 4.6f, z = 3.6f, eaves = 5.4f, ridge = 8.2f;
    const Color wall = AnyColour(site, kWalls), tiles = AnyColour(site, kTiles);
    // Half a house: the front wall, one gable and one slope of the roof. The loop below adds it
    // twice, the second time turned by 180 degrees, which supplies the back and the other gable.
    // The walls are painted before the roof joins them, since it brings its own colour.
    Mesh front = Pane(0, 0, z, {2 * x, eaves});
    front.Add(Face({{x, 0, -z}, {x, eaves, -z}, {x, ridge, 0}, {x, eaves, z}, {x, 0, z}})).Paint(wall);
    // The slope overhangs the walls yet clears them: it falls 3.1 over 4.1, so above the front
    // wall, at 3.6, it is still about 5.48 high, just over the eaves at 5.4.
    front.Add(Face({{x + 0.4f, ridge, 0},
                    {-x - 0.4f, ridge, 0},
                    {-x - 0.4f, eaves - 0.3f, z + 0.5f},
                    {x + 0.4f, eaves - 0.3f, z + 0.5f}}),
              {}, tiles);
    Lot& lot = site.surroundings;
    for (const float heading : {0, 180})
    {
        const space::Place side{at.position, at.rotation * space::Turned(heading)};
        lot.painted.Add(front, side);
        for (const vec2 window : {vec2(-2.8f, 1), {2.8f, 1}, {-2.8f, 3.4f}, {0, 3.4f}, {2.8f, 3.4f}})
            site.Glaze(lot, Pane(window.x, window.y, z + 0.08f, {1.4f, 1.3f}), 0.45f, side);
    }
    lot.Paint(Pane(0, 0, z + 0.08f, {1.1f, 2.2f}), tiles, at);
    lot.Paint(space::Box({2.6f, ridge - 0.8f, -0.4f}, {3.7f, ridge + 1.1f, 0.4f}), wall, at);
    CastShadow(site, at.position, 4.6f, 7);
}

void OfficeBlock(Site& site, const space::Place& at)
{
    constexpr Color kWalls[] = {Rgb(0xC9CED4), Rgb(0xD8CDB8), Rgb(0xA9B4C0), Rgb(0xB98468)};
    constexpr float kStorey = 3.6f;
    // This needs a stadium of at least 1, or the range would be upside down. The caller builds
    // offices from 3 on, which gives 3 to 5 storeys there.
    const int storeys = site.chance.Between(3, 2 + site.scene.stadium);
    const float half = site.chance.Real(6.5f, 8.5f), top = storeys * kStorey + 1;
    const Color wall = AnyColour(site, kWalls);
    Lot& lot = site.surroundings;
    lot.Paint(space::Box({-half, 0, -half}, {half, top, half}), wall, at);
    lot.Paint(space::Box({-half + 0.7f, top, -half + 0.7f}, {half - 0.7f, top + 0.2f, half - 0.7f}), Rgb(0x7C848E), at);
    for (int side = 0; side < 4; ++side)
        for (int storey = 0; storey < storeys; ++storey)
            site.Glaze(lot, Pane(0, storey * kStorey + 1.4f, half + 0.1f, {2 * half - 2, 1.6f}), 0.35f,
                       {at.position, at.rotation * space::Turned(90.0f * side)});
    CastShadow(site, at.position, half * 1.2f, top * 0.7f);
}

void Car(Site& site, const space::Place& at)
{
    constexpr Color kPaints[] = {Rgb(0xC8443C), Rgb(0xE8EAEC), Rgb(0x3C68B0), Rgb(0x30363E), Rgb(0xE0B040)};
    const Color paint = AnyColour(site, kPaints);
    site.surroundings.Paint(space::Box({-2, 0.1f, -0.85f}, {2, 0.85f, 0.85f}), paint, at);
    site.surroundings.Paint(space::Box({-1.2f, 0.85f, -0.75f}, {0.8f, 1.4f, 0.75f}), Blend(paint, kDark, 0.55f), at);
}

/// Asks for something every so many metres around the ground, this far behind the front of the stands.
void AllRound(float depth, float spacing, const std::function<void(const space::Place&)>& put)
{
    constexpr float kStride = 0.02f;
    const Frontage ring = Frontage::AllRound(10);
    // The way is measured at the wanted depth, since a bay needn't be as long there as at the
    // front. With a spacing of 10 the first thing comes after 5 metres, as the count starts at
    // half. It then restarts at 0, so a gap can exceed the spacing by up to a stride.
    float gone = spacing / 2;
    for (float post = 0; post < ring.Bays() - 0.5f; post += kStride)
        if (gone += glm::distance(ring.At(post, {depth, 0}), ring.At(post + kStride, {depth, 0})); gone >= spacing)
        {
            put(ring.Facing(post, {depth, kLandLevel}));
            gone = 0;
        }
}

void Land(Site& site, float road)
{
    const Frontage ring = Frontage::AllRound(10);
    float depth = 0;
    // Each band begins where the last one ended, as `depth` moves on with every call, so the calls
    // must run from the stands outwards. Every vertex takes a draw from the site's stream: another
    // number of rings would also change the trees and houses placed later.
    const auto band = [&](float to, int rings, Color color) {
        Mesh land = space::Surface(ring.Bays(), rings, [&](float u, float v) {
            return ring.At(std::round(u * ring.Bays()), {std::lerp(to, depth, v), kLandLevel});
        });
        for (space::Vertex& vertex : land.vertices)
            vertex.color = space::Packed(Blend(color, kDark, site.chance.Real(0, color == kMeadow ? 0.1f : 0.03f)));
        site.surroundings.painted.Add(land);
        depth = to;
    };
    // With the road at 60, the forecourt ends at 54 in ten rings, the verge at 58.5, the footpath
    // at 60, the asphalt at 67 and the far path at 68.8.
    band(road - 6, static_cast<int>(road / 6), site.scene.stadium == 0 ? kMeadow : kPaving);
    band(road - 1.5f, 1, kMeadow);
    band(road, 1, kPaving);
    band(road + kRoadWidth, 1, kAsphalt);
    band(depth + 1.8f, 1, kPaving);
    band(depth + 60, 4, kMeadow);
    band(kSkyRadius - 70, 4, kMeadow);

    constexpr int kHillSteps = 60;
    site.surroundings.Paint(
        space::Surface(kHillSteps, 2,
                       [](float u, float v) {
                           // Whole multiples of the angle let the skyline meet itself after a full
                           // turn. The crest, at v = 0, is between 1.5 and 37.5 high; the foot, at
                           // v = 1, lies at -0.5, below the land, which hides its edge.
                           const float angle = glm::radians(360 * u);
                           const float height =
                               20 + 9 * std::sin(3 * angle) + 6 * std::sin(7 * angle + 1) + 3 * std::sin(13 * angle);
                           return space::Turned(360 * u) * vec3(0, height * (1 - v * v) - 0.5f, 370 - 90 * v);
                       }),
        Rgb(0x54874E));
}

/// Heaps of soft balls, flat below, that fade into the sky towards the horizon.
void Clouds(Mesh& sky, Color horizon)
{
    constexpr vec2 kOutline[] = {{0, 1},     {0.34f, 0.94f}, {0.66f, 0.75f}, {0.9f, 0.44f},
                                 {1, 0.15f}, {0.9f, 0},      {0, -0.05f}};
    Mesh heap = space::Lathe(kOutline, 8);
    for (space::Vertex& vertex : heap.vertices)
        vertex.color = space::Packed(Blend(horizon, Rgb(0xFFFFFF), std::min(0.3f + 1.2f * vertex.position.y, 1.0f)));
    engine::RandomStream chance(3);
    for (int cloud = 0; cloud < 16; ++cloud)
    {
        const float height = chance.Real(45, 150), size = chance.Real(9, 15);
        // Sixteen steps of 22.5 degrees make the full circle. A shift of up to 8 either way leaves
        // the middles of two neighbours at least 6.5 degrees apart, so their order holds.
        const glm::quat turn = space::Turned(22.5f * cloud + chance.Real(-8, 8));
        for (int puff = -2; puff <= 2; ++puff)
        {
            const float radius = size * (1.15f - 0.24f * std::abs(puff)) * chance.Real(0.8f, 1.15f);
            sky.Add(heap, {turn * vec3(puff * size * 1.15f, height, 440), turn, vec3(1.3f, 1.15f, 0.5f) * radius});
        }
    }
}

void Stars(Mesh& sky)
{
    engine::RandomStream chance(3);
    for (int star = 0; star < 220; ++star)
    {
        const float height = chance.Real(9, 50);
        const glm::quat turn = space::Turned(chance.Real(0, 360), -height);
        const float size = chance.Real(0.5f, 1);
        // A pane faces +z, away from the middle of the scene once it is moved out there, hence the
        // half turn. The squared size makes small stars much dimmer: one of 0.5 gets only a
        // quarter of the bright colour.
        sky.Add(Pane(0, 0, 0, vec2(size)), {turn * vec3(0, 0, 480), turn * space::Turned(180)},
                Blend(Rgb(0x2A3858), Rgb(0xDCE6FF), size * size));
    }
}
}

void BuildSurroundings(Site& site)
{
    const int stadium = site.scene.stadium;
    // As far out as the last level of this stadium needs.
    const float road = SizeOf(PlanOf({stadium, 4}).main).x + 14 + stadium, beyond = road + kRoadWidth;
    const auto sometimes = [&](int inTen) { return site.chance.Below(0, 10) < inTen; };
    const auto near = [&](const space::Place& at, float metres) {
        // Drawn in a statement of its own because C++ leaves the order of a call's arguments open:
        // with both draws in one call, x and z could swap between compilers.
        const float along = site.chance.Real(-metres, metres);
        return at.position + vec3(site.chance.Real(-metres, metres), 0, along);
    };
    // The seed depends on the stadium alone and is set before the first draw, so that building
    // again puts the same things in the same places.
    site.chance.Seed(stadium);
    Land(site, road);
    AllRound(road - 4, stadium == 0 ? 10 : 19, [&](const space::Place& at) {
        if (sometimes(7))
            Tree(site, near(at, 1.2f));
    });
    AllRound(road + 1.3f, 11, [&](const space::Place& at) {
        if (sometimes(3))
            Car(site, at);
    });
    const bool isTown = stadium >= 3;
    // Offices are up to 17 metres wide, so they need the larger spacing, and at a depth of 13 they
    // keep 4.5 metres from the road, clear of its 1.8 metre path.
    AllRound(beyond + (isTown ? 13 : 8), isTown ? 27 : 11, [&](const space::Place& at) {
        // Buildings take 5 places in ten at stadium 0, 7 at stadium 1 and 8 from then on; a tree
        // fills each of the others.
        if (!sometimes(std::min(5 + 2 * stadium, 8)))
            Tree(site, near(at, 2));
        else
            isTown ? OfficeBlock(site, at) : House(site, at);
    });
    if (!isTown)
        AllRound(beyond + 28, 17, [&](const space::Place& at) { Tree(site, near(at, 8)); });
}

Mesh Sky(GroundScene scene)
{
    const Color horizon = scene.Light().haze, zenith = scene.night ? Rgb(0x070C1E) : Rgb(0x4F93DE);
    Mesh sky;
    scene.night ? Stars(sky) : Clouds(sky, horizon);
    // Squaring crowds the rows towards the horizon, where the colour changes fastest: the lowest
    // of the eight spans about 1.5 degrees, the topmost 22. The dome ends 4 degrees below the
    // horizon, so no gap shows there.
    Mesh dome = space::Surface(24, 8, [](float u, float v) {
        return space::Turned(360 * u, 4 - 94 * (1 - v) * (1 - v)) * vec3(0, 0, kSkyRadius);
    });
    // The haze is full at height 0, about 37% at 120 and little over 1% at the top. Heights below
    // 0 count as 0, or the share would exceed 1.
    for (space::Vertex& vertex : dome.vertices)
        vertex.color = space::Packed(Blend(zenith, horizon, std::exp(-std::max(vertex.position.y, 0.0f) / 120)));
    return sky.Add(dome);
}
}
