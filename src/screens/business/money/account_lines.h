#pragma once

#include "finance/finance_controller.h"

/// One line of the accounts, as the pages name it.
struct AccountLine
{
    using Figure = int FinanceController::*;

    const char* term;
    Figure lastWeek, season;
    Figure lastSeason = nullptr; // few are remembered
};

// clang-format off
inline constexpr AccountLine kIncomeLines[] = {
    {"AccountsGate",        &FinanceController::_lwGateIncome,         &FinanceController::_netGateIncome,        &FinanceController::_lastYearsGateReceipts},
    {"AccountsTV",          &FinanceController::_lwTVIncome,           &FinanceController::_netTVIncome,          &FinanceController::_lastYearsTVRevenue},
    {"AccountsSponsors",    &FinanceController::_lwSponsorshipIncome,  &FinanceController::_netSponsorshipIncome, &FinanceController::_lastYearsSponsorshipRevenue},
    {"AccountsMerchandise", &FinanceController::_lwMerchIncome,        &FinanceController::_netMerchIncome,       &FinanceController::_lastYearsMerchandiseRevenue},
    {"AccountsCommercial",  &FinanceController::_lwCommercialIncome,   &FinanceController::_netCommercialIncome,  &FinanceController::_lastYearsCommercialSalesRevenue},
    {"AccountsPrizes",      &FinanceController::_lwCompetitionIncome,  &FinanceController::_netCompetitionIncome, &FinanceController::_lastYearsCompetitionIncome},
    {"AccountsSales",       &FinanceController::_lwTransferFeesIncome, &FinanceController::_netTransferFeesIncome},
    {"AccountsOtherIncome", &FinanceController::_lwOtherIncome,        &FinanceController::_netOtherIncome},
};

inline constexpr AccountLine kCostLines[] = {
    {"AccountsWages",           &FinanceController::_lwWageCosts,       &FinanceController::_netWageCosts},
    {"AccountsOtherWages",      &FinanceController::_lwOtherWageCosts,  &FinanceController::_netOtherWageCosts},
    {"AccountsFees",            &FinanceController::_lwTransferCosts,   &FinanceController::_netTransferCosts},
    {"AccountsAgents",          &FinanceController::_lwAgentCosts,      &FinanceController::_netAgentCosts},
    {"AccountsOperating",       &FinanceController::_lwOperatingCosts,  &FinanceController::_netOperatingCosts},
    {"AccountsStadium",         &FinanceController::_lwStadCosts,       &FinanceController::_netStadCosts},
    {"AccountsCommercialCosts", &FinanceController::_lwCommercialCosts, &FinanceController::_netCommercialCosts},
    {"AccountsTraining",        &FinanceController::_lwTrainingCosts,   &FinanceController::_netTrainingCosts},
    {"AccountsAcademy",         &FinanceController::_lwAcademyCosts,    &FinanceController::_netAcademyCosts},
    {"AccountsBuilding",        &FinanceController::_lwDevCosts,        &FinanceController::_netDevCosts},
    {"AccountsInterest",        &FinanceController::_lwInterestCharged, &FinanceController::_netInterestCharged},
};
// clang-format on
