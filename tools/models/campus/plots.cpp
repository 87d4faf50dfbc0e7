/*
 * Builds the model of one plot at one level from tables of what stands there and when. MakePlot
 * first builds the rows that hold at that level, then fences in the first row of the next level,
 * and then plants the garden around both. After that come a plinth for showing the plot by itself
 * and empty objects that carry sizes and camera targets. Each group has its own Parts, so that
 * IsTaken and the corners can measure one without the others before it is hung below its named
 * object.
 */
#include "tools/models/campus/plots.h"

#include "tools/models/campus/kit.h"

#include <algorithm>

namespace campus
{
namespace
{
/// Something that stands on a plot from one level up to another. The first row of a level is what the builders fence
/// in.
struct Feature
{
    // Both ends count: the cabin with 3 and 10 still stands at level 10, and the brick house with
    // 11 takes its place at the next. FenceIn takes the first row whose `from` fits, which is why
    // the fountain of level 9 comes before the paving of level 9.
    int from, until;
    Spot at;
    // A plain function pointer, so the lambdas in the tables cannot capture anything.
    void (*build)(Site);
};
// Above the highest level in the tables, so such a row is never taken away.
constexpr int kOn = 99;
constexpr Coat kArtificialTurf{Rgb(0x2F9C74)}, kZinc{Rgb(0xA9B7C9)};

void Paved(Site site, Spot reach) { site.Floor(reach, Layer::Path, kPaving, 1.5f); }

using enum Style;
using enum Roof;
// clang-format off
constexpr Feature kFacilities[] = {
    {1,  8,   {0, -12},   [](Site s) { Paved(s, {24, 12}); }},
    {1,  kOn, {0, -28},   [](Site s) { Paved(s, {5, 7}); }},
    {1,  kOn, {-10, -15}, [](Site s) { Kiosk(s, kClub); People(s.At({0, -5}), {3, 1}, 3); }},
    {2,  kOn, {10, -15},  [](Site s) { Kiosk(s, kRed); People(s.At({0, -5}), {3, 1}, 3); }},
    {3,  10,  {-14, 4},   [](Site s) { House(s, {6, 3.5f}, 1, Cabin); }},
    {4,  kOn, {-18, -15}, [](Site s) { Kiosk(s, kYellow); Parasols(s.At({-1, -7}), 2); }},
    {5,  14,  {15, 5},    [](Site s) { House(s, {8, 4.5f}, 1, Timber, Gable); }},
    {6,  kOn, {17, -31},  [](Site s) { Flags(s, 5); }},
    {7,  12,  {0, 20},    [](Site s) { Marquee(s, 7); Paved(s.At({0, -12}), {3, 9}); }},
    {8,  kOn, {18, -15},  [](Site s) { Kiosk(s, {Rgb(0x3E9C8A)}); Parasols(s.At({1, -7}), 2); }},
    {9,  kOn, {0, -6},    [](Site s) { Fountain(s); }},
    {9,  15,  {0, -5},    [](Site s) { Paved(s, {28, 21}); }},
    {10, kOn, {0, -31},   [](Site s) { Gateway(s); }},
    {11, 20,  {-18, 6},   [](Site s) { Shield(House(s, {9, 5.5f}, 2, Brick).At({0, -4})); }},
    {12, kOn, {-33, -16}, [](Site s) { House(s, {6, 4.5f}, 1, Timber, Gable); Parasols(s.At({0, -9}), 3); }},
    {13, 19,  {0, 23},    [](Site s) { House(s, {13, 6}, 2, Brick, Gable); }},
    {14, kOn, {33, -13},  [](Site s) { BigScreen(s); People(s.At({0, -7}), {5, 3}, 9); }},
    {15, kOn, {19, 6},    [](Site s) { House(s, {9, 5.5f}, 2, White, Garden, 2); Parasols(s.At({0, -9}), 4); }},
    {16, kOn, {-52, -27}, [](Site s) { CarPark(s, 6); }},
    {16, kOn, {0, 0},     [](Site s) { Paved(s.At({-10, 3}), {51, 29}); People(s.At({0, -2}), {38, 1}, 10); }},
    {17, 25,  {-47, 3},   [](Site s) { Shield(House(s, {11, 7}, 2, White, Solar).At({0, -6})); }},
    {18, kOn, {0, 7},     [](Site s) { Statue(s); FlowerBed(s.At({0, -4}), {3.5f, 0.9f}); }},
    {19, kOn, {52, -21},  [](Site s) { Pitch(s, {8, 5.5f}, kArtificialTurf); }},
    {20, kOn, {0, 23},    [](Site s) { House(s, {16, 7}, 3, Glass, Bare, 4); }},
    {21, kOn, {-19, 6},   [](Site s) { Shield(House(s, {10, 6}, 3, Glass, Solar, 2).At({0, -5}).Scaled(1.3f)); }},
    {22, kOn, {-17, -31}, [](Site s) { Flags(s, 5); }},
    {23, kOn, {42, 4},    [](Site s) { GlassDome(House(s, {7.5f, 7.5f}, 1, White, Bare, 7.5f), 6.4f); }},
    {23, kOn, {50, 9},    [](Site s) { Paved(s, {13, 23}); }},
    {24, kOn, {-52, -15}, [](Site s) { Marquee(s, 5.5f); }},
    {25, kOn, {-28, 24},  [](Site s) { House(s, {9, 6.5f}, 4, Brick, Garden); }},
    {26, kOn, {-47, 4},   [](Site s) { Hall(s, {12, 9}, 6, kZinc); Shield(s.At({0, -9.3f}).Up(6)); }},
    {27, kOn, {28, 24},   [](Site s) { House(s, {9, 6.5f}, 6, White, Solar, 2); }},
    {28, kOn, {0, 23},    [](Site s) { GlassDome(s.Up(11), 6); for (float x : {-11, 11}) Flags(s.At({x, 0}).Up(11).Scaled(0.7f), 2); }},
    {29, kOn, {-51, 24},  [](Site s) { Shield(House(s, {7, 7}, 8, Glass, Bare, 7).Scaled(1.4f)); }},
    {30, kOn, {52, 22},   [](Site s) { BigWheel(s.At({0, 0}, 20)); }},
};
// Rows for the same pitch have to agree. The floodlights of level 4 repeat the place and reach of
// the first pitch, and those of level 6 hang on the block at (32, 19), from where (-8, -36) leads
// to (24, -17), the second pitch.
constexpr Feature kAcademy[] = {
    {1, kOn, {-24, -17}, [](Site s) { Pitch(s, {17, 11}); }},
    {1, kOn, {0, -14},   [](Site s) { Paved(s, {2.2f, 21}); }},
    {1, 1,   {8, 4},     [](Site s) { House(s, {5, 2.6f}, 1, Cabin); Paved(s.At({-2, -3}), {8, 4}); }},
    {2, 3,   {2, 14},    [](Site s) { House(s, {10, 5}, 1, Timber, Gable); }},
    {2, kOn, {2, 5},     [](Site s) { Paved(s, {20, 4.5f}); Van(s.At({12, -1}, 90), 6, kWhite, kClub); People(s.At({-8, 0}), {6, 2}, 4, true); }},
    {3, kOn, {24, -17},  [](Site s) { Pitch(s, {17, 11}, kArtificialTurf); }},
    {4, 5,   {0, 17},    [](Site s) { House(s, {14, 6}, 2, Brick, Gable); }},
    {4, kOn, {-24, -17}, [](Site s) { Floodlights(s, {17, 11}); Flags(s.At({12, 19}), 3); }},
    {5, kOn, {-32, 19},  [](Site s) { AirDome(s, {13, 9}); }},
    {5, kOn, {24, -1.5f},[](Site s) { SmallStand(s.At({8, 0}), 8); }},
    {6, kOn, {0, 19},    [](Site s) { Shield(House(s, {16, 7.5f}, 3, White, Solar, 3).At({0, -6.5f}).Scaled(1.2f)); }},
    {6, kOn, {32, 19},   [](Site s) { House(s, {11, 6}, 4, Brick, Garden); Floodlights(s.At({-8, -36}), {17, 11}); }},
};
// The drill of level 2 ends there because the second pitch covers its place from level 3: around x
// = 28 with a reach of 22 it starts at x = 6, and the drill is at 16.
constexpr Feature kTraining[] = {
    {1, kOn, {-28, -24}, [](Site s) { Pitch(s, {22, 14.5f}); }},
    {1, kOn, {0, -22},   [](Site s) { Paved(s, {2.2f, 24}); }},
    {1, 1,   {-4, 4},    [](Site s) { House(s, {6, 2.8f}, 1, Cabin); Paved(s.At({0, -4}), {9, 3}); }},
    {2, 3,   {0, 13},    [](Site s) { House(s, {11, 5}, 1, Brick, Gable); }},
    {2, kOn, {0, 2},     [](Site s) { Paved(s, {24, 5}); CarPark(s.At({-14, 0}), 5); }},
    {2, 2,   {16, -20},  [](Site s) { Drill(s); }},
    {3, kOn, {28, -24},  [](Site s) { Pitch(s, {22, 14.5f}); }},
    {3, kOn, {-38, 0},   [](Site s) { Drill(s); }},
    {4, 5,   {0, 16},    [](Site s) { Shield(House(s, {15, 7}, 2, White).At({0, -6})); }},
    {4, kOn, {-28, -24}, [](Site s) { Floodlights(s, {22, 14.5f}); Van(s.At({42, 25}, 90), 12, kClub, kWhite); }},
    {5, kOn, {38, 24},   [](Site s) { Hall(s, {14, 17}, 5.5f, kZinc); Paved(s.At({-4, -21}), {14, 4}); }},
    {5, kOn, {28, -24},  [](Site s) { Floodlights(s, {22, 14.5f}); }},
    {6, kOn, {0, 18},    [](Site s) { Shield(House(s, {18, 9}, 3, Glass, Solar, 5).At({0, -8}).Scaled(1.5f)); House(s.At({0, 17}), {12, 6}, 5, White, Garden, 2); }},
    {6, kOn, {-38, 25},  [](Site s) { AirDome(s.At({0, 0}, -90), {16, 13}); Flags(s.At({20, -19}), 3); }},
};
// House gives back the site of its roof, so the barbell stands on top and rises with the storeys.
// At levels 3 and 5 the house stays as it is, and the builders work on the track and the hall
// instead.
constexpr Feature kFitness[] = {
    {1, 1,   {0, 7},     [](Site s) { Barbell(House(s, {6, 3}, 1, Cabin).Scaled(0.7f)); }},
    {1, kOn, {0, -14},   [](Site s) { Paved(s, {2, 15}); Paved(s.At({0, 15}), {14, 3}); }},
    {1, kOn, {10, -7},   [](Site s) { OutdoorGym(s); }},
    {2, 3,   {0, 10},    [](Site s) { Barbell(House(s, {9, 5.5f}, 1, Brick, Bare)); }},
    {3, kOn, {-18, -15}, [](Site s) { RunningTrack(s, {15, 9.5f}); }},
    {4, 5,   {0, 12},    [](Site s) { Barbell(House(s, {11, 7}, 2, White, Bare, 2).Scaled(1.2f)); }},
    {4, kOn, {13, -20},  [](Site s) { Court(s, {8, 4}); }},
    {5, kOn, {-23, 13},  [](Site s) { Hall(s, {8.5f, 10}, 5, kZinc); Paved(s.At({3, -12}), {9, 3}); }},
    {6, kOn, {3, 14},    [](Site s) { Barbell(House(s, {14, 9}, 4, Glass, Garden, 5).At({0, -3}).Scaled(1.6f)); }},
    {6, kOn, {26, 6},    [](Site s) { SwimmingPool(s.At({0, 0}, 90), {11, 4}); Parasols(s.At({0, -16}), 3); }},
};
// The side building at (-19, 6) ends with level 4, as the larger one at (-22, 8) takes over the
// same ground at level 5.
constexpr Feature kMedical[] = {
    {1, 1,   {0, 5},     [](Site s) { MedicalCross(House(s, {6, 3}, 1, Cabin).Scaled(0.8f)); }},
    {1, kOn, {0, -14},   [](Site s) { Paved(s, {3, 15}); Paved(s.At({0, 11}), {13, 4.5f}); People(s.At({-5, 10}), {2, 1}, 2); }},
    {2, 3,   {0, 8},     [](Site s) { MedicalCross(House(s, {10, 5.5f}, 1, White).At({0, -4})); }},
    {2, kOn, {8, -4},    [](Site s) { Van(s.At({0, 0}, 70), 5.6f, kYellow, {Rgb(0x22B573)}); }},
    {3, 4,   {-19, 6},   [](Site s) { House(s, {7, 8}, 1, Brick, Solar); }},
    {3, kOn, {-15, -21}, [](Site s) { CarPark(s, 7); FlowerBed(s.At({3, 8}), {6, 1}); }},
    {4, 5,   {0, 10},    [](Site s) { MedicalCross(House(s, {11, 7}, 3, White, Flat, 2).At({0, -6}).Scaled(1.2f)); }},
    {5, kOn, {22, 9},    [](Site s) { GlassDome(House(s, {8, 8}, 1, Glass, Bare, 8), 6.8f); SwimmingPool(s.At({1, -14}), {5, 2.4f}); }},
    {5, kOn, {-22, 8},   [](Site s) { House(s, {8, 10}, 2, White, Solar, 2); }},
    {6, kOn, {0, 12},    [](Site s) { MedicalCross(House(s, {12, 9}, 5, Glass, Garden, 4).At({0, -8}).Scaled(1.5f)); }},
    {6, kOn, {18, -18},  [](Site s) { Helipad(s); }},
};
// At level 6 a round tower of 7 storeys rises through a broad block of 2 at the same spot. The
// dish goes on the roof that the tower's House returns, not on the block's.
constexpr Feature kScouting[] = {
    {1, 1,   {0, 5},     [](Site s) { Dish(House(s, {5.5f, 3}, 1, Cabin).At({3, 0}), 1.4f); }},
    {1, kOn, {0, -14},   [](Site s) { Paved(s, {2.5f, 15}); Paved(s.At({0, 11}), {12, 4.5f}); Car(s.At({7, 10}, 80)); }},
    {2, 3,   {0, 8},     [](Site s) { House(s, {8, 5}, 2, Brick, Gable); Dish(s.At({12, -1}), 2); }},
    {3, kOn, {-23, 17},  [](Site s) { Mast(s, 21); House(s.At({3, -11}), {5, 3.5f}, 1, Brick); }},
    {3, kOn, {14, -21},  [](Site s) { CarPark(s, 6); }},
    {4, 5,   {0, 10},    [](Site s) { const Site roof = House(s, {11, 7}, 3, White, Bare, 2); Dish(roof.At({5, 0}), 3); Dish(roof.At({-4, 0}), 2); }},
    {5, kOn, {23, 10},   [](Site s) { Paved(s, {8, 8}); Dish(s, 7); }},
    {5, kOn, {-15, -24}, [](Site s) { Flags(s, 5); }},
    {6, kOn, {0, 12},    [](Site s) { House(s, {13, 9}, 2, White, Garden, 4); Dish(House(s, {7, 7}, 7, Glass, Bare, 7), 4); }},
    {6, kOn, {-15, -12}, [](Site s) { s.Floor({7, 7}, Layer::Court, kPaving, 7); Globe(s, 4.2f); }},
};
// clang-format on
constexpr std::span<const Feature> kFeatures[kTargets] = {{},       kFacilities, kAcademy, kTraining,
                                                          kFitness, kMedical,    kScouting};

void BuildLevel(Site site, std::span<const Feature> features, int level)
{
    // Rows start at 1, so level 0 builds nothing at all.
    for (const Feature& feature : features)
        if (feature.from <= level && level <= feature.until)
            feature.build(site.At(feature.at));
}

/// By anything higher than `above`.
bool IsTaken(const Parts& parts, Spot spot, float above = 0)
{
    constexpr float kElbowRoom = 3.5f;
    // Looks at matt surfaces alone, so glass, lit parts and shadows do not count as taken.
    const Mesh& built = parts.meshes[static_cast<int>(Finish::Matt)];
    for (std::size_t first = 0; first < built.triangles.size(); first += 3)
    {
        const auto covers = [&](int axis, float value) {
            const auto at = [&](int corner) {
                // Reads x, y and z as three floats in a row, so axis 0 is x and axis 2 is z. The y
                // of a Spot is a z on the ground, hence the pair of axis 2 and spot.y below.
                return (&built.vertices[built.triangles[first + corner]].position.x)[axis];
            };
            const auto [low, high] = std::minmax({at(0), at(1), at(2)});
            // Tests the box around the triangle, widened by the elbow room, and not its exact
            // shape. A triangle from x = 2 to 6 takes up everything between -1.5 and 9.5, so the
            // answer errs towards taken.
            return low - kElbowRoom < value && value < high + kElbowRoom;
        };
        if (built.vertices[built.triangles[first]].position.y > above && covers(0, spot.x) && covers(2, spot.y))
            return true;
    }
    return false;
}

/// A lawn in a hedge, with trees wherever nothing has been built yet. The front stays open to the eye.
void LayGarden(Site site, Spot reach, const Parts& built, const Parts& works)
{
    constexpr float kGate = 7, kTreesApart = 9;
    const int stripes = static_cast<int>(reach.x / 3);
    // Each stripe is about 6 m wide. With a reach of 30 there are 10, the first around x = 30 *
    // (0.1 - 1) = -27 with a reach of 3, so it starts right at the edge.
    for (int i = 0; i < stripes; ++i)
        site.At({reach.x * ((2 * i + 1.0f) / stripes - 1), 0})
            .Floor({reach.x / stripes, reach.y}, Layer::Lawn, kLawn.Times(i % 2 ? 0.955f : 1));
    Hedge(site.At({0, reach.y - 1}), {reach.x - 1, 0.5f});
    for (const float side : {-1, 1})
    {
        Hedge(site.At({side * (reach.x - 1), 0}), {0.5f, reach.y - 1.5f});
        // Two pieces leave the gate open. With a reach of 30 the right one has its middle at 18
        // and a reach of 11, so it runs from 7 to 29. The plot's reach must be above 8, or nothing
        // is left for the hedge.
        Hedge(site.At({side * (reach.x - 1 + kGate) / 2, 1 - reach.y}), {(reach.x - 1 - kGate) / 2, 0.5f});
    }
    for (float x = 6 - reach.x; x < reach.x - 5; x += kTreesApart)
        for (float z = reach.y - 6; z > -reach.y / 3; z -= kTreesApart)
        {
            const Site near = site.At({x, z});
            const Spot spot = Spot(x, z) + 4.0f * Spot(near.Chance(1) - 0.5f, near.Chance(2) - 0.5f);
            // Near 0 in the middle and 1 at the sides and the back; z keeps its sign, so nearness
            // to the front does not count. Up to 0.5 the limit below is 0 or less and no tree
            // grows, while at 0.9 it is 0.72.
            const float outwards = std::max(std::abs(x) / reach.x, z / reach.y);
            // The works are checked as well as the buildings, or trees would stand inside the
            // fence.
            if (near.Chance() < 1.8f * outwards - 0.9f && !IsTaken(built, spot) && !IsTaken(works, spot))
                Tree(site.At(spot).Scaled(0.85f));
        }
}

void FenceIn(Site site, std::span<const Feature> features, int nextLevel, const Parts& built)
{
    // At the highest level no row follows and the plot gets no fence. A level missing from the
    // table would have the same effect.
    const auto next = std::ranges::find(features, nextLevel, &Feature::from);
    if (next == features.end())
        return;
    // Built just to be measured, and never hung in the model.
    Parts planned;
    next->build(Site(planned).At(next->at));
    const auto [low, high] = planned.Corners();
    // The middle of what is really built, since a row may set its pieces well away from its own
    // `at`.
    const Spot middle = Spot(low.x + high.x, low.z + high.z) / 2.0f;
    // An older building still standing there means no digger. From level 3 to 4 of the academy the
    // timber house is in the way; anything up to 1 m high, such as paving, does not count.
    Works(site.At(middle), Spot(high.x, high.z) - middle, high.y, !IsTaken(built, middle, 1));
}

/// Just enough turf to show it by itself, with its building work.
void CutPlinth(space::Object& root, const Plot& plot, const Parts& built, const Parts& works)
{
    Parts all = built;
    all.meshes[0].Add(works.meshes[0]);
    const auto [low, high] = all.Corners();
    // Leaves 5 m around the buildings and works, and 7 m towards +x and +z, but never goes more
    // than 2 m beyond the plot.
    const Spot from = max(Spot(low.x, low.z) - 5.0f, -plot.reach - 2.0f),
               to = min(Spot(high.x, high.z) + 7.0f, plot.reach + 2.0f);
    const Spot middle = (from + to) / 2.0f, reach = to - middle;
    Parts plinth;
    Slab(Site(plinth).At(middle), reach, 3, 0.06f * length(reach), kLawn);
    // Shares of the reach, mostly along the back and the sides. Each tree keeps 4 m from the edge
    // and is left out where something stands.
    for (const Spot share :
         {Spot(-1, 1), Spot(-0.65f, 1), Spot(-1, 0.4f), Spot(1, 1), Spot(0.6f, 1), Spot(1, 0.1f), Spot(-1, -0.6f)})
        if (const Spot spot = middle + share * (reach - 4.0f); !IsTaken(all, spot))
            Tree(Site(plinth).At(spot).Scaled(0.8f));
    plinth.HangBelow(root.Add("Plinth"));
    // Has no mesh: its position is the middle of the plinth and its scale the reach in x and z,
    // with the height in y. Fences do not add to the height, and low plots still get 8.
    root.Add("PlinthReach",
             {.position = Lifted(middle, 0), .scale = Lifted(reach, std::max(built.Corners().second.y, 8.0f))});
}

void MarkFocus(space::Object& root, const Plot& plot, std::span<const Feature> features, int level)
{
    // Builds the rows again because the level asked for here can differ from the one in the model,
    // as it does for level 0.
    Parts seen;
    BuildLevel(Site(seen), features, level);
    const auto [low, high] = seen.Corners();
    const Point middle = (low + high) / 2.0f;
    // Three quarters from the buildings and one quarter from the plot, so the view does not jump
    // with each new house. Half a diagonal of 40 and a plot of 60 give 45.
    const float size = glm::mix(distance(low, high) / 2, length(plot.reach), 0.25f);
    root.Add("CameraFocus", {.position = {middle.x, 2 + high.y * 0.22f, middle.z / 2}, .scale = Point(size)});
    // Aims lower than the focus from the air: for a height of 20 at 6.8 instead of 6.4 only
    // because of the higher base, and for 50 at 11 instead of 13. The scale stops growing at 27,
    // reached with a plot reach of 37.5.
    root.Add("CameraGroundFocus", {.position = {0, 4 + high.y * 0.14f, std::min(high.z - 13, 4.0f)},
                                   .scale = Point(std::min(plot.reach.y * 0.72f, 27.0f))});
}
}

space::Model MakePlot(FocusTarget building, int level)
{
    const Plot& plot = PlotOf(building);
    const std::span features = kFeatures[static_cast<int>(building)];
    Parts built, garden, works;
    BuildLevel(Site(built), features, level);
    // Needs the finished buildings, and has to come before the garden, which keeps its trees clear
    // of the fence.
    FenceIn(Site(works), features, level + 1, built);
    LayGarden(Site(garden), plot.reach, built, works);

    space::Model model;
    model.root->name = plot.name;
    CutPlinth(*model.root, plot, built, works);
    built.HangBelow(model.root->Add("Building"));
    garden.HangBelow(model.root->Add("Garden"));
    works.HangBelow(model.root->Add("ConstructionFences"));
    // An empty plot has nothing to aim at, so level 0 is framed as if level 1 stood there.
    MarkFocus(*model.root, plot, features, std::max(level, 1));
    return model;
}
}
