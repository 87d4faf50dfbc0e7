#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/accounts/available_funds.h"
#include "finance/accounts/running_costs.h"
#include "finance/finance_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cstdlib>

using engine::Truncate;

/// Neither profit nor loss. The statement of last week notes it with the loans, or its balances wouldn't add up.
void FinanceController::UpdateBalance(int amount)
{
    _balance = std::clamp(Money::Sum(_balance, amount), -Money::kLargestBalance, Money::kLargestBalance);
    Money::Add(amount < 0 ? _lwLoanRepayments : _lwLoansReceived, std::abs(amount));
}

/// Reckoned in whole per cent, or 13 % of 3,900,000 would come to 506,999.
int FinanceController::GetAgentFee(int amount, int agent)
{
    const int percent = Truncate(engine::Rounded(100 * Utils::GetAgentFee(agent)));
    return static_cast<int>(std::int64_t{amount} * percent / 100);
}

/// A share of the contract's wages; without a term, of half a year's.
int FinanceController::GetAgentFee(int wage, int term, int agent)
{
    const float years = term ? static_cast<float>(term) : 0.5f;
    return Utils::RoundFigure(Utils::GetAgentFee(agent) * wage * years * Money::kWeeks);
}

/// An administrator counts what comes in and what goes out.
void FinanceController::BookAgentFee(int fee)
{
    Money::Add(_twAgentCosts, fee);
    if (IsMyClub() && User().userMessageData.IsInAdministration())
        Money::Take(User()._adminFundsReceived, fee);
}

void FinanceController::PayAgentFee(int amount, int agent) { BookAgentFee(GetAgentFee(amount, agent)); }
void FinanceController::PayAgentFee(int wage, int term, int agent) { BookAgentFee(GetAgentFee(wage, term, agent)); }

int FinanceController::GetSigningOnFee(int wage, int term, bool signingFromAnotherClub)
{
    const float share = signingFromAnotherClub ? 0.1f : 0.05f;
    return Truncate(share * wage * term * Money::kWeeks);
}

void FinanceController::PaySigningOnFee(int wage, int term, bool signingFromAnotherClub)
{
    PaySigningOnFee(GetSigningOnFee(wage, term, signingFromAnotherClub));
}

/// The selling club pays the agent.
void FinanceController::PayTransferFee(Club* payee, int amount, int agent, bool usingWithheldFunds)
{
    if (usingWithheldFunds)
        ReleaseWithheldTransferFunds(amount);
    Money::Add(_twTransferCosts, amount);
    if (!payee)
        return;
    payee->_financeController->ReceiveTransferFee(amount);
    payee->_financeController->PayAgentFee(amount, agent);
}

/// Healthy clubs spend what they sell for on new players; the weaker, the less. At the user's club some of a great
/// profit goes into running the club.
void FinanceController::ReceiveTransferFee(int amount)
{
    if (!IsMyClub())
    {
        Money::Add(_twTransferFeesIncome, amount);
        Money::Add(_transferBudget, Truncate((1.25f - 0.25f * _financialHealth) * amount));
        return;
    }

    Money::Add(_transferBudget, GetReinvestedPart(amount));
    Money::Add(_twTransferFeesIncome, amount);
    if (User().userMessageData.IsInAdministration())
        Money::Add(User()._adminFundsReceived, amount);
    else if (IsSaleLevied(*this))
        AccrueOperatingCosts(Truncate(engine::Random::Real(kLeastLevy, kHighestLevy) * amount));
}

static int FortuneOf(const FinanceController& accounts) { return Money::Times(accounts.GetThreshold(), 3); }

/// Once the season's sales have brought in a fortune, the board keeps most of a fee for itself.
static bool KeepsMost(const FinanceController& accounts, int sales)
{
    return sales > FortuneOf(accounts) && accounts.GetProjectedSurplusDeficit() > 0;
}

static int ReinvestedPartAfter(int sales, int fee, const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    float share =
        FinanceController::GetFinancialHealthModifier(FinanceController::FinancialHealthMod::TransferReinvest, &club);
    if (KeepsMost(accounts, Money::Sum(sales, fee)))
        share *= 0.25f;
    const int perMille = Truncate(engine::Rounded(1000 * share)); // or 60 % of 48,000,000 would come to 28,800,002
    return static_cast<int>(std::int64_t{fee} * perMille / 1000);
}

int FinanceController::GetReinvestedPart(int fee) const
{
    return ReinvestedPartAfter(GetTransferIncome(), fee, *_parentClub);
}

int ReinvestedPartNextSeason(const Club& club, int fee) { return ReinvestedPartAfter(0, fee, club); }

std::optional<int> SalesBeforeBoardKeepsMore(const Club& club, int fee)
{
    const FinanceController& accounts = *club._financeController;
    const int sales = Money::Sum(accounts.GetTransferIncome(), fee);
    const bool keepsAll = accounts.GetReinvestedPart(fee) == 0;
    if (keepsAll || KeepsMost(accounts, sales) || Money::Sum(sales, fee) <= FortuneOf(accounts))
        return std::nullopt;
    return FortuneOf(accounts);
}

void FinanceController::ReleaseWithheldTransferFunds(int amount)
{
    _withheldTransfer = std::max(Money::Less(_withheldTransfer, amount), 0);
}

void FinanceController::RemoveLoaneeWage(int wage)
{
    _loanedOutWages = std::max(Money::Less(_loanedOutWages, wage), 0);
}
