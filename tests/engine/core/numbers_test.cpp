#include "engine/core/numbers.h"

#include <gtest/gtest.h>

using engine::Rounded;
using engine::Truncate;

TEST(Numbers, TruncateGoesTowardZeroAndStaysInRange)
{
    constexpr float kHuge = 1e30f;
    EXPECT_EQ(Truncate(2.9f), 2);
    EXPECT_EQ(Truncate(-2.9), -2);
    EXPECT_EQ(Truncate(std::nanf("")), 0);
    EXPECT_EQ(Truncate(kHuge), 2147483647);
    EXPECT_EQ(Truncate(-kHuge), -2147483647 - 1);
    EXPECT_EQ(Truncate(2147483520.f), 2147483520);
    EXPECT_EQ(Truncate<std::uint8_t>(-0.5f), 0);
    EXPECT_EQ(Truncate<std::uint8_t>(300.f), 255);
}

TEST(Numbers, HalvesAreRoundedToTheEvenNeighbour)
{
    EXPECT_EQ(Rounded(0.5f), 0);
    EXPECT_EQ(Rounded(1.5f), 2);
    EXPECT_EQ(Rounded(-2.5), -2);
    EXPECT_EQ(Rounded(2.51), 3);
}
