#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

int FinanceController::GetAnnualRevenue() const
{
    return _netCommercialIncome + _netMerchIncome + _netCompetitionIncome + _netSponsorshipIncome + _netTVIncome +
           _netGateIncome + _netTransferFeesIncome + _netOtherIncome;
}

int FinanceController::GetAnnualCosts() const
{
    return _netDevCosts + _netTransferCosts + _netAgentCosts + _netWageCosts + _netOtherWageCosts + _netOperatingCosts +
           _netStadCosts + _netCommercialCosts + _netTrainingCosts + _netAcademyCosts + _netInterestCharged;
}

/// What the squad gets for a season that hit its target, as the user promised.
int FinanceController::GetEndOfSeasoRewardBonus() const
{
    return engine::Truncate(GetTotalWageBill(true) * 52 * std::max(User().hittingTargetBonus, 0.0f));
}

/// Paid so far, and the rest of the season at today's wages.
int FinanceController::GetProjectedAnnualWage() const
{
    const Date today = DateManager::gameDate;
    if (today.Month() == 6 && today.Day() < 7)
        return _netWageCosts;
    int weeks = DateManager::GetWeeksUntilEndOfSeason();
    if (weeks == 0 && today != DateManager::GetEndOfSeasonDate())
        weeks = 52;
    return _netWageCosts + weeks * GetTotalWageBill(true) + GetEndOfSeasoRewardBonus();
}

int FinanceController::GetCommittedTransferMoney() const
{
    return _netTransferCosts + _twTransferCosts + _netAgentCosts + _twAgentCosts + _netDevCosts + _twDevCosts +
           _witheldTransfer;
}

int FinanceController::GetProjectedAnnualSpend() const
{
    return GetProjectedAnnualWage() + GetCommittedTransferMoney();
}

void FinanceController::StartNewSeason()
{
    _lastYearsHomeAttendance = _thisYearsHomeAttendance;
    _lastYearsSponsorshipRevenue = _netSponsorshipIncome;
    _lastYearsGateReceipts = _netGateIncome;
    _lastYearsTVRevenue = engine::Truncate(_tvMoney);
    _lastYearsMerchandiseRevenue = _netMerchIncome;
    _lastYearsCommercialSalesRevenue = _netCommercialIncome;
    _lastYearsCompetitionIncome = _netCompetitionIncome;
    _lastYearsRevenue = GetAnnualRevenue();
    _lastYearsNet = GetAnnualNet();
    _lastYearsTransferProfit = _netTransferFeesIncome - _netTransferCosts;

    const auto clear = [](auto&... amounts) { ((amounts = 0), ...); };
    clear(_thisYearsHomeAttendance, _witheldTransfer, _netWageChanges);
    clear(_lwCommercialIncome, _lwCompetitionIncome, _lwMerchIncome, _lwSponsorshipIncome, _lwTVIncome, _lwGateIncome,
          _lwTransferFeesIncome, _lwOtherIncome);
    clear(_twMerchIncome, _twGateIncome, _twTransferFeesIncome, _twCompetitionIncome, _twOtherIncome);
    clear(_homeGateReceiptsCollected, _awayGateReceiptsCollected, _neutralGateReceiptsCollected,
          _netHomeGateReceiptsCollected, _netAwayGateReceiptsCollected, _netNeutralGateReceiptsCollected,
          _seasonTotalTicketPrice, _netSeasonTotalTicketPrice);
    clear(_netCommercialIncome, _netMerchIncome, _netCompetitionIncome, _netSponsorshipIncome, _netTVIncome,
          _netGateIncome, _netTransferFeesIncome, _netOtherIncome);
    clear(_lwDevCosts, _lwTransferCosts, _lwAgentCosts, _lwWageCosts, _lwOtherWageCosts, _lwOperatingCosts,
          _lwStadCosts, _lwCommercialCosts, _lwTrainingCosts, _lwAcademyCosts);
    clear(_twOperatingCosts, _twDevCosts, _twTransferCosts, _twAgentCosts);
    clear(_netDevCosts, _netTransferCosts, _netAgentCosts, _netWageCosts, _netOtherWageCosts, _netOperatingCosts,
          _netStadCosts, _netCommercialCosts, _netTrainingCosts, _netAcademyCosts);
    clear(_twInterestCharged, _lwInterestCharged, _netInterestCharged, _netLoanRepayements, _netLoansRecieved);
}
