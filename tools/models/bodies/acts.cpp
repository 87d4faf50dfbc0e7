/*
 * Holds gestures as tables of timed poses: named hand poses, small functions that vary them, and
 * two functions that string them into acts. By shifts a pose, Stressed brings it down for
 * emphasis, and Nodding lets chest and hips answer a movement of the head. Beats are timed in
 * seconds from the start of their act, not from the beat before. Each act ends in the pose it
 * began with and with a neutral bearing, so it can be repeated without a jump. Touchline acts get
 * those two end beats from Reaction, while talking acts spell them out.
 */
#include "tools/models/bodies/acting.h"

namespace bodies
{
namespace
{
//                          wrist                      elbow roll flex curl index
constexpr Hand kHanging{{0.262f, 0.915f, 0.04f}, 18, -12, 4, 0.3f, 0.2f};
// Talk1 to Talk6 start and finish here, which lets them follow one another in any order. Moving
// this pose moves both ends of all six.
constexpr Hand kReady{{0.165f, 1.18f, 0.265f}, 22, 15, 8, 0.28f, 0.18f};
constexpr Hand kOffering{{0.22f, 1.3f, 0.28f}, 12, 52, -10, 0.12f, 0.05f};
constexpr Hand kSpread{{0.28f, 1.3f, 0.25f}, 6, 55, -18, 0.08f, 0.03f};
constexpr Hand kWeighing{{0.17f, 1.3f, 0.29f}, 20, 8, -16, 0.14f, 0.08f};
// The index finger has its own value so that it can stay straight at 0 while the others are nearly
// a fist at 0.95.
constexpr Hand kOneFinger{{0.2f, 1.36f, 0.25f}, 14, -35, -22, 0.95f, 0};
constexpr Hand kCalming{{0.21f, 1.29f, 0.28f}, 16, -62, -38, 0.08f, 0.04f};
constexpr Hand kOnHeart{{0.095f, 1.29f, 0.22f}, 32, 12, 30, 0.12f, 0.06f};
// This and kInnerHand are a pair, for the right and the left hand. With the left one mirrored the
// wrists are 18 cm apart across the body, and the right is 4 cm further forward and 1 cm higher,
// so one hand lies in front of the other.
constexpr Hand kOuterHand{{0.085f, 1.095f, 0.225f}, 32, 5, 30, 0.3f, 0.25f};
constexpr Hand kInnerHand{{0.095f, 1.085f, 0.185f}, 32, 5, 28, 0.55f, 0.5f};
constexpr Hand kOnHip{{0.24f, 1.075f, 0.04f}, 70, -20, -22, 0.25f, 0.18f};
constexpr Hand kHoldingUp{{0.185f, 1.235f, 0.235f}, 14, 8, 14, 0.8f, 0.74f};

constexpr Hand kFistReady{{0.22f, 1.36f, 0.22f}, 15, 45, 10, 1, 1};
constexpr Hand kFistLow{{0.25f, 1.18f, 0.24f}, 15, 50, 10, 1, 1};
constexpr Hand kFistHigh{{0.37f, 1.95f, 0.12f}, 50, 0, 5, 1, 1};
constexpr Hand kClapOpen{{0.14f, 1.3f, 0.29f}, 28, 0, -25, 0.1f, 0.06f};
constexpr Hand kClapShut{{0.034f, 1.31f, 0.3f}, 28, 0, -32, 0.06f, 0.03f};
// Encourage5 jabs with this pose by drawing the wrist back 14 cm, from z 0.52 to 0.38, and
// returning to it.
constexpr Hand kPointing{{0.3f, 1.53f, 0.52f}, 35, -45, 0, 1, 0};
constexpr Hand kBeckoning{{0.31f, 1.45f, 0.24f}, 8, 75, 25, 0.25f, 0.2f};
constexpr Hand kOnHead{{0.185f, 1.76f, 0.03f}, 50, 0, 25, 0.25f, 0.2f};
constexpr Hand kAppealing{{0.52f, 1.24f, 0.24f}, 5, 65, -22, 0.05f, 0};
constexpr Hand kAtBrow{{0.075f, 1.55f, 0.245f}, 15, 55, 22, 0.3f, 0.25f};
// Frustrated6 comes here from kBeckoning raised to 1.6 m, so the wrists drop 65 cm in 0.3 seconds.
constexpr Hand kFlungDown{{0.36f, 0.95f, 0.03f}, 20, 0, -15, 0.1f, 0.05f};

// Works on a copy, so the named poses stay as they are. As the left hand is mirrored, x counts
// outwards for either: equal shifts spread the hands, opposite ones move both to the same side.
// Talk3 gives the right +0.05 and the left -0.05 from 0.17, which puts them 0.22 and 0.12 from the
// middle, both 5 cm further to his right.
constexpr Hand By(Hand hand, float x, float y, float z = 0)
{
    hand.wrist += glm::vec3(x, y, z);
    return hand;
}

/// The hands go down on the word that matters, and come up a little again.
constexpr Hand Stressed(Hand hand)
{
    // A palm that is turned up opens further, any other hand bends towards its palm. kOffering
    // with roll 52 goes from flex -10 to -18, kWeighing with roll 8 from -16 to -10. A roll of
    // exactly 30 still counts as not turned up.
    hand.flex += hand.roll > 30 ? -8 : 6;
    return By(hand, 0.008f, -0.04f, 0.015f);
}

// The chest takes 0.3 of the head's pitch and 0.2 of its roll but turns against its yaw, and the
// hips shift 3 mm per degree of roll with the sign reversed. Nodding(-2, 3, 2) gives the chest
// -0.6, -2.1 and 0.4, and a sway of -0.006, which is 6 mm to his left.
constexpr Bearing Nodding(float pitch, float yaw = 0, float roll = 0)
{
    return {{pitch * 0.3f, -yaw * 0.7f, roll * 0.2f}, {pitch, yaw, roll}, roll * -0.003f};
}

/// From standing at ease, and back to it.
Act Reaction(const char* name, std::vector<Beat> beats)
{
    // The act's own beats must come later than 0, as this one takes that moment. It also
    // guarantees a last beat to count from below, even if the list came in empty.
    beats.insert(beats.begin(), {0, kHanging, kHanging});
    // The way back starts from whatever came last: Encourage1 has its last beat at 2.5 and so ends
    // at 3.3.
    beats.push_back({beats.back().seconds + 0.8f, kHanging, kHanging});
    return {name, beats};
}

std::vector<Beat> Applause(float raised, Bearing bearing)
{
    std::vector<Beat> beats;
    for (int beat = 0; beat < 13; ++beat)
    {
        const Hand hand = By(beat % 2 == 0 ? kClapOpen : kClapShut, 0, raised);
        beats.push_back({0.4f + 0.15f * beat, hand, hand, bearing});
        // Two beats with 3 degrees more, then two without: a nod takes 0.6 seconds, twice as long
        // as a clap. Each beat has its own copy of the bearing, so the degrees do not add up.
        beats.back().bearing.head.pitch += beat % 4 < 2 ? 3 : 0;
    }
    return beats;
}
}

// A point is usually made in two beats: the hands arrive, then Stressed lowers them as the head
// pitches further. In Talk3 they arrive at 0.6 with pitch -2 and come down at 0.95 with pitch 4.
// Silent1 and Silent2 keep the hands still and move only the bearing.
std::vector<Act> TalkingActs()
{
    // Microphone has two equal beats 0.1 seconds apart, so it is a still pose that nevertheless
    // has a length.
    return {
        {"Idle",
         {{0, kHanging, kHanging},
          {2.2f, By(kHanging, 0.004f, 0.004f, 0.01f), kHanging, {{0, 2}, {1, -3, 1.5f}, 0.018f}},
          {3.6f, kHanging, kHanging, {{0, 2}, {0, -1, 1}, 0.018f}},
          {5.8f, kHanging, By(kHanging, 0.004f, 0.004f, 0.01f), {{0, -2}, {-1, 3, -1.5f}, -0.014f}},
          {7.2f, kHanging, kHanging}}},
        {"Silent1", // hands together, nodding
         {{0, kOuterHand, kInnerHand},
          {1.5f, kOuterHand, kInnerHand, Nodding(-1, 0, 3)},
          {1.9f, kOuterHand, kInnerHand, Nodding(5, 0, 3)},
          {2.3f, kOuterHand, kInnerHand, Nodding(0, 0, 3)},
          {2.7f, kOuterHand, kInnerHand, Nodding(3, 0, 2)},
          {3.3f, kOuterHand, kInnerHand, Nodding(0, 0, 2)},
          {6.5f, kOuterHand, kInnerHand}}},
        {"Silent2", // a hand on the hip, the head on one side
         {{0, kOnHip, kHanging},
          {1.8f, kOnHip, kHanging, Nodding(1, 3, -5)},
          {4, kOnHip, kHanging, Nodding(-1, 2, -4)},
          {6, kOnHip, kHanging}}},
        {"Talk1", // puts it to you with an open hand
         {{0, kReady, kReady},
          {0.7f, kOffering, By(kReady, 0, -0.02f), Nodding(-2, 3, 2)},
          {1.1f, Stressed(kOffering), By(kReady, 0, -0.02f), Nodding(3, 3, 2)},
          {1.6f, By(kOffering, 0.02f, 0.02f), kReady, Nodding(-1, 2, 3)},
          {2, Stressed(By(kOffering, 0.04f, 0.01f)), kReady, Nodding(3, 1, 2)},
          {3, kReady, kReady}}},
        {"Talk2", // opens both hands
         {{0, kReady, kReady},
          {0.55f, By(kWeighing, -0.03f, 0), By(kWeighing, -0.03f, -0.015f), Nodding(2)},
          {1.25f, kSpread, By(kSpread, -0.02f, -0.015f), {{-1.5f}, {-2, 0, 4}, 0, 0, 4}},
          {1.9f, Stressed(kSpread), Stressed(By(kSpread, -0.02f, 0)), {{}, {2, 0, 3}, 0, 0, 1}},
          {3, kReady, kReady}}},
        {"Talk3", // lays it out, point by point
         {{0, kReady, kReady},
          {0.6f, kWeighing, kWeighing, Nodding(-2)},
          {0.95f, Stressed(kWeighing), Stressed(kWeighing), Nodding(4)},
          {1.45f, By(kWeighing, 0.05f, 0.01f), By(kWeighing, -0.05f, 0.01f), Nodding(-1, -4)},
          {1.8f, Stressed(By(kWeighing, 0.06f, 0)), Stressed(By(kWeighing, -0.06f, 0)), Nodding(4, -4)},
          {2.3f, By(kWeighing, -0.03f, 0), By(kWeighing, 0.03f, 0), Nodding(-1, 3)},
          {2.65f, Stressed(By(kWeighing, -0.04f, 0)), Stressed(By(kWeighing, 0.04f, 0)), Nodding(3, 3)},
          {3.4f, kReady, kReady}}},
        {"Talk4", // raises a finger
         {{0, kReady, kReady},
          {0.75f, kOneFinger, By(kReady, 0, -0.03f), Nodding(-2, 2, -2)},
          {1.1f, Stressed(kOneFinger), By(kReady, 0, -0.03f), Nodding(4, 2, -2)},
          {1.5f, kOneFinger, By(kReady, 0, -0.04f), Nodding(0, 2, -3)},
          {1.85f, Stressed(kOneFinger), By(kReady, 0, -0.04f), Nodding(4, 1, -2)},
          {2.2f, By(kOneFinger, 0, -0.025f), By(kReady, 0, -0.03f), Nodding(1, 1, -2)},
          {3.2f, kReady, kReady}}},
        {"Talk5", // calms things down
         {{0, kReady, kReady},
          {0.75f, kCalming, By(kCalming, 0, -0.015f), Nodding(-1, -3)},
          {1.25f, Stressed(kCalming), Stressed(kCalming), Nodding(2, 3)},
          {1.7f, By(kCalming, 0.02f, 0), By(kCalming, 0.02f, -0.01f), Nodding(0, -3)},
          {2.2f, Stressed(By(kCalming, 0.04f, 0)), Stressed(By(kCalming, 0.04f, 0)), Nodding(3, 1)},
          {3.2f, kReady, kReady}}},
        {"Talk6", // speaks for himself, then hands it over
         {{0, kReady, kReady},
          {0.8f, kOnHeart, By(kReady, 0.04f, -0.03f), Nodding(2, 0, 4)},
          {1.4f, By(kOnHeart, 0, 0.008f), By(kReady, 0.04f, -0.03f), Nodding(-1, 0, 4)},
          {2.1f, kOffering, By(kOffering, -0.02f, -0.04f), Nodding(3, 2, -1)},
          {2.5f, Stressed(kOffering), By(kOffering, -0.02f, -0.05f), Nodding(1, 2, -2)},
          {3.4f, kReady, kReady}}},
        {"Microphone", {{0, kHanging, kHoldingUp}, {0.1f, kHanging, kHoldingUp}}, true},
    };
}

// The beats listed here are only the middle of each act, since Reaction adds both ends. Big
// movements are prepared by their opposite: Encourage1 has the hips 7 cm down at 0.35 and the body
// arched with the fists up at 0.7.
std::vector<Act> TouchlineActs()
{
    // The values go by position, so the 0 before a dip is the sway. Crouching and leaning in pitch
    // the head against the chest, -8 against 14 and -6 against 7, while kArched and kBowed pitch
    // both the same way.
    constexpr Bearing kCrouched{{14}, {-8}, 0, 0.07f}, kArched{{-9}, {-14}}, kLeaningIn{{7}, {-6}, 0, 0.015f},
        kBowed{{8}, {22}, 0.015f};
    // Comes to x 0.40, y 1.79 and z 0.16: the raised fists drop 16 cm at 1 second and are up again
    // at 1.3.
    const Hand pumped = By(kFistHigh, 0.03f, -0.16f, 0.04f);
    // A pose that is held still drifts a little: in Frustrated2 the raised fists sink by 2 cm
    // between 0.85 and 1.3.
    return {
        Reaction("Encourage1", // both fists to the sky
                 {{0.35f, kFistReady, kFistReady, kCrouched},
                  {0.7f, kFistHigh, kFistHigh, kArched},
                  {1, pumped, pumped, {{-3}, {-6}, 0, 0.03f}},
                  {1.3f, kFistHigh, kFistHigh, kArched},
                  {2, kFistHigh, kFistHigh, {{-6, 12}, {-8, 10}}},
                  {2.5f, kFistReady, kFistReady}}),
        Reaction("Encourage2", // punches the air
                 {{0.35f, kFistLow, kFistLow, {{16, 16}, {-10, -12}, 0, 0.08f}},
                  {0.65f, kFistHigh, kFistLow, {{-7, -14, -5}, {-10, 10}}},
                  {1.1f, kFistReady, kFistLow, {{10, 8}, {-6, -6}, 0, 0.05f}},
                  {1.4f, kFistHigh, kFistLow, {{-7, -14, -5}, {-10, 10}}},
                  {2.2f, kFistReady, kFistLow}}),
        Reaction("Encourage3", Applause(0, kLeaningIn)),
        Reaction("Encourage4", // shakes both fists: come on!
                 {{0.4f, kFistReady, kFistReady, {{-3}, {-5}}},
                  {0.65f, kFistLow, kFistLow, kCrouched},
                  {0.95f, kFistReady, kFistReady, kLeaningIn},
                  {1.2f, kFistLow, kFistLow, kCrouched},
                  {1.5f, kFistReady, kFistReady, kLeaningIn},
                  {2.1f, kFistLow, kFistLow, kLeaningIn}}),
        Reaction("Encourage5", // points the way
                 {{0.4f, kOneFinger, kOnHip, {{0, 8}, {0, -6}}},
                  {0.7f, kPointing, kOnHip, {{7, -12}, {-6, 14}}},
                  {1, By(kPointing, 0, 0.02f, -0.14f), kOnHip, {{3, -6}, {-4, 10}}},
                  {1.3f, kPointing, kOnHip, {{7, -12}, {-6, 14}}},
                  {2.1f, By(kPointing, 0.1f, -0.02f, -0.02f), kOnHip, {{5, 0}, {-4, 14}}}}),
        Reaction("Encourage6", // waves them on
                 {{0.4f, kOffering, kOffering, kCrouched},
                  {0.7f, kBeckoning, kBeckoning, {{-3}, {-6}}},
                  {1.05f, kOffering, kOffering, kLeaningIn},
                  {1.35f, kBeckoning, kBeckoning, {{-3, 8}, {-6, 6}}},
                  {1.7f, kOffering, kOffering, kLeaningIn},
                  {2, kBeckoning, kBeckoning, {{-3, -8}, {-6, -6}}}}),
        Reaction("Frustrated1", // hands to his head
                 {{0.35f, kBeckoning, kBeckoning, kLeaningIn},
                  {0.7f, kOnHead, kOnHead, {{-10}, {-4}, 0, 0.02f}},
                  {2, kOnHead, kOnHead, {{-3, 16}, {3, 3}}},
                  {2.6f, kSpread, kSpread}}),
        Reaction("Frustrated2", // so close
                 {{0.4f, kFistReady, kFistReady, kLeaningIn},
                  {0.85f, By(kFistReady, 0.04f, 0.1f), By(kFistReady, 0.04f, 0.1f), {{-14}, {-24}, 0, 0.05f, 6}},
                  {1.3f, By(kFistReady, 0.04f, 0.08f), By(kFistReady, 0.04f, 0.08f), {{-12}, {-20}, 0, 0.05f, 6}},
                  {1.9f, kFistLow, kFistLow, {{14, -14}, {16}, 0, 0.04f}}}),
        Reaction("Frustrated3", // how could they?
                 {{0.55f, kAppealing, kAppealing, {{4}, {-8, 0, 5}, 0, 0.02f, 10}},
                  {1, Stressed(kAppealing), Stressed(kAppealing), {{7, 10}, {-6, 10}, 0, 0.03f, 6}},
                  {1.5f, kAppealing, kAppealing, {{3, -10}, {-6, -12, -4}, 0, 0.02f, 10}},
                  {2.1f, Stressed(kAppealing), Stressed(kAppealing), {{}, {2}, 0, 0, 4}}}),
        Reaction("Frustrated4", // hands on hips, shakes his head
                 {{0.55f, kOnHip, kOnHip, {{5}, {14, 14}}},
                  {0.9f, kOnHip, kOnHip, {{7}, {18, -16}, 0.01f}},
                  {1.25f, kOnHip, kOnHip, {{8}, {20, 14}, 0.015f}},
                  {1.6f, kOnHip, kOnHip, {{8}, {22, -10}, 0.015f}},
                  {2.4f, kOnHip, kOnHip, kBowed}}),
        Reaction("Frustrated5", // can't look
                 {{0.35f, kWeighing, kOnHip, {{-3}, {-6}}},
                  {0.8f, kAtBrow, kOnHip, {{8}, {14, 4}}},
                  {1.5f, kAtBrow, kOnHip, {{11, 8}, {16, 2}, 0.015f}},
                  {2.2f, kAtBrow, kOnHip, {{11, -4}, {16, 4}, 0.015f}},
                  {2.7f, kReady, kOnHip, kBowed}}),
        Reaction("Frustrated6", // flings his arms down and turns away
                 {{0.5f, By(kBeckoning, 0.03f, 0.15f), By(kBeckoning, 0.03f, 0.15f), kArched},
                  {0.8f, kFlungDown, kFlungDown, kCrouched},
                  {1.5f, kOnHip, kFlungDown, {{5, 34}, {12, 24}, 0.02f}},
                  {2.3f, kOnHip, kHanging, {{6, 28}, {20, 12}, 0.02f}}}),
    };
}
}
