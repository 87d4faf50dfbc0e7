/*
 * Builds the body's surfaces from rings of points: slices through trunk, limbs and feet become
 * loops in a Cage, neighbouring loops are bridged with faces, and Rounded smooths the result. Each
 * point gets its bone weights as it is added, and a last pass over the rounded points sets shade
 * or corrects weights. Bridged loops must have equally many corners in the same order, which is
 * why armholes and leg openings are listed corner by corner. Near bodies are divided more finely,
 * while distant ones keep the coarse faces.
 */
#include "tools/models/bodies/anatomy.h"

#include <span>

namespace bodies
{
using Loop = Cage::Loop;

namespace
{
/// A slice through the trunk. From the shoulders up it is tilted, lower at the throat than at the nape.
struct Girth
{
    // half is half the breadth; front and back are the depths ahead of and behind the axis, which
    // need not be equal.
    float y, half, front, back;
    // A squareness of 2 gives an ellipse and more makes it boxier. tilt is the drop per metre
    // ahead: 0.30 with a front of 0.051 puts the throat about 15 mm below the ring's own height.
    float squareness = 2.5f, tilt = 0;
};
// Columns are 22.5 degrees apart, so column 4 is his right side. The row numbers serve both
// tables, so row 2 must stay the waist and rows 5 to 7 the armhole in each. NeckRoll also counts
// on the third row from the end for the neck's breadth.
constexpr int kGirths = 12, kAround = 16, kSideColumn = 4, kArmpit = 5, kWaist = 2;
constexpr Girth kMansTrunk[kGirths] = {
    {0.84f, 0.188f, 0.114f, 0.130f},
    {0.93f, 0.180f, 0.112f, 0.128f},
    {1.03f, 0.163f, 0.110f, 0.106f},
    {1.13f, 0.156f, 0.112f, 0.096f},
    {1.25f, 0.168f, 0.123f, 0.107f},
    {1.345f, 0.176f, 0.130f, 0.116f},
    {1.415f, 0.178f, 0.113f, 0.114f},
    {1.478f, 0.168f, 0.080f, 0.096f, 2.4f, 0.10f},
    {1.513f, 0.102f, 0.058f, 0.076f, 2.1f, 0.25f},
    {1.536f, 0.060f, 0.051f, 0.062f, 2, 0.30f},
    {1.58f, 0.055f, 0.050f, 0.059f, 2, 0.25f},
    {1.66f, 0.054f, 0.052f, 0.056f, 2},
};
constexpr Girth kWomansTrunk[kGirths] = {
    {0.84f, 0.186f, 0.104f, 0.128f, 2.3f},
    {0.93f, 0.182f, 0.102f, 0.130f, 2.3f},
    {1.03f, 0.156f, 0.096f, 0.102f, 2.3f},
    {1.14f, 0.122f, 0.088f, 0.076f, 2.3f},
    {1.255f, 0.138f, 0.108f, 0.088f},
    {1.335f, 0.150f, 0.146f, 0.096f, 2.7f},
    {1.415f, 0.150f, 0.096f, 0.096f},
    {1.474f, 0.144f, 0.064f, 0.082f, 2.3f, 0.10f},
    {1.506f, 0.088f, 0.048f, 0.066f, 2.1f, 0.25f},
    {1.530f, 0.050f, 0.043f, 0.053f, 2, 0.30f},
    {1.58f, 0.045f, 0.042f, 0.050f, 2, 0.25f},
    {1.66f, 0.046f, 0.045f, 0.049f, 2},
};

/// A slice through a limb: its radius for each Fit, and how much of it goes with the bone beyond the joint.
struct LimbGirth
{
    // Metres down the arm in kArm, but height above the ground in kLeg. Both tables run from the
    // trunk outwards, so one ascends and the other descends.
    float place;
    // Indexed by the number of the Fit, so the order of that enum matters.
    float radii[4];
    float beyond, ahead = 0;
};
// The rings at 0.255, 0.29 and 0.33 pass the elbow from 0.08 to 0.94 of the forearm, which spreads
// the bend over several rings instead of creasing it at one. kLeg does the same around the knee.
constexpr LimbGirth kArm[] = {
    // down the arm
    {0.12f, {0.050f, 0.053f, 0.055f, 0.057f}, 0},      {0.19f, {0.049f, 0.050f, 0.053f, 0.058f}, 0},
    {0.255f, {0.040f, 0.046f, 0.050f, 0.056f}, 0.08f}, {0.29f, {0.038f, 0.045f, 0.050f, 0.055f}, 0.5f},
    {0.33f, {0.043f, 0.045f, 0.048f, 0.053f}, 0.94f},  {0.43f, {0.036f, 0.040f, 0.044f, 0.049f}, 1},
    {kWrist, {0.026f, 0.031f, 0.035f, 0.036f}, 1},
};
constexpr LimbGirth kLeg[] = {
    // above the ground
    {0.79f, {0.082f, 0.086f, 0.090f, 0.093f}, 0},
    {0.66f, {0.075f, 0.078f, 0.083f, 0.092f}, 0, 0.004f},
    {0.55f, {0.058f, 0.065f, 0.074f, 0.088f}, 0.06f, 0.004f},
    {0.50f, {0.055f, 0.063f, 0.072f, 0.080f}, 0.5f, 0.006f},
    {0.45f, {0.051f, 0.060f, 0.070f, 0.075f}, 0.95f},
    {0.35f, {0.062f, 0.060f, 0.067f, 0.070f}, 1, -0.012f},
    {0.19f, {0.037f, 0.050f, 0.062f, 0.064f}, 1, -0.004f},
    {0.07f, {0.034f, 0.046f, 0.060f, 0.060f}, 1},
};

std::span<const Girth> TrunkOf(Physique physique) { return physique.IsWoman() ? kWomansTrunk : kMansTrunk; }

// Each step draws the result so far towards another bone, so later steps win: from 1.66 m up the
// head takes everything. Ease runs from its first bound to its second, and swapped bounds make a
// share grow downwards, as for the thighs. At y 1.245 on the middle line the spine has fully
// replaced the hips and the chest has taken about half.
Weights TrunkWeights(glm::vec3 at)
{
    // A point at x 0 counts as right, which makes no difference because its shoulder share is 0.
    const float side = at.x < 0 ? -1 : 1, aside = std::abs(at.x);
    const Weights thighs = Weights(figure::LeftUpLeg).Towards(figure::RightUpLeg, Ease(-0.06f, 0.06f, at.x));
    return Weights(figure::Hips)
        .Towards(thighs, 0.7f * Ease(1.02f, 0.8f, at.y))
        .Towards(figure::Spine, Ease(1.0f, 1.16f, at.y))
        .Towards(figure::Chest, Ease(1.15f, 1.34f, at.y))
        .Towards(OnSide(side, figure::RightShoulder), Ease(0.06f, 0.2f, aside) * Ease(1.3f, 1.47f, at.y))
        .Towards(figure::Neck, Ease(1.52f, 1.58f, at.y))
        .Towards(figure::Head, Ease(1.56f, 1.66f, at.y));
}

/// From the middle of the front round to his right.
Loop TrunkRing(Cage& cage, const Girth& girth, float ease = 0)
{
    // Raises a sine or cosine to 2 / squareness and keeps its sign: at 45 degrees, 0.707 becomes
    // 0.758 for a squareness of 2.5, which fills out the corner. Tiny remainders of the rotation
    // become a true 0, so the middle columns lie exactly on the body's plane of symmetry.
    const auto squared = [&](float round) {
        return std::abs(round) < 0.01f ? 0 : std::copysign(std::pow(std::abs(round), 2 / girth.squareness), round);
    };
    Loop ring;
    for (int column = 0; column < kAround; ++column)
    {
        const glm::vec3 way = About(kUpward, 360.0f * column / kAround) * kForward;
        const float z = squared(way.z) * ((way.z > 0 ? girth.front : girth.back) + ease);
        const glm::vec3 at(squared(way.x) * (girth.half + ease), girth.y - girth.tilt * z, z);
        ring.push_back(cage.Add({at, TrunkWeights(at)}));
    }
    return ring;
}

// Mirrors a column for the left side: 4 becomes 12 and 3 becomes 13, while the remainder keeps 0
// at 0 instead of 16.
int Column(float side, int column) { return side > 0 ? column : (kAround - column) % kAround; }

// Grows an arm out of the hole that UpperBody leaves in the trunk. The rim uses the trunk's own
// points, so there is no seam, and its eight corners run from top to front as in the rings that
// follow. Mirroring reverses that sense of rotation on the left, hence side goes to Bridge to keep
// the faces outward.
void GrowArm(Cage& cage, const std::vector<Loop>& trunk, Physique physique, Fit fit, float side)
{
    const Place shoulder = ModelledPlace(physique.gender, OnSide(side, figure::RightArm));
    const Weights upper = OnSide(side, figure::RightArm), lower = OnSide(side, figure::RightForeArm);
    const float build = physique.IsWoman() ? 0.8f : 1;

    // Round the armhole from its top to its front: row, column, and the arm's share in it.
    constexpr std::tuple<int, int, float> kArmhole[] = {{2, 0, 0.22f}, {2, -1, 0.18f}, {1, -1, 0.22f}, {0, -1, 0.1f},
                                                        {0, 0, 0.15f}, {0, 1, 0.1f},   {1, 1, 0.22f},  {2, 1, 0.18f}};
    Loop last;
    for (const auto& [row, column, share] : kArmhole)
    {
        last.push_back(trunk[kArmpit + row][Column(side, kSideColumn + column)]);
        Point& point = cage.points[last.back()];
        // The rim already gives way to the upper arm, most at the top and halfway down, least at
        // the armpit's front and back.
        point.weights = point.weights.Towards(upper, share);
        point.arm = 0;
    }
    const auto grow = [&](const Point& middle, glm::vec3 top, float depth) {
        const Loop ring = cage.Ring(8, middle, top, kForward * depth);
        cage.Bridge(std::exchange(last, ring), ring, side);
    };
    // A transitional ring that leans 30 degrees, halfway between the upright armhole and the rings
    // of an arm held 30 degrees out. Its weights too lie between shoulder and upper arm.
    grow({shoulder.at + glm::vec3(side * 0.018f, -0.032f, 0),
          Weights(OnSide(side, figure::RightShoulder)).Towards(upper, 0.78f), 0.05f},
         glm::vec3(side * 0.5f, 0.86f, 0) * (0.012f + 0.048f * build), 0.058f * build);
    for (const LimbGirth& girth : kArm)
    {
        const float radius = girth.radii[static_cast<int>(fit)] * build;
        grow({shoulder * glm::vec3(0, -girth.place, 0), upper.Towards(lower, girth.beyond), girth.place},
             shoulder.turn * kAcross * (side * radius * 0.96f), radius * 1.04f);
    }
}

/// Less light gets under the chin and between arm and ribs.
void ShadeHollows(Point& point)
{
    const float outward = point.normal.x * (point.at.x < 0 ? -1 : 1);
    // On the arm the side facing the ribs darkens near the top; on the trunk it is the flank
    // facing the arm. A flank point at 1.33 m that faces straight outwards gets a shade of 0.8.
    const float hollow = point.arm > 0.02f
                             ? Ease(0.2f, -0.9f, outward) * Ease(0.4f, 0.1f, point.arm)
                             : Ease(0.4f, 1, outward) * Ease(1.05f, 1.3f, point.at.y) * Ease(1.43f, 1.36f, point.at.y);
    point.shade = 1 - 0.2f * hollow - 0.2f * Ease(1.51f, 1.58f, point.at.y);
}
}

Surface UpperBody(Physique physique, Fit sleeves)
{
    Cage cage;
    std::vector<Loop> trunk;
    for (const Girth& girth : TrunkOf(physique))
        trunk.push_back(TrunkRing(cage, girth));
    // Face i lies between columns i and i + 1, so these are the two faces on either side of each
    // side column. Left out in two rows, they open a hole of four faces whose middle point belongs
    // to no face.
    const Loop armholes = {kSideColumn - 1, kSideColumn, kAround - kSideColumn - 1, kAround - kSideColumn};
    for (int row = 0; row + 1 < kGirths; ++row)
        cage.Bridge(trunk[row], trunk[row + 1], 1, row == kArmpit || row == kArmpit + 1 ? armholes : Loop{});
    for (float side : kSides)
        GrowArm(cage, trunk, physique, sleeves, side);
    return cage.Rounded(physique.isNear ? 2 : 0).With(ShadeHollows);
}

Surface LowerBody(Physique physique, Fit legs)
{
    constexpr float kUnderTheTop = -0.004f;
    Cage cage;
    Girth seat = TrunkOf(physique)[0];
    // The lowest ring is lifted from 0.84 to 0.87 and drawn in, to give the legs an edge to start
    // from.
    seat = {0.87f, seat.half - 0.004f, seat.front - 0.012f, seat.back - 0.006f, seat.squareness};
    const Loop bottom = TrunkRing(cage, seat, kUnderTheTop), hips = TrunkRing(cage, TrunkOf(physique)[1], kUnderTheTop);
    cage.Bridge(bottom, hips);
    cage.Bridge(hips, TrunkRing(cage, TrunkOf(physique)[kWaist], kUnderTheTop));
    // Both legs share this one point, which closes the gap between them.
    const int crotch = cage.Add({{0, 0.825f, -0.005f}, TrunkWeights({0, 0.86f, 0})});

    for (float side : kSides)
    {
        Loop last;
        // Nine columns from the middle of the front round to the middle of the back, plus the
        // crotch, make the ten corners that each leg ring has.
        for (int column = 0; column <= kAround / 2; ++column)
            last.push_back(bottom[Column(side, column)]);
        last.push_back(crotch);
        const Weights thigh = OnSide(side, figure::RightUpLeg), shin = OnSide(side, figure::RightLeg);
        // Corners are 36 degrees apart. Starting at -54 puts the fifth at 90, straight outwards
        // like the side column, and the tenth at 270, straight inwards like the crotch, so the leg
        // does not twist against the hips.
        const glm::vec3 mirror(side, 1, 1), first = mirror * (About(kUpward, -54) * kForward),
                                            second = mirror * (About(kUpward, 36) * kForward);
        for (const LimbGirth& girth : kLeg)
        {
            const float radius = girth.radii[static_cast<int>(legs)] *
                                 (physique.IsWoman() ? glm::mix(0.84f, 1.0f, Ease(0.4f, 0.8f, girth.place)) : 1);
            // Only the top ring, at 0.79, keeps a little of the hips, and only the one at 0.07
            // goes with the foot.
            const Weights weights = thigh.Towards(shin, girth.beyond)
                                        .Towards(figure::Hips, girth.place > 0.75f ? 0.06f : 0)
                                        .Towards(OnSide(side, figure::RightFoot), girth.place < 0.1f ? 0.6f : 0);
            const glm::vec3 oval(radius * 0.96f, 0, radius * 1.07f);
            // Wide legs move apart so as not to cross the middle: a radius of 0.093 is centred at
            // 0.096 instead of 0.09.
            const Loop ring =
                cage.Ring(10, {{side * std::max(0.09f, radius + 0.003f), girth.place, girth.ahead}, weights},
                          first * oval, second * oval);
            // The rings go downwards here but upwards in the trunk, so the new one comes first to
            // keep the faces outward.
            cage.Bridge(ring, std::exchange(last, ring), side);
        }
    }
    return cage.Rounded(physique.isNear ? 1 : 0).With([](Point& point) {
        const float inward = point.normal.x * (point.at.x < 0 ? 1 : -1);
        point.shade = 1 - 0.22f * Ease(0, 1, inward) * Ease(0.4f, 0.8f, point.at.y);
    });
}

Surface Skirt(Physique physique)
{
    Cage cage;
    // The hem. The loop climbs from it to the waist, and both ends stay open.
    Loop last = TrunkRing(cage, {0.53f, 0.188f, 0.1f, 0.106f, 2.7f});
    for (const Girth& girth : {Girth{0.7f, 0.192f, 0.106f, 0.118f, 2.6f}, TrunkOf(physique)[0], TrunkOf(physique)[1],
                               TrunkOf(physique)[kWaist]})
    {
        const Loop ring = TrunkRing(cage, girth, -0.006f);
        cage.Bridge(std::exchange(last, ring), ring);
    }
    // Below 0.6 m the cloth goes entirely with the thighs, above 0.85 not at all. On the middle
    // line both thighs have an equal share, so it stretches between them instead of tearing.
    return cage.Rounded(physique.isNear ? 1 : 0).With([](Point& point) {
        const Weights thighs = Weights(figure::LeftUpLeg).Towards(figure::RightUpLeg, Ease(-0.1f, 0.1f, point.at.x));
        point.weights = point.weights.Towards(thighs, Ease(0.85f, 0.6f, point.at.y));
    });
}

Surface Feet(Physique physique)
{
    struct Slice
    {
        float z, half, height, toes;
    };
    constexpr Slice kSlices[] = {{-0.068f, 0.028f, 0.088f, 0},   {-0.04f, 0.043f, 0.112f, 0},
                                 {0.035f, 0.045f, 0.112f, 0},    {0.095f, 0.049f, 0.072f, 0.1f},
                                 {0.155f, 0.051f, 0.055f, 0.8f}, {0.215f, 0.03f, 0.04f, 1}};
    // Multiples of a slice's half breadth and height. The sole lies slightly below 0, by 4.5 mm
    // where the slice is 0.112 high.
    constexpr glm::vec2 kSection[] = {{1, -0.04f},     {1.12f, 0.4f},  {0.55f, 1.03f},
                                      {-0.55f, 1.03f}, {-1.12f, 0.4f}, {-1, -0.04f}};
    const glm::vec3 size = physique.IsWoman() ? glm::vec3(0.84f, 0.92f, 0.88f) : glm::vec3(1);
    Cage cage;
    for (float side : kSides)
    {
        Loop last;
        for (const Slice& slice : kSlices)
        {
            const Weights weights =
                Weights(OnSide(side, figure::RightFoot)).Towards(OnSide(side, figure::RightToeBase), slice.toes);
            Loop ring;
            for (glm::vec2 corner : kSection)
                ring.push_back(cage.Add(
                    {side * 0.09f * kAcross + size * glm::vec3(corner.x * slice.half, corner.y * slice.height, slice.z),
                     weights}));
            // The heel is closed the other way round from the toes, because it faces backwards.
            last.empty() ? cage.Close(ring, -1) : cage.Bridge(last, ring);
            last = ring;
        }
        cage.Close(last);
    }
    return cage.Rounded(physique.isNear ? 1 : 0);
}

// A closed tube around the neck: ten rings of five corners, the last bridged to the first. It goes
// with the chest alone, so it stays put when the head turns.
Surface NeckRoll(Physique physique, float atThroat, float atNape, float sag)
{
    constexpr int kSlices = 10;
    const float neck = TrunkOf(physique)[kGirths - 3].half;
    Cage cage;
    std::vector<Loop> rings;
    for (int slice = 0; slice < kSlices; ++slice)
    {
        const glm::vec3 way = About(kUpward, 360.0f * slice / kSlices) * kForward;
        // Runs from the nape's thickness to the throat's; at the sides it is their mean, so 0.04
        // and 0.06 give 0.05.
        const float radius = glm::mix(atNape, atThroat, (1 + way.z) / 2);
        // The centre lies 0.9 of a radius outside the neck, so the roll sinks into it slightly.
        // Only the front half sags, down and a little forward.
        const glm::vec3 middle = way * (neck + radius * 0.9f + 0.25f * sag * std::max(way.z, 0.0f)) +
                                 kUpward * (1.538f - 0.01f * way.z - sag * Ease(0, 1.2f, way.z));
        rings.push_back(cage.Ring(5, {middle, figure::Chest}, kUpward * radius * 1.15f, way * radius));
    }
    for (int slice = 0; slice < kSlices; ++slice)
        cage.Bridge(rings[slice], rings[(slice + 1) % kSlices]);
    return cage.Rounded(physique.isNear ? 2 : 0);
}
}
