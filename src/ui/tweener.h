#pragma once

/// Easing curves: where a movement stands at `time`, on its way from `startValue` over the distance `changeValue`.
/// Times before the start and after the end are not held back.
class Tweener
{
public:
    enum class Type {
        None = 0,
        Back_EaseIn = 1,
        Back_EaseOut = 2,
        Back_EaseInOut = 3,
        Bounce_EaseIn = 4,
        Bounce_EaseOut = 5,
        Bounce_EaseInOut = 6,
        Circ_EaseIn = 7,
        Circ_EaseOut = 8,
        Circ_EaseInOut = 9,
        Cubic_EaseIn = 10,
        Cubic_EaseOut = 11,
        Cubic_EaseInOut = 12,
        Elastic_EaseIn = 13,
        Elastic_EaseOut = 14,
        Elastic_EaseInOut = 15,
        Exponential_EaseIn = 16,
        Exponential_EaseOut = 17,
        Exponential_EaseInOut = 18,
        Quadratic_EaseIn = 19,
        Quadratic_EaseOut = 20,
        Quadratic_EaseInOut = 21,
        Quartic_EaseIn = 22,
        Quartic_EaseOut = 23,
        Quartic_EaseInOut = 24,
        Quintic_EaseIn = 25,
        Quintic_EaseOut = 26,
        Quintic_EaseInOut = 27,
        Sinusoidal_EaseIn = 28,
        Sinusoidal_EaseOut = 29,
        Sinusoidal_EaseInOut = 30,
        Strong_EaseIn = 31,
        Strong_EaseOut = 32,
        Strong_EaseInOut = 33,
    };

    /// `overshoot` is how far back curves swing past their ends, and the amplitude of elastic ones; `period` is theirs
    /// too. 0 for a type that there isn't.
    static float Tween(Type type, float time, float startValue, float changeValue, float duration, float overshoot,
                       float period);

    // Each family takes (time, startValue, changeValue, duration) and two more numbers that only some of them use.
    struct Linear
    {
        static float EaseNone(float t, float b, float c, float d, float = 0, float = 0);
    };
    struct Back
    {
        static float EaseIn(float t, float b, float c, float d, float overshoot, float = 0);
        static float EaseOut(float t, float b, float c, float d, float overshoot, float = 0);
        static float EaseInOut(float t, float b, float c, float d, float overshoot, float = 0);
    };
    struct Elastic
    {
        static constexpr float TwoPi = 6.2831855f;
        static float EaseIn(float t, float b, float c, float d, float amplitude = 0, float period = 0);
        static float EaseOut(float t, float b, float c, float d, float amplitude = 0, float period = 0);
        static float EaseInOut(float t, float b, float c, float d, float amplitude = 0, float period = 0);
    };
    struct Bounce
    {
        static float EaseIn(float t, float b, float c, float d, float = 0, float = 0);
        static float EaseOut(float t, float b, float c, float d, float = 0, float = 0);
        static float EaseInOut(float t, float b, float c, float d, float = 0, float = 0);
    };
    struct Circ
    {
        static float EaseIn(float t, float b, float c, float d, float = 0, float = 0);
        static float EaseOut(float t, float b, float c, float d, float = 0, float = 0);
        static float EaseInOut(float t, float b, float c, float d, float = 0, float = 0);
    };
    struct Expo
    {
        static float EaseIn(float t, float b, float c, float d, float = 0, float = 0);
        static float EaseOut(float t, float b, float c, float d, float = 0, float = 0);
        static float EaseInOut(float t, float b, float c, float d, float = 0, float = 0);
    };
    struct Sine
    {
        static constexpr float PiOver2 = 1.5707964f;
        static float EaseIn(float t, float b, float c, float d, float = 0, float = 0);
        static float EaseOut(float t, float b, float c, float d, float = 0, float = 0);
        static float EaseInOut(float t, float b, float c, float d, float = 0, float = 0);
    };
    /// The time to the power of 2, 3, 4 or 5.
    template <int Power>
    struct Polynomial
    {
        static float EaseIn(float t, float b, float c, float d, float = 0, float = 0);
        static float EaseOut(float t, float b, float c, float d, float = 0, float = 0);
        static float EaseInOut(float t, float b, float c, float d, float = 0, float = 0);
    };
    using Quad = Polynomial<2>;
    using Cubic = Polynomial<3>;
    using Quart = Polynomial<4>;
    using Quint = Polynomial<5>;
    using Strong = Quint;
};
