/*
 * Puts up the floodlight masts of a ground and the banks of lamps on them. RaiseFloodlights
 * chooses between poles behind the main and opposite stands and pylons at the corners, and either
 * kind ends in a call of HangLamps. Steel, lamps and glow go into separate meshes of
 * `site.stands`, because they are lit and blended differently later. MakeGround copies the solid
 * stands before it calls RaiseFloodlights, so the masts cast no shadow.
 */
#include "tools/models/grounds/site.h"

namespace grounds
{
namespace
{
/// Light in the haze: a fan that leaves lamps of this half width along +z, and fades to its end and its edges.
Mesh Beam(float half)
{
    Mesh fan = space::Surface(
        4, 3, [&](float u, float v) { return vec3((2 * u - 1) * half * (1.2f + 5 * v), 0, v * half * 13); });
    for (space::Vertex& vertex : fan.vertices)
        vertex.color = space::Packed(
            {0.75f, 0.84f, 1, 0.2f * (1 - std::abs(2 * vertex.uv.x - 1)) * (1 - vertex.uv.y) * (1 - vertex.uv.y)});
    // One flat fan would vanish when seen edge on, so a second one crosses it at a right angle.
    return fan.Add(fan, {.rotation = space::Turned(0, 0, 90)});
}

void Pole(Site& site, const Frontage& line, float post, float depth)
{
    const vec2 head(depth, 14.0f + site.scene.level);
    site.stands.Paint(Strut(line.At(post, {depth, 0}), line.At(post, head), 0.34f), kSteel);
    space::Place lamps = line.Facing(post, head - vec2(0.4f, 0));
    lamps.rotation *= space::Turned(0, 25);
    // Integer division: levels 0 to 2 hang one row of lamps, levels 3 to 5 two.
    HangLamps(site, lamps, 3, 1 + site.scene.level / 3, 0.75f);
}

/// A lattice tower that narrows towards its lamps.
void Pylon(Site& site, vec3 foot)
{
    constexpr int kStoreys = 7;
    const float height = 23.0f + 5 * site.scene.stadium;
    const space::Place at{foot, space::Looking(-foot)};
    const auto leg = [&](int corner, int storey) {
        const float share = static_cast<float>(storey) / kStoreys;
        return space::Turned(45.0f + 90 * corner) * vec3(0, height * share, glm::mix(2.5f, 0.9f, share));
    };
    for (int corner = 0; corner < 4; ++corner)
    {
        site.stands.Paint(Strut(leg(corner, 0), leg(corner, kStoreys), 0.3f), kSteel, at);
        // The braces zigzag: on even storeys they climb from this leg to the next, on odd ones
        // back again. Corner 4 needs no wrapping, as 45 + 360 degrees lands on corner 0.
        for (int storey = 0; storey < kStoreys; ++storey)
            site.stands.Paint(Strut(leg(corner + storey % 2, storey), leg(corner + 1 - storey % 2, storey + 1), 0.17f),
                              kSteel, at);
    }
    HangLamps(site, {foot + at.rotation * vec3(0, height + 1.2f, 1.1f), at.rotation * space::Turned(0, 20)},
              3 + site.scene.stadium, 3 + site.scene.stadium / 3, 1.15f);
}
}

void HangLamps(Site& site, const space::Place& at, int across, int down, float size)
{
    Lot& lot = site.stands;
    const vec2 half = vec2(across, down) * size / 2.0f + 0.08f;
    lot.Paint(space::Box({-half, -0.35f}, {half, 0}), Rgb(0x4A5462), at);
    const float r = size * 0.42f, cut = r / 2;
    const Mesh lamp = Face({{cut, r, 0}, {-cut, r, 0}, {-r, 0, 0}, {-cut, -r, 0}, {cut, -r, 0}, {r, 0, 0}});
    Mesh bank;
    for (int row = 0; row < down; ++row)
        for (int column = 0; column < across; ++column)
            bank.Add(lamp, {{(vec2(column, row) - vec2(across - 1, down - 1) / 2.0f) * size, 0.06f}});
    // HandOver adds `shining` after the light is painted in, so the lamps keep this colour
    // whatever falls on them.
    lot.shining.Add(bank, at, site.scene.night ? Rgb(0xFFFFF4) : Rgb(0xD9E2EA));
    if (!site.scene.night)
        return;

    const bool isLarge = down > 2;
    Mesh halo;
    halo.Add(Smudge(2.2f * half.x + 4 * half.y, {0.75f, 0.84f, 1, isLarge ? 0.5f : 0.4f}, isLarge ? 20 : 10),
             {{0, 0, 0.3f}});
    // Flattened towards the shape of the bank: 3 by 1 lamps of 0.75 give halves of 1.205 and
    // 0.455, so the height is scaled by about 0.56.
    halo.Add(Smudge(half.x * 1.9f, {1, 0.97f, 0.88f, 0.6f}),
             {.position = {0, 0, 0.3f}, .scale = {1, 0.3f + 0.7f * half.y / half.x, 1}});
    if (site.plan.lights != Lights::OnRoofs)
        halo.Add(Beam(half.x));
    lot.halos.Add(halo, at);
}

void RaiseFloodlights(Site& site)
{
    const Plan& plan = site.plan;
    if (plan.lights == Lights::Poles)
        for (const auto& [side, stand] : {std::pair(Frontage::Main, plan.main), {Frontage::Opposite, plan.opposite}})
            for (const float post : {0.5f, 4.0f, 8.0f, 11.5f})
                Pole(site, Frontage::Along(side), post, SizeOf(stand).x + 1.2f);
    if (plan.lights == Lights::Pylons)
        for (const Frontage::Side side : {Frontage::North, Frontage::Main, Frontage::South, Frontage::Opposite})
        {
            // This leans on the order of the values in Frontage::Side: those before South take the
            // near corners.
            const Stand& corner = side < Frontage::South ? plan.nearCorners : plan.farCorners;
            Pylon(site, Frontage::Corner(side).At(2.5f, {SizeOf(corner).x + 4, 0}));
        }
}
}
