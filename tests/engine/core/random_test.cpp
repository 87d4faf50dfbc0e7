#include "engine/core/random.h"

#include <gtest/gtest.h>

TEST(Random, EmptyRangeGivesItsLowerEnd) { EXPECT_EQ(engine::Random::Below(5, 5), 5); }
