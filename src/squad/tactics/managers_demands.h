#pragma once

#include "world/user/rud_user.h"

class Staff;

/// Whom a new manager who was promised so much has paid off, to bring men of his own.
std::vector<Staff*> StaffWhoMakeWay(const Club& club, RUDUser::ManagerControl promised);

/// The seats that he then fills himself.
std::vector<StaffType> SeatsOfHisChoice(const Club& club, RUDUser::ManagerControl promised);

/// Whether the user has left this seat at his club to the manager who is there.
bool IsLeftToManager(StaffType role);
