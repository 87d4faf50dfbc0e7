// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "staff/market/staff_transfer_market.h"

[[gnu::weak]] bool StaffTransferMarket::NeedToSetUpStaffApplicatsForRole(StaffType, Club*)
{
    PENDING("StaffTransferMarket::NeedToSetUpStaffApplicatsForRole");
    return {};
}
