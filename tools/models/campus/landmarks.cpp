/*
 * Shapes the one-off pieces that make a plot recognisable, from fountain and statue to the signs
 * and dishes set on roofs. Each is put together from simple solids at the Site it is given, which
 * decides place, turn and size, and none keeps any state between calls. Turned spins a profile of
 * radius and height around the upright axis, whereas space::Turned gives a rotation in degrees.
 * Hoop serves several of them, and Gateway carries a Shield.
 */
#include "tools/models/campus/kit.h"

namespace campus
{
static constexpr Coat kGold{Rgb(0xE9B949)};

/// Upright, around the z axis.
static void Hoop(Site site, Point middle, float radius, float thickness, Coat coat)
{
    constexpr int kSteps = 24;
    std::vector<space::Bend> path;
    // Runs up to and including kSteps, so the last point at 360 degrees meets the first and closes
    // the ring. A Bend takes a radius, hence half the thickness.
    for (int i = 0; i <= kSteps; ++i)
        path.push_back({middle + space::Turned(0, 0, 360.0f * i / kSteps) * space::kUp * radius, thickness / 2});
    site.Put(space::Tube(path, 4), coat);
}

void Fountain(Site site)
{
    site.Prism(Rounded({4.4f, 4.4f}, 4.4f, 5), 0, 0.7f, kWhite);
    site.Up(0.7f).Floor({3.9f, 3.9f}, Layer::Lawn, kWater, 3.9f);
    site.Stand(Turned({{0, 2.2f}, {1.8f, 2.3f}, {0.4f, 1.5f}, {0.7f, 0.7f}}, 10), kWhite);
    site.Put(Turned({{0, 4.6f}, {0.7f, 4.2f}, {0.2f, 3.6f}, {0.3f, 2.2f}}, 6), {Rgb(0xCDEEFF), Finish::Lit});
}

void Statue(Site site)
{
    site.Stand(space::Box({-1.4f, 0, -1.4f}, {1.4f, 2.2f, 1.4f}), kWhite);
    site.Stand(Turned({{0, 6}, {1.5f, 6.8f}, {1.4f, 5.2f}, {0.3f, 4}, {0.3f, 3}, {1, 2.2f}}, 10), kGold);
    for (const float x : {-1.6f, 1.6f})
        Hoop(site, {x, 5.6f, 0}, 0.7f, 0.25f, kGold);
}

void BigScreen(Site site)
{
    site.Stand(space::Box({-5, 2.5f, -0.4f}, {5, 8.3f, 0.4f}), kDark);
    // Field, halfway line and circle each stand a little further out towards -z, at -0.4, -0.45
    // and -0.5. In one plane their faces would coincide and flicker.
    site.At({0, -0.4f}).Box({4.6f, 0.05f}, 2.9f, 7.9f, {Rgb(0x4FC263), Finish::Lit});
    site.At({0, -0.45f}).Box({0.06f, 0.05f}, 2.9f, 7.9f, kLamp);
    Hoop(site, {0, 5.4f, -0.5f}, 1.2f, 0.14f, kLamp);
    for (const float x : {-3.5f, 3.5f})
        site.Rod({x, 0, 0}, {x, 2.5f, 0}, 0.5f, kSteel);
}

void Shield(Site site)
{
    const auto plate = [](float size, float z) {
        Mesh front =
            space::Face({{-1, 1, 0}, {0, 1.2f, 0}, {1, 1, 0}, {0.9f, -0.4f, 0}, {0, -1.2f, 0}, {-0.9f, -0.4f, 0}});
        front.Transform(space::Place{.position = {0, 0, -z}, .scale = Point(size)}.Matrix());
        // A face shows from one side only, so a copy turned by 180 degrees makes the back, which
        // also lands at +z while the front is at -z.
        return front.Add(front, {.rotation = space::Turned(180)});
    };
    // The tip lies 1.2 * 1.9 = 2.28 below the middle, so at a height of 2.2 it just sinks into
    // whatever the site stands on.
    site.Up(2.2f).Put(plate(1.9f, 0.05f), kWhite);
    site.Up(2.2f).Put(plate(1.55f, 0.12f), kClub);
    site.Up(2.3f).Put(space::Ball(0.7f, 8), kWhite, {.scale = {1, 1, 0.4f}});
}

void Gateway(Site site)
{
    for (const float x : {-5.5f, 5.5f})
        site.At({x, 0}).Stand(space::Box({-0.8f, 0, -0.8f}, {0.8f, 5.2f, 0.8f}), kBrick);
    site.Stand(space::Box({-6.6f, 5.2f, -0.9f}, {6.6f, 6.4f, 0.9f}), kClub);
    Shield(site.Up(6).Scaled(0.75f));
}

void BigWheel(Site site)
{
    constexpr int kGondolas = 12;
    constexpr float kRadius = 11;
    // The rim comes down to 3 m and a gondola hangs 2 m below it, which leaves 0.5 m above the
    // base plate. Change the radius freely, but keep those 3 m.
    constexpr Point kHub(0, kRadius + 3, 0);
    site.Prism(Rounded({7, 3.4f}, 1), 0, 0.5f, kConcrete);
    for (const float side : {-1, 1})
    {
        const Point hub = kHub + Point(0, 0, side * 0.9f);
        Hoop(site, hub, kRadius, 0.4f, kWhite);
        for (const float x : {-6, 6})
            site.Rod({x, 0, side * 2.8f}, hub, 0.5f, kWhite);
    }
    Hoop(site, kHub, kRadius * 0.6f, 0.25f, kLamp);
    site.Put(space::Ball(1.3f, 8), kClub, {kHub});
    for (int i = 0; i < kGondolas; ++i)
    {
        const Point rim = kHub + space::Turned(0, 0, 360.0f * i / kGondolas) * space::kUp * kRadius;
        site.Rod(kHub, rim, 0.2f, kWhite);
        site.Stand(Turned({{0, 0}, {1.1f, -0.6f}, {1.1f, -1.6f}, {0, -2}}, 6), i % 2 ? kYellow : kClub, {rim});
    }
}

/// White on green, as first aid is marked.
void MedicalCross(Site site)
{
    site.Box({1.7f, 0.3f}, 0.4f, 3.8f, {Rgb(0x22B573), Finish::Lit});
    site.Box({0.4f, 0.36f}, 0.9f, 3.3f, {Rgb(0xFFFFFF), Finish::Lit});
    site.Box({1.2f, 0.36f}, 1.7f, 2.5f, {Rgb(0xFFFFFF), Finish::Lit});
    site.Box({0.9f, 0.15f}, 0, 0.4f, kSteel);
}

void Barbell(Site site)
{
    site.Rod({-3.6f, 1.6f, 0}, {3.6f, 1.6f, 0}, 0.35f, kWhite);
    const Mesh plate = Mesh()
                           .Add(Walls(Rounded({1, 1}, 1), -0.3f, 0.3f))
                           .Add(Cap(Rounded({1, 1}, 1), 0.3f))
                           .Add(Cap(Rounded({1, 1}, 1), -0.3f).TurnInsideOut());
    for (const float side : {-1, 1})
        for (const auto& [x, radius] : {std::pair(2.0f, 1.6f), std::pair(2.75f, 1.15f)})
            site.Put(plate, radius > 1.5f ? kClub : kDark,
                     {{side * x, 1.6f, 0}, space::Turned(0, 0, 90), {radius, 1, radius}});
}

void Helipad(Site site)
{
    site.Floor({7, 7}, Layer::Court, kSlate, 7);
    site.Border(Rounded({5.8f, 5.8f}, 5.8f, 8), 0.4f, Layer::Line, kYellow);
    const Site craft = site.At({0, 0}, 55);
    const space::Bend hull[] = {{{0, 1.7f, -3}, 0},      {{0, 1.8f, -2.3f}, 0.95f}, {{0, 1.9f, -0.5f}, 1.3f},
                                {{0, 2.1f, 1.5f}, 0.5f}, {{0, 2.4f, 5.5f}, 0.18f},  {{0, 3.6f, 6}, 0}};
    craft.Stand(space::Tube(hull, 8), kYellow);
    craft.Put(space::Ball(0.95f, 8), kGlass, {{0, 2.1f, -1.9f}});
    craft.Rod({0, 3, -0.4f}, {0, 3.7f, -0.4f}, 0.3f, kDark);
    for (const float side : {-1, 1})
    {
        craft.Rod({side, 0.4f, -2}, {side, 0.4f, 1.2f}, 0.18f, kDark);
        craft.Rod({side, 0.4f, -0.4f}, {0, 1.4f, -0.4f}, 0.18f, kDark);
        craft.At({0, -0.4f}, 45 * side).Box({5, 0.2f}, 3.7f, 3.78f, kWhite);
    }
}

void Dish(Site site, float radius)
{
    // Everything below is measured for a radius of 1 and grows with the site.
    const Site dish = site.Scaled(radius);
    // Shared by bowl and feed so that they tilt together. It pivots at 1.1, the top of the foot,
    // which stays upright.
    const space::Place aimed{{0, 1.1f, 0}, space::Turned(25, -48)};
    const Mesh bowl = Turned({{1, 0.36f}, {0.7f, 0.16f}, {0.35f, 0.04f}, {0, 0}}, 14);
    dish.Put(Turned({{0.1f, 1.1f}, {0.3f, 0}}, 6), kSteel);
    dish.Stand(Mesh(bowl).TurnInsideOut().Add(bowl), kWhite, aimed);
    dish.Put(Turned({{0, 0.9f}, {0.09f, 0.8f}, {0.025f, 0.7f}, {0.025f, 0}}, 5), kClub, aimed);
}

void Mast(Site site, float height)
{
    // A height of 21 gives 7 lifts. Below 3 there are none, and just the lamp is drawn.
    const int lifts = static_cast<int>(height / 3);
    const auto joint = [&](int leg, int lift) {
        // From 0 at the ground to 1 at the top, where the legs have closed in to 0.2 m from the
        // middle. Leg 3 is leg 0 again after a full turn, so the braces can ask for leg + 1.
        const float share = 1.0f * lift / lifts;
        return space::Turned(120.0f * leg) * Point(0, height * share, glm::mix(height * 0.09f, 0.2f, share));
    };
    for (int lift = 0; lift < lifts; ++lift)
        for (int leg = 0; leg < 3; ++leg)
        {
            site.Rod(joint(leg, lift), joint(leg, lift + 1), 0.26f, lift % 2 ? kRed : kWhite);
            site.Rod(joint(leg, lift), joint(leg + 1, lift + 1), 0.14f, lift % 2 ? kRed : kWhite);
        }
    site.Put(space::Ball(0.5f, 6), {Rgb(0xFF6B5B), Finish::Lit}, {{0, height + 0.3f, 0}});
}

void Globe(Site site, float radius)
{
    const Point middle(0, radius * 1.3f, 0);
    site.Put(Turned({{0.15f * radius, 0.4f * radius}, {0.55f * radius, 0}}, 10), kWhite);
    site.Stand(space::Ball(radius, 16), {Rgb(0x3E93DA)}, {middle});
    for (int land = 0; land < 16; ++land)
    {
        // Four columns a quarter turn apart, each shifted by chance, with rows at -38, -16, 6 and
        // 28 degrees.
        const glm::quat towards = space::Turned(90.0f * (land / 4) + 45 * site.Chance(land), 22.0f * (land % 4) - 38);
        // Reaches 0.42 + 0.62 = 1.04 of the radius, so the land rises just out of the sea. A
        // smaller sum would hide it.
        site.Put(space::Ball(radius * 0.62f, 10), {Rgb(0x7CC463)}, {middle + towards * space::kAhead * radius * 0.42f});
    }
    Hoop(site, middle, radius * 1.14f, radius * 0.09f, kGold);
}
}
