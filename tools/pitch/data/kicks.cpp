// Everything done with a foot: shots, crosses, volleys, passes and the touches of a dribble. All are one swing: a last
// stride, the standing foot planted beside the ball, backlift, contact, follow-through.
#include "tools/pitch/data/repertoire.h"

#include <fmt/format.h>

namespace repertoire
{
namespace
{
constexpr float kOnGrass = 0.125f;

struct Swing
{
    float approach;             // metres a second
    float power;                // 0 for a touch, 1 for all he has
    float turn = 0;             // degrees, before he strikes
    float open = 0;             // how far the foot is turned out: 75 for a side-foot
    float leanBack = 0;         // to get under the ball
    float height = kOnGrass;    // of the ball's centre
    int before = 9, after = 11; // frames
    float exit = 0.8f;          // the speed at which he comes out of it
};

/// A turn costs time and nearly all his speed. After contact he may go only half a metre, or the engine would take the
/// ball for out of reach.
std::vector<Pace> PathOf(const Swing& swing, float contact)
{
    const float turn = swing.turn, sharpness = std::abs(turn) / 180;
    const float atBall = std::min(swing.approach * 0.72f, 4.0f) * (1 - 0.9f * sharpness),
                heading = turn * 0.45f * (1 - sharpness);
    std::vector<Pace> path = {
        {0, swing.approach}, {contact - 2, atBall * 1.08f, heading, turn * 0.94f}, {contact, atBall, heading, turn}};
    path.push_back({contact + std::min(4, swing.after), swing.exit, turn, turn});
    return path;
}

Skill Kick(std::string name, AnimState state, std::array<int, 4> params, const Swing& swing)
{
    const int contact = swing.before + static_cast<int>(std::abs(swing.turn) / 36);
    const float c = contact, p = swing.power, back = swing.leanBack, open = swing.open, stride = swing.approach / 6;
    const float raised = swing.height - kOnGrass,
                over = 22 * raised; // he leans away from a high ball to get his leg up
    const glm::vec3 ball(0.12f + 0.1f * raised, swing.height, 0.46f + 0.44f * raised);
    const Foot atBall{ball.x + 0.01f + open / 1000,
                      0.04f + 0.98f * raised,
                      ball.z - 0.12f + 0.06f * raised,
                      {58 * (1 - open / 85) - back - 55 * raised, open + 8}};
    const auto out = [p](float swingBy, float by) { return Arm{swingBy * p, 18 + by * p, 55 - 30 * p}; };

    // clang-format off
    std::vector<Key> keys = {
        {0,         {{0, 0.93f, 0},               {8},                 {5},               {5},
                     {-0.1f, 0.08f + 0.2f * stride, -0.05f, {25 + 35 * stride}}, {0.1f, 0, 0.12f, {8}},          {-5, 12, 70}, {5, 12, 70}}},
        {c * 0.27f, {{0, 0.95f, 0},              {6, 6 * p},          {3, -10 * p},      {12},
                     {-0.12f, 0.1f + 0.15f * stride, 0.3f, {15}},                 Stays(20 + 35 * stride),        out(-15, 20), out(25, 10)}},
        {c - 2.4f,  {{-0.02f, 0.92f, 0.02f},         {2 - back / 2, 24 * p, -6 * p}, {-6 * p, -14 * p}, {26},
                     Lands(0),  {0.2f, 0.12f + 0.42f * p, -0.22f - 0.36f * p, {50 + 75 * p, open / 2}},           out(25, 68), out(-30, 20)}},
        {c,         {{-0.04f, 0.925f + 0.04f * raised, 0.06f}, {-2 - back - over, 2, -9 * p - over}, {14, -16 * p, 5 * p}, {28 - over},
                     {-0.15f, 0, 0.26f - 0.14f * raised, {0, -4}},                atBall,                         out(45, 48), out(-35, 22)}},
    };
    const float tail = swing.after;
    if (swing.after > 4)
        keys.insert(keys.end(), {
        {c + tail * 0.3f,  {{-0.04f, 0.95f + 0.06f * p, 0.06f}, {-8 * p - back - over, -20 * p, -6 * p - over}, {10 + 16 * p, 34 * p}, {10},
                     Stays(15 + 30 * p), {0.06f - 0.12f * p, 0.12f + 0.6f * p + 0.4f * raised, 0.56f + 0.42f * p, {5 - 35 * p, open}}, out(75, 5), out(-45, 35)}},
        {c + tail * 0.7f,  {{0, 0.95f, 0.05f},   {3, -10 * p},        {8, 14 * p},       {0},
                     {-0.13f, 0.05f + 0.12f * p, -0.24f, {55}},                   {0.09f, 0, 0.34f, {4, open / 4}}, out(30, 5), out(-20, 15)}},
        {c + tail,         {{0, 0.95f, 0},       {6},                 {4},               {-6},
                     {-0.12f, 0.04f, -0.04f, {25}},                               Stays(0),                       {8, 12, 55}, {-8, 12, 55}}}});
    else
        keys.push_back(
        {c + tail,         {{0, 0.9f, 0},        {12},                {6, 10},           {8},
                     {-0.1f, 0.14f, -0.36f, {75}},                                {0.09f, 0, 0.36f, {4}},         {28, 14, 80}, {-32, 16, 65}}});
    // clang-format on
    return {std::move(name), state, params, {contact + swing.after, keys, PathOf(swing, c)}, contact, ball, true};
}

float DegreesOf(int sector) { return 45.0f * (sector <= 4 ? sector : sector - 8); }
std::string Describe(const char* what, int from, int sector)
{
    return fmt::format("{}, {}, {:+}", what, from == AnimDB::FROM_RUN ? "running" : "standing", DegreesOf(sector));
}

/// One kick towards a sector, with the given foot. A left-footed one is the right-footed one to the other side.
Skill WithFoot(bool isRight, const std::string& name, AnimState state, std::array<int, 4> params, int sector,
               Swing swing)
{
    swing.turn = sector == 4 ? -180 : DegreesOf(isRight ? sector : (8 - sector) % 8);
    const Skill right = Kick(name + ", right", state, params, swing);
    return isRight ? right : Mirrored(right, name + ", left", params);
}

/// Across the body is the natural way: the right foot plays to the left.
bool IsRightFooted(int sector) { return sector == 0 || sector >= 4; }

void AddShots(Skills& skills)
{
    using Type = AnimDB::KICK_P1;
    for (int sector : {0, 2, 6})
        skills.push_back(WithFoot(IsRightFooted(sector), Describe("cross", 0, sector), AnimState::KICK,
                                  {0, Type::TYPE_LOFT, IsRightFooted(sector), sector}, sector,
                                  {.approach = 4, .power = 0.85f, .open = 30, .leanBack = 10}));
    for (int foot : {AnimDB::KICK_P2::FOOT_RIGHT, AnimDB::KICK_P2::FOOT_LEFT})
    {
        for (int sector : {0, 2, 4, 6})
            for (int from : {AnimDB::FROM_STAND, AnimDB::FROM_RUN})
                skills.push_back(WithFoot(foot, Describe("shot", from, sector), AnimState::KICK,
                                          {from, from ? Type::TYPE_SHOT : Type::TYPE_HARD, foot, sector}, sector,
                                          {.approach = from ? 6.5f : 2.2f, .power = 1}));
        for (const auto& [name, height] : {std::pair("volley", 1.05f), {"half-volley", 0.6f}})
            skills.push_back(WithFoot(foot, name, AnimState::KICK, {1, Type::TYPE_VOLLEY, foot, 0}, 0,
                                      {.approach = 3, .power = 0.9f, .height = height}));
    }
}

void AddPasses(Skills& skills)
{
    constexpr std::pair<const char*, Swing> kPasses[] = {
        {"short pass", {.approach = 0, .power = 0.25f, .open = 75, .before = 8, .after = 8, .exit = 1.2f}},
        {"pass", {.approach = 0, .power = 0.5f, .open = 65, .before = 8, .after = 9, .exit = 1.1f}},
        {"long pass", {.approach = 0, .power = 0.8f, .open = 25, .leanBack = 6}},
    };
    for (int from : {AnimDB::FROM_STAND, AnimDB::FROM_RUN})
        for (int type = 0; auto [name, swing] : kPasses)
        {
            swing.approach = from ? 4.6f : 1.2f;
            for (int sector = 0; sector < 8; ++sector)
                skills.push_back(WithFoot(IsRightFooted(sector), Describe(name, from, sector), AnimState::PASS,
                                          {from, type, 0, sector}, sector, swing));
            ++type;
        }
}

/// Each with either foot, and some for a bouncing ball.
void AddTouches(Skills& skills)
{
    const auto add = [&](const char* what, int from, int to, int sector, Swing swing) {
        const std::string name = Describe(what, from, sector);
        for (bool isRight : {true, false})
            skills.push_back(WithFoot(isRight, name, AnimState::DRIBBLE, {from, to, sector}, sector, swing));
        swing.height = 0.66f;
        for (bool isRight : {true, false})
            if (sector == 4 || isRight == IsRightFooted(sector)) // he turns round either way
                skills.push_back(
                    WithFoot(isRight, name + ", raised", AnimState::DRIBBLE, {from, to, sector}, sector, swing));
    };
    for (int from : {AnimDB::FROM_STAND, AnimDB::FROM_RUN})
    {
        const float approach = from ? 4.6f : 1;
        for (int sector : {0, 2, 4, 6})
            add("touch", from, AnimDB::DRIBBLE_P1::TO_RUN, sector,
                {.approach = approach,
                 .power = 0.1f,
                 .open = sector ? 45.0f : 15,
                 .height = 0.18f,
                 .before = 6,
                 .after = 3,
                 .exit = sector == 4 ? 3.2f : 4.2f});
        add("trap", from, AnimDB::DRIBBLE_P1::TO_STAND, 0,
            {.approach = approach * 0.8f,
             .power = 0.05f,
             .open = 70,
             .height = 0.18f,
             .before = 6,
             .after = 6,
             .exit = 0.2f});
    }
}
}

void AddKicks(Skills& skills)
{
    AddShots(skills);
    AddPasses(skills);
    AddTouches(skills);
}
}
