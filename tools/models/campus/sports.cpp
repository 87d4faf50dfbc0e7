/*
 * Lays out sports grounds from flat floors, lines and a few upright pieces. The flat parts depend
 * on their Layer: ground goes on Court, stripes, turf or water on Stripe and markings on Line, so
 * that each lies a little above the one before and they don't fight for the same height. Sizes are
 * half extents around the site, and side loops with -1 and 1 mirror one end onto the other. People
 * are added through the props and take their looks from where they stand.
 */
#include "tools/models/campus/kit.h"

namespace campus
{
static void PracticeGoal(Site site, float reach)
{
    // The height serves as depth too, so the cords slope at nearly 45 degrees towards +z. A reach
    // of 4 gives a goal 3 high, with its cords 1.33 apart.
    const float height = reach * 0.75f;
    site.Rod({-reach, height, 0}, {reach, height, 0}, 0.22f, kWhite);
    site.Rod({-reach, 0.2f, height}, {reach, 0.2f, height}, 0.12f, kWhite);
    for (const float x : {-reach, reach})
        site.Rod({x, 0, 0}, {x, height, 0}, 0.22f, kWhite);
    for (int cord = 0; cord <= 6; ++cord)
    {
        const float x = reach * (cord / 3.0f - 1);
        site.Rod({x, height, 0}, {x, 0.2f, height}, 0.08f, kWhite);
    }
}

void Pitch(Site site, Spot reach, Coat turf)
{
    constexpr int kStripes = 10;
    constexpr float kLine = 0.26f;
    site.Floor(reach + 2.0f, Layer::Court, turf.Times(0.88f), 1);
    // With reach.x 30 the stripes are centred at -27, -21 and so on up to 27, each 3 to either
    // side, so they fill the pitch without a gap.
    for (int stripe = 0; stripe < kStripes; ++stripe)
        site.At({reach.x * ((2 * stripe + 1.0f) / kStripes - 1), 0})
            .Floor({reach.x / kStripes, reach.y}, Layer::Stripe, turf.Times(stripe % 2 ? 1 : 1.1f));
    const float circle = reach.y * 0.27f;
    site.Border(Rounded(reach), kLine, Layer::Line, kWhite);
    site.Border(Rounded({circle, circle}, circle, 6), kLine, Layer::Line, kWhite);
    site.Stroke({0, -reach.y}, {0, reach.y}, kLine, Layer::Line, kWhite);
    for (const float side : {-1, 1})
    {
        for (const Spot box : {reach * Spot(0.15f, 0.58f), reach * Spot(0.055f, 0.28f)})
            site.At({side * (reach.x - box.x), 0}).Border(Rounded(box), kLine, Layer::Line, kWhite);
        // The quarter turn points the goal's +z away from the pitch, so its cords slope outwards
        // at both ends.
        PracticeGoal(site.At({side * reach.x, 0}, side * 90), 1 + reach.y * 0.11f);
    }
    People(site, reach * 0.7f, static_cast<int>(reach.x / 2.4f), true);
}

void Floodlights(Site site, Spot reach)
{
    constexpr float kHeight = 12;
    // Without a radius, Rounded returns just the four corners.
    for (const Spot corner : Rounded({reach.x * 0.6f, reach.y + 2}))
    {
        // Faces +z outwards from the centre. The lamps and the pool of light, placed at negative
        // z, thus end up on the inner side at all four masts.
        const Site mast = site.At(corner, glm::degrees(std::atan2(corner.x, corner.y)));
        mast.Rod({0, 0, 0}, {0, kHeight, 0}, 0.35f, kConcrete);
        mast.Box({1.5f, 0.25f}, kHeight - 0.2f, kHeight + 1.4f, kConcrete);
        mast.At({0, -0.2f}).Box({1.3f, 0.2f}, kHeight, kHeight + 1.2f, kLamp);
        mast.At({0, -reach.y * 0.7f}).Pool(reach.y * 0.8f, 0.14f);
    }
}

void Drill(Site site)
{
    for (int i = 0; i < 10; ++i)
        site.At({-6 + 3 * (i / 2) + 1.5f * (i % 2), 3 * (i % 2)})
            .Put(Turned({{0, 1}, {0.4f, 0.1f}}, 5), i % 2 ? kOrange : kYellow);
    for (int i = 0; i < 4; ++i)
        site.At({-2 + 1.4f * i, -3}).Stand(space::Box({-0.45f, 0, -0.08f}, {0.45f, 2.1f, 0.08f}), kYellow);
    People(site.At({0, 1}), {7, 1}, 3, true);
}

void RunningTrack(Site site, Spot reach)
{
    constexpr int kLanes = 4;
    // A radius as large as reach.y makes the ends half circles, so reach.x must be no smaller than
    // reach.y.
    site.Floor(reach, Layer::Court, {Rgb(0xCB5F45)}, reach.y);
    // Four lanes need five lines, from 0.3 to 4.3 inside the edge. The turf starts at the same
    // 4.3, so changing the lanes means changing it too.
    for (int lane = 0; lane <= kLanes; ++lane)
    {
        const Spot inside = reach - (0.3f + 1.0f * lane);
        site.Border(Rounded(inside, inside.y, 8), 0.12f, Layer::Line, kWhite);
    }
    site.Floor(reach - 4.3f, Layer::Stripe, kTurf, reach.y - 4.3f);
    // 2.3 is the middle between the outermost and the innermost line, and the length is that of
    // the straight, so nobody stands in a bend.
    People(site.At({0, 2.3f - reach.y}), {reach.x - reach.y, 1.4f}, 4, true);
}

void SwimmingPool(Site site, Spot reach)
{
    site.Floor(reach + 1.6f, Layer::Court, kWhite, 1);
    site.Floor(reach, Layer::Stripe, kWater);
    // Stops short of the far edge, so that no line falls on it: with reach.y 3.2 the lines are at
    // -1.6, 0 and 1.6.
    for (float z = 1.6f - reach.y; z < reach.y - 0.5f; z += 1.6f)
    {
        site.Stroke({-reach.x, z}, {reach.x, z}, 0.14f, Layer::Line, kWhite);
        site.At({-reach.x - 0.5f, z - 0.8f}).Box({0.35f, 0.3f}, 0, 0.7f, kClub);
    }
}

void Court(Site site, Spot reach)
{
    site.Floor(reach + 1.2f, Layer::Court, {Rgb(0x3C8A78)}, 0.6f);
    site.Floor(reach, Layer::Stripe, {Rgb(0x4580C4)});
    site.Border(Rounded(reach), 0.16f, Layer::Line, kWhite);
    site.Border(Rounded(reach * Spot(0.55f, 0.75f)), 0.14f, Layer::Line, kWhite);
    site.Box({0.05f, reach.y + 0.4f}, 0.3f, 1.1f, kWhite);
    for (const float side : {-1, 1})
        People(site.At({side * reach.x * 0.7f, 0}), {0.5f, 1.5f}, 1, true);
}

void OutdoorGym(Site site)
{
    site.Floor({6, 4}, Layer::Court, {Rgb(0xCB5F45)}, 1.5f);
    for (int frame = 0; frame < 3; ++frame)
    {
        const float x = -4.5f + 3.2f * frame, height = 3 - 0.5f * frame;
        site.Rod({x, height, 2}, {x + 2.4f, height, 2}, 0.16f, kWhite);
        for (const float post : {x, x + 2.4f})
            site.Rod({post, 0, 2}, {post, height + 0.2f, 2}, 0.26f, kClub);
        site.At({x + 1, -2}).Box({0.5f, 1.1f}, 0, 0.6f, kDark);
    }
    People(site, {4, 0.4f}, 2, true);
}

void SmallStand(Site site, float reach)
{
    // Rows 1 deep rise towards +z to 0.7, 1.4, 2.1 and 2.8. Each starts at the ground, so no gap
    // shows beneath it.
    for (int row = 0; row < 4; ++row)
        site.At({0, row - 1.5f}).Box({reach, 0.5f}, 0, 0.7f * (row + 1), kClub.Times(row % 2 ? 0.82f : 1));
    site.At({0, 2.1f}).Box({reach, 0.12f}, 0, 5, kConcrete);
    site.Put(space::Box({-reach - 0.4f, 0, -2}, {reach + 0.4f, 0.22f, 2}), kWhite,
             {{0, 5.3f, 0.4f}, space::Turned(0, 9)});
    // One box as high as the back wall throws a single shadow for rows, wall and roof, whose
    // separate ones would darken each other where they overlap.
    site.Shade(space::Box({-reach, 0, -2}, {reach, 5, 2}));
}
}
