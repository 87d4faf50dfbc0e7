#include "engine/core/random.h"

#include <array>
#include <gtest/gtest.h>
#include <limits>

using engine::Random;
using engine::RandomStream;

TEST(Random, WholeNumbersAreUniformOverTheirRange)
{
    Random::Seed(7);
    std::array<int, 6> between{};
    std::array<int, 6> below{};
    for (int i = 0; i < 60000; ++i)
    {
        ++between.at(static_cast<std::size_t>(Random::Between(-2, 3) + 2));
        ++below.at(static_cast<std::size_t>(Random::Below(0, 5)));
    }
    for (const int count : between)
        EXPECT_NEAR(count, 10000, 500);
    EXPECT_EQ(below.back(), 0) << "the end is left out";
    EXPECT_NEAR(below.front(), 12000, 500);

    EXPECT_EQ(Random::Below(5, 5), 5);
    EXPECT_EQ(Random::Between(5, 2), 5);
    EXPECT_EQ(Random::Real(5, 2), 5);
    constexpr int kLowest = std::numeric_limits<int>::min();
    constexpr int kHighest = std::numeric_limits<int>::max();
    int negative = 0;
    for (int i = 0; i < 1000; ++i)
        negative += Random::Between(kLowest, kHighest) < 0;
    EXPECT_NEAR(negative, 500, 100);
}

TEST(Random, TheSameSeedGivesTheSameNumbersEverywhere)
{
    RandomStream stream(42);
    EXPECT_EQ(stream.Next(), 1546998764402558742u);
    RandomStream again(42);
    again.Next();
    for (int i = 0; i < 100; ++i)
        EXPECT_EQ(stream.Between(0, 1000), again.Between(0, 1000));
}

TEST(Random, TestsCanHandOutTheLuck)
{
    Random::Script({3, 99, 0.25});
    EXPECT_EQ(Random::Between(4, 4), 4) << "no choice, no luck spent";
    EXPECT_EQ(Random::Between(1, 6), 3);
    EXPECT_EQ(Random::Between(1, 6), 6);
    EXPECT_EQ(Random::Real(0, 1), 0.25f);
    Random::Script({5});
    Random::Seed(1);
    const int first = Random::Between(0, 1000000);
    Random::Seed(1);
    EXPECT_EQ(Random::Between(0, 1000000), first);
}
