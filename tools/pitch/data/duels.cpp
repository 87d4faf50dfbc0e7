// Headers, the chest, tackles and the stumble.
#include "tools/pitch/data/repertoire.h"

#include <fmt/format.h>

namespace repertoire
{
namespace
{
// A key: frame; hips, pelvis, chest, head; left and right foot; left and right arm.
// clang-format off

/// He gathers himself, rises with his back arched, snaps forward through the ball and lands on both feet.
Skill Header()
{
    // The hips carry the jump: down to 0.82 at frame 2, up to 1.41 at 11, and down to 0.8 at 22 as
    // the knees take the landing. The snap is in the chest, which goes from -22 at 9 through 4 at
    // 11 to 24 at 14, so these three keys belong together.
    const std::vector<Key> keys = {
        {0,  {{0, 0.9f, 0},    {10},  {5},   {-28}, {-0.11f, 0.1f, 0.2f, {20}},   {0.11f, 0.1f, -0.15f, {50}},   {-15, 14, 60}, {-5, 14, 60}}},
        {2,  {{0, 0.82f, 0},   {18},  {8},   {-42}, {-0.12f, 0, 0.34f},           {0.12f, 0, 0.26f},             {-45, 18, 35}, {-45, 18, 35}}},
        {5,  {{0, 1.02f, 0},   {2},   {-4},  {-26}, Stays(50),                    Stays(50),                     {45, 35, 70},  {45, 35, 70}}},
        {9,  {{0, 1.37f, 0.04f}, {-6}, {-22}, {-10}, {-0.13f, 0.56f, -0.3f, {95}}, {0.13f, 0.62f, -0.38f, {105}}, {55, 55, 75},  {55, 55, 75}}},
        {11, {{0, 1.41f, 0},   {4},   {4},   {6},   {-0.13f, 0.54f, -0.12f, {75}}, {0.13f, 0.62f, -0.25f, {90}}, {10, 55, 85},  {10, 55, 85}}},
        {14, {{0, 1.33f, -0.04f}, {10}, {24}, {10}, {-0.14f, 0.42f, 0.2f, {35}},  {0.14f, 0.46f, 0.08f, {45}},   {-25, 42, 70}, {-25, 42, 70}}},
        {19, {{0, 0.98f, 0},   {8},   {10},  {-10}, {-0.16f, 0, 0.2f, {30}},      {0.16f, 0, 0.12f, {30}},       {5, 35, 45},   {5, 35, 45}}},
        {22, {{0, 0.8f, -0.03f}, {22}, {12}, {-26}, Stays(),                      Stays(),                       {25, 25, 50},  {25, 25, 50}}},
        {27, {{0, 0.92f, 0},   {8},   {4},   {-8},  Stays(10),                    Stays(15),                     {5, 14, 50},   {5, 14, 50}}},
    };
    // The 11 after the movement is the frame of the key with the highest hips, and the point
    // beside it is given for that pose. If that key moves, both have to follow. The speed falls
    // from 2.6 to 0.3 along the way, so he has nearly stopped by the end.
    return {"header", AnimState::HEADER, {0, 0}, {27, keys, {{0, 2.6f}, {5, 2}, {11, 1.3f}, {19, 0.8f}, {23, 0.3f}}}, 11, {0, 2.23f, 0.26f}};
}

/// He leans back with his arms wide, takes the pace off it, and is over the ball as it drops.
Skill ChestControl()
{
    // The chest is furthest back, at -24, in the key at 7, while the head tips forward to 38 to
    // follow the ball down. The last two keys bring the left foot off the ground and ahead, so the
    // pose ends in a step and isn't symmetrical.
    const std::vector<Key> keys = {
        {0,  {{0, 0.93f, 0},     {6},  {2},   {-22}, {-0.13f, 0, 0.02f},           {0.13f, 0.05f, 0.1f, {15}},   {0, 18, 60},   {10, 18, 60}}},
        {4,  {{0, 0.95f, 0.04f}, {-4}, {-14}, {0},   Stays(15),                    {0.14f, 0, 0.3f},             {5, 42, 70},   {5, 42, 70}}},
        {7,  {{0, 0.94f, 0.08f}, {-8}, {-24}, {38},  Stays(30),                    Stays(),                      {-12, 55, 80}, {-12, 55, 80}}},
        {12, {{0, 0.9f, 0},      {4},  {4},   {32},  {-0.13f, 0.1f, -0.05f, {45}}, Stays(5),                     {18, 34, 70},  {12, 34, 70}}},
        {17, {{0, 0.92f, 0},     {12}, {8},   {14},  {-0.1f, 0, 0.3f},             Stays(30),                    {-20, 14, 65}, {22, 14, 75}}},
    };
    // He hardly moves, at 0.3, until frame 8, just past the key at 7 that the contact values refer
    // to. Only then does the speed rise, to 2.2 at the last key.
    return {"chest, right", AnimState::CONTROL, {0, AnimDB::CONTROL_P1::SPEED_RUN, AnimDB::CONTROL_P2::HEIGHT_CHEST},
            {17, keys, {{0, 0.3f}, {8, 0.3f}, {12, 1}, {17, 2.2f}}}, 7, {0, 1.46f, 0.14f}};
}

/// He turns to the ball and jabs a foot at it.
Skill StandingTackle(int sector)
{
    // The frame by which the turn is complete. Sectors 0 to 2 get the minimum of 5, as 90 / 22 is
    // only 4.1, and sector 4 gets 180 / 22 = 8.2. It has to stay below 9, where the foot is out,
    // and below 13, the next point of the path.
    const float turn = 45.0f * sector, turned = std::max(5.0f, turn / 22);
    const std::vector<Key> keys = {
        {0,  {{0, 0.89f, 0},         {14},     {8},     {-10}, {-0.18f, 0.05f, 0.1f, {15}}, {0.18f, 0, 0.05f, {10}},      {14, 20, 55},  {14, 20, 55}}},
        {5,  {{-0.04f, 0.82f, 0},    {14, 10}, {8},     {5},   {-0.16f, 0, 0.16f},          {0.16f, 0.12f, -0.05f, {40}}, {0, 35, 50},   {10, 30, 50}}},
        {9,  {{0, 0.68f, 0.05f},     {-4, -24}, {22, 20}, {10}, Stays(20),                  {0.08f, 0.03f, 0.74f, {-5, 40}}, {35, 45, 40}, {-40, 40, 30}}},
        {13, {{0, 0.72f, 0.12f},     {10, -16}, {16, 14}, {0},  Stays(35),                  {0.1f, 0, 0.6f, {0, 25}},     {25, 35, 50},  {-20, 35, 40}}},
        {21, {{0, 0.89f, 0},         {14},     {8},     {-16}, {-0.2f, 0, 0.05f, {10}},     Stays(5),                     {14, 20, 55},  {14, 20, 55}}},
    };
    // The path starts at half the turn and reaches all of it at `turned`, with a burst of speed to
    // 1.6. The point for frame 9 has the same 0.08 to the side as the right foot in that key, and
    // lies 0.16 ahead of it, so the two should be changed together.
    return {fmt::format("tackle {:+}", turn), AnimState::TACKLE, {sector, AnimDB::TACKLE_P1::STAND},
            {21, keys, {{0, 1.2f, turn / 2}, {turned, 1.6f, turn, turn}, {13, 0.9f, turn, turn}, {21, 1, turn, turn}}}, 9, {0.08f, 0.125f, 0.9f}};
}

/// On the spot: it is the speed of his run that carries him.
Skill Slide()
{
    // The hips drop from 0.88 to 0.19 in eight frames. The keys at 8 and 19 are nearly alike,
    // which keeps him down and stretched out for eleven frames before he gets up over the last
    // seventeen.
    const std::vector<Key> keys = {
        {0,  {{0, 0.88f, 0},  {6},            {5},          {0},   {-0.1f, 0, 0.1f, {10}},          {0.1f, 0.25f, 0.1f, {40}},     {10, 15, 70},  {-10, 15, 70}}},
        {4,  {{0, 0.52f, 0},  {-28, 0, -10},  {14},         {18},  {-0.14f, 0.02f, 0.05f, {60}},    {0.1f, 0.12f, 0.72f, {0}},     {-35, 35, 30}, {40, 40, 45}}},
        {8,  {{0, 0.19f, 0},  {-52, 0, -24},  {22, 0, 10},  {28},  {0.08f, 0.03f, 0.3f, {40, -50, -50}}, {0.1f, 0.1f, 0.9f, {-30}}, {-58, 30, 20}, {75, 45, 40}}},
        {19, {{0, 0.17f, 0},  {-46, 0, -22},  {24, 0, 10},  {22},  {0.08f, 0.03f, 0.3f, {40, -50, -50}}, {0.1f, 0.08f, 0.88f, {-30}}, {-55, 28, 25}, {55, 35, 50}}},
        {27, {{0, 0.48f, 0},  {24, 0, -8},    {22},         {-20}, {-0.14f, 0, -0.22f, {65}},       {0.16f, 0, 0.42f},             {25, 25, 20},  {45, 15, 60}}},
        {36, {{0, 0.9f, 0},   {12},           {6},          {-12}, {-0.14f, 0, -0.08f, {25}},       {0.15f, 0, 0.26f},             {5, 16, 45},   {10, 16, 45}}},
    };
    // No path is given here, unlike in the other skills of this group. Frame 8 is the first key
    // with the right leg at full stretch, its foot at 0.9 ahead, and the point lies 0.15 beyond
    // it.
    return {"slide", AnimState::TACKLE, {0, AnimDB::TACKLE_P1::SLIDE}, {36, keys}, 8, {0.1f, 0.125f, 1.05f}};
}

// He trips, pitches forward and catches himself without going down. The pelvis tips from 12 to 52
// at frame 8 and back to 12, while the head bends the other way, to -45 at the same key, so that
// he keeps looking ahead. The hips never sink below 0.74.
Skill Stumble()
{
    const std::vector<Key> keys = {
        {0,  {{0, 0.9f, 0},   {12},       {6},       {-10}, {-0.1f, 0, 0.25f},             {0.1f, 0.25f, -0.4f, {90}},   {-20, 14, 70}, {25, 14, 80}}},
        {5,  {{0, 0.82f, 0},  {42, 0, 8}, {16},      {-35}, Stays(55),                     {0.16f, 0.12f, 0.2f, {30}},   {75, 45, 25},  {-35, 55, 20}}},
        {8,  {{0, 0.74f, 0},  {52, 0, 4}, {14},      {-45}, {-0.12f, 0.22f, -0.5f, {95}},  {0.16f, 0, 0.34f},            {85, 25, 20},  {50, 50, 25}}},
        {14, {{0, 0.8f, 0},   {36, 0, -6}, {12},     {-35}, {-0.16f, 0, 0.36f},            Stays(50),                    {-15, 50, 30}, {65, 30, 35}}},
        {24, {{0, 0.91f, 0},  {12},       {6},       {-12}, Stays(25),                     {0.13f, 0, 0.2f},             {10, 16, 55},  {0, 16, 55}}},
    };
    // The speed drops from 4 to 0.6 as he recovers. There is no ball in this one, so it ends
    // without the frame and point that the others give.
    return {"stumble", AnimState::FALL, {AnimDB::FALL_P0::TYPE_STUMBLE}, {24, keys, {{0, 4}, {14, 2.4f}, {24, 0.6f}}}};
}
// clang-format on
}

void AddDuels(Skills& skills)
{
    // Kept in a variable because it is added twice, as it is and mirrored. The mirrored one takes
    // over the same parameters, so the two differ only in name and side.
    const Skill chest = ChestControl();
    skills.insert(skills.end(), {Header(), chest, Mirrored(chest, "chest, left", chest.params), Slide(), Stumble()});
    for (int sector = 0; sector <= 4; ++sector)
    {
        // A copy rather than a reference, so that it doesn't depend on where `skills` keeps its
        // elements while more are added.
        const Skill tackle = skills.emplace_back(StandingTackle(sector));
        // Sectors 1 to 3 are mirrored to 7, 6 and 5. Straight ahead would become 8, which is no
        // sector, and 4, straight behind, would become itself.
        if (sector % 4 != 0)
            skills.push_back(
                Mirrored(tackle, fmt::format("tackle {}", -45 * sector), {8 - sector, AnimDB::TACKLE_P1::STAND}));
    }
}
}
