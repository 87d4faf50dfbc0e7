#pragma once

#include "world/records/country.h"

#include <string>

class Club;
class Player;
class Staff;

/// Whose looks are being edited: a player's, a member of staff's or, with neither, the user's.
struct AvatarTarget
{
    Player* editPlayer = nullptr;
    Staff* editStaff = nullptr;

    bool IsUser() const { return !editPlayer && !editStaff; }
    /// 0 for a user who has no face yet.
    int Seed() const;
    std::string Name() const;
    std::string Nationality() const;
    const Club* GetClub() const;
    /// The screens that show him hear of it.
    void Store(int seed) const;
};
