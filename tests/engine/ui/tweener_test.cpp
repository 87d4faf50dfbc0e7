#include "engine/ui/tweener.h"

#include <gtest/gtest.h>

using engine::Tweener;
using Type = Tweener::Type;

TEST(Tweener, EveryCurveLeadsFromStartToEnd)
{
    for (int type = 0; type <= 33; ++type)
        for (const float change : {3.0f, -3.0f})
        {
            const auto at = [&](float time) { return Tweener::Tween(static_cast<Type>(type), time, 10, change, 0.5f); };
            const bool fallsShort = type == static_cast<int>(Type::Exponential_EaseIn);
            EXPECT_NEAR(at(0), 10, 1e-5) << type;
            EXPECT_NEAR(at(0.5f), 10 + change * (fallsShort ? 0.999f : 1), 1e-5) << type;
        }
    EXPECT_EQ(Tweener::Tween(static_cast<Type>(34), 1, 10, 3, 2), 0);
    EXPECT_EQ(Tweener::Tween(static_cast<Type>(-1), 1, 10, 3, 2), 0);
}

TEST(Tweener, TakesTheWayThatItsNameSays)
{
    struct Case
    {
        Type type;
        float time; // of 1
        float value;
        float overshoot = 0, period = 0;
    };
    const Case cases[] = {
        {Type::None, 0.25f, 0.25f},
        {Type::Back_EaseIn, 0.25f, 0.015625f}, // without overshoot the cubic curve
        {Type::Back_EaseIn, 0.25f, -0.03125f, 1},
        {Type::Back_EaseOut, 0.75f, 1.03125f, 1},
        {Type::Back_EaseInOut, 0.25f, -0.0328125f, 1},
        {Type::Bounce_EaseOut, 0.2f, 0.3025f},
        {Type::Bounce_EaseOut, 0.5f, 0.765625f},
        {Type::Bounce_EaseOut, 0.8f, 0.94f},
        {Type::Bounce_EaseOut, 0.95f, 0.984531f},
        {Type::Bounce_EaseIn, 0.8f, 0.6975f},
        {Type::Bounce_EaseInOut, 0.5f, 0.5f},
        {Type::Circ_EaseIn, 0.6f, 0.2f},
        {Type::Circ_EaseInOut, 0.3f, 0.1f},
        {Type::Cubic_EaseOut, 0.5f, 0.875f},
        {Type::Elastic_EaseIn, 0.5f, -0.015625f},
        {Type::Elastic_EaseOut, 0.5f, 1.015625f},
        {Type::Elastic_EaseOut, 0.5f, 0.96875f, 2, 0.5f},
        {Type::Elastic_EaseInOut, 0.5f, 0.5f},
        {Type::Exponential_EaseIn, 0.5f, 0.03025f},
        {Type::Exponential_EaseOut, 0.5f, 0.96875f},
        {Type::Exponential_EaseInOut, 0.75f, 0.984375f},
        {Type::Quadratic_EaseInOut, 0.75f, 0.875f},
        {Type::Quartic_EaseOut, 0.5f, 0.9375f},
        {Type::Sinusoidal_EaseOut, 0.5f, 0.707107f},
        {Type::Strong_EaseInOut, 0.25f, 0.015625f},
    };
    for (const Case& each : cases)
        EXPECT_NEAR(Tweener::Tween(each.type, each.time, 0, 1, 1, each.overshoot, each.period), each.value, 1e-5)
            << static_cast<int>(each.type) << " at " << each.time;
}
