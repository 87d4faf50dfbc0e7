/*
 * Builds the small scenery of a campus from coloured meshes: ground slabs, plants, people,
 * vehicles, lamps, flags and parasols. A function takes a Site by value, derives shifted, turned
 * or scaled sites from it, and adds its geometry through them to the Parts they share. Variety
 * comes from Chance, which depends on position, so the same layout gives the same model again,
 * while moving a prop can change its looks.
 */
#include "tools/models/campus/kit.h"

namespace campus
{
void Slab(Site site, Spot reach, float radius, float depth, Coat top)
{
    // The foot juts out by 0.12 of the depth, and its corner radius grows as much, so it stays
    // parallel to the edge above. At depth 10 the top coat reaches down to -1.8, the earth to -7
    // and the foot to -10.
    const Outline edge = Rounded(reach, radius, 6), rim = Rounded(reach + depth * 0.12f, radius + depth * 0.12f, 6);
    site.Put(Cap(edge, 0), top);
    site.Put(Walls(edge, -0.18f * depth, 0), top);
    site.Put(Walls(edge, -0.7f * depth, -0.18f * depth), kEarth);
    site.Prism(rim, -depth, -0.7f * depth, {Rgb(0x5B4636)});
}

void Tree(Site site)
{
    constexpr Coat kLeaves[] = {{Rgb(0x4E9A48)}, {Rgb(0x3F8B4A)}, {Rgb(0x6FAE4B)}, {Rgb(0x5AA050)}, {Rgb(0x4E9A48)},
                                {Rgb(0x86B84E)}, {Rgb(0x3F8B4A)}, {Rgb(0x62A84C)}, {Rgb(0xD9A441)}};
    static const Mesh kRound = Turned({{0, 8.2f}, {1.9f, 7.5f}, {3, 5.6f}, {2.6f, 3.4f}, {0, 2.3f}}, 8);
    static const Mesh kFir = Turned({{0, 10}, {1.5f, 6}, {2.6f, 2.2f}, {0, 1.5f}}, 7);
    // Kind, heading, size and leaves are drawn with different numbers; one shared number would tie
    // them together, so that firs would also be the least turned trees. The scale runs from 0.75
    // to just below 1.2.
    const bool isFir = site.Chance(1) < 0.22f;
    const Site tree = site.At({0, 0}, 360 * site.Chance(2)).Scaled(0.75f + 0.45f * site.Chance(3));
    tree.Rod({0, 0, 0}, {0, 2.8f, 0}, 0.6f, {Rgb(0x7A5639)});
    tree.Stand(isFir ? kFir : kRound, isFir ? Coat{Rgb(0x2F7350)} : site.AnyOf(kLeaves));
}

void Hedge(Site site, Spot reach)
{
    // The walls alone throw the shadow, as the cap has the same outline and would lay a second one
    // over it.
    site.Stand(Walls(Rounded(reach), 0, 1.3f), {Rgb(0x39794A)});
    site.Put(Cap(Rounded(reach), 1.3f), {Rgb(0x448A4A)});
}

void FlowerBed(Site site, Spot reach)
{
    constexpr Coat kBlooms[] = {kClub, kWhite, kYellow};
    site.Prism(Rounded(reach), 0, 0.5f, kConcrete);
    site.Up(0.5f).Floor(reach - 0.2f, Layer::Lawn, {Rgb(0x39794A)});
    // With reach.x 3 the limit is 4.8, so i ends at 4 and the blooms stand from -2.2 to 2.2,
    // inside the rim. Below a reach of 0.6 there are none.
    for (int i = 0; i * 1.1f < 2 * reach.x - 1.2f; ++i)
        site.Put(space::Ball(0.45f, 4), kBlooms[i % 3], {{0.8f - reach.x + 1.1f * i, 0.75f, i % 2 ? 0.25f : -0.25f}});
}

void People(Site site, Spot reach, int count, bool areInKit)
{
    constexpr Coat kSkins[] = {{Rgb(0xF1C5A0)}, {Rgb(0xD9A074)}, {Rgb(0x96603D)}};
    constexpr Coat kKits[] = {kClub, kClub, kYellow}, kClothes[] = {kClub, kClub, kWhite, kSlate, kOrange};
    static const Mesh kLegs = Turned({{0.3f, 1}, {0.2f, 0}}, 4), kHead = space::Ball(0.27f, 6),
                      kBody = Turned({{0, 1.85f}, {0.42f, 1.65f}, {0.32f, 0.95f}}, 5);
    for (int i = 0; i < count; ++i)
    {
        // Three people stand at -2/3, 0 and 2/3 of reach.x, and at a drawn spot across reach.y.
        // Their clothes are drawn at their own position, so that neighbours can differ.
        const Site person = site.At(reach * Spot((2 * i + 1.0f) / count - 1, 2 * site.Chance(i) - 1));
        person.Put(kLegs, areInKit ? kWhite : kDark);
        person.Put(kBody, areInKit ? person.AnyOf(kKits) : person.AnyOf(kClothes));
        person.Put(kHead, person.AnyOf(kSkins, 1), {{0, 2.05f, 0}});
        person.Shade(kLegs);
    }
}

static void Axles(Site site, float reach, float apart)
{
    static const Mesh kWheels = Turned({{0, 1}, {0.45f, 1}, {0.45f, -1}, {0, -1}}, 6);
    // One drum serves as both wheels of an axle: it is stretched along its own axis first and then
    // laid on its side. Were it turned first, the stretch would go into its height.
    for (const float z : {-apart, apart})
        site.Put(kWheels, kDark.Times(0.7f), {{0, 0.5f, z}, space::Turned(0, 0, 90), {1, reach, 1}});
}

void Car(Site site)
{
    constexpr Coat kPaints[] = {kWhite, kRed, kSlate, kConcrete, {Rgb(0x3D78C8)}, kYellow, kWhite, {Rgb(0x3E9C8A)}};
    const Coat paint = site.AnyOf(kPaints);
    const Mesh body = Walls(Rounded({1, 2.2f}), 0.4f, 1.1f).Add(Cap(Rounded({1, 2.2f}), 1.1f));
    Mesh windows = Walls(Rounded({0.95f, 1.35f}), 1.1f, 1.75f);
    // Pulls in the upper edge, at 1.75, and leaves the lower one, at 1.1. Half sizes of 0.95 and
    // 1.35 both become 0.8, which is exactly the roof put on below.
    for (space::Vertex& vertex : windows.vertices)
        if (vertex.position.y > 1.5f)
            vertex.position *= Point(0.8f / 0.95f, 1, 0.8f / 1.35f);
    site.Stand(body, paint);
    site.At({0, 0.3f}).Put(windows, kGlass.Times(0.7f));
    site.At({0, 0.3f}).Put(Cap(Rounded({0.8f, 0.8f}), 1.75f), paint);
    Axles(site, 1.05f, 1.35f);
}

void Van(Site site, float length, Coat body, Coat stripe)
{
    const Spot reach(1.25f, length / 2);
    // The body starts at 0.45, so a plain shape from the ground up throws the shadow for it.
    site.Shade(Walls(Rounded(reach), 0, 3));
    site.Prism(Rounded(reach, 0.4f, 1), 0.45f, 3.1f, body);
    site.Put(Walls(Rounded(reach + 0.04f, 0.4f, 1), 1, 1.5f), stripe);
    site.Put(Walls(Rounded(reach + 0.04f, 0.4f, 1), 1.85f, 2.7f), kGlass.Times(0.7f));
    site.At({0, -reach.y / 2}).Box({0.8f, 0.4f}, 3.1f, 3.35f, stripe);
    Axles(site, 1.32f, reach.y * 0.62f);
}

void CarPark(Site site, int bays, float taken)
{
    constexpr float kBay = 3;
    const float reach = kBay * bays / 2;
    site.Floor({reach + 0.8f, 3.4f}, Layer::Court, kTarmac, 0.8f);
    // Four bays need five lines, at -6, -3, 0, 3 and 6, hence the check before a car is put to the
    // right of a line. As Chance stays below 1, a share of 1 fills every bay and 0 leaves them
    // empty.
    for (int bay = 0; bay <= bays; ++bay)
    {
        const float x = kBay * bay - reach;
        site.Stroke({x, -2.6f}, {x, 2.8f}, 0.15f, Layer::Line, kWhite);
        if (bay < bays && site.Chance(bay) < taken)
            Car(site.At({x + kBay / 2, 0}));
    }
}

void StreetLamp(Site site)
{
    site.Rod({0, 0, 0}, {0, 5.5f, 0}, 0.2f, kSlate);
    site.Put(space::Ball(0.5f, 6), kLamp, {{0, 5.8f, 0}});
    site.Pool(5.5f, 0.16f);
}

void Flags(Site site, int count)
{
    const Mesh cloth = space::Surface(
        4, 1, [](float u, float v) { return Point(2.8f * u, 8.4f - 1.8f * v - 0.3f * u, 0.35f * std::sin(6 * u)); });
    for (int i = 0; i < count; ++i)
    {
        const Site pole = site.At({3.6f * (i - (count - 1) / 2.0f), 0});
        pole.Rod({0, 0, 0}, {0, 8.6f, 0}, 0.16f, kWhite);
        // The cloth goes in twice, once with its faces reversed, so that it shows from both sides.
        // The copy is needed because turning changes the mesh itself.
        pole.Put(Mesh(cloth).TurnInsideOut().Add(cloth), i % 2 ? kWhite : kClub);
    }
}

void Parasols(Site site, int count)
{
    for (int i = 0; i < count; ++i)
    {
        const Site table = site.At({3.8f * (i - (count - 1) / 2.0f), i % 2 ? 0.9f : -0.9f});
        table.Rod({0, 0, 0}, {0, 2.8f, 0}, 0.12f, kWhite);
        table.Box({0.6f, 0.6f}, 0.8f, 0.95f, kTimber);
        table.Stand(Turned({{0, 3.3f}, {1.7f, 2.5f}}, 8), i % 2 ? kWhite : kClub);
    }
}
}
