#pragma once

#include "world/user/rud_user.h"

class Staff;

/// Whom a new manager who was promised so much has paid off, to bring men of his own.
std::vector<Staff*> StaffWhoMakeWay(const Club& club, RUDUser::ManagerControl promised);
