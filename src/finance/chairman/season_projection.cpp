#include "finance/season_projection.h"

#include "engine/core/numbers.h"
#include "finance/accounts/running_costs.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "finance/raise_finances.h"
#include "transfers/deals/signing_forecast.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/settlement_days.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Truncate;

namespace
{
/// The reward for the league position is paid a week before the season's last settlement.
int IncomeToCome(const Club& club, int weeks)
{
    const FinanceController& accounts = *club._financeController;
    if (weeks == 0)
        return accounts.GetCurrentWeekRevenue();
    int gate = 0, merchandise = 0;
    accounts.GetProjectedGateAndMerchIncome(gate, merchandise);
    const int eachWeek =
        Money::Sum(accounts.GetSponsorshipRevenue(SponsorshipType::Max, false), accounts.GetWeeklyMerchIncome(),
                   accounts.GetWeeklyCommercialIncome(), accounts.GetWeeklyGrants());
    return Money::Sum(accounts.GetCurrentWeekRevenue(), gate, merchandise, Money::Times(eachWeek, weeks),
                      weeks > 1 ? accounts.GetProjectedFinishingPositionTVMoney() : 0,
                      Truncate(accounts._tvMoney / Money::kWeeks * weeks),
                      accounts.GetProjectedDomesticCupIncomeInGamesNotYetPlayed(),
                      accounts.GetProjectedContinentalCupIncomeInGamesNotYetPlayed());
}

/// An instalment for every month that ends before the season does.
int RepaymentsToCome(const RUDUser& user)
{
    const Date today = DateManager::gameDate, end = DateManager::GetEndOfSeasonDate();
    const int months = 12 * (end.Year() - today.Year()) + end.Month() - today.Month();
    if (user._bankLoanOutstanding < 1)
        return 0;
    return std::min(Money::Times(user._bankLoanMonthlyPayment, months), user._bankLoanOutstanding);
}

/// With their share of the bonus that the squad was promised.
int WagesUntilSeasonsEnd(int weekly, int weeks)
{
    const float bonus = weeks > 0 ? std::max(User().hittingTargetBonus, 0.0f) * Money::kWeeks : 0;
    return Money::Sum(Money::Times(weekly, weeks), Truncate(bonus * weekly));
}

/// Upkeep goes on as it is, and half of what the transfer budget has left will be spent. What the wage budget has left
/// doesn't count: other wages shrink as the wage bill grows, so higher wages would improve the forecast.
int CostsToCome(const FinanceController& accounts, int weeks, int income, int repayments, int paidAtOnce, int newWages)
{
    const PurchasesOfJuly promised = PurchasesAhead();
    const int fees = Money::Sum(paidAtOnce, promised.fees);
    const int balance = Money::Sum(accounts._balance, accounts.GetCurrentWeekPending(), -fees);
    const int deals = Money::Sum(fees, promised.wages, WagesUntilSeasonsEnd(newWages, weeks));
    int unspent = Money::Less(accounts.GetRemainingTransferBudget(true), fees);
    if (User().userRole != UserRole::Chairman) // whose budgets are apart; a board's make up for one another
        unspent = std::min(unspent, Money::Less(accounts.GetProjectedSurplusDeficit(), deals));
    const int interest = balance < 0 ? Truncate(balance * -0.002f) : 0;
    const int moreWages = Money::Sum(newWages, Money::Shared(promised.wages, weeks));
    const int eachWeek = Money::Sum(interest, accounts.GetWeeklyUpkeep(moreWages).Total());
    return Money::Sum(accounts.GetCurrentWeekCosts(), deals, Money::Times(eachWeek, weeks),
                      Money::Less(accounts.GetProjectedAnnualWage(), accounts._netWageCosts),
                      RunningCostsOf(accounts, income), InterestOnLoan(repayments, User()._bankLoanInterestRate),
                      ConstructionController::GetInstalmentsToCome(DateManager::GetDaysUntilEndOfSeason()),
                      weeks > 0 ? std::max(unspent, 0) / 2 : 0);
}
}

SeasonProjection SeasonProjection::Of(const Club& club, int paidAtOnce, int newWages)
{
    const FinanceController& accounts = *club._financeController;
    const int weeks = DateManager::GetWeeksUntilEndOfSeason();
    const int income = IncomeToCome(club, weeks);
    const int repayments = RepaymentsToCome(User());
    const int costs = CostsToCome(accounts, weeks, income, repayments, paidAtOnce, newWages);
    return {.income = Money::Sum(accounts.GetAnnualRevenue(), income),
            .outgoings = Money::Sum(accounts.GetAnnualCosts(), costs),
            .loanRepayments = Money::Sum(accounts._twLoanRepayments, repayments),
            .closingBalance = Money::Sum(accounts._balance, accounts._twLoansReceived, -accounts._twLoanRepayments,
                                         income, -repayments, -costs)};
}

int SeasonProjection::Profit() const { return Money::Less(income, outgoings); }

bool SeasonProjection::WillExceedOverdraft() const
{
    return Money::Sum(closingBalance, WillOverdraftEndFirst() ? 0 : User().GetOverDraftLimit()) < 0;
}

bool SeasonProjection::WillOverdraftEndFirst()
{
    return User().GetOverDraftLimit() > 0 && User().overdraftExpiryDate <= DateManager::GetEndOfSeasonDate();
}
