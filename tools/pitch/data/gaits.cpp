// Standing, walking, running, and side-stepping in seven directions.
#include "tools/pitch/data/repertoire.h"

#include <fmt/format.h>

namespace repertoire
{
namespace
{
/// Four moments of a step: the foot lands, bears him, pushes off, and he flies.
struct Moment
{
    float height;                           // of the hips, above their middle
    float swing;                            // of the arm on that side, -1 back to 1 forward
    float freeAlong, freeHeight, freePitch; // the other foot: in half stances, and in shares of a sprint's lift
};
// The rows go with the four entries of `bearing` in LeftStep and of `times` in Steps, so the three
// have to keep the same order. The free foot travels from 1.3 half stances behind to 1.25 ahead,
// ready to land as the next bearing foot.
constexpr Moment kStep[] = {
    {0, -0.75f, -1.3f, 0.85f, 115},
    {-0.03f, -0.05f, -0.55f, 1, 105},
    {0.015f, 0.85f, 0.65f, 0.78f, 35},
    {0.045f, 1, 1.25f, 0.35f, 0},
};

/// The step of the left foot, when he goes towards `heading`.
Stance LeftStep(const Gait& gait, float heading, int moment)
{
    const Moment& now = kStep[moment];
    const float sideways = std::sin(glm::radians(heading)), forwards = std::cos(glm::radians(heading));
    // While a foot bears him he covers speed * stance / kFramesPerSecond. The foot lands half of
    // that ahead and leaves the ground about as far behind, so that it doesn't skate.
    const float half = gait.speed * gait.stance / kFramesPerSecond / 2, lift = 0.1f + 0.42f * gait.effort;
    // Only a heading close to straight ahead gets the full drive. At 45 degrees the cosine is
    // 0.71, so side-steps, and steps backwards too, get a quarter, with weaker push-offs and
    // smaller swings.
    const float apart = 0.08f + 0.2f * std::abs(sideways), drive = forwards > 0.9f ? 1 : 0.25f;
    const auto foot = [&](float side, float along, float height, float pitch) {
        return Foot{side * apart + sideways * along * half,
                    height,
                    0.06f - 0.1f * gait.effort + forwards * along * half,
                    {pitch, side * 6}};
    };
    // The foot is placed once, where it lands, and then stays while only its pitch changes: at
    // full drive from 2 over 8 to 60. In the last moment it is off the ground again and trails
    // behind.
    const Foot bearing[] = {foot(-1, 1, 0, 10 - 8 * drive), Stays(8), Stays(15 + 45 * drive),
                            foot(-1, -1.3f - 0.12f * drive, 0.55f * lift, 20 + 80 * drive)};
    const auto arm = [&](float swing) {
        const float reach = (14 + 44 * gait.effort) * swing;
        return Arm{reach - 8 * drive + 8 * (1 - drive), 24 - 14 * drive, 62 + 24 * drive + 0.35f * reach, 14};
    };
    // The exact comparison works because `drive` is set to 1 itself, never computed. The twist is
    // shared out as -1, 2.4 and -1.4 over pelvis, chest and head, which adds up to 0, so the head
    // keeps facing ahead.
    const float lean = drive == 1 ? 5 + 9 * gait.effort : 12, twist = now.swing * (3 + 7 * gait.effort);
    return {{0, 0.93f - 0.04f * (1 - drive) + now.height, 0},
            {lean, -twist, 4 * sideways},
            {5, 2.4f * twist},
            {-lean, -1.4f * twist},
            bearing[moment],
            foot(1, now.freeAlong * (0.5f + 0.5f * drive), now.freeHeight * lift,
                 10 + (now.freePitch - 10) * drive * (0.6f + 0.4f * gait.effort)),
            arm(now.swing),
            arm(-now.swing)};
}

Skill Run(std::string name, int sector, int speed, const Gait& gait)
{
    std::vector<Key> keys = gait.Steps();
    // The cycle closes on the stance it began with, as a looping movement would otherwise jump at
    // the seam.
    keys.push_back({static_cast<float>(gait.frames), keys[0].stance});
    return {
        std::move(name), AnimState::RUN, {sector, speed}, {gait.frames, keys, {{0, gait.speed, gait.heading}}, true}};
}

/// Upright, his arms hanging and his heels low.
Skill Walk()
{
    // With 15 frames to a step and 13.5 of them on the ground, hardly any flight is left. Effort 0
    // keeps the feet low and the arms quiet. The changes below reach the closing key too, so the
    // loop still meets.
    Skill walk = Run("walk", 0, AnimDB::RUN_P1::SPEED_WALK, {30, 1.4f, 0, 13.5f, 0});
    for (Key& key : walk.movement.keys)
    {
        key.stance.hips.y += 0.025f;
        key.stance.pelvis.pitch = 2;
        // The old swing is read before the arm is replaced. It runs from -22 to 6 at most, which
        // becomes about -17 to 22, so the arms swing almost evenly to the front and back.
        for (Arm* arm : {&key.stance.leftArm, &key.stance.rightArm})
            *arm = {1.4f * arm->swing + 14, 8, 22};
        // A foot set at height 0, as where it lands, keeps its pitch.
        for (Foot* foot : {&key.stance.left, &key.stance.right})
            if (foot->y > 0)
                foot->turn.pitch *= 0.5f;
    }
    return walk;
}

/// He breathes, and shifts his weight from foot to foot.
Skill Stand(std::string name, int activity, int frames, Stance stance, float sway, float bob)
{
    Movement movement{.frames = frames, .loops = true};
    // Five keys: middle, one side, middle, other side, middle. The last equals the first, so the
    // loop closes. The dip comes at both sides, twice in a cycle.
    for (int quarter = 0; quarter <= 4; ++quarter)
    {
        Stance now = stance;
        const float side = quarter == 1 ? 1 : quarter == 3 ? -1 : 0, dip = quarter % 2;
        now.hips += glm::vec3(side * sway, -dip * bob, 0);
        // Pelvis and chest roll against each other as the hips shift. A sway of 0.02 gives 1.4 one
        // way and 2.2 the other.
        now.pelvis.roll = -side * sway * 70;
        now.chest = {now.chest.pitch + 2 * dip, 0, side * sway * 110};
        now.leftArm.bend += 4 * dip;
        now.rightArm.bend += 4 * dip;
        movement.keys.push_back({frames * quarter / 4.0f, now});
    }
    return {std::move(name), AnimState::STAND, {activity}, movement};
}
}

std::vector<Key> Gait::Steps(float from) const
{
    // For 18 frames and a stance of 4.8 the times are 0, 2.4, 4.8 and 6.9, and the other foot
    // follows 9 later. The stance must be shorter than a step, or the keys would run out of order.
    // None falls on the end of the cycle, which is left to the caller.
    const float step = frames / 2.0f, times[] = {0, stance / 2, stance, (stance + step) / 2};
    std::vector<Key> keys;
    for (int moment = 0; moment < 4; ++moment)
        keys.push_back({from + times[moment], LeftStep(*this, heading, moment)});
    // The right foot's step is a left one mirrored. Mirroring also turns the heading round, so it
    // is negated first: for 45, a step towards -45 comes out towards 45.
    for (int moment = 0; moment < 4; ++moment)
        keys.push_back({from + step + times[moment], figure::Mirrored(LeftStep(*this, -heading, moment))});
    return keys;
}

void AddGaits(Skills& skills)
{
    using Activity = AnimDB::STAND_P0;
    const Arm loose{14, 20, 55, 10}, gloves{28, 26, 62, -12};
    skills.push_back(Stand("stand", Activity::ACTIVITY_IDLE, 96, {.hips = {0, 0.965f, 0}}, 0.025f, 0.003f));
    skills.push_back(Stand(
        "ready", Activity::ACTIVITY_READY, 40,
        {{0, 0.89f, -0.04f}, {14}, {8}, {-18}, {-0.22f, 0, 0.16f, {8, -12}}, {0.22f, 0, 0.08f, {8, 12}}, loose, loose},
        0.02f, 0.012f));
    skills.push_back(Stand("keeper ready", Activity::ACTIVITY_GKREADY, 32,
                           {{0, 0.82f, -0.08f},
                            {24},
                            {10},
                            {-30},
                            {-0.3f, 0, 0.12f, {12, -14}},
                            {0.3f, 0, 0.12f, {12, 14}},
                            gloves,
                            gloves},
                           0.012f, 0.02f));

    skills.push_back(Walk());
    skills.push_back(Run("jog", 0, AnimDB::RUN_P1::SPEED_JOG, kJog));
    skills.push_back(Run("sprint", 0, AnimDB::RUN_P1::SPEED_RUN, kSprint));
    // Sector 0 is left out, as walk, jog and sprint already cover straight ahead.
    for (int sector = 1; sector < 8; ++sector)
        skills.push_back(
            Run(fmt::format("side-step {}", 45 * sector), sector, 0, {14, 2.6f, 45.0f * sector, 5, 0.05f}));
}
}
