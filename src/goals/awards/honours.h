#pragma once

#include <optional>
#include <string>

class Club;
class Player;
class Staff;

/// A member of staff, or the user for his own id; none for nobody's.
Staff* FindManager(int staffID);

/// Somebody whom a club presents to the press: a player or a manager, who may be the user.
struct NewSigning
{
    Player* player = nullptr;
    Staff* staff = nullptr;
    Club* club = nullptr;

    /// Who waits to be presented, a player first. He then waits no longer; one who has no club any more is dropped.
    static std::optional<NewSigning> TakePending();
    std::string Announcement() const;
};

/// What a user does who sees no screens: he takes the coins of a team award, claims his achievements, and lets the
/// presentations pass.
void CollectHonours();
