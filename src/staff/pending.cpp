// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "staff/staff_controller.h"
#include "staff/staff_transfer_market.h"

[[gnu::weak]] void StaffController::GenerateSupportingStaffWhenPlayerJoinsClub()
{
    PENDING("StaffController::GenerateSupportingStaffWhenPlayerJoinsClub");
}
[[gnu::weak]] bool StaffController::GenerateApplicantsForSupportStaffRole(StaffType, bool, int)
{
    PENDING("StaffController::GenerateApplicantsForSupportStaffRole");
    return {};
}
[[gnu::weak]] bool StaffController::IsWithinSupportStaffRating(StaffType, int, int) const
{
    PENDING("StaffController::IsWithinSupportStaffRating");
    return true;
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

[[gnu::weak]] void StaffTransferMarket::ProcessSearchesForMyClub()
{
    PENDING("StaffTransferMarket::ProcessSearchesForMyClub");
}
[[gnu::weak]] void StaffTransferMarket::ClearPlayerBid(const Staff&) { PENDING("StaffTransferMarket::ClearPlayerBid"); }
[[gnu::weak]] void StaffTransferMarket::ClearPlayerBids() { PENDING("StaffTransferMarket::ClearPlayerBids"); }
[[gnu::weak]] void StaffTransferMarket::UpdatePlayerBids() { PENDING("StaffTransferMarket::UpdatePlayerBids"); }
