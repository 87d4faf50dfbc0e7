#include "transfers/deals/signing_forecast.h"

#include "finance/finance_controller.h"
#include "staff/contract_terms.h"
#include "transfers/deals/talks.h"
#include "world/my_club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

std::int64_t LikelyCostOfContract(Player& player)
{
    int wage = 0, least = 0;
    player.GetNewMinimumAndAgentDemands(MyClub(), wage, least);
    const int years = ContractTerms::GetAskedPlayerTerm(player);
    const int agentFee = FinanceController::GetAgentFee(wage, years, Utils::GetAgent(&player));
    const int signingOnFee = ContractTerms::GetUsualSigningOnFee(52.0f * years * wage);
    return std::int64_t{agentFee} + signingOnFee + Talks::WagesSetAside(wage);
}
