/*
 * Computes easing curves without keeping any state, so times may be asked for in any order. Tween
 * looks up the type's number in a table of functions with one common signature and hands its
 * arguments on. Inside the curves time is taken as a share of the duration, and an in-out curve
 * joins two halves at the middle. The duration is a divisor in each family and so must not be 0.
 */
#include "ui/tweener.h"

#include <cmath>
#include <iterator>

// In the formulas t is the time, b the start value, c the change and d the duration.
namespace
{
// Functions of the mathematical library work in double precision on the single-precision argument.
float PowerOfTwo(float x) { return static_cast<float>(std::exp2(static_cast<double>(x))); }
float Sin(float x) { return static_cast<float>(std::sin(static_cast<double>(x))); }
float Cos(float x) { return static_cast<float>(std::cos(static_cast<double>(x))); }
float ArcSin(float x) { return static_cast<float>(std::asin(static_cast<double>(x))); }

template <int Power>
float Raise(float x)
{
    float raised = x;
    for (int i = 1; i < Power; ++i)
        raised *= x;
    return raised;
}

// How an elastic curve swings. An amplitude smaller than the way to go would never arrive.
struct Swing
{
    float amplitude, period, shift;
    Swing(float change, float wantedAmplitude, float wantedPeriod, float usualPeriod)
        : amplitude(wantedAmplitude), period(wantedPeriod == 0 ? usualPeriod : wantedPeriod)
    {
        // Where ArcSin is called the amplitude is at least as large as the change, so its argument
        // stays within -1 and 1. In both branches amplitude times At(0) comes to minus the change,
        // which is what makes the elastic curves meet their ends.
        if (amplitude == 0 || amplitude < std::abs(change))
        {
            amplitude = change;
            shift = period / 4;
        }
        else
            shift = period / Tweener::Elastic::TwoPi * ArcSin(change / amplitude);
    }
    float At(float x) const { return Sin((x - shift) * Tweener::Elastic::TwoPi / period); }
};
}

float Tweener::Linear::EaseNone(float t, float b, float c, float d, float, float) { return t * c / d + b; }

float Tweener::Back::EaseIn(float t, float b, float c, float d, float s, float)
{
    // The curve stands behind its start while u is below s / (s + 1): with s = 1 and u = 0.25 it
    // is at -0.03125 of the change.
    const float u = t / d;
    return c * u * u * ((s + 1) * u - s) + b;
}
float Tweener::Back::EaseOut(float t, float b, float c, float d, float s, float)
{
    const float v = t / d - 1;
    return c * (v * v * ((s + 1) * v + s) + 1) + b;
}
float Tweener::Back::EaseInOut(float t, float b, float c, float d, float s, float)
{
    s *= 1.525f;
    const float w = t / (d / 2);
    // At w = 1 either formula gives b + c / 2 whatever s is, so the halves meet.
    if (w < 1)
        return c / 2 * (w * w * ((s + 1) * w - s)) + b;
    const float v = w - 2;
    return c / 2 * (v * v * ((s + 1) * v + s) + 2) + b;
}

// Four hops, each lower than the one before.
float Tweener::Bounce::EaseOut(float t, float b, float c, float d, float, float)
{
    // Each hop is a parabola that turns at middle, where it has covered the share height. The
    // first three are at the full change at until, where the next one takes over.
    struct Hop
    {
        float until, middle, height;
    };
    constexpr Hop kHops[] = {
        {0.36363637f, 0, 0},
        {0.72727275f, 0.54545456f, 0.75f},
        {0.90909094f, 0.8181818f, 0.9375f},
        {INFINITY, 0.95454544f, 0.984375f},
    };
    const float u = t / d;
    const Hop* hop = kHops;
    // The last hop is the stop: it takes any u past the end and also NaN, since the comparison is
    // negated. For u = 0.5 the second hop gives 7.5625 * 0.002066 + 0.75, about 0.766.
    while (hop != std::end(kHops) - 1 && !(u < hop->until))
        ++hop;
    const float v = u - hop->middle;
    return c * (7.5625f * v * v + hop->height) + b;
}
float Tweener::Bounce::EaseIn(float t, float b, float c, float d, float, float)
{
    // The out curve played backwards and turned upside down; b is added just once, here.
    return c - EaseOut(d - t, 0, c, d) + b;
}
float Tweener::Bounce::EaseInOut(float t, float b, float c, float d, float, float)
{
    if (t < d / 2)
        return EaseIn(t * 2, 0, c, d) * 0.5f + b;
    return EaseOut(t * 2 - d, 0, c, d) * 0.5f + c * 0.5f + b;
}

float Tweener::Circ::EaseIn(float t, float b, float c, float d, float, float)
{
    // A share outside -1 to 1 makes the root NaN. At u = 0.6 the root is 0.8 and the curve has
    // covered a fifth of the way.
    const float u = t / d;
    return b - c * (std::sqrt(1 - u * u) - 1);
}
float Tweener::Circ::EaseOut(float t, float b, float c, float d, float, float)
{
    const float v = t / d - 1;
    return c * std::sqrt(1 - v * v) + b;
}
float Tweener::Circ::EaseInOut(float t, float b, float c, float d, float, float)
{
    const float w = t / (d / 2);
    if (w < 1)
        return -c / 2 * (std::sqrt(1 - w * w) - 1) + b;
    const float v = w - 2;
    return c / 2 * (std::sqrt(1 - v * v) + 1) + b;
}

