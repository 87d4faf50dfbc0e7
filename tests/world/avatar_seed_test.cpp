#include "engine/core/random.h"
#include "world/avatar_seed.h"

#include <gtest/gtest.h>
#include <set>

namespace
{
int Bits(int seed, int from, int count)
{
    return static_cast<int>(static_cast<unsigned>(seed) >> from) & ((1 << count) - 1);
}
}

TEST(AvatarSeedTest, LooksTheAgeTheCountryAndTheJob)
{
    engine::Random::Seed(1);
    std::set<int> faces;
    int darkSkins[2] = {};
    for (int i = 0; i < 400; ++i)
    {
        const int boy = AvatarSeed::GetRandomSeed(Country::Norway, 19),
                  old = AvatarSeed::GetRandomSeed(Country::Nigeria, 62, StaffType::Manager);
        faces.insert(boy);

        EXPECT_EQ(Bits(boy, 0, 2), 0) << "a young man";
        EXPECT_EQ(Bits(boy, 21, 3), 7) << "boys wear no glasses";
        EXPECT_EQ(Bits(boy, 24, 4), 1) << "players wear a kit";
        EXPECT_EQ(Bits(old, 0, 2), 2) << "an old man";
        EXPECT_LT(Bits(old, 18, 3), 2) << "gone grey";
        EXPECT_GE(Bits(old, 24, 4), 4) << "managers dress up";
        EXPECT_GE(boy, 0);
        EXPECT_GE(old, 0);
        darkSkins[0] += Bits(boy, 6, 3) >= 6;
        darkSkins[1] += Bits(old, 6, 3) >= 6;
    }
    EXPECT_GT(faces.size(), 300u) << "few look alike";
    EXPECT_LT(darkSkins[0], 40);
    EXPECT_GT(darkSkins[1], 320);
}
