// The grass and its lines, and what stands around them.
#include "pitch/basics/pitch.h"
#include "tools/models/grounds/site.h"

#include <cmath>

namespace grounds
{
namespace
{
using HVQEngine::Pitch;

constexpr float kFoot = 0.3048f, kYard = 3 * kFoot;
// Half the width and half the length in metres, as the game's Pitch counts in feet from the centre
// spot. x runs across the pitch and z from goal to goal.
constexpr float kTouchline = Pitch::GetRight() * kFoot, kGoalLine = Pitch::GetTop() * kFoot;
constexpr float kBoardsX = kTouchline + Pitch::kSurround * kFoot, kBoardsZ = kGoalLine + Pitch::kSurround * kFoot;
constexpr float kLineWidth = 0.17f, kBoardHeight = 0.95f, kTunnelHalfWidth = 2.2f;
// Below the lines, and those below the shadows of the players.
constexpr float kGrassLevel = -0.02f, kTrackLevel = -0.06f;

/// Gentle patches, from -1 to 1.
float Mottle(vec3 at)
{
    return (std::sin(at.x * 0.21f + 2 * std::sin(at.z * 0.13f)) + std::sin(at.z * 0.47f + 3 * std::sin(at.x * 0.31f))) /
           2;
}

/// Goalmouths and the centre spot wear, the more the poorer the club.
Color GrassAt(vec3 at, float mown, int stadium)
{
    // 1 in stadium 0, 0.67 in 1, 0.33 in 2, and 0.12 from 3 on, so that even the best grass shows
    // a little wear.
    const float neglect = std::max(1 - stadium / 3.0f, 0.12f);
    const Color lush = Blend(Rgb(0x3B8C3C), Rgb(0x56A94A), mown + Mottle(at) * (0.07f + 0.13f * neglect));
    // abs(z) folds both ends into one. The wear is greatest 2.5 m in front of the goal line, and
    // the factor 0.7 stretches the patch sideways.
    const float fromGoal = glm::length(vec2(at.x * 0.7f, std::abs(at.z) - kGoalLine + 2.5f));
    const float worn = std::exp(-fromGoal * fromGoal / 14) + 0.4f * std::exp(-glm::dot(at, at) / 20);
    return Blend(Blend(lush, Rgb(0x6A9A3C), 0.25f * neglect), Rgb(0x8C8A4E), 0.7f * worn * neglect);
}

/// Stripes from goal to goal, and in the better grounds fainter ones across them. They keep to the lines of the boxes.
void Mow(Site& site)
{
    constexpr float kGrainMetres = 4.5f;
    // Yards from the centre, mirrored by `corner` for negative indices. 10 and 22 across, like 40
    // and 52 along, lie 12 yards apart, as do the 6 and 18 yard boxes in Mark; change them
    // together.
    constexpr float kYardsAcross[] = {0, 5, 10, 16, 22, 27.3f, 32.7f, 38, 44};
    constexpr float kYardsAlong[] = {0, 5.7f, 11.4f, 17.1f, 22.9f, 28.6f, 34.3f, 40, 46, 52, 58, 64};
    constexpr int kColumns = std::size(kYardsAcross) - 1, kRows = std::size(kYardsAlong) - 1;
    const auto corner = [&](int column, int row) {
        return kYard * vec2(std::copysign(kYardsAcross[std::abs(column)], column),
                            std::copysign(kYardsAlong[std::abs(row)], row));
    };
    const float crossing = site.scene.stadium >= 3 ? 0.2f : 0;
    for (int row = -kRows; row < kRows; ++row)
        for (int column = -kColumns; column < kColumns; ++column)
        {
            const vec2 low = corner(column, row), high = corner(column + 1, row + 1);
            Mesh turf = space::Surface(2, 2, [&](float u, float v) {
                return vec3(std::lerp(low.x, high.x, u), kGrassLevel, std::lerp(high.y, low.y, v));
            });
            // `& 1` gives 0 or 1 for negative rows too, where `%` would give -1. The shades are
            // 0.12 and 0.72, with 0.2 more on every other column if there is crossing.
            const float mown = 0.12f + 0.6f * (row & 1) + crossing * (column & 1);
            for (space::Vertex& vertex : turf.vertices)
            {
                vertex.color = space::Packed(GrassAt(vertex.position, mown, site.scene.stadium));
                // Taken from the place on the pitch rather than within the tile, so the grain runs
                // on without a break across tiles of unequal size.
                vertex.uv = vec2(vertex.position.x, vertex.position.z) / kGrainMetres;
            }
            site.pitch.grass.Add(turf);
        }
}

/// In short pieces, so that a shadow can fall on a part of it.
Mesh Line(vec2 from, vec2 to)
{
    // The line is drawn half its width longer at each end, so that two lines which meet at a
    // corner fill it.
    const vec2 along = glm::normalize(to - from) * (kLineWidth / 2), left(-along.y, along.x);
    return space::Surface(static_cast<int>(glm::distance(from, to) / 5) + 1, 1, [&](float u, float v) {
        const vec2 at = glm::mix(from - along, to + along, u) + left * (1 - 2 * v);
        return vec3(at.x, 0, at.y);
    });
}

Mesh Arc(vec2 middle, float radius, float fromHeading, float toHeading, float width = kLineWidth)
{
    const int pieces = static_cast<int>((toHeading - fromHeading) / (radius > 2 ? 5 : 18));
    return space::Surface(pieces, 1, [&](float u, float v) {
        const vec3 way = space::Turned(std::lerp(fromHeading, toHeading, u)) * space::kAhead;
        return vec3(middle.x, 0, middle.y) + way * (radius + width * (0.5f - v));
    });
}

void Mark(Lot& lot)
{
    // The cosine of 53.1 degrees is 0.6. With a spot 12 yards out, the front of the box is 6 yards
    // from it, so an arc of 10 yards ends just on that line.
    constexpr float kCircle = 10 * kYard, kSpot = kGoalLine - Pitch::kPenaltyDistance * kFoot, kArcReach = 53.1f;
    // One goal line, one touchline, half of the halfway line and half the circle; the copy turned
    // by 180 degrees supplies the rest.
    Mesh half;
    half.Add(Line({-kTouchline, kGoalLine}, {kTouchline, kGoalLine}));
    half.Add(Line({kTouchline, -kGoalLine}, {kTouchline, kGoalLine}));
    half.Add(Line({0, 0}, {kTouchline, 0}));
    for (const float yards : {6, 18})
    {
        const float side = Pitch::kPost * kFoot + yards * kYard, front = kGoalLine - yards * kYard;
        half.Add(Line({-side, kGoalLine}, {-side, front})).Add(Line({side, kGoalLine}, {side, front}));
        half.Add(Line({-side, front}, {side, front}));
    }
    half.Add(Arc({0, 0}, kCircle, 0, 180)).Add(Arc({0, kSpot}, kCircle, 180 - kArcReach, 180 + kArcReach));
    half.Add(Arc({kTouchline, kGoalLine}, kYard, 180, 270)).Add(Arc({-kTouchline, kGoalLine}, kYard, 90, 180));
    for (const float heading : {0, 180})
        lot.Paint(half, Rgb(0xEDF3EA), {.rotation = space::Turned(heading)});

    constexpr float kSpotRadius = 0.1f; // smaller than the ball and duller, or the eye would follow the spot
    // The ring's middle radius is 0.05 and its width 0.1, so it reaches from 0 to 0.1 and makes a
    // full disc.
    for (const float along : {-kSpot, 0.0f, kSpot})
        lot.Paint(Arc({0, along}, kSpotRadius / 2, 0, 360, kSpotRadius), Rgb(0xBFD6B8));
}

/// A darkening of the grass at the foot of something, which fades towards `away`.
void ShadeFoot(Lot& lot, vec3 left, vec3 right, vec3 away)
{
    Mesh shade = Face({left, right, right + away, left + away}).Paint({0, 0.04f, 0.02f, 0.4f});
    // Vertices 2 and 3 are the corners moved by `away`, so this relies on the order given to Face.
    shade.vertices[2].color.a = shade.vertices[3].color.a = 0;
    lot.shadows.Add(shade);
}

/// Boards from one point to another, left to right as seen from the pitch. Where none is sold there is a railing.
void Fence(Site& site, vec3 from, vec3 to)
{
    // The count is rounded and the boards are stretched to fill the run: 100 m gives 16 boards of
    // 6.25 m. The ends must be at least 3.1 m apart, or the count is 0.
    const int boards = static_cast<int>(std::round(glm::distance(from, to) / 6.2f));
    const vec3 step = (to - from) / static_cast<float>(boards), up = kUp * kBoardHeight;
    // `back` follows from the direction of the run: swapping `from` and `to` would turn the boards
    // to face outwards.
    const vec3 back = glm::normalize(glm::cross(step, kUp));
    Lot& lot = site.pitch;
    for (int board = 0; board < boards; ++board)
    {
        const vec3 left = from + step * static_cast<float>(board), right = left + step;
        // The draw comes first, so each board uses up one even where all are sold, and the number
        // of draws stays the same in all stadiums. In stadium 0 a higher level sells more boards,
        // and from level 4 on every one.
        const bool isSold = site.chance.Between(0, 5) <= site.scene.level + 1 || site.scene.stadium > 0;
        const int sponsor = board * 5 + static_cast<int>(std::abs(from.x + 2 * from.z));
        if (site.scene.stadium == 0)
        {
            lot.Paint(Strut(left + back * 0.2f + up * 1.1f, right + back * 0.2f + up * 1.1f, 0.09f), kWhite);
            for (const vec3 post : {left, left + step / 2.0f})
                lot.Paint(Strut(post + back * 0.2f, post + back * 0.2f + up * 1.1f, 0.09f), kWhite);
        }
        if (!isSold)
            continue;
        lot.Advertise(Face({left + up, right + up, right, left}), sponsor);
        const vec3 top = up + back * 0.12f, foot = back * 0.45f;
        lot.Paint(Face({left + top, right + top, right + up, left + up}), kDark);
        lot.Paint(Face({right + top, left + top, left + foot, right + foot}), Rgb(0x3A4452));
        ShadeFoot(lot, left, right, -back * 0.9f);
    }
}

/// Half a barrel that is open towards +z, or a quarter of one: a point of it at so many degrees from its foot.
vec3 OnVault(float along, float degrees, vec2 size)
{
    const float angle = glm::radians(degrees);
    // 0 degrees is the foot at -size.x, 90 the top and 180 the other foot. The power of 0.6 makes
    // the sides steeper than an ellipse. At 180 the sine can round to just below zero, whose power
    // would be NaN, hence the max.
    return {along, size.y * std::pow(std::max(std::sin(angle), 0.0f), 0.6f), -size.x * std::cos(angle)};
}

/// Padded, with a stripe of the second colour across its back.
Mesh BenchSeat()
{
    constexpr Color kInShade{0.72f, 0, 0};
    Mesh back;
    back.Add(Face({{0.19f, 0.68f, 0},
                   {-0.19f, 0.68f, 0},
                   {-0.27f, 0.58f, 0},
                   {-0.27f, 0, 0},
                   {0.27f, 0, 0},
                   {0.27f, 0.58f, 0}}),
             {}, kInShade);
    back.Add(space::Box({-0.2f, 0.04f, 0}, {0.2f, 0.6f, 0.04f}), {}, kFirstColour);
    back.Add(Face({{0.2f, 0.52f, 0.05f}, {-0.2f, 0.52f, 0.05f}, {-0.2f, 0.45f, 0.05f}, {0.2f, 0.45f, 0.05f}}), {},
             kSecondColour);
    Mesh seat = space::Box({-0.27f, 0.38f, 0}, {0.27f, 0.48f, 0.52f}).Paint(kFirstColour);
    return seat.Add(back, {{0, 0.48f, 0.04f}, space::Turned(0, -8)});
}

// Built in its own frame, open towards +z, and turned by `at` to face the pitch. The width follows
// from the seats: 5 seats at 0.66 m and 0.2 m at each end make 3.7 m.
void DugOut(Site& site, float z)
{
    const int seats = 5 + site.scene.stadium;
    const float half = seats * 0.33f + 0.2f;
    const vec2 size(1.5f, 2.1f);
    const space::Place at{{kBoardsX - 1.7f, 0, z}, space::Turned(-90)};
    Lot& lot = site.pitch;
    lot.Paint(space::Box({-half, 0, -1.5f}, {half, 0.08f, 0.3f}), Rgb(0x59636E), at);
    const Mesh hood = space::Surface(3, 5, [&](float u, float v) { return OnVault(half * (2 * u - 1), 95 * v, size); });
    lot.Paint(BothSides(hood), site.scene.stadium == 0 ? Rgb(0x8E9A96) : Rgb(0xA9C6D6), at);
    // Five pieces of 19 degrees make up the hood's 95, so the ribs lie on the seams of its
    // surface.
    for (const float x : {-half, -half / 3, half / 3, half})
        for (int piece = 0; piece < 5; ++piece)
            lot.Paint(Strut(OnVault(x, 19 * piece, size), OnVault(x, 19 * piece + 19, size), 0.09f), kWhite, at);
    for (const float x : {-half, half})
        lot.Paint(
            BothSides(
                Face({{x, 0, -1.5f}, OnVault(x, 19, size), OnVault(x, 57, size), OnVault(x, 95, size), {x, 0, -0.3f}})),
            Rgb(0x93B2C4), at);
    lot.Dye(space::Box({-half, 1.98f, 0.05f}, {half, 2.2f, 0.18f}), kFirstColour, at);
    for (int seat = 0; seat < seats; ++seat)
    {
        const float x = (seat - (seats - 1) / 2.0f) * 0.66f;
        lot.dyed.Add(BenchSeat(), {at.position + at.rotation * vec3(x, 0, -1.1f), at.rotation});
    }
    lot.Paint(space::Box({-half + 0.2f, 0.08f, -1.1f}, {half - 0.2f, 0.38f, -0.7f}), kDark, at);
    ShadeFoot(lot, {at.position.x - 0.3f, 0, z + half}, {at.position.x - 0.3f, 0, z - half}, {-0.8f, 0, 0});

    // The technical area, in which the manager stands.
    const float front = kTouchline + 0.7f, rear = at.position.x - 0.3f;
    for (const float side : {z - half - 0.6f, z + half + 0.6f})
        lot.Paint(Line({front, side}, {rear, side}), Rgb(0xB5D6AE));
    lot.Paint(Line({front, z - half - 0.6f}, {front, z + half + 0.6f}), Rgb(0xB5D6AE));
}

/// Hoops of canvas in the club's colours, dark within.
void Tunnel(Lot& lot)
{
    constexpr int kHoops = 7;
    constexpr float kHoop = 0.64f;
    const space::Place at{{kTunnelX, 0, -kBoardsZ + 0.7f}, space::Turned(90)};
    const vec2 size(kTunnelHalfWidth, 2.7f);
    for (int hoop = 0; hoop < kHoops; ++hoop)
    {
        Mesh canvas =
            space::Surface(1, 10, [&](float u, float v) { return OnVault((hoop + 1 - u) * kHoop, 180 * v, size); });
        lot.Dye(canvas, hoop % 2 == 0 ? kFirstColour : kSecondColour, at);
        // The inside goes to `shining`, which takes no light, so it darkens evenly from the mouth
        // to the last hoop, where the share reaches 6 / 6 = 1.
        lot.shining.Add(canvas.TurnInsideOut(), at, Blend(Rgb(0x4A505C), Rgb(0x0C0F14), hoop / (kHoops - 1.0f)));
    }
    const Mesh end =
        space::Surface(1, 10, [&](float u, float v) { return OnVault(kHoops * kHoop, 180 * v, size * u); });
    lot.Paint(BothSides(end), Rgb(0x0C0F14), at);
    lot.Paint(space::Box({-1.5f, -0.1f, -size.x}, {kHoops * kHoop, 0.004f, size.x}), Rgb(0x3B4654), at);
}
}

void LayPitch(Site& site)
{
    // Indexed by stadium, so a further stadium needs a colour here.
    constexpr Color kTracks[] = {Rgb(0x9A9482), Rgb(0x9A6A52), Rgb(0x9A6A52), Rgb(0x77808A),
                                 Rgb(0x2F6B3C), Rgb(0x2F6B3C), Rgb(0x34465E)};
    Mow(site);
    Mark(site.pitch);
    for (const float depth : {-6.5f, -3.0f})
        site.pitch.Paint(Frontage::AllRound().Strip({depth, kTrackLevel}, {depth + 3.5f, kTrackLevel}),
                         kTracks[site.scene.stadium]);
}

void FurnishPitch(Site& site)
{
    constexpr float x = kBoardsX, z = kBoardsZ;
    // The runs go round the pitch in one direction, which keeps the boards facing inwards, and the
    // last two leave a gap of 4.4 m for the tunnel.
    Fence(site, {-x, 0, -z}, {-x, 0, z});
    Fence(site, {-x, 0, z}, {x, 0, z});
    Fence(site, {x, 0, z}, {x, 0, -z});
    Fence(site, {x, 0, -z}, {kTunnelX + kTunnelHalfWidth, 0, -z});
    Fence(site, {kTunnelX - kTunnelHalfWidth, 0, -z}, {-x, 0, -z});
    Tunnel(site.pitch);
    for (const float end : {-1, 1})
    {
        // At stadium 6, with 11 seats, a dugout and its technical area reach 4.43 m to each side,
        // so 6.4 m from the halfway line keeps the two apart.
        DugOut(site, 6.4f * end);
        for (const float side : {-1, 1})
            site.pitch.FlyFlag({kTouchline * side, 0, kGoalLine * end}, 1.7f, 0.45f, kFirstColour);
    }
}
}
