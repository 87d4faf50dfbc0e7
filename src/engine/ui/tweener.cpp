/*
 * Works out the value of an animation at a given time. Tween turns the time into a share from 0 to
 * 1, bends it with the curve of the type and applies it to the change. Elastic types go through
 * Spring, the others through Curve, which builds the three ways from WayIn alone.
 */
#include "engine/ui/tweener.h"

#define GLM_ENABLE_EXPERIMENTAL
#include <algorithm>
#include <cmath>
#include <glm/gtx/easing.hpp>
#include <iterator>
#include <numbers>

namespace engine
{
namespace
{
// The types come in threes, a family after the other.
enum Family { Back, Bounce, Circ, Cubic, Elastic, Exponential, Quadratic, Quartic, Quintic, Sinusoidal, Strong };
// Tween casts to both enums from the type's number, so their order must follow that of the types.
enum Way { In, Out, InOut };

/// Four hops, each lower than the one before.
float BounceOut(float share)
{
    struct Hop
    {
        float until, middle, height;
    };
    // Each hop is a parabola, lowest at middle with the value height. A share of 0.5 falls in the
    // second and gives about 0.766. The endless last one makes sure that a share of 1 finds a hop
    // too.
    constexpr Hop kHops[] = {
        {1 / 2.75f, 0, 0},
        {2 / 2.75f, 1.5f / 2.75f, 0.75f},
        {2.5f / 2.75f, 2.25f / 2.75f, 0.9375f},
        {INFINITY, 2.625f / 2.75f, 0.984375f},
    };
    const Hop& hop = *std::ranges::find_if(kHops, [&](const Hop& each) { return share < each.until; });
    const float away = share - hop.middle;
    return 7.5625f * away * away + hop.height;
}

float Spring(Way way, float share, float amplitude, float period)
{
    if (share == 0 || share == 1)
        return share;
    constexpr float kTwoPi = 2 * std::numbers::pi_v<float>;
    if (period == 0)
        period = way == InOut ? 0.45f : 0.3f;
    // At 0 the swing is -1 for an amplitude of 1 or more, so a spring out starts at 0, one in ends
    // at 1, and the halves of InOut meet at 0.5. Below 1 the arcsine would have no value.
    const auto swing = [&](float at) { return amplitude * std::sin(at * kTwoPi / period - std::asin(1 / amplitude)); };
    if (way == In)
        return -std::exp2(10 * (share - 1)) * swing(share - 1);
    if (way == Out)
        return std::exp2(-10 * share) * swing(share) + 1;
    const float at = 2 * share - 1;
    return at < 0 ? -std::exp2(10 * at) * swing(at) / 2 : std::exp2(-10 * at) * swing(at) / 2 + 1;
}

float WayIn(Family family, float share, float overshoot)
{
    switch (family)
    {
    case Back:
        return glm::backEaseIn(share, overshoot);
    case Bounce:
        return 1 - BounceOut(1 - share);
    case Circ:
        return glm::circularEaseIn(share);
    case Cubic:
        return glm::cubicEaseIn(share);
    case Exponential:
        // The power alone would start at about 0.001 instead of 0.
        return share == 0 ? 0 : std::exp2(10 * (share - 1));
    case Quadratic:
        return glm::quadraticEaseIn(share);
    case Quartic:
        return glm::quarticEaseIn(share);
    case Sinusoidal:
        return glm::sineEaseIn(share);
    // Quintic and Strong share this curve.
    default:
        return glm::quinticEaseIn(share);
    }
}

/// The way out is the way in turned round, and in-out is half of each.
float Curve(Family family, Way way, float share, float overshoot)
{
    if (way == In)
        return WayIn(family, share, overshoot) - (family == Exponential && share > 0 ? 0.001f : 0);
    if (way == Out)
        return 1 - WayIn(family, 1 - share, overshoot);
    overshoot *= 1.525f;
    // Each half runs through the whole curve at double speed: Quadratic at 0.75 gives 1 - 0.25 / 2
    // = 0.875.
    return share < 0.5f ? WayIn(family, 2 * share, overshoot) / 2 : 1 - WayIn(family, 2 - 2 * share, overshoot) / 2;
}
}

float Tweener::Tween(Type type, float time, float startValue, float changeValue, float duration, float overshoot,
                     float period)
{
    // Counted from 0, the number splits into family and way: 4 is Bounce, Out. None must be tested
    // for separately below, since -1 / 3 is 0 and would pass for Back.
    const int index = static_cast<int>(type) - 1;
    if (index < -1 || type > Type::Strong_EaseInOut)
        return 0;
    // Before the start and after the end the value holds still.
    float share = std::clamp(time / duration, 0.0f, 1.0f);
    const auto family = static_cast<Family>(index / 3);
    const auto way = static_cast<Way>(index % 3);
    // Spring counts in shares, so the period is divided by the duration, and an overshoot smaller
    // than the change becomes an amplitude of 1.
    if (type != Type::None && family == Elastic)
        share = Spring(way, share, overshoot < std::abs(changeValue) ? 1 : overshoot / changeValue, period / duration);
    else if (type != Type::None)
        share = Curve(family, way, share, overshoot);
    // None leaves the share as it is and so moves evenly. Quadratic Out from 10 by 20 is at 25
    // after half the time.
    return startValue + changeValue * share;
}
}
