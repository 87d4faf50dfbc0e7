#include "transfers/deals/signing_forecast.h"

#include "finance/finance_controller.h"
#include "staff/contract_terms.h"
#include "transfers/deals/talks.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

std::int64_t LikelyCostOfContract(Player& player)
{
    int wage = 0, least = 0;
    player.GetNewMinimumAndAgentDemands(MyClub(), wage, least);
    const int years = ContractTerms::GetAskedPlayerTerm(player);
    const int agentFee = FinanceController::GetAgentFee(wage, years, Utils::GetAgent(&player));
    const int signingOnFee = ContractTerms::GetUsualSigningOnFee(52.0f * years * wage);
    return std::int64_t{agentFee} + signingOnFee + Talks::WagesSetAside(wage);
}

bool IsWithinFunds(Player& player)
{
    const int fee = std::max(Utils::RoundFigure(player.GetGenericPlayerValuation()), player._listedValue);
    const std::int64_t total = fee + LikelyCostOfContract(player);
    return total <= Talks::AvailableFunds() && !IsOverTransferBudget(total);
}

std::optional<int> TransferBudgetOfChairman()
{
    if (User().userRole != UserRole::Chairman || !MyClub())
        return std::nullopt;
    return MyClub()->_financeController->GetRemainingTransferBudget(true);
}

bool IsOverTransferBudget(std::int64_t paidAtOnce)
{
    const std::optional<int> left = TransferBudgetOfChairman();
    return left && paidAtOnce > std::max(*left, 0);
}
