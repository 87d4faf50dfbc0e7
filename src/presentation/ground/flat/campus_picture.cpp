/*
 * Composes the flat pictures of the training ground and of the single centres, as a run of calls
 * on a Diorama. Levels are turned into counts and sizes of pitches, storeys, cars and stalls.
 * Nothing sorts by depth, so the order of the calls matters: both draw methods work roughly from
 * the back edge forwards and put the crane over everything at the end. DrawCentre leaves the cars
 * and the emblem to two helpers.
 */
#include "presentation/ground/ground_picture.h"

#include <algorithm>

namespace
{
constexpr Ink kSignalRed = engine::Rgb(0xE5484D), kCinder = engine::Rgb(0xC4583F);

/// So many cars, side by side.
void DrawCarPark(Diorama& scene, Diorama::Spot corner, int cars)
{
    constexpr Ink kPaints[] = {kPaper, kSignalRed, Diorama::kGlass, kCharcoal};
    // A car takes 4 units and the other 2 even out the margins: for one car the paving is 6 wide
    // and the body spans 1.8 to 4.2.
    scene.Floor(corner, corner + Diorama::Spot(4 * cars + 2, 8), Diorama::kPaving);
    // Higher numbers stand nearer the viewer, so counting upwards lets a car cover the one behind
    // it.
    for (int car = 0; car < cars; ++car)
    {
        const Diorama::Point at{corner + Diorama::Spot(4 * car + 1.8f, 1.5f), 0};
        scene.Box(at, at + Diorama::Point(2.4f, 5, 1.3f), kPaints[car % 4]);
        scene.Box(at + Diorama::Point(0.2f, 1.2f, 1.3f), at + Diorama::Point(2.2f, 3.6f, 2.1f),
                  Shaded(Diorama::kGlass, 0.4f));
    }
}

/// What tells a centre from the others: on its roof, and on the land in front.
void DrawEmblem(Diorama& scene, ConstructionType centre, Diorama::Point roof, int stage, Ink colour)
{
    // The spot drops the height of the roof, so Floor has to be given roof.z again.
    const Diorama::Spot above = roof, front{20, 15};
    if (centre == ConstructionType::medical)
    {
        // Two bars of 9 by 3, laid crosswise.
        scene.Floor(above - Diorama::Spot(4.5f, 1.5f), above + Diorama::Spot(4.5f, 1.5f), kSignalRed, roof.z);
        scene.Floor(above - Diorama::Spot(1.5f, 4.5f), above + Diorama::Spot(1.5f, 4.5f), kSignalRed, roof.z);
        scene.Floor(front - Diorama::Spot(4 + stage, 6), front + Diorama::Spot(4 + stage, 6), Diorama::kConcrete);
        // Smaller by 1.5 on every side, which leaves the concrete showing as a rim.
        scene.Floor(front - Diorama::Spot(2.5f + stage, 4.5f), front + Diorama::Spot(2.5f + stage, 4.5f),
                    engine::Rgb(0x3FB6E8));
    }
    else if (centre == ConstructionType::fitness)
        for (int lane = 0; lane <= 3; ++lane)
        {
            // Rings come from ever smaller discs laid on each other. A white edge of 0.25 stays
            // visible, then 1.15 of cinder up to the next lane, and the fourth disc fills the
            // middle with green.
            const Diorama::Spot radii = Diorama::Spot(12 + stage, 10) - 1.4f * lane;
            scene.Disc(front, radii, kPaper);
            scene.Disc(front, radii - 0.25f, lane < 3 ? kCinder : engine::Rgb(0x3FA565));
        }
    else if (centre == ConstructionType::scouting)
    {
        const Diorama::Point dish = roof + Diorama::Point(0, 0, 4 + stage / 2.0f);
        scene.Line(roof, dish, 0.7f, Diorama::kPaving);
        scene.Dot(dish, 2 + stage / 3.0f, kPaper);
        scene.Dot(dish + Diorama::Point(0, 0.4f, 0.3f), 1.4f + stage / 3.0f, Diorama::kConcrete);
        scene.Pitch(front, {13, 8});
    }
    else
        for (int stall = 0; stall < stage; ++stall)
        {
            // Three stalls to a row: stall 3 starts the second row, at x 4 and y 17.
            const Diorama::Point at{4 + 11 * (stall % 3), 6 + 11 * (stall / 3), 0};
            scene.Box(at, at + Diorama::Point(6, 4, 3.5f), Diorama::kConcrete);
            // Seven stripes, so that both outer ones have the club's colour.
            for (int stripe = 0; stripe < 7; ++stripe)
                scene.Box(at + Diorama::Point(stripe - 0.5f, -0.5f, 3.5f),
                          at + Diorama::Point(stripe + 0.5f, 5.5f, 4.1f), stripe % 2 ? kPaper : colour);
        }
}
}

