// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "staff/staff_controller.h"
#include "staff/staff_transfer_market.h"
#include "world/records/staff.h"

#include <algorithm>

[[gnu::weak]] void StaffController::Fire(Staff* firee, bool, bool, bool)
{
    PENDING("StaffController::Fire: severance, retirement and news");
    std::ranges::replace(_allStaff, firee, static_cast<Staff*>(nullptr));
    if (firee)
        firee->SetClub(nullptr);
}
[[gnu::weak]] void StaffController::ProcessStaffActions(bool) { PENDING("StaffController::ProcessStaffActions"); }
[[gnu::weak]] void StaffController::ForceHireManagerIfPositionVacant()
{
    PENDING("StaffController::ForceHireManagerIfPositionVacant");
}
[[gnu::weak]] void StaffController::SetPlayerAsManager(int, int) { PENDING("StaffController::SetPlayerAsManager"); }
[[gnu::weak]] void StaffController::GenerateSupportingStaffWhenPlayerJoinsClub()
{
    PENDING("StaffController::GenerateSupportingStaffWhenPlayerJoinsClub");
}
[[gnu::weak]] void StaffController::DestroySupportStaffUponLeavingYourClub()
{
    PENDING("StaffController::DestroySupportStaffUponLeavingYourClub");
}
[[gnu::weak]] Staff* StaffController::CreateStaffMemberFromPlayer(Player*, StaffType, bool)
{
    PENDING("StaffController::CreateStaffMemberFromPlayer");
    return {};
}
[[gnu::weak]] void StaffController::CheckForAndWarnAboutEndingContracts(Date)
{
    PENDING("StaffController::CheckForAndWarnAboutEndingContracts");
}
[[gnu::weak]] void StaffController::FinalStaffContractsExpiringReminder()
{
    PENDING("StaffController::FinalStaffContractsExpiringReminder");
}
[[gnu::weak]] void StaffController::RenegotiateContractsAndDetermineRetirees(bool)
{
    PENDING("StaffController::RenegotiateContractsAndDetermineRetirees");
}
[[gnu::weak]] void StaffController::RetireRetirees(bool) { PENDING("StaffController::RetireRetirees"); }
[[gnu::weak]] int StaffController::RefreshStaffInLongTermRoleDifferentThanPreffered()
{
    PENDING("StaffController::RefreshStaffInLongTermRoleDifferentThanPreffered");
    return {};
}

[[gnu::weak]] void StaffTransferMarket::Load(bool)
{
    PENDING("StaffTransferMarket::Load");
    loadComplete = true;
}
[[gnu::weak]] bool StaffTransferMarket::Save()
{
    PENDING("StaffTransferMarket::Save");
    return true;
}
[[gnu::weak]] void StaffTransferMarket::HardReset() { PENDING("StaffTransferMarket::HardReset"); }
[[gnu::weak]] void StaffTransferMarket::DailyUpdate() { PENDING("StaffTransferMarket::DailyUpdate"); }
[[gnu::weak]] void StaffTransferMarket::ProcessSearches() { PENDING("StaffTransferMarket::ProcessSearches"); }
[[gnu::weak]] void StaffTransferMarket::ProcessOffers() { PENDING("StaffTransferMarket::ProcessOffers"); }
[[gnu::weak]] void StaffTransferMarket::ClearSearchRequests() { PENDING("StaffTransferMarket::ClearSearchRequests"); }
[[gnu::weak]] void StaffTransferMarket::ClearPlayerBids() { PENDING("StaffTransferMarket::ClearPlayerBids"); }
