// What a goal does to the scorer, who is running when the camera finds him, and to those who let it in.
#include "tools/pitch/data/repertoire.h"

namespace repertoire
{
namespace
{
// Skills for the scorer, the opponents and the teammates share one state, and the first parameter
// tells them apart. This one fills in the scorer's.
Skill Joy(std::string name, Movement movement)
{
    return {std::move(name), AnimState::CELEBRATE, {AnimDB::CELEBRATE_P0::TYPE_SCORER}, std::move(movement)};
}

/// A run towards the camera of so many double steps. It weaves to this side first; `show` changes each stance, by how
/// far through he is.
template <class Show>
Movement Lap(int cycles, float weave, Show show)
{
    // In the order that Gait has: frames, speed, heading, frames that a foot bears him, and
    // effort. Six cycles make 6 * 18 = 108 frames.
    constexpr Gait kLap{18, 5.4f, 0, 4.8f, 0.65f};
    Movement lap{cycles * kLap.frames, {}, {}};
    // One cycle more than asked for, because Steps gives no key at the end of a cycle. Of the
    // extra one only the first key is kept, at `through` = 1, and the next one breaks off the
    // loop. The lap so ends on a key at its very last frame.
    for (int cycle = 0; cycle <= cycles; ++cycle)
        for (Key key : kLap.Steps(cycle * kLap.frames))
        {
            const float through = key.frame / lap.frames;
            if (through > 1)
                break;
            // The first and last moments stay a plain run, so that he eases into the pose and out
            // of it. With six cycles the keys at 0, 2.4 and 4.8 are left alone, and so are those
            // from 103.8 on.
            if (through > 0.06f && through < 0.94f)
                show(key.stance, through);
            lap.keys.push_back(key);
            // One full wave over the lap, 6.28 being about 2 pi. With a weave of 50 the heading is
            // 50 at a quarter, 0 halfway, -50 at three quarters and about 0 again at the end. A
            // negative weave starts to the other side.
            const float heading = weave * std::sin(through * 6.28f);
            lap.path.push_back({key.frame, kLap.speed, heading, heading});
        }
    return lap;
}

void Aeroplane(Stance& stance, float through)
{
    stance.leftArm = stance.rightArm = {-8, 86, 4};
    // The yaw cancels the twist that the running step gives the pelvis, so the wings don't jerk
    // with each stride. The roll swings between -8 and 24, slowly, over more than one wave.
    stance.chest = {0, -stance.pelvis.yaw, 8 + 16 * std::sin(through * 11)};
    stance.head = {-14};
}

void FingerAloft(Stance& stance, float through)
{
    // The sine wags the arm between 4 and 32, about four times in the lap. The left arm isn't
    // touched and goes on swinging with the run.
    stance.rightArm = {160, 14, 18 + 14 * std::sin(through * 30)};
    stance.chest = {-6, -stance.pelvis.yaw, -5};
    stance.head = {-18, 12};
}

// A key: frame; hips, pelvis, chest, head; left and right foot; left and right arm.
// clang-format off
constexpr Arm kFists{20, 24, 120, -10}, kAloft{150, 28, 12}, kWide{-10, 70, 20, -50};

Movement KneeSlide()
{
    // The keys from 23 to 84 share these two feet, so the lower legs hold still under him while
    // the hips, back and arms move.
    const Foot left{-0.15f, 0.02f, -0.52f, {150}}, right{0.15f, 0.02f, -0.52f, {150}};
    // A sprint cycle first, then the keys below, which go on from frame 16. The sprint's first
    // stance comes again there, as it does where Run closes a cycle, so 16 has to lie after the
    // last key from Steps. The slide slows down from there and stops at 56, just before he starts
    // to pump his fists at 58.
    Movement slide{108, kSprint.Steps(), {{16, kSprint.speed}, {22, 6}, {56, 0}}};
    slide.keys.insert(slide.keys.end(), {
        {16,  kSprint.Steps()[0].stance},
        {19,  {{0, 0.76f, 0},     {4},   {0},   {-8},  {-0.13f, 0.04f, -0.3f, {80}}, {0.14f, 0.12f, -0.35f, {100}}, {30, 35, 50}, {30, 35, 50}}},
        {23,  {{0, 0.47f, -0.12f}, {-10}, {-10}, {-6},  left, right, kWide, kWide}},
        {42,  {{0, 0.44f, -0.18f}, {-22}, {-20}, {-14}, left, right, {-20, 95, 10, -60}, {-20, 95, 10, -60}}},
        {58,  {{0, 0.5f, -0.06f}, {-2},  {-6},  {-10}, left, right, kFists, kFists}},
        {66,  {{0, 0.52f, -0.02f}, {-4}, {-16}, {-24}, left, right, kAloft, kAloft}},
        {75,  {{0, 0.48f, -0.1f}, {8},   {8},   {-14}, left, right, kFists, kFists}},
        {84,  {{0, 0.52f, -0.02f}, {-4}, {-16}, {-24}, left, right, kAloft, kAloft}},
        {97,  {{0, 0.56f, -0.04f}, {18}, {8},   {-20}, {-0.15f, 0, -0.48f, {75}}, {0.16f, 0, 0.36f}, kFists, kFists}},
        {108, {{0, 0.92f, 0},     {8},   {2},   {-10}, {-0.14f, 0, -0.1f, {25}},  Stays(), {10, 16, 70}, {10, 16, 70}}},
    });
    return slide;
}

/// He leaps off his left foot, punches the air, and lands before the camera with his arms flung out.
Movement Leap()
{
    const Foot left{-0.3f, 0, 0.12f, {0, -18}}, right{0.3f, 0, 0.12f, {0, 18}};
    // He keeps most of his speed through the air, 3.4 at frame 37, and loses the rest by 41. That
    // is the key where both feet are planted and the hips are lowest, so the stop and the landing
    // have to stay on the same frame.
    Movement leap{104, kSprint.Steps(), {{16, kSprint.speed}, {21, 4.4f}, {37, 3.4f}, {41, 0}}};
    leap.keys.insert(leap.keys.end(), {
        {16,  kSprint.Steps()[0].stance},
        {19.5f, {{0, 0.95f, 0},   {4},   {0},       {-14}, Stays(55), {0.1f, 0.42f, 0.3f, {35}},                    {-20, 20, 70}, {50, 14, 110}}},
        {28,  {{0, 1.55f, 0},     {-2},  {-10, -10}, {-22}, {-0.12f, 0.66f, -0.25f, {95}}, {0.12f, 0.98f, 0.1f, {60}}, {-25, 35, 70}, {168, 12, 8}}},
        {37,  {{0, 1.02f, 0},     {6},   {0},       {-10}, {-0.28f, 0.04f, -0.1f, {30, -18}}, {0.28f, 0.04f, -0.1f, {30, 18}}, {60, 30, 90}, {70, 30, 90}}},
        {41,  {{0, 0.76f, -0.04f}, {18}, {2},       {-22}, left,    right,   {-25, 38, 8}, {-25, 38, 8}}},
        {52,  {{0, 0.9f, 0},      {-2},  {-12},     {-12}, Stays(), Stays(), {-22, 44, 6, -40}, {-22, 44, 6, -40}}},
        {70,  {{0, 0.91f, 0},     {-2},  {-14},     {-20, 18}, Stays(), Stays(), kWide, kWide}},
        {80,  {{0, 0.84f, -0.03f}, {12}, {10},      {-18}, Stays(), Stays(), kFists, kFists}},
        {90,  {{0, 0.92f, 0},     {-2},  {-14},     {-24}, Stays(10), Stays(10), kAloft, kAloft}},
        {104, {{0, 0.91f, 0},     {4},   {0},       {-8},  Stays(), Stays(), {10, 16, 60}, {10, 16, 60}}},
    });
    return leap;
}

/// Beside the scorer: he hops up and down with his arms in the air, and claps.
Movement Cheer()
{
    const Foot left{-0.17f, 0, 0.04f, {0, -10}}, right{0.17f, 0, 0.04f, {0, 10}},
        leftUp{-0.15f, 0.2f, -0.04f, {40}}, rightUp{0.15f, 0.2f, -0.04f, {40}};
    const Arm clap{52, 4, 62, 24}, apart{52, 26, 62, 10};
    Movement cheer{100, {}, {{0, 0}}};
    // Each hop takes 18 frames, with the top after 9, and comes down on the first key of the next.
    // The last one has no successor, so its landing at 54 is added by hand.
    for (const float hop : {0, 18, 36})
        cheer.keys.insert(cheer.keys.end(), {
            {hop,      {{0, 0.86f, -0.04f}, {12}, {4},   {-14}, left,   right,   kFists, kFists}},
            {hop + 9,  {{0, 1.13f, 0},      {0},  {-8},  {-14}, leftUp, rightUp, kAloft, kAloft}},
        });
    cheer.keys.push_back({54, {{0, 0.88f, -0.03f}, {10}, {4}, {-10}, left, right, kFists, kFists}});
    // The hands are apart on the beat and meet six frames later, at 70, 82 and 94. The feet stay
    // where the landing put them.
    for (const float beat : {64, 76, 88})
        cheer.keys.insert(cheer.keys.end(), {
            {beat,     {{0, 0.94f, 0}, {4}, {2}, {-6}, Stays(), Stays(), apart, apart}},
            {beat + 6, {{0, 0.93f, 0}, {5}, {3}, {-4}, Stays(), Stays(), clap, clap}},
        });
    cheer.keys.push_back({100, {{0, 0.95f, 0}, {2}, {2}, {0}, Stays(), Stays(), {10, 16, 50}, {10, 16, 50}}});
    return cheer;
}

/// He comes to a stop, holds the pose while it sinks in, and lets it go.
Skill Dismay(std::string name, Stance pose)
{
    // The poses come without feet. He stands where the key at 9 left them, and this has to come
    // before the copy below, so that the sigh has the same feet.
    pose.left = pose.right = Stays();
    Stance sigh = pose;
    // The pitch is relative to the pose, but the yaw is replaced. For hands on head, -14 becomes
    // -6 and the head turns by 16.
    sigh.head = {pose.head.pitch + 8, 16};
    sigh.chest.pitch += 3;
    // The pose returns at 72 after the sigh, so he changes only a little for 48 frames. The last
    // key names no arms, which lets them drop to their defaults. He has stopped by frame 9, well
    // before the pose is reached at 24.
    const std::vector<Key> keys = {
        {0,  {{0, 0.93f, 0}, {6}, {3}, {0}, {-0.14f, 0, 0.34f, {0, -8}}, {0.13f, 0.06f, -0.1f, {35}}, {-8, 10, 45}, {8, 10, 45}}},
        {9,  {{0, 0.95f, 0}, {2}, {3}, {8}, Stays(), {0.15f, 0, 0.1f, {0, 8}}, {15, 16, 50}, {15, 16, 50}}},
        {24, pose}, {48, sigh}, {72, pose},
        {90, {{0, 0.96f, 0}, {2}, {6}, {18}, Stays(), Stays()}},
    };
    return {std::move(name), AnimState::CELEBRATE, {AnimDB::CELEBRATE_P0::TYPE_OPPONENT}, {90, keys, {{0, 1.4f}, {9, 0}}}};
}
// clang-format on
}

void AddFeelings(Skills& skills)
{
    const Skill plane = Joy("aeroplane, right", Lap(6, 50, Aeroplane));
    skills.insert(skills.end(),
                  {plane, Mirrored(plane, "aeroplane, left", plane.params),
                   Joy("finger aloft", Lap(6, -25, FingerAloft)), Joy("knee slide", KneeSlide()), Joy("leap", Leap())});

    // One Arm serves both sides. Feet are different: their x and yaw change sign from left to
    // right.
    const Arm onHead{140, 38, 122, 62}, onHip{-22, 40, 92, 78}, onKnee{38, 6, 10};
    skills.push_back(
        Dismay("hands on head",
               {.hips = {0, 0.96f, 0.02f}, .chest = {-8}, .head = {-14}, .leftArm = onHead, .rightArm = onHead}));
    skills.push_back(Dismay(
        "hands on hips", {.hips = {0.03f, 0.96f, 0}, .chest = {8}, .head = {34}, .leftArm = onHip, .rightArm = onHip}));
    // The hips go back by 0.18 and down to 0.87 to balance the pelvis, which tips forward by 48.
    skills.push_back(Dismay("hands on knees", {.hips = {0, 0.87f, -0.18f},
                                               .pelvis = {48},
                                               .chest = {18},
                                               .head = {10},
                                               .leftArm = onKnee,
                                               .rightArm = onKnee}));
    skills.push_back({"cheer", AnimState::CELEBRATE, {AnimDB::CELEBRATE_P0::TYPE_TEAMMATE}, Cheer()});
}
}
