#include "world/user/rud_user.h"

#include "world/records/staff.h"

RUDUser::RUDUser() = default;
RUDUser::~RUDUser() = default;
