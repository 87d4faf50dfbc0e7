#pragma once

#include "engine/scene/node.h"

class Player;
class Staff;

/// `<player-card/>`: who he is, what he costs and how he is. Pressing it opens his profile.
class PlayerDataCard : public engine::Component
{
public:
    /// None hides it.
    void SetPlayer(Player* player, bool opensProfile = true);
};

/// `<staff-card/>`: the same for a member of staff.
class StaffMailDataCard : public engine::Component
{
public:
    void SetStaff(Staff* staff);
};

/// `<player-row/>`: a player in a short list.
class SquadComparerEntry : public engine::Component
{
public:
    void SetPlayer(Player* player);
};
