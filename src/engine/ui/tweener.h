#pragma once

namespace engine
{
/// Easing curves: how a movement gathers speed and comes to rest.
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

    /// Where it stands at `time`, on its way from `startValue` over the distance `changeValue`. Back curves swing past
    /// their ends by `overshoot`, which is the amplitude of elastic ones; `period` is theirs too, and 0 the usual one.
    static float Tween(Type type, float time, float startValue, float changeValue, float duration, float overshoot = 0,
                       float period = 0);
    /// The same for a share of the time and of the way, both from 0 to 1.
    static float Ease(Type type, float share) { return Tween(type, share, 0, 1, 1); }
};
}
