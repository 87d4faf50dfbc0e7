#include "engine/core/random.h"
#include "world/avatar_seed.h"
#include "world/small_world.h"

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

TEST(AvatarSeedTest, EveryBitBelongsToItsPart)
{
    const AvatarParts parts = AvatarParts::FromSeed(static_cast<int>(0b1'101'1001'110'010'011'101010'100'1101'1'0u));
    EXPECT_EQ(std::tuple(parts._genderID, parts._ageID, parts._faceID, parts._skinColorID, parts._hairStyleID,
                         parts._facialHairID, parts._hairColorID, parts._accessoryID, parts._clothesID, parts._eyesID,
                         parts._tattoosID),
              std::tuple(0, 1, 13, 4, 42, 3, 2, 6, 9, 5, 1));
    EXPECT_EQ(AvatarParts::FromSeed(-12345).Seed(), -12345);
    EXPECT_EQ((AvatarParts{._hairStyleID = 64, ._facialHairID = 8, ._accessoryID = 8}.Seed()), 0) << "none spills over";
}

using Chairmen = SmallWorld;

TEST_F(Chairmen, ATakeoverOfTheUsersClubBringsANewFace)
{
    Club &mine = AddClub(14), &other = AddClub(29);
    SetMyClub(&mine);
    EXPECT_EQ(AvatarSeed::GetSeedForBoard(&mine), AvatarSeed::GetSeedForBoard(&other));
    DataManager::UserMsgData()->BoardTakenOver = true;
    EXPECT_EQ(AvatarSeed::GetSeedForBoard(&mine), AvatarSeed::GetSeedForBoard(0));
    EXPECT_EQ(AvatarSeed::GetSeedForBoard(&other), AvatarSeed::GetSeedForBoard(14));
    EXPECT_EQ(AvatarSeed::GetSeedForBoard(-7), -1);
}
