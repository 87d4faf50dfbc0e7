#pragma once

#include "show/cue.h"
#include "world/records/football.h"

#include <string>

class Club;
class Player;
class Staff;

// The one contract pop-up makes the `ContractTalks` from these same arguments, and shows them.
namespace Show
{
inline Cue<void(Staff* staff, StaffType role)> StaffContractTalks;
inline Cue<void(Player* player)> PlayerContractTalks;
inline Cue<void()> StaffOverview;
inline Cue<void(Club* club)> StaffOfClub;
inline Cue<void(Staff* staff)> StaffProfile;
/// The user's, or while the post is vacant those who could fill it.
inline Cue<void()> OwnManager;
/// The user chooses the role that he offers this man.
inline Cue<void(Staff* staff)> StaffRoles;
/// The staff market, showing all whose name contains this.
inline Cue<void(const std::string& search)> StaffNamed;
/// After a manager's interview his card goes on to the terms. The conditions are a `RUDUser::ManagerControl`.
inline Cue<void(Staff* candidate, StaffType role, int interviewConditions)> StaffTerms;
inline Cue<void()> StaffMarket;
inline Cue<void(StaffType role)> StaffMarketForRole;
}
