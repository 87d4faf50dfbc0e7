#pragma once

#include "world/records/country.h"
#include "world/records/football.h"

class Club;
class Player;

/// What a seed says about somebody's looks, in the order of its bits.
struct AvatarParts
{
    static constexpr int kNoAccessory = 7, kShaven = 7;

    int _genderID = 0; // 1 is a woman
    int _ageID = 0;    // 1 is old
    int _faceID = 0;
    int _skinColorID = 0;
    int _hairStyleID = 0;
    int _facialHairID = 0;
    int _hairColorID = 0;
    int _accessoryID = 0;
    int _clothesID = 0;
    int _eyesID = 0;
    int _tattoosID = 0;

    static AvatarParts FromSeed(int seed);
    int Seed() const;
    bool IsWoman() const { return _genderID != 0; }
};

/// People's faces, made from a seed of 32 bits.
class AvatarSeed
{
public:
    static int GetRandomSeed(Country country, int age, StaffType staffType = StaffType::Max);
    /// What somebody wears to work.
    static int GetRandClothes(StaffType staffType);

    /// His own, but nobody has a beard before he is 19.
    static int GetSeedForPlayer(const Player& player);
    /// The chairman; a takeover of the user's club brings a new face.
    static int GetSeedForBoard(const Club* club);
    static int GetSeedForBoard(int clubID);
    static int GetSeedForFinance(const Club* club);
};
