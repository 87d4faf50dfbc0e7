#pragma once

#include "world/records/country.h"
#include "world/records/football.h"

/// People's faces, made from a seed of 32 bits.
class AvatarSeed
{
public:
    static int GetRandomSeed(Country country, int age, StaffType staffType = StaffType::Max);
};