float Tweener::Elastic::EaseIn(float t, float b, float c, float d, float amplitude, float period)
{
    // At t = 0 the formula can still hold about a thousandth of the swing, so the exact start is
    // returned instead.
    if (t == 0)
        return b;
    const float u = t / d;
    if (u == 1)
        return b + c;
    const Swing swing(c, amplitude, period, 0.3f * d);
    const float v = u - 1;
    return b - swing.amplitude * PowerOfTwo(10 * v) * swing.At(v * d);
}
float Tweener::Elastic::EaseOut(float t, float b, float c, float d, float amplitude, float period)
{
    if (t == 0)
        return b;
    const float u = t / d;
    if (u == 1)
        return b + c;
    const Swing swing(c, amplitude, period, 0.3f * d);
    return swing.amplitude * PowerOfTwo(-10 * u) * swing.At(u * d) + c + b;
}
float Tweener::Elastic::EaseInOut(float t, float b, float c, float d, float amplitude, float period)
{
    if (t == 0)
        return b;
    const float w = t / (d / 2);
    if (w == 2)
        return b + c;
    const Swing swing(c, amplitude, period, 0.3f * 1.5f * d);
    // v passes 0 at the middle, where both branches give b + c / 2.
    const float v = w - 1;
    if (w < 1)
        return b - 0.5f * swing.amplitude * PowerOfTwo(10 * v) * swing.At(v * d);
    return swing.amplitude * PowerOfTwo(-10 * v) * swing.At(v * d) * 0.5f + c + b;
}

// The in curve ends a thousandth short of its end.
float Tweener::Expo::EaseIn(float t, float b, float c, float d, float, float)
{
    // The thousandth taken off nearly cancels the 2^-10, about 0.00098, that the power still has
    // at the start, so the curve leaves b almost without a jump.
    return t == 0 ? b : c * PowerOfTwo(10 * (t / d - 1)) + b - c * 0.001f;
}
float Tweener::Expo::EaseOut(float t, float b, float c, float d, float, float)
{
    // At t = d the formula reaches only 1023/1024 of the change, hence the exact end.
    return t == d ? b + c : c * (1 - PowerOfTwo(-10 * t / d)) + b;
}
float Tweener::Expo::EaseInOut(float t, float b, float c, float d, float, float)
{
    if (t == 0)
        return b;
    if (t == d)
        return b + c;
    const float w = t / (d / 2);
    if (w < 1)
        return c / 2 * PowerOfTwo(10 * (w - 1)) + b;
    return c / 2 * (2 - PowerOfTwo(-10 * (w - 1))) + b;
}

float Tweener::Sine::EaseIn(float t, float b, float c, float d, float, float)
{
    return c - c * Cos(t / d * PiOver2) + b;
}
float Tweener::Sine::EaseOut(float t, float b, float c, float d, float, float) { return c * Sin(t / d * PiOver2) + b; }
float Tweener::Sine::EaseInOut(float t, float b, float c, float d, float, float)
{
    return b - c / 2 * (Cos(t * 3.1415927f / d) - 1);
}

template <int Power>
float Tweener::Polynomial<Power>::EaseIn(float t, float b, float c, float d, float, float)
{
    return c * Raise<Power>(t / d) + b;
}
// Even powers come out positive on both sides of the end, so that half of the curve is turned over.
template <int Power>
float Tweener::Polynomial<Power>::EaseOut(float t, float b, float c, float d, float, float)
{
    // Halfway, power 2 gives 0.25 and so 0.75 of the change; power 3 gives -0.125 and so 0.875.
    const float raised = Raise<Power>(t / d - 1);
    return Power % 2 == 0 ? b - c * (raised - 1) : c * (raised + 1) + b;
}
template <int Power>
float Tweener::Polynomial<Power>::EaseInOut(float t, float b, float c, float d, float, float)
{
    const float w = t / (d / 2);
    if (w < 1)
        return c / 2 * Raise<Power>(w) + b;
    const float raised = Raise<Power>(w - 2);
    return Power % 2 == 0 ? -c / 2 * (raised - 2) + b : c / 2 * (raised + 2) + b;
}
// The template bodies stand in this source, so others can link just the powers instantiated here;
// a new power needs its own line.
template struct Tweener::Polynomial<2>;
template struct Tweener::Polynomial<3>;
template struct Tweener::Polynomial<4>;
template struct Tweener::Polynomial<5>;

float Tweener::Tween(Type type, float time, float startValue, float changeValue, float duration, float overshoot,
                     float period)
{
    using Curve = float (*)(float, float, float, float, float, float);
    // The order must follow the numbers of Type: place 0 is linear for None, and place 25 is
    // Quint::EaseIn for Quintic_EaseIn. Strong repeats the Quint functions.
    static constexpr Curve kCurves[] = {
        Linear::EaseNone,  Back::EaseIn,    Back::EaseOut,    Back::EaseInOut,    Bounce::EaseIn, Bounce::EaseOut,
        Bounce::EaseInOut, Circ::EaseIn,    Circ::EaseOut,    Circ::EaseInOut,    Cubic::EaseIn,  Cubic::EaseOut,
        Cubic::EaseInOut,  Elastic::EaseIn, Elastic::EaseOut, Elastic::EaseInOut, Expo::EaseIn,   Expo::EaseOut,
        Expo::EaseInOut,   Quad::EaseIn,    Quad::EaseOut,    Quad::EaseInOut,    Quart::EaseIn,  Quart::EaseOut,
        Quart::EaseInOut,  Quint::EaseIn,   Quint::EaseOut,   Quint::EaseInOut,   Sine::EaseIn,   Sine::EaseOut,
        Sine::EaseInOut,   Strong::EaseIn,  Strong::EaseOut,  Strong::EaseInOut,
    };
    const int index = static_cast<int>(type);
    if (index < 0 || index >= static_cast<int>(std::size(kCurves)))
        return 0;
    // Calls through a pointer have no default arguments, so all six are passed; elastic curves
    // read the overshoot as their amplitude.
    return kCurves[index](time, startValue, changeValue, duration, overshoot, period);
}