/// The first team has the back of the plot and the academy the front. Each level adds a pitch or a storey.
void GroundPicture::DrawTrainingGround(engine::Easel& easel, int training, int academy, Ink colour, bool hasCrane)
{
    Diorama scene(easel, {62, 42});
    scene.Floor({-62, 6}, {62, 11}, Diorama::kPaving);
    for (float x = -56; x < 60; x += 14)
        scene.Tree({x, -39});
    // Odd levels add a pitch and even ones a storey: level 3 has two pitches and two storeys,
    // level 4 two and three.
    for (int pitch = 0; pitch < (training + 1) / 2; ++pitch)
        scene.Pitch({-15 + 29 * pitch, -8}, {12.5f, 9});
    scene.Building({-57, -8.0f - 4 * training}, {-36, 2}, 1 + training / 2, colour);
    if (training >= 4)
        scene.Building({-26, -35}, {-26.0f + 12 * (training - 2), -23}, 1, colour);
    // The masts stand midway between pitches, at x -0.5 and 28.5; level 6 adds one beyond the last
    // pitch, at 57.5.
    for (int light = 0; light < training - 1; light += 2)
        scene.Floodlight({-0.5f + 14.5f * light, -19}, 17);

    for (int pitch = 0; pitch < (academy + 1) / 2; ++pitch)
        scene.Pitch({-10 + 26 * pitch, 26}, {10, 7});
    // Level 0 has no academy house, while the first team's house above is there even at level 0.
    if (academy > 0)
        scene.Building({-55, 18}, {-43.0f + 2.5f * academy, 31}, 1 + academy / 2, engine::Rgb(0xFFB547));
    for (float x = -20; x < 60; x += 19)
        scene.Tree({x, 39});
    if (hasCrane)
        scene.Crane({56, -28}, 36);
}

/// Club facilities grow by a stage with every five levels.
void GroundPicture::DrawCentre(engine::Easel& easel, ConstructionType centre, int level, Ink colour, bool hasCrane)
{
    // Rounds up for the facilities: levels 1 to 5 give stage 1, level 6 gives stage 2 and level 30
    // gives stage 6. The clamp keeps the sizes below within the plot.
    const int stage = std::clamp(centre == ConstructionType::facilities ? (level + 4) / 5 : level, 0, 6);
    Diorama scene(easel, {42, 30});
    scene.Floor({-42, -3}, {42, 2}, Diorama::kPaving);
    for (float x = -38; x < 40; x += 15)
        scene.Tree({x, -27});
    const Diorama::Spot from{-32, -21}, to{-18 + 3 * stage, -6};
    const float height = scene.Building(from, to, 1 + stage / 2, colour);
    // The annex begins where the main house ends and stays lower: at stage 6 it has two storeys
    // beside four.
    if (stage >= 3)
        scene.Building({to.x, -19}, {to.x + 4.5f * stage, -8}, (stage - 1) / 2, colour);
    DrawCarPark(scene, {-36, 2}, 1 + stage);
    DrawEmblem(scene, centre, {(from + to) / 2.0f, height}, stage, colour);
    for (const Diorama::Spot at : {Diorama::Spot(-34, 22), {-22, 25}, {-10, 21}})
        scene.Tree(at);
    if (hasCrane)
        scene.Crane({36, -16}, 30);
}
