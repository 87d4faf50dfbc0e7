// The goalkeeper's dives to either side, near and at full stretch, his saves straight on, and the ball rolled out.
#include "tools/pitch/data/repertoire.h"

#include <fmt/format.h>

namespace repertoire
{
namespace
{
using Side = AnimDB::GK_DIVE_P0;
using Outcome = AnimDB::GK_DIVE_P2;

// Indexed by the height, 0 to 2, that also goes into the skill's parameters, so kFlights and
// meeting must keep the same order.
constexpr const char* kHeights[] = {"low", "mid", "high"};
// A save ends in one of these two: kHugging after a catch, kGloves after a parry.
constexpr Arm kGloves{28, 26, 62, -12}, kHugging{35, 4, 115, 38};

const Stance kSet{{0, 0.82f, -0.08f},         {24},    {10},   {-30}, {-0.3f, 0, 0.12f, {12, -14}},
                  {0.3f, 0, 0.12f, {12, 14}}, kGloves, kGloves};

/// Stretched out to his right, so many degrees from upright. The upper knee is drawn up.
Stance Flying(float height, float roll, float tuck, Arm arms)
{
    const glm::vec3 hips(0, height, 0);
    const Turn pelvis{6, 0, roll};
    // Offsets are given as if he stood upright and are turned with the pelvis about the hips, so
    // both legs follow the roll. The floor of 0.03 keeps a foot out of the grass when the hips are
    // as low as 0.19.
    const auto trailing = [&](glm::vec3 offset) {
        const glm::vec3 at = hips + pelvis.Rotation() * offset;
        return Foot{at.x, std::max(at.y, 0.03f), at.z, {50, 0, roll}};
    };
    // Tuck draws both feet in by 0.3 for each unit: at 0.9 the left one is 0.53 below the hips and
    // the right one 0.70, before the roll is applied.
    return {hips,
            pelvis,
            {4, 0, 6},
            {-12, 0, -14},
            trailing({-0.17f, -0.8f + 0.3f * tuck, 0.12f}),
            trailing({0.07f, -0.97f + 0.3f * tuck, 0.04f}),
            arms,
            arms};
}

// A key: frame; hips, pelvis, chest, head; left and right foot; left and right arm.
// clang-format off

/// A step, a push off the near leg, full stretch, down on his side, and up again over one knee.
Skill Dive(int height, bool isFar, int outcome)
{
    struct Flight { float hips, roll; };
    // The lower the ball, the flatter he lies: a low one is met with the hips at 0.27 and 84
    // degrees of roll, a high one at 1.22 and 38.
    constexpr Flight kFlights[] = {{0.27f, 84}, {0.74f, 66}, {1.22f, 38}};
    const auto [hips, roll] = kFlights[height];
    const bool holds = outcome == Outcome::OUTCOME_CATCH;
    const int contact = isFar ? 10 : 7;
    // The fall takes longer from higher up: a near low dive meets the ball at frame 7 and lands at
    // 10, a far high one at 10 and 19. The keys for getting up count from the landing.
    const float c = contact, down = c + 3 + 3 * height, speed = isFar ? 5.2f : 1.6f;
    const Arm reaching{158, -8, 12}, lying = holds ? Arm{75, -5, 85, 25} : Arm{115, 4, 40};
    // With the ball held, both arms stay round it while he gets up. After a parry the right arm,
    // the one on the side he lies on, pushes him off the ground.
    const Arm pushing = holds ? kHugging : Arm{25, 35, 15}, risen = holds ? kHugging : kGloves;
    const std::vector<Key> keys = {
        {0,         kSet},
        {c * 0.4f,  {{0.06f, 0.6f + 0.08f * height, 0}, {16, 0, roll * 0.4f}, {8, 0, 8}, {-22, 0, -12},
                     {-0.44f, 0.03f, 0.08f, {35, -10, 20}}, Stays(15), {80, 5, 70}, {60, 35, 55}}},
        {c,         Flying(hips, roll, 0, reaching)},
        {down,      Flying(0.2f, 86, 0.35f, holds ? lying : Arm{140, 0, 25})},
        {down + 7,  Flying(0.19f, 80, 0.9f, lying)},
        {down + 15, {{0, 0.42f, -0.05f}, {30, 0, 34}, {14, 0, 4}, {-24, 0, -14},
                     {-0.34f, 0, 0.24f, {0, -20}}, {-0.02f, 0.02f, -0.42f, {95, 10}}, holds ? kHugging : Arm{40, 15, 60}, pushing}},
        {down + 21, {{-0.04f, 0.68f, -0.05f}, {32, 0, 6}, {12}, {-30}, Stays(), {0.2f, 0, -0.16f, {45, 10}}, risen, risen}},
        {down + 27, {{0, 0.9f, -0.03f}, {12}, {6}, {-14}, Stays(), {0.22f, 0, 0.1f, {5, 12}}, risen, risen}},
    };
    // The length must equal the frame of the last key, 27 after the landing. Heading 90 is to his
    // right. The speed peaks halfway to contact and is gone five frames after the landing, which
    // carries a far low dive about 1.8 m and a near one about 0.44 m. No ball position is given,
    // because for this state it is worked out from the hands.
    return {fmt::format("{} {} {}", holds ? "catch" : "dive", kHeights[height], isFar ? "far" : "near"), AnimState::GKDIVE,
            {Side::DIR_RIGHT, height, outcome},
            {static_cast<int>(down) + 27, keys, {{0, speed * 0.15f, 90}, {c * 0.5f, speed, 90}, {c, speed * 0.8f, 90}, {down, speed * 0.45f, 90}, {down + 5, 0, 90}}},
            contact};
}

/// Down behind it, body behind it, or up on his toes and off the ground.
Skill StraightSave(int height, int outcome)
{
    const bool holds = outcome == Outcome::OUTCOME_CATCH;
    const Arm scoop{88, -6, 16}, front{58, -8, 62}, above{160, -7, 14}, after = holds ? kHugging : kGloves;
    const Stance meeting[] = {
        {{0, 0.5f, -0.14f},  {46}, {22}, {-45}, Stays(10), {0.2f, 0, -0.3f, {70, 25}}, scoop, scoop},
        {{0, 0.88f, -0.06f}, {12}, {6},  {-14}, Stays(20), Stays(20), front, front},
        {{0, 1.2f, 0},       {2},  {-4}, {-28}, {-0.14f, 0.5f, 0.22f, {45}}, {0.14f, 0.2f, 0, {60}}, above, above},
    };
    // The high save needs three more frames, for the crouch before the jump.
    const int contact = height == 2 ? 9 : 6;
    const float c = contact;
    std::vector<Key> keys = {{0, kSet}, {c, meeting[height]}};
    // Keys must stay sorted by frame, so the crouch at 3 goes between the ready stance at 0 and
    // the contact at 9.
    if (height == 2)
        keys.insert(keys.begin() + 1, {3, {{0, 0.74f, -0.08f}, {26}, {8}, {-48}, Stays(), Stays(), {10, 20, 70}, {10, 20, 70}}});
    // After a low save the right foot stays where it was at contact, and he rises over it. After
    // the others both feet return to the ready stance, since a jump leaves no spot on the ground
    // to hold on to.
    keys.push_back({c + 8,  {{0, height ? 0.8f : 0.54f, -0.1f}, {28}, {16}, {-20}, kSet.left, height ? kSet.right : Stays(70), after, after}});
    keys.push_back({c + 20, {{0, 0.9f, -0.03f}, {12}, {6}, {-14}, Stays(5), kSet.right, after, after}});
    return {fmt::format("{} {} ahead", holds ? "catch" : "save", kHeights[height]), AnimState::GKDIVE, {Side::DIR_CENTRAL, height, outcome}, {contact + 20, keys}, contact};
}

Skill RollOut()
{
    // The right foot holds its spot from the start until frame 32, while the left steps forward
    // and is down at 27, the frame of release. The right arm is furthest back at 20 and swings
    // through from there.
    const std::vector<Key> keys = {
        {0,  {{0, 0.9f, 0},   {12},      {6},       {-14}, {-0.16f, 0, 0.14f},          {0.16f, 0, 0.12f}, kHugging, kHugging}},
        {12, {{0, 0.93f, 0},  {6},       {2},       {-8},  Stays(),                     Stays(),           kHugging, kHugging}},
        {20, {{0, 0.84f, 0},  {22, 16},  {10, 20},  {-28, -25}, {-0.14f, 0.08f, 0.34f}, Stays(15),         {45, 25, 40}, {-50, 14, 20}}},
        {27, {{0, 0.64f, 0},  {42, -6},  {18, -8},  {-48}, {-0.14f, 0, 0.44f},          Stays(60),         {-10, 40, 40}, {88, 4, 8}}},
        {32, {{0, 0.74f, 0},  {30, -12}, {12, -12}, {-36}, Stays(),                     Stays(65),         {-25, 30, 40}, {118, 4, 14}}},
        {42, {{0, 0.93f, 0},  {8},       {4},       {-10}, Stays(),                     {0.14f, 0, 0.05f}, {0, 12, 35},  {12, 12, 40}}},
    };
    return {"roll out", AnimState::GKTHROW, {AnimDB::GK_THROW_P0::TYPE_ROLL}, {42, keys, {{12, 0}, {20, 1.3f}, {27, 1}, {36, 0.3f}, {42, 0}}}, 27};
}
// clang-format on
}

void AddGoalkeeping(Skills& skills)
{
    // Two outcomes at three heights, each with one straight save and four dives, make 30 skills;
    // the roll-out is the last.
    for (int outcome : {Outcome::OUTCOME_PARRY, Outcome::OUTCOME_CATCH})
        for (int height = 0; height < 3; ++height)
        {
            skills.push_back(StraightSave(height, outcome));
            for (bool isFar : {false, true})
            {
                Skill dive = Dive(height, isFar, outcome);
                // The mirrored copy is made before the name changes below; otherwise it would be
                // called "right, left". Only the side differs in its parameters.
                skills.push_back(Mirrored(dive, dive.name + ", left", {Side::DIR_LEFT, height, outcome}));
                dive.name += ", right";
                skills.push_back(dive);
            }
        }
    skills.push_back(RollOut());
}
}
