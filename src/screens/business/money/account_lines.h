#pragma once

#include "finance/accounts/running_costs.h"
#include "finance/finance_controller.h"

/// One line of the accounts, as the pages name it.
struct AccountLine
{
    using Figure = int (*)(const FinanceController&);

    const char* term;
    Figure lastWeek, season;
    Figure lastSeason = nullptr; // few are remembered
};

template <int FinanceController::*Account>
int Of(const FinanceController& accounts)
{
    return accounts.*Account;
}

// Operating costs are one sum in the accounts, but three in the eyes of who pays them.
template <int FinanceController::*Operating, int ExtraCosts::*Building, int ExtraCosts::*Extra>
int RunningCosts(const FinanceController& accounts)
{
    return accounts.*Operating - ExtraCosts::OfUsersClub().*Building - ExtraCosts::OfUsersClub().*Extra;
}
template <int FinanceController::*Development, int ExtraCosts::*Building>
int BuildingWork(const FinanceController& accounts)
{
    return accounts.*Development + ExtraCosts::OfUsersClub().*Building;
}
template <int ExtraCosts::*Extra>
int OtherCosts(const FinanceController&)
{
    return ExtraCosts::OfUsersClub().*Extra;
}

// clang-format off
inline constexpr AccountLine kIncomeLines[] = {
    {"AccountsGate",        Of<&FinanceController::_lwGateIncome>,         Of<&FinanceController::_netGateIncome>,        Of<&FinanceController::_lastYearsGateReceipts>},
    {"AccountsTV",          Of<&FinanceController::_lwTVIncome>,           Of<&FinanceController::_netTVIncome>,          Of<&FinanceController::_lastYearsTVRevenue>},
    {"AccountsSponsors",    Of<&FinanceController::_lwSponsorshipIncome>,  Of<&FinanceController::_netSponsorshipIncome>, Of<&FinanceController::_lastYearsSponsorshipRevenue>},
    {"AccountsMerchandise", Of<&FinanceController::_lwMerchIncome>,        Of<&FinanceController::_netMerchIncome>,       Of<&FinanceController::_lastYearsMerchandiseRevenue>},
    {"AccountsCommercial",  Of<&FinanceController::_lwCommercialIncome>,   Of<&FinanceController::_netCommercialIncome>,  Of<&FinanceController::_lastYearsCommercialSalesRevenue>},
    {"AccountsPrizes",      Of<&FinanceController::_lwCompetitionIncome>,  Of<&FinanceController::_netCompetitionIncome>, Of<&FinanceController::_lastYearsCompetitionIncome>},
    {"AccountsSales",       Of<&FinanceController::_lwTransferFeesIncome>, Of<&FinanceController::_netTransferFeesIncome>},
    {"AccountsOtherIncome", Of<&FinanceController::_lwOtherIncome>,        Of<&FinanceController::_netOtherIncome>},
};

inline constexpr AccountLine kCostLines[] = {
    {"AccountsWages",           Of<&FinanceController::_lwWageCosts>,       Of<&FinanceController::_netWageCosts>},
    {"AccountsOtherWages",      Of<&FinanceController::_lwOtherWageCosts>,  Of<&FinanceController::_netOtherWageCosts>},
    {"AccountsFees",            Of<&FinanceController::_lwTransferCosts>,   Of<&FinanceController::_netTransferCosts>},
    {"AccountsAgents",          Of<&FinanceController::_lwAgentCosts>,      Of<&FinanceController::_netAgentCosts>},
    {"AccountsOperating",
     RunningCosts<&FinanceController::_lwOperatingCosts, &ExtraCosts::lwBuilding, &ExtraCosts::lwOther>,
     RunningCosts<&FinanceController::_netOperatingCosts, &ExtraCosts::netBuilding, &ExtraCosts::netOther>},
    {"AccountsStadium",         Of<&FinanceController::_lwStadCosts>,       Of<&FinanceController::_netStadCosts>},
    {"AccountsCommercialCosts", Of<&FinanceController::_lwCommercialCosts>, Of<&FinanceController::_netCommercialCosts>},
    {"AccountsTraining",        Of<&FinanceController::_lwTrainingCosts>,   Of<&FinanceController::_netTrainingCosts>},
    {"AccountsAcademy",         Of<&FinanceController::_lwAcademyCosts>,    Of<&FinanceController::_netAcademyCosts>},
    {"AccountsBuilding",        BuildingWork<&FinanceController::_lwDevCosts, &ExtraCosts::lwBuilding>,
                                BuildingWork<&FinanceController::_netDevCosts, &ExtraCosts::netBuilding>},
    {"AccountsOtherCosts",      OtherCosts<&ExtraCosts::lwOther>,         OtherCosts<&ExtraCosts::netOther>},
    {"AccountsInterest",        Of<&FinanceController::_lwInterestCharged>, Of<&FinanceController::_netInterestCharged>},
};
// clang-format on
