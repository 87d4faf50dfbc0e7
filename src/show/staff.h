#pragma once

#include "show/cue.h"
#include "world/records/football.h"

class Player;
class Staff;

// The one contract pop-up makes the `ContractTalks` from these same arguments, and shows them.
namespace Show
{
inline Cue<void(Staff* staff, StaffType role)> StaffContractTalks;
inline Cue<void(Player* player)> PlayerContractTalks;
}
