// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "finance/construction_controller.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/finance_controller.h"
#include "finance/sponsorship_offer.h"
#include "world/records/club.h"

[[gnu::weak]] void ConstructionController::UpdateConstruction()
{
    PENDING("ConstructionController::UpdateConstruction");
}
[[gnu::weak]] void ConstructionController::HardReset() { PENDING("ConstructionController::HardReset"); }
[[gnu::weak]] bool ConstructionController::JobExists(int, ConstructionType)
{
    PENDING("ConstructionController::JobExists");
    return {};
}

[[gnu::weak]] void FanbaseCampaignController::DailyUpdate(Club*) { PENDING("FanbaseCampaignController::DailyUpdate"); }
[[gnu::weak]] void FanbaseCampaignController::MonthlyUpdate(Club*)
{
    PENDING("FanbaseCampaignController::MonthlyUpdate");
}
[[gnu::weak]] void FanbaseCampaignController::EndOfSeason(Club*) { PENDING("FanbaseCampaignController::EndOfSeason"); }
[[gnu::weak]] void FanbaseCampaignController::ChangeClub(Club*) { PENDING("FanbaseCampaignController::ChangeClub"); }

[[gnu::weak]] int FinanceController::GetCurrentWeekPending() const
{
    PENDING("FinanceController::GetCurrentWeekPending");
    return {};
}
[[gnu::weak]] void FinanceController::UpdateBalance(int) { PENDING("FinanceController::UpdateBalance"); }
[[gnu::weak]] void FinanceController::SimulateLastYearsFinances()
{
    PENDING("FinanceController::SimulateLastYearsFinances");
}
[[gnu::weak]] void FinanceController::UpdateMonthlyFinances() { PENDING("FinanceController::UpdateMonthlyFinances"); }
[[gnu::weak]] void FinanceController::FinaliseSeasonTicketSales()
{
    PENDING("FinanceController::FinaliseSeasonTicketSales");
}
[[gnu::weak]] void FinanceController::GrantAwardMoney(int) { PENDING("FinanceController::GrantAwardMoney"); }
[[gnu::weak]] void FinanceController::AwardTvMoney(int) { PENDING("FinanceController::AwardTvMoney"); }
[[gnu::weak]] void FinanceController::PayEndOfSeasonRewardBonus()
{
    PENDING("FinanceController::PayEndOfSeasonRewardBonus");
}
[[gnu::weak]] void FinanceController::AccrueOperatingCosts(int) { PENDING("FinanceController::AccrueOperatingCosts"); }
[[gnu::weak]] int FinanceController::GetOverdraftLimit() const
{
    PENDING("FinanceController::GetOverdraftLimit");
    return {};
}
[[gnu::weak]] void FinanceController::CheckForAndHandleAdministration()
{
    PENDING("FinanceController::CheckForAndHandleAdministration");
}
[[gnu::weak]] void FinanceController::CheckFinanceTargets() { PENDING("FinanceController::CheckFinanceTargets"); }
[[gnu::weak]] int FinanceController::GetInvestmentForType(InvestmentType) const
{
    PENDING("FinanceController::GetInvestmentForType");
    return {};
}
[[gnu::weak]] void FinanceController::StartSeasonSponsorship() { PENDING("FinanceController::StartSeasonSponsorship"); }
[[gnu::weak]] void FinanceController::CheckSponsorshipRenewals()
{
    PENDING("FinanceController::CheckSponsorshipRenewals");
}
[[gnu::weak]] void FinanceController::UpdateStadiumAdvertoserEmails()
{
    PENDING("FinanceController::UpdateStadiumAdvertoserEmails");
}
[[gnu::weak]] int FinanceController::RecalculateRemainingAdvertisingOffers(bool)
{
    PENDING("FinanceController::RecalculateRemainingAdvertisingOffers");
    return {};
}
[[gnu::weak]] void FinanceController::GenerateNewSponsorshipOffers(SponsorshipType, bool)
{
    PENDING("FinanceController::GenerateNewSponsorshipOffers");
}

[[gnu::weak]] std::string SponsorshipManager::GetSponsorName(int)
{
    PENDING("SponsorshipManager::GetSponsorName");
    return {};
}
[[gnu::weak]] std::string SponsorshipManager::GetSponsorStringforLevel(int)
{
    PENDING("SponsorshipManager::GetSponsorStringforLevel");
    return {};
}

[[gnu::weak]] void Club::WeeklyUpdate() { PENDING("Club::WeeklyUpdate"); }
[[gnu::weak]] void Club::AwardFinalTvMoney() { PENDING("Club::AwardFinalTvMoney"); }
[[gnu::weak]] void Club::SendTVMoneyEmail() { PENDING("Club::SendTVMoneyEmail"); }
[[gnu::weak]] void Club::SetupNewBoard(int) { PENDING("Club::SetupNewBoard"); }
[[gnu::weak]] void Club::CheckManagersTacticsStartOfSeason() { PENDING("Club::CheckManagersTacticsStartOfSeason"); }
[[gnu::weak]] void Club::CheckManagersTacticsMidSeason() { PENDING("Club::CheckManagersTacticsMidSeason"); }
[[gnu::weak]] void Club::CarryOutNewManagersInterviewRequests()
{
    PENDING("Club::CarryOutNewManagersInterviewRequests");
}
[[gnu::weak]] void Club::SetSponsorsForNewManager() { PENDING("Club::SetSponsorsForNewManager"); }
[[gnu::weak]] void Club::SetupNewClubMessage(bool, int) { PENDING("Club::SetupNewClubMessage"); }
[[gnu::weak]] int Club::GetMonthlyWageCalc()
{
    PENDING("Club::GetMonthlyWageCalc");
    return {};
}
[[gnu::weak]] int Club::GetWinBonusCalc()
{
    PENDING("Club::GetWinBonusCalc");
    return {};
}
[[gnu::weak]] int Club::GetHitTargetBonusCalc(bool)
{
    PENDING("Club::GetHitTargetBonusCalc");
    return {};
}
[[gnu::weak]] int Club::GetSigningOnBonusCalc(Club*, Club*, int)
{
    PENDING("Club::GetSigningOnBonusCalc");
    return {};
}
[[gnu::weak]] void Club::GetAwayKit(int&, std::string&, std::string&, std::string&) const
{
    PENDING("Club::GetAwayKit");
}
