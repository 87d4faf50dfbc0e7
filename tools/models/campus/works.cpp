/*
 * Puts a building site around a plot: bare earth, a fence and scaffolding on four sides, a crane
 * at one corner and, given room, a yard with a digger. Works is where it comes together and
 * derives the rest from the half size and height of the building. Side pieces are built along x
 * with their outer side at -z, so Works can turn a site by quarter turns and use the same code for
 * each side.
 */
#include "tools/models/campus/kit.h"

#include <algorithm>
#include <cmath>

namespace campus
{
static constexpr float kScaffoldBay = 3;

/// Three chords with a zigzag between them, from one point to another.
static void Lattice(Site site, Point from, Point to, float width)
{
    const int steps = std::max(2, static_cast<int>(distance(from, to) / (width * 1.3f)));
    // Handles just two cases, level beams and upright ones, since whatever is not exactly level is
    // treated as upright.
    const glm::quat along = from.y == to.y ? space::Looking(to - from) : space::Turned(0, -90);
    const auto joint = [&](int chord, int step) {
        // Spreads the chords 120 degrees apart around the axis. Chord 3 comes full circle to chord
        // 0, so the zigzag can ask for chord + 1 without wrapping.
        return mix(from, to, 1.0f * step / steps) +
               along * space::Turned(0, 0, 120.0f * chord) * Point(0, width * 0.6f, 0);
    };
    for (int chord = 0; chord < 3; ++chord)
    {
        site.Rod(joint(chord, 0), joint(chord, steps), width * 0.17f, kYellow);
        // Even steps cross to the next chord and odd ones return, so each rod starts where the
        // last ended.
        for (int step = 0; step < steps; ++step)
            site.Rod(joint(chord + step % 2, step), joint(chord + 1 - step % 2, step + 1), width * 0.11f, kYellow);
    }
    site.Shade(space::Beam(from, to, width * 0.1f));
}

/// Its jib points to +z.
void Crane(Site site, float height)
{
    // At height 20 the jib reaches 15 forwards and 4.95 back, and the load hangs 10.5 out, with
    // its top at 14.4.
    const float jib = height * 0.75f, tail = jib * 0.33f, hook = jib * 0.7f;
    const Point peak(0, height + 4.5f, 0);
    site.Box({2, 2}, 0, 1, kConcrete);
    Lattice(site, {0, 1, 0}, peak - Point(0, 2, 0), 1.7f);
    Lattice(site, {0, height, -tail}, {0, height, jib}, 1.3f);
    site.Rod({0, height, 0}, peak, 0.4f, kYellow);
    for (const float z : {-tail, hook})
        site.Rod(peak, {0, height + 0.7f, z}, 0.13f, kSlate);
    site.At({0, 1 - tail}).Box({0.9f, 1.3f}, height - 2, height + 0.3f, kConcrete);
    site.At({1.3f, 0.8f}).Box({0.8f, 1}, height - 2.4f, height - 0.5f, kWhite);
    site.Rod({0, height, hook}, {0, height * 0.72f, hook}, 0.12f, kDark);
    site.At({0, hook}, 25).Box({2.6f, 0.3f}, height * 0.72f - 0.6f, height * 0.72f, kRed);
}

void Scaffold(Site site, int bays, int lifts)
{
    constexpr float kDepth = 1.3f;
    const float reach = kScaffoldBay * bays / 2;
    for (int bay = 0; bay <= bays; ++bay)
    {
        const float x = kScaffoldBay * bay - reach;
        site.Rod({x, 0, -kDepth}, {x, kScaffoldBay * lifts + 1.2f, -kDepth}, 0.18f, kConcrete);
        // Braces need a post on their right, so the last post starts none. Taking every other
        // field gives a chequered pattern.
        for (int lift = 0; lift < lifts && bay < bays; ++lift)
            if ((bay + lift) % 2 == 0)
                site.Rod({x, kScaffoldBay * lift, -kDepth}, {x + kScaffoldBay, kScaffoldBay * (lift + 1), -kDepth},
                         0.13f, kConcrete);
    }
    for (int lift = 1; lift <= lifts; ++lift)
    {
        const float y = kScaffoldBay * lift;
        site.At({0, -kDepth / 2}).Box({reach, kDepth / 2}, y - 0.15f, y, kTimber);
        site.At({0, -kDepth}).Box({reach, 0.05f}, y + 0.6f, y + 1, kOrange);
    }
}

void Hoarding(Site site, float reach)
{
    // Panels are at least 3 wide and stretch to fill the side: a reach of 10 gives 6 panels of
    // 3.33. A short side still gets one.
    const int panels = std::max(1, static_cast<int>(reach / 1.5f));
    for (int i = 0; i < panels; ++i)
        site.At({reach * ((2 * i + 1.0f) / panels - 1), 0})
            .Box({reach / panels, 0.1f}, 0, 1.7f, i % 2 ? kWhite : kOrange);
}

static void Digger(Site site)
{
    for (const float x : {-1.1f, 1.1f})
        site.At({x, 0}).Box({0.4f, 1.9f}, 0, 0.9f, kDark);
    site.Stand(space::Box({-1.3f, 0.9f, -1.2f}, {1.3f, 2, 1.9f}), kYellow);
    site.At({-0.5f, -0.3f}).Box({0.7f, 0.8f}, 2, 3.1f, kGlass);
    site.At({-0.5f, -0.3f}).Box({0.8f, 0.9f}, 3.1f, 3.25f, kYellow);
    site.Put(space::Beam({0.7f, 1.7f, -0.6f}, {0.7f, 4.4f, -3.4f}, 0.55f), kYellow);
    site.Put(space::Beam({0.7f, 4.4f, -3.3f}, {0.7f, 1.3f, -5}, 0.42f), kYellow);
    site.At({0.7f, -4.8f}).Box({0.6f, 0.55f}, 0.5f, 1.4f, kSlate);
}

void BuildersYard(Site site)
{
    Digger(site.At({2.5f, 0}, 70));
    site.At({-4, -1}).Stand(Turned({{0, 1.9f}, {0.8f, 1.6f}, {2.4f, 0}}, 8), {Rgb(0xD9B77C)});
    site.At({7, 0.5f}).Stand(space::Box({-0.9f, 0, -1.4f}, {0.9f, 1.2f, 1.4f}), kBrick);
}

void Works(Site site, Spot reach, float height, bool isCleared)
{
    // Scaffolding covers about 0.7 of the height in whole lifts: 10 gives 2, anything under about
    // 4.3 none, and 5 is the most.
    const int lifts = std::clamp(static_cast<int>(height * 0.7f / kScaffoldBay), 0, 5);
    const Spot fenced = max(reach, Spot(3)) + 2.2f;
    // The extra 0.01 puts the earth above markings on the Line layer but still below the shadows.
    site.Up(0.01f).Floor(fenced, Layer::Line, kEarth);
    for (int side = 0; side < 4; ++side)
    {
        const Site facing = site.At({0, 0}, 90.0f * side);
        // Quarter turns swap the axes. For a reach of 10 by 6, sides 0 and 2 stand 6 out and run
        // 10 to either side, while 1 and 3 stand 10 out and run 6.
        const int along = side % 2, out = 1 - along;
        Hoarding(facing.At({0, -fenced[out]}), fenced[along]);
        if (lifts > 0)
            Scaffold(facing.At({0, -reach[out]}), std::max(1, static_cast<int>(2 * reach[along] / kScaffoldBay)),
                     lifts);
    }
    // The yard's pieces spread about 7.4 to either side once shifted, which is why it needs a
    // reach.x of 8.
    if (isCleared && reach.x >= 8 && reach.y >= 4)
        BuildersYard(site.At({-1, 1 - reach.y / 2}));
    // Stands just within the fence at the corner where x and z are positive, and 245 degrees
    // swings the jib back over the plot. It rises at least 6 above the building.
    Crane(site.At(fenced - 1.0f, 245), std::max(height + 6, 17.0f));
}
}
