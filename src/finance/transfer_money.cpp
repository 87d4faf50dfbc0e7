#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Truncate;

namespace
{
constexpr int kAdministration = 3;

/// In administration the administrator counts what comes in and goes out.
void TellAdministrator(const Club* club, int amount)
{
    if (club == MyClub() && User().userMessageData.OverdraftDefaultStatus == kAdministration)
        User()._adminFundsRecieved += amount;
}
}

int FinanceController::GetAgentFee(int amount, int agent) { return Truncate(Utils::GetAgentFee(agent) * amount); }

/// A share of the contract's wages; without a term, of half a year's.
int FinanceController::GetAgentFee(int wage, int term, int agent)
{
    const float years = term ? static_cast<float>(term) : 0.5f;
    return Truncate(Utils::RoundToSignificantFigure(Utils::GetAgentFee(agent) * wage * years * 52));
}

void FinanceController::BookAgentFee(int fee)
{
    _twAgentCosts += fee;
    TellAdministrator(_club, -fee);
}

void FinanceController::PayAgentFee(int amount, int agent) { BookAgentFee(GetAgentFee(amount, agent)); }
void FinanceController::PayAgentFee(int wage, int term, int agent) { BookAgentFee(GetAgentFee(wage, term, agent)); }

void FinanceController::PaySigningOnFee(int wage, int term, bool signingFromAnotherClub)
{
    const float share = signingFromAnotherClub ? 0.1f : 0.05f;
    PaySigningOnFee(Truncate(share * wage * term * 52));
}

void FinanceController::PaySigningOnFee(int amount) { _twTransferCosts += amount; }
void FinanceController::PaySeverance(int amount) { _twTransferCosts += amount; }

/// The selling club pays the agent.
void FinanceController::PayTransferFee(Club* payee, int amount, int agent, bool usingWithheldFunds)
{
    if (usingWithheldFunds)
        ReleaseWitheldTransferFunds(amount);
    _twTransferCosts += amount;
    if (!payee)
        return;
    payee->_financeController->ReceiveTransferFee(amount);
    payee->_financeController->PayAgentFee(amount, agent);
}

/// Healthy clubs spend what they sell for on new players; the weaker, the less. At the user's club the board keeps most
/// of a fortune for itself, and some of a great profit goes into running the club.
void FinanceController::ReceiveTransferFee(int amount)
{
    _twTransferFeesIncome += amount;
    if (_club != MyClub())
    {
        _transferBudget += Truncate((1.25f - 0.25f * _financialHealth) * amount);
        return;
    }

    const std::int64_t threshold = GetThreshold();
    const int income = _netTransferFeesIncome + _twTransferFeesIncome;
    float share = GetFinancialHealthModifier(FinancialHealthMod::TransferReinvest, _club);
    if (income > 3 * threshold && GetProjectedSurplusDeficit() > 0)
        share *= 0.25f;
    _transferBudget += Truncate(share * amount);

    const int profit = income - _netAgentCosts - _twAgentCosts - _netTransferCosts - _twTransferCosts;
    if (User().userMessageData.OverdraftDefaultStatus == kAdministration)
        TellAdministrator(_club, amount);
    else if (profit > 2 * threshold)
        _twOperatingCosts += Truncate(engine::Random::Real(0.05f, 0.1f) * amount);
}

void FinanceController::WitholdTransferFunds(int amount) { _witheldTransfer += amount; }

void FinanceController::ReleaseWitheldTransferFunds(int amount)
{
    _witheldTransfer = std::max(_witheldTransfer - amount, 0);
}

int FinanceController::GetRemainingTransferBudget(bool excludeWithheld) const
{
    return _transferBudget - GetCommittedTransferMoney() + (excludeWithheld ? 0 : _witheldTransfer);
}

int FinanceController::GetProjectedSurplusDeficit() const
{
    return GetTotalWageBudget() + _transferBudget - GetProjectedAnnualSpend();
}
