#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Truncate;

int FinanceController::GetAnnualRevenue() const
{
    return Money::Sum(_netCommercialIncome, _netMerchIncome, _netCompetitionIncome, _netSponsorshipIncome, _netTVIncome,
                      _netGateIncome, _netTransferFeesIncome, _netOtherIncome);
}

int FinanceController::GetAnnualCosts() const
{
    return Money::Sum(_netDevCosts, _netTransferCosts, _netAgentCosts, _netWageCosts, _netOtherWageCosts,
                      _netOperatingCosts, _netStadCosts, _netCommercialCosts, _netTrainingCosts, _netAcademyCosts,
                      _netInterestCharged);
}

int FinanceController::GetTransferOutgoings() const
{
    return Money::Sum(_netAgentCosts, _twAgentCosts, _netTransferCosts, _twTransferCosts);
}

int FinanceController::GetFinancialFairPlay() const
{
    const int revenue = GetAnnualRevenue();
    return revenue ? Truncate(static_cast<float>(Money::Sum(_netTransferCosts, _netWageCosts)) / revenue * 100) : 0;
}

int FinanceController::GetTotalWageBill(bool includeLoanees) const
{
    return Money::Sum(_parentClub->_staffController->GetTotalStaffWage(), GetTotalPlayerWageBill(includeLoanees));
}

int FinanceController::GetTotalPlayerWageBill(bool includeLoanees) const
{
    std::int64_t total = includeLoanees ? _loanedOutWages : 0;
    for (const Player* player : _parentClub->_squadController->_allPlayers)
        total += player->Wage();
    return Money::Held(total);
}

/// Of those who are paid at all.
int FinanceController::GetAveragePlayerWageBill() const
{
    const auto paid = std::ranges::count_if(_parentClub->_squadController->_allPlayers,
                                            [](const Player* player) { return player->Wage() > 0; });
    return Money::Shared(GetTotalPlayerWageBill(false), static_cast<int>(paid));
}

/// What the user promised his squad for a season that hits its target.
int FinanceController::GetEndOfSeasonRewardBonus() const
{
    if (!IsMyClub() || User().hittingTargetBonus <= 0)
        return 0;
    return Truncate(Money::Times(GetTotalWageBill(true), Money::kWeeks) * User().hittingTargetBonus);
}

int FinanceController::GetProjectedAnnualWage() const
{
    const int bonus = DateManager::GetWeeksUntilEndOfSeason() > 0 ? GetEndOfSeasonRewardBonus() : 0;
    return Money::Sum(GetProjectedAnnualWagewithoutbonus(), bonus);
}

/// Paid so far, and the rest of the season at today's wages.
int FinanceController::GetProjectedAnnualWagewithoutbonus() const
{
    return Money::Sum(_netWageCosts, Money::Times(GetTotalWageBill(true), DateManager::GetWeeksUntilEndOfSeason()));
}

int FinanceController::GetCommittedTransferMoney() const
{
    return Money::Sum(GetTransferOutgoings(), _netDevCosts, _twDevCosts, _withheldTransfer);
}

int FinanceController::GetProjectedAnnualSpend() const
{
    return Money::Sum(GetProjectedAnnualWage(), GetCommittedTransferMoney());
}

int FinanceController::GetAnnualBudget() const
{
    return std::min(Money::Sum(GetTotalWageBudget(), _transferBudget), 800'000'000);
}

int FinanceController::GetProjectedSurplusDeficit() const
{
    return Money::Less(Money::Sum(GetTotalWageBudget(), _transferBudget), GetProjectedAnnualSpend());
}

int FinanceController::GetFinalSurplusDeficit() const
{
    return Money::Less(Money::Sum(GetTotalWageBudget(), _transferBudget),
                       Money::Sum(_netWageCosts, GetCommittedTransferMoney()));
}

int FinanceController::GetProjectedSurplusDeficitWithThreshold(float transferBudgetScalar, float wageBudgetScalar) const
{
    return Truncate(GetTotalWageBudget() * wageBudgetScalar + _transferBudget * transferBudgetScalar -
                    GetProjectedAnnualSpend());
}
