/*
 * Builds the houses, halls, domes and tents of a campus from simple meshes put at a Site.
 * Footprints are given as `reach`, half the size on each axis, with the second part of a Spot
 * lying along z and y pointing up. Fronts face negative z, which is why Entrance gets a site moved
 * by -reach.y. House, Terrace and Hall share Windows, which walks the outline of the walls; roofs
 * are built on a site raised to the wall tops, so their heights count from there.
 */
#include "tools/models/campus/kit.h"

#include <cmath>
#include <numbers>

namespace campus
{
namespace
{
constexpr float kStorey = 3.6f, kPi = std::numbers::pi_v<float>;

struct Facade
{
    Coat wall;
    float bay, glazed; // the width for one window, and the share of that which is glass
    // Heights above the floor of each storey; both have to stay below kStorey, or windows would
    // run into the next one.
    float sill, lintel;
    bool hasFrames;
};
// clang-format off
constexpr Facade kFacades[] = {
    {{Rgb(0xD9DCD4)}, 3.0f, 0.50f, 1.4f, 2.5f, false}, // Cabin
    {kTimber,         3.2f, 0.50f, 1.0f, 2.6f, true},
    {kBrick,          3.2f, 0.48f, 1.0f, 2.7f, true},
    {kWhite,          2.6f, 0.88f, 1.1f, 2.7f, false},
    {{Rgb(0xDDE4EC)}, 2.2f, 0.92f, 0.4f, 3.2f, false}, // Glass
};
// clang-format on

/// In some rooms the light is on.
Coat PaneAt(Site site, int which)
{
    const float chance = site.Chance(which);
    // A chance of 0.2 gives a lit pane at 0.9 brightness, one of 0.6 plain glass at 1.05. The same
    // number thus picks the kind of pane and varies its tone.
    return chance < 0.3f ? Coat{Rgb(0xFFDD94), Finish::Lit}.Times(1 - chance / 2) : kGlass.Times(0.75f + chance / 2);
}

void Windows(Site site, const Outline& outline, int storeys, const Facade& facade)
{
    int which = 0;
    for (std::size_t i = 0; i < outline.size(); ++i)
    {
        const Spot from = outline[i], way = outline[(i + 1) % outline.size()] - from;
        // Points out of the building only if the outline runs the way Rounded gives it; reversed,
        // the panes would sink into the wall.
        const Spot out = normalize(Spot(-way.y, way.x));
        // Rounds down and then stretches the bays to fill the edge: 10 m at 3.2 a bay gives three
        // of 3.33. Even the shortest edge gets one.
        const int bays = std::max(1, static_cast<int>(length(way) / facade.bay));
        // Counts along a storey, then up: with 3 bays, window 4 is the second bay of the second
        // storey.
        for (int window = 0; window < bays * storeys; ++window)
        {
            const float floor = kStorey * static_cast<float>(window / bays);
            const auto pane = [&](float proud, float more, Coat coat) {
                const Spot middle = from + way * ((window % bays + 0.5f) / bays) + out * proud;
                // The second term is a unit step along the wall, so `more` widens the pane by the
                // same distance that it adds above and below.
                const Spot half = way * (facade.glazed / 2 / bays) + Spot(out.y, -out.x) * more;
                const float low = floor + facade.sill - more, high = floor + facade.lintel + more;
                site.Put(space::Face({Lifted(middle + half, high), Lifted(middle - half, high),
                                      Lifted(middle - half, low), Lifted(middle + half, low)}),
                         coat);
            };
            // The frame is 0.18 larger on each side and sits at 0.04, behind the glass at 0.08, so
            // the two never share a plane and only its rim shows.
            if (facade.hasFrames)
                pane(0.04f, 0.18f, kWhite);
            // The number runs on over all edges and storeys, so each window asks for a chance of
            // its own.
            pane(0.08f, 0, PaneAt(site, ++which));
        }
    }
}

/// Its ridge runs along x.
void GableRoof(Site site, Spot reach, Coat wall, Coat tiles)
{
    // The tiles reach 0.5 past the gables and 0.6 past the long walls. A reach.y of 4.5 gives a
    // rise of 2.79.
    const float rise = reach.y * 0.62f, x = reach.x + 0.5f, z = reach.y + 0.6f;
    for (const float heading : {0, 180})
    {
        // Each half brings one slope and one gable wall; the half turn supplies the opposite ones.
        const Site half = site.At({0, 0}, heading);
        constexpr int kCourses = 4;
        const auto edge = [&](float side, int course) {
            // Course 0 is the ridge and kCourses the eaves, which hang 0.2 below the wall top. The
            // 1.0f keeps the division from being one of integers.
            return mix(Point(side * x, rise + 0.15f, 0), Point(side * x, -0.2f, -z), 1.0f * course / kCourses);
        };
        for (int course = 0; course < kCourses; ++course)
            half.Put(space::Face({edge(-1, course), edge(1, course), edge(1, course + 1), edge(-1, course + 1)}),
                     tiles.Times(course % 2 ? 0.93f : 1));
        half.Put(space::Face({{reach.x, rise, 0}, {reach.x, 0, reach.y}, {reach.x, 0, -reach.y}}), wall);
    }
    // The chimney starts at the wall top and passes through the slope, so its foot needs no
    // fitting to the tiles.
    site.At({reach.x * 0.55f, reach.y * 0.2f}).Box({0.6f, 0.45f}, 0, rise + 1.1f, wall.Times(0.9f));
}

void FlatRoof(Site site, Spot reach, float radius, Roof roof)
{
    // A square house keeps a square rim; otherwise the radius grows with the offset, so that the
    // rim stays parallel to the wall.
    const Outline rim = Rounded(reach + 0.3f, radius > 0 ? radius + 0.3f : 0);
    const Outline deck = Rounded(reach - 0.4f, std::max(radius - 0.4f, 0.0f));
    site.Put(Walls(rim, -0.4f, 0.5f), kClub);
    site.Put(Cap(rim, -0.4f).TurnInsideOut(), kSlate);
    // The width of 0.7 is the 0.3 that the rim stands out plus the 0.4 that the deck is set in, so
    // this closes the top of the parapet.
    site.Up(0.5f).Border(deck, 0.7f, Layer::Land, kWhite);
    // Turned inside out because this side of the parapet is seen from the deck.
    site.Put(Walls(deck, 0, 0.5f).TurnInsideOut(), kConcrete);
    site.Put(Cap(deck, 0.05f), roof == Roof::Garden ? kLawn : Coat{Rgb(0x949CAA)});

    // What is left for things on the roof after a margin. On a small house it can be negative, and
    // then the solar loops place nothing.
    const Spot room = reach - 1.6f - radius * 0.25f;
    if (roof == Roof::Solar)
        for (float z = -room.y; z + 1.7f < room.y; z += 2.6f)
            for (float x = -room.x; x + 2.6f < room.x; x += 2.9f)
                site.Put(space::Face({{x, 1, z + 1.7f}, {x + 2.6f, 1, z + 1.7f}, {x + 2.6f, 0.3f, z}, {x, 0.3f, z}}),
                         {Rgb(0x2B4681)});
    else if (roof == Roof::Garden)
        for (const Spot corner : {Spot(-0.8f, 0.6f), Spot(0.1f, -0.5f), Spot(0.8f, 0.4f)})
            site.At(corner * room).Put(space::Ball(1.2f, 6), {Rgb(0x3F8746)}, {{0, 0.8f, 0}});
    else if (roof == Roof::Flat && room.y > 1)
    {
        site.At(room * Spot(0.6f, 0.4f)).Box({1.3f, 0.9f}, 0, 1.2f, kConcrete);
        site.At(room * Spot(0.6f, 0.4f)).Up(1.2f).Floor({0.6f, 0.6f}, Layer::Lawn, kSlate, 0.6f);
        for (const float x : {-0.65f, -0.2f})
            site.At({room.x * x, 0}).Box({0.8f, room.y * 0.55f}, 0, 0.35f, {Rgb(0x9CC8E6)});
    }
}

void Entrance(Site site, float reach)
{
    site.Box({reach * 0.6f, 0.16f}, 0, 2.6f, kDark);
    // The lit leaves are deeper than the dark box behind them, 0.2 against 0.16, so they stand out
    // from it instead of flickering in its plane.
    for (const float side : {-1, 1})
        site.At({side * reach * 0.28f, 0}).Box({reach * 0.23f, 0.2f}, 0.3f, 2.4f, kLamp.Times(0.95f));
    site.At({0, -1}).Box({reach, 1.1f}, 2.75f, 3.05f, kClub);
    site.At({0, -2}).Pool(reach * 2, 0.25f);
}
}

Site House(Site site, Spot reach, int storeys, Style style, Roof roof, float radius)
{
    // The style is used as an index, so the rows of kFacades must keep the order of the values of
    // Style.
    const Facade& facade = kFacades[static_cast<int>(style)];
    const float height = kStorey * storeys + 0.2f;
    const Outline outline = Rounded(reach, radius);
    site.Put(Walls(outline, 0, height), facade.wall);
    // Shade gets a plain block in place of the real roof: walls raised by about half the rise of a
    // gable, or by the 0.5 of the parapet.
    site.Shade(Walls(outline, 0, height + (roof == Roof::Gable ? reach.y * 0.3f : 0.5f)));
    Windows(site, outline, storeys, facade);
    Entrance(site.At({0, -reach.y}), std::min(reach.x * 0.3f, 2.8f));
    if (roof == Roof::Gable)
        GableRoof(site.Up(height), reach, facade.wall, style == Style::Timber ? kClub.Times(0.9f) : kSlate);
    else
        FlatRoof(site.Up(height), reach, radius, roof);
    // Hands back the site at the top of the walls, 7.4 up for two storeys, so that a caller can go
    // on building there.
    return site.Up(height);
}

void Terrace(Site site, int homes)
{
    constexpr Coat kWalls[] = {kBrick, {Rgb(0xC98260)}, {Rgb(0xE8DBC0)}, {Rgb(0xA55A48)}};
    constexpr Coat kTiles[] = {kSlate, {Rgb(0x6A6F80)}, {Rgb(0x9A5240)}};
    // Each home adds 6.8 to the length, as reach is half of it: three homes make a row of 20.4.
    const Spot reach(3.4f * homes, 4.5f);
    const Coat wall = site.AnyOf(kWalls);
    site.Stand(Walls(Rounded(reach), 0, 2 * kStorey), wall);
    Windows(site, Rounded(reach), 2, {wall, 4.4f, 0.36f, 1, 2.6f, false});
    GableRoof(site.Up(2 * kStorey), reach, wall, site.AnyOf(kTiles, 1));
}

void Hall(Site site, Spot reach, float eaves, Coat roof)
{
    constexpr int kStaves = 10;
    const auto arch = [&](float u, float z, float more) {
        // The curve is 0 at both walls and highest at u = 0.5, where it adds 0.425 of reach.x:
        // 4.25 above the eaves for a reach of 10.
        return Point((reach.x + more) * (2 * u - 1), eaves + more + reach.x * 1.7f * u * (1 - u), z);
    };
    const auto vault = [&](float front, float back, float more) {
        // `front` has to be the lesser z, as in both calls; swapping the two would turn the
        // surface over.
        return space::Surface(kStaves, 1, [&](float u, float v) { return arch(u, glm::mix(back, front, v), more); });
    };
    const Mesh walls = Walls(Rounded(reach), 0, eaves), shell = vault(-reach.y, reach.y, 0);
    site.Put(walls, kWhite);
    site.Put(shell, roof);
    // Works on a copy, since Add would otherwise have to change the const walls.
    site.Shade(Mesh(walls).Add(shell));
    Windows(site, Rounded(reach), 1, {kWhite, 2.6f, 0.84f, 0.8f, eaves - 0.9f, false});
    const int bays = static_cast<int>(reach.y / 2.6f);
    for (int rib = 0; rib <= bays; ++rib)
    {
        // The ribs divide the whole length evenly: a reach.y of 14 gives 5 bays and ribs 5.6 apart
        // from -14 to 14. The remainder is 0 only for the first and the last, which are wider and
        // in the club's colour.
        const float z = reach.y * (2.0f * rib / bays - 1), half = rib % bays ? 0.2f : 0.7f;
        site.Put(vault(z - half, z + half, 0.15f), rib % bays ? kWhite : kClub);
    }
    for (const float heading : {0, 180})
        for (int i = 0; i < kStaves; ++i)
        {
            const auto stave = [&](float margin, float z) {
                // Both top corners lie on the arch, so the staves fill the gable in steps of
                // straight lines. The outermost ones shrink to triangles, as the arch meets the
                // eaves there.
                const Point a = arch((i + margin) / kStaves, z, 0), b = arch((i + 1 - margin) / kStaves, z, 0);
                return space::Face({a, b, {b.x, eaves, z}, {a.x, eaves, z}});
            };
            site.At({0, 0}, heading).Put(stave(0, -reach.y), kWhite);
            // The margin leaves a white post between panes, and the 0.08 brings the glass in front
            // of the wall. Both ends ask for the same numbers.
            site.At({0, 0}, heading).Put(stave(0.06f, -reach.y - 0.08f), PaneAt(site, i));
        }
    Entrance(site.At({0, -reach.y}), 2.6f);
}

void AirDome(Site site, Spot reach)
{
    constexpr int kCushions = 7;
    // Four steps to a cushion put points exactly on the seams and on the crests; with fewer the
    // quilting would be lost.
    const Mesh skin = space::Surface(4 * kCushions, 10, [&](float u, float v) {
        const float across = -std::cos(kPi * u), along = std::cos(kPi * v);
        // 0 along the rim and 1 in the middle. The fourth power keeps the dome full nearly to its
        // sides, and the max stops rounding from giving sqrt a negative.
        const float swell = std::sqrt(std::max(0.0f, (1 - std::pow(across, 4.0f)) * (1 - along * along)));
        const float quilt = 1 + 0.07f * std::abs(std::sin(kPi * kCushions * u));
        // A reach.y of 20 gives a crown of about 15.1, on the crest of the middle cushion.
        return Point(reach.x * across, 1 + 0.66f * reach.y * swell * quilt, reach.y * along);
    });
    // Rises to 1.3 while the skin starts at 1, so the straight rim of the skin is hidden behind
    // it.
    const Mesh footing = Walls(Rounded(reach + 0.1f), 0, 1.3f);
    site.Put(skin, kWhite);
    site.Put(footing, kClub);
    site.Shade(Mesh(skin).Add(footing));
    site.At({0, -reach.y}).Box({2.4f, 1.6f}, 0, 3, kWhite);
    Entrance(site.At({0, -reach.y - 1.6f}), 2.4f);
}

void GlassDome(Site site, float radius)
{
    constexpr int kSides = 12, kRings = 3;
    const auto knot = [&](int side, int ring) {
        // Ring 0 lies on the ground and the last one at 82 degrees, which leaves a hole of about
        // 0.14 of the radius at the top. The ball placed last, 0.18 in radius, covers it.
        return space::Turned(360.0f * side / kSides, -82.0f * ring / kRings) * space::kAhead * radius;
    };
    for (int side = 0; side < kSides; ++side)
        for (int ring = 0; ring < kRings; ++ring)
        {
            site.Put(
                space::Face({knot(side + 1, ring + 1), knot(side, ring + 1), knot(side, ring), knot(side + 1, ring)}),
                Coat{Rgb(0x8CC6E8)}.Times(0.85f + 0.15f * site.Chance(side * kRings + ring)));
            // Each pane brings only its own upright and its lower bar; the neighbours bring the
            // others, so no rod is laid twice.
            site.Rod(knot(side, ring), knot(side, ring + 1), 0.22f, kWhite);
            site.Rod(knot(side, ring), knot(side + 1, ring), 0.22f, kWhite);
        }
    site.Put(space::Ball(radius * 0.18f, 8), kClub, {{0, radius * 0.96f, 0}});
}

void Kiosk(Site site, Coat stripes)
{
    constexpr int kStripes = 7;
    site.Stand(space::Box({-2.4f, 0, -1.5f}, {2.4f, 3, 1.5f}), kTimber);
    site.At({0, -1.5f}).Box({2, 0.05f}, 1.1f, 2.3f, kLamp.Times(0.92f));
    site.At({0, -1.7f}).Box({2.2f, 0.3f}, 0.95f, 1.1f, kWhite);
    for (int i = 0; i < kStripes; ++i)
    {
        // Seven stripes of 0.8 span -2.8 to 2.8, which is 0.4 past the hut on either side. The odd
        // count gives both ends the same colour.
        const float a = -2.8f + 0.8f * i, b = a + 0.8f;
        Mesh cloth = space::Face({{a, 4, 0}, {b, 4, 0}, {b, 2.8f, -2.6f}, {a, 2.8f, -2.6f}});
        cloth.Add(space::Face({{b, 4, 0}, {a, 4, 0}, {a, 2.95f, 1.9f}, {b, 2.95f, 1.9f}}));
        cloth.Add(space::Face({{a, 2.8f, -2.6f}, {b, 2.8f, -2.6f}, {b, 2.45f, -2.6f}, {a, 2.45f, -2.6f}}));
        site.Put(cloth, i % 2 ? kWhite : stripes);
    }
    site.Put(space::Beam({-2.4f, 3.2f, 0}, {2.4f, 3.2f, 0}, 0.9f), kTimber);
}

void Marquee(Site site, float radius)
{
    constexpr int kGores = 12;
    const auto knot = [&](int gore, float share, float height) {
        // `share` is the distance from the middle as a part of the radius, `height` is in metres.
        return space::Turned(360.0f * gore / kGores) * Point(0, height, radius * share);
    };
    const Point top(0, 3 + radius * 0.8f, 0);
    Mesh whole;
    for (int i = 0; i < kGores; ++i)
    {
        // The roof is steep above the waist and flatter below, like hung cloth: a radius of 10
        // puts the top at 11, the waist at 6 and the edge at 3.
        const float waist = 3 + radius * 0.3f;
        Mesh gore = space::Face({top, knot(i, 0.4f, waist), knot(i + 1, 0.4f, waist)});
        gore.Add(space::Face({knot(i + 1, 0.4f, waist), knot(i, 0.4f, waist), knot(i, 1, 3), knot(i + 1, 1, 3)}));
        gore.Add(space::Face({knot(i + 1, 1, 3), knot(i, 1, 3), knot(i, 0.96f, 0), knot(i + 1, 0.96f, 0)}));
        site.Put(gore, i % 2 ? kWhite : kClub);
        // Gathers the gores, which are put one by one for their colours, so that Shade gets the
        // tent as a single mesh.
        whole.Add(gore);
    }
    site.Shade(whole);
    site.At({0, -radius * 0.96f}).Box({1, 0.3f}, 0, 2.4f, kLamp);
}
}
