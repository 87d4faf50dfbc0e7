/*
 * Sets out lines of posts around the pitch and makes the basic surfaces that a ground is built
 * from. Along, Corner and AllRound place the posts of a Frontage on a rounded rectangle; At then
 * turns a point of a cross-section into a place, and Strip and Panel span such places with meshes.
 * A Lot sorts meshes by the kind of surface they have. Windows take their luck from the random
 * stream of the Site, so the order in which things are built decides how they look.
 */
#include "tools/models/grounds/site.h"

#include <cmath>

namespace grounds
{
namespace
{
// The front of the stands is a rectangle with round corners. It lies behind every camera that stands on the grass.
constexpr vec3 kCornerMiddle{34.5f, 0, 52.5f};
// The line runs 44.5 m from the middle of the pitch at the sides and 62.5 m at the ends.
constexpr float kCornerRadius = 10;
}

void Lot::Advertise(Mesh face, int sponsor)
{
    const int company = kUsualBoards[sponsor % std::size(kUsualBoards)];
    // Board 2 of n fills the picture from 2/n to 3/n, and the face shows 2.08/n to 2.92/n, which
    // keeps the neighbouring boards out of its edges.
    for (space::Vertex& vertex : face.vertices)
        vertex.uv.y = (company + std::lerp(0.08f, 0.92f, vertex.uv.y)) / kBoardsInPicture;
    adverts.Add(face);
}

void Lot::FlyFlag(vec3 foot, float height, float size, Color dye)
{
    const vec3 top = foot + kUp * height, withWind = vec3(0.15f, -0.12f, 1) * size * 1.4f;
    Paint(Strut(foot, top, 0.04f + height / 80), kWhite);
    Mesh cloth = space::Surface(3, 1, [&](float u, float v) { return top + withWind * u - kUp * size * v; });
    for (space::Vertex& vertex : cloth.vertices)
    {
        vertex.Sway(vertex.uv.x * std::min(size / 1.5f, 1.0f), vertex.uv.x * 0.8f);
        vertex.normal = kUp; // light shines through it
    }
    flags.Add(cloth, {}, dye);
}

void Site::Glaze(Lot& lot, Mesh window, float shareLit, const space::Place& at)
{
    // Drawn by day too, so that a window takes one number from the stream day or night, and what
    // is built after it stays the same.
    const float luck = chance.Real(0, 1);
    const bool isLit = scene.night && luck < shareLit;
    const Color glass = isLit ? Blend(Rgb(0xFFE2A0), Rgb(0xD9A05A), luck) : Blend(Rgb(0x46658A), Rgb(0x5F88AE), luck);
    // A panel that faces outwards goes from high to low and has its lower edge first, others have
    // it last, so both ends of the list are looked at.
    const float sill = std::min(window.vertices.front().position.y, window.vertices.back().position.y);
    for (space::Vertex& vertex : window.vertices)
        vertex.color = space::Packed(Blend(glass, kDark, vertex.position.y > sill ? 0 : 0.45f));
    (isLit ? lot.shining : lot.painted).Add(window, at);
}

Frontage Frontage::Along(Side side, int bays)
{
    const bool isEnd = side == North || side == South;
    const int all = isEnd ? 8 : 12;
    const glm::quat turn = space::Turned(90.0f * static_cast<int>(side));
    const float bay = 2 * (isEnd ? kCornerMiddle.x : kCornerMiddle.z) / all;
    const float away = (isEnd ? kCornerMiddle.z : kCornerMiddle.x) + kCornerRadius;
    bays = std::min(bays, all);
    Frontage line;
    for (int post = 0; post <= bays; ++post)
        line._posts.push_back({turn * vec3((post - bays / 2.0f) * bay, 0, away), turn * space::kAhead});
    return line;
}

Frontage Frontage::Corner(Side side, int bays)
{
    // Starts at the end of the full side, however short the stand there is. Five bays turn 18
    // degrees each and are 3.13 m wide at the line.
    const Post last = Along(side)._posts.back();
    const vec3 middle = last.at - last.outwards * kCornerRadius;
    Frontage line;
    for (int post = 0; post <= bays; ++post)
    {
        const vec3 outwards = space::Turned(90.0f * post / bays) * last.outwards;
        line._posts.push_back({middle + outwards * kCornerRadius, outwards});
    }
    return line;
}

Frontage Frontage::AllRound(int cornerBays)
{
    Frontage ring;
    // Each piece leaves out its last post, because the next one begins there. With five bays to a
    // corner the ring has 60 bays.
    for (const Side side : {North, Main, South, Opposite})
        for (const Frontage& piece : {Along(side), Corner(side, cornerBays)})
            ring._posts.insert(ring._posts.end(), piece._posts.begin(), piece._posts.end() - 1);
    ring._posts.push_back(ring._posts.front());
    return ring;
}

float Frontage::DepthOf(vec3 place)
{
    const vec2 beyond = glm::abs(vec2(place.x, place.z)) - vec2(kCornerMiddle.x, kCornerMiddle.z);
    // At x = 50 beside the middle of the pitch this is 15.5 - 10 = 5.5. Inside the inner rectangle
    // it stays at -10.
    return glm::length(glm::max(beyond, 0.0f)) - kCornerRadius;
}

vec3 Frontage::At(float post, vec2 point) const
{
    // The last post belongs to the last bay with a share of 1, so the line needs at least one bay.
    // In a corner, places between posts lie on the straight line, not on the arc.
    const int bay = std::clamp(static_cast<int>(post), 0, Bays() - 1);
    const Post &left = _posts[bay], &right = _posts[bay + 1];
    return glm::mix(left.at + left.outwards * point.x, right.at + right.outwards * point.x, post - bay) + kUp * point.y;
}

vec3 Frontage::Within(int bay, vec2 point, float inset) const
{
    const vec3 left = At(bay, point), right = At(bay + 1, point);
    // Panel asks for the right end with -inset, which is -0.0f for an inset of 0. A test for < 0
    // would miss that sign, and the panel would have no width.
    return (std::signbit(inset) ? right : left) + glm::normalize(right - left) * inset;
}

space::Place Frontage::Facing(float post, vec2 point) const
{
    return {At(post, point), space::Looking(At(post, {0, 0}) - At(post, {1, 0}))};
}

Mesh Frontage::Strip(vec2 from, vec2 to) const
{
    return space::Surface(Bays(), 1, [&](float u, float v) { return At(std::round(u * Bays()), v > 0 ? from : to); });
}

Mesh Frontage::Panel(int bay, vec2 from, vec2 to, float inset) const
{
    return Face({Within(bay, to, inset), Within(bay, to, -inset), Within(bay, from, -inset), Within(bay, from, inset)});
}

Mesh Strut(vec3 from, vec3 to, float thickness)
{
    const space::Bend ends[] = {{from, thickness * 0.6f}, {to, thickness * 0.6f}};
    return space::Tube(ends, 3);
}

Mesh BothSides(Mesh mesh) { return mesh.Add(Mesh(mesh).TurnInsideOut()); }

Mesh Smudge(float radius, Color color, int sides)
{
    constexpr float kLeft[] = {1, 0.55f, 0.16f, 0};

    Mesh disc =
        space::Surface(sides, 3, [&](float u, float v) { return space::Turned(0, 0, -360 * u) * kUp * (v * radius); });
    // Each ring has sides + 1 vertices, as its first and last coincide: with 8 sides, vertices 9
    // to 17 are ring 1 and keep 0.55 of the alpha.
    for (std::size_t i = 0; i < disc.vertices.size(); ++i)
        disc.vertices[i].color = space::Packed(color.WithAlpha(color.a * kLeft[i / (sides + 1)]));
    return disc;
}
}
