/*
 * Builds the land the club's plots lie on, and a set of loose pieces kept as separately named
 * objects. A builder draws through a Site, a place that can be moved, turned and scaled, and the
 * meshes gather in the Parts behind it until HangBelow hangs them below an object of the model.
 * The land goes into one Parts, apart from the trees around the stadium, which get an object for
 * each strip. Roads, houses, woods and lake sit at fixed coordinates that have to agree with one
 * another.
 */
#include "tools/models/campus/kit.h"
#include "tools/models/campus/plots.h"

#include <algorithm>

namespace campus
{
namespace
{
// Covers x from -290 to 266 and z from -274 to 190. Roads that leave the table end exactly on
// these edges, which is how LayRoad recognises them.
constexpr Spot kTableMiddle(-12, -42), kTableReach(278, 232);
constexpr float kLane = 3.6f;

struct Road
{
    Spot from, to;
};
constexpr Road kRoads[] = {
    {{-290, -243}, {266, -243}}, {{-270, -158}, {246, -158}},  {{-139, -158}, {-139, 158}}, {{139, -158}, {139, 190}},
    {{-139, 158}, {139, 158}},   {{-270, -243}, {-270, -158}}, {{246, -243}, {246, -158}},  {{139, -20}, {266, -20}},
    {{139, 40}, {266, 40}},      {{139, 100}, {266, 100}},
};

bool IsAtAGate(Spot spot)
{
    return std::ranges::any_of(
        kPlots, [&](const Plot& plot) { return distance(spot, plot.middle - Spot(0, plot.reach.y)) < 15; });
}

void LayRoad(Site land, const Road& road)
{
    const Spot way = road.to - road.from;
    // Turns the site so that z runs along the road and x across it. A road towards +x has way.y =
    // 0, for which atan2 gives 90 degrees.
    const Site site = land.At(road.from, glm::degrees(std::atan2(way.x, way.y)));
    const float end = length(way);
    // An end inside the table is drawn on by half the strip's width, which fills the corner where
    // two roads meet. An end on the edge must stay put or it would stick out: x = -290 is 278 from
    // the middle, not below 277.
    const auto overhang = [](Spot at, float by) {
        return glm::all(lessThan(abs(at - kTableMiddle), kTableReach - 1.0f)) ? by : 0;
    };
    const auto strip = [&](float half, Layer layer, Coat coat) {
        site.Stroke({0, -overhang(road.from, half)}, {0, end + overhang(road.to, half)}, 2 * half, layer, coat);
    };
    strip(kLane + 2.2f, Layer::Path, kPaving);
    strip(kLane, Layer::Court, kTarmac);
    for (float along = 8; along < end - 10; along += 9)
        site.Stroke({0, along}, {0, along + 3.5f}, 0.3f, Layer::Line, kWhite);
    for (float along = 22; along < end - 12; along += 38)
    {
        if (IsAtAGate(road.from + way * along / end))
            continue;
        StreetLamp(site.At({-kLane - 1.4f, along}));
        // One draw settles both whether there is a car and its lane: below 0.25 it stands turned
        // round in the lane at -x, from there up to 0.5 in the other lane, and above that the road
        // stays empty.
        if (const float chance = site.At({0, along}).Chance(); chance < 0.5f)
            Car(chance < 0.25f ? site.At({-kLane / 2, along + 9}, 180) : site.At({kLane / 2, along + 9}));
    }
}

void Wood(Site site, Spot reach, float apart, float density)
{
    // Both ends are included, so a reach of 0 still gives one row, as for the lines of trees along
    // the roads. `apart` must be above 0 or the loops never end.
    for (float x = -reach.x; x <= reach.x; x += apart)
        for (float z = -reach.y; z <= reach.y; z += apart)
            if (const Site near = site.At({x, z}); near.Chance(7) < density)
                Tree(near.At(Spot(near.Chance(8) - 0.5f, near.Chance(9) - 0.5f) * std::min(apart * 0.6f, 7.0f))
                         .Scaled(1.25f));
}

void Lake(Site site)
{
    // The radius equals the shorter reach, which rounds both ends of each basin. Sand and water
    // have layers of their own, so the shore of the second basin passes below the water of the
    // first.
    for (const auto& [at, reach] : {std::pair(Spot(0, 0), Spot(38, 22)), std::pair(Spot(16, 20), Spot(24, 18))})
    {
        site.At(at, 15).Floor(reach + 2.5f, Layer::Path, {Rgb(0xD5C698)}, reach.y + 2.5f);
        site.At(at, 15).Floor(reach, Layer::Court, kWater.Times(0.85f), reach.y);
    }
    site.At({-4, -20}).Box({1.4f, 7}, 0.3f, 0.6f, kTimber);
}

void Neighbourhood(Site site)
{
    // These are the z of the last three roads in kRoads and must move with them. Houses at +14
    // already face the street, towards -z, while those at -14 are turned by 180 degrees to face
    // it.
    for (const float street : {-20, 40, 100})
        for (const float x : {168, 202, 236})
            for (const float side : {-1, 1})
            {
                Terrace(site.At({x, street + side * 14}, side > 0 ? 0 : 180), 4);
                Tree(site.At({x + side * 8, street + side * 26}));
            }
    site.At({196, -104}).Floor({46, 36}, Layer::Path, kTarmac, 3);
    site.At({146, -104}).Floor({6, 4}, Layer::Court, kTarmac);
    for (const float z : {-130, -113, -96})
        CarPark(site.At({198, z}), 26, 0.42f);
    for (const float x : {172, 190, 222})
        Van(site.At({x, -77}, 90), 12, x < 180 ? kClub : kWhite, x < 180 ? kWhite : kRed);
}

/// The last light of the day along the horizon, at a distance of 1. It fades into the night of the screen behind it.
Mesh Dusk()
{
    constexpr std::pair<float, Color> kBands[] = {{0.75f, {0.13f, 0.24f, 0.48f, 0}},
                                                  {0.3f, {0.22f, 0.36f, 0.62f, 0.85f}},
                                                  {0.13f, Rgb(0x8689B8)},
                                                  {0.04f, Rgb(0xEDB08E)},
                                                  {0, Rgb(0xFAD3A0)},
                                                  {-0.02f, {0.4f, 0.42f, 0.6f, 0.8f}},
                                                  {-0.12f, {0.11f, 0.21f, 0.39f, 0}}};
    constexpr int kSides = 24;
    std::vector<glm::vec2> outline;
    for (const auto& [height, color] : kBands)
        outline.emplace_back(std::sqrt(1 - height * height), height);
    Mesh sky = space::Lathe(outline, kSides);
    // Relies on Lathe giving the rings in the order of the outline, each with kSides + 1 vertices
    // because the seam counts twice. Vertices 0 to 24 take the first band, 25 to 49 the second.
    for (std::size_t i = 0; i < sky.vertices.size(); ++i)
        sky.vertices[i].color = space::Packed(kBands[i / (kSides + 1)].second);
    return sky;
}

/// The stadium's own are too fine to be seen from the air.
void BoldLines(Site site)
{
    constexpr Coat kChalk{Rgb(0xCFE6CB), Finish::Lit};
    constexpr Spot kPitch(34.75f, kGoalLine);
    constexpr float kWidth = 0.4f;
    const auto chalk = [&](Site at, Spot reach, float radius) {
        at.Border(Rounded(reach - kWidth / 2, radius, 8), kWidth, Layer::Line, kChalk);
    };
    chalk(site, kPitch, 0);
    chalk(site, Spot(9.14f), 9.14f - kWidth / 2);
    site.Stroke({-kPitch.x, 0}, {kPitch.x, 0}, kWidth, Layer::Line, kChalk);
    // The middle of each box lies its own reach in from the goal line, so its outer edge falls on
    // that line.
    for (const float end : {-1, 1})
        for (const Spot box : {Spot(20.12f, 8.23f), Spot(9.14f, 2.74f)})
            chalk(site.At({0, end * (kPitch.y - box.y)}), box, 0);
}

/// Rings of trees between the stadium and its road, each side of each ring by itself.
void LayParkland(space::Object& parkland)
{
    constexpr float kRing = 17, kAvenue = 14;
    for (int ring = 0; ring < 5; ++ring)
        for (int side = 0; side < 4; ++side)
        {
            // The first ring lies 6 m inside the edge of the plot, the fifth 74 m.
            const Spot reach = PlotOf(FocusTarget::Stadium).reach - (6 + kRing * ring);
            const float along = reach[side % 2], out = reach[1 - side % 2];
            Parts strip;
            const Site site = Site(strip).At({0, 0}, 90.0f * side);
            // Stops 8 m before the far corner, where the next side starts, so that corner is not
            // planted twice. The avenue stays free up to 14 m from its middle.
            for (float x = -along; x < along - 8; x += 15)
                if (const Site near = site.At({x, -out}); std::abs(x) > kAvenue && near.Chance() < 0.75f - 0.13f * ring)
                    Tree(near.At(Spot(near.Chance(1), near.Chance(2)) * 5.0f).Scaled(1.15f));
            People(site.At({0, 3 - out}), {4, 6}, 2 + ring % 2);
            for (const float x : {-8.5f, 8.5f})
                ring % 2 ? StreetLamp(site.At({x, -out})) : Flags(site.At({x, -out}), 1);
            strip.HangBelow(parkland.Add("Strip"));
        }
}
}

space::Model MakeLand()
{
    Parts table;
    const Site site(table);
    Slab(site.At(kTableMiddle), kTableReach, 14, 14, kMeadow);
    for (const Road& road : kRoads)
        LayRoad(site, road);
    const Spot precinct = PlotOf(FocusTarget::Stadium).reach + 4.0f;
    site.Floor(precinct, Layer::Lawn, kLawn);
    site.Floor({7, precinct.y}, Layer::Path, kPaving);
    site.Floor({precinct.x, 5}, Layer::Path, kPaving);
    Lake(site.At({-214, 20}));
    Neighbourhood(site);
    Wood(site.At({-214, 128}), {60, 48}, 15, 0.72f);
    Wood(site.At({-214, -38}), {60, 7}, 13, 0.6f);
    Wood(site.At({-278, -40}), {0, 104}, 13, 0.8f);
    Wood(site.At({-6, 177}), {130, 0}, 11, 0.9f);
    Wood(site.At({204, 162}), {48, 16}, 15, 0.7f);
    Wood(site.At({204, -58}), {48, 0}, 12, 0.8f);
    Wood(site.At({-12, -264}), {262, 0}, 22, 0.3f);
    for (const float x : {-110, 110, 190})
        Wood(site.At({x, -171}), {33, 0}, 11, 0.8f);

    space::Model model;
    model.root->name = "Land";
    table.HangBelow(model.root->Add("Table"));
    LayParkland(model.root->Add("Parkland"));
    return model;
}

space::Model MakeFittings()
{
    using Build = void (*)(Site);
    constexpr std::pair<const char*, Build> kFittings[] = {
        {"Plinth",
         [](Site site) {
             // With a reach of 1 the scale equals the reach wanted, the same terms in which
             // CutPlinth notes its PlinthReach.
             Slab(site, {1, 1}, 0.1f, 0.07f, kLawn);
         }},
        {"Forecourt",
         [](Site site) {
             site.Floor({1, 1}, Layer::Court, kPaving, 0.22f);
         }},
        {"Crane", [](Site site) { Crane(site, 30); }},
        {"Scaffold", [](Site site) { Scaffold(site, 2, 2); }},
        {"Hoarding", [](Site site) { Hoarding(site, 3); }},
        {"BuildersYard", BuildersYard},
        {"BoldLines", BoldLines},
    };
    space::Model model;
    model.root->name = "Fittings";
    for (const auto& [name, build] : kFittings)
    {
        Parts parts;
        build(Site(parts));
        parts.meshes[static_cast<int>(Finish::Shadow)] = {}; // they would turn with it
        parts.HangBelow(model.root->Add(name));
    }
    model.root->Add("Dusk", Dusk(),
                    std::make_shared<space::Material>(space::Material{.name = "Dusk",
                                                                      .blend = space::Material::Blend::Glass,
                                                                      .shading = space::Material::Shading::Unlit,
                                                                      .twoSided = true,
                                                                      .inHaze = false,
                                                                      .order = -2}));
    return model;
}
}
