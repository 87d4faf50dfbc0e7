#include "finance/season_projection.h"

#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Truncate;

namespace
{
/// The reward for the league position is paid in the last week of May.
bool IsFinalTvMoneyPaid(Date today) { return today >= Date(today.Year(), 5, 24) && today <= Date(today.Year(), 6, 6); }

int IncomeToCome(const Club& club, int weeks)
{
    const FinanceController& accounts = *club._financeController;
    int gate = 0, merchandise = 0;
    accounts.GetProjectedGateAndMerchIncom(gate, merchandise);
    const int eachWeek = Money::Sum(accounts.GetSponsorshipRevenue(SponsorshipType::Max, false),
                                    accounts.GetWeeklyCommercialIncome(), accounts.GetWeeklyGrants());
    const int position =
        IsFinalTvMoneyPaid(DateManager::gameDate) ? 0 : accounts.GetProjectedFinishingPositionTVMoney();
    return Money::Sum(gate, merchandise, Money::Times(eachWeek, weeks), position,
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

/// Running costs go on as in the weeks so far, and half of what the budgets have left will be spent.
int CostsToCome(const FinanceController& accounts, int weeks, int income, int repayments)
{
    const int weeksGone = std::max(Money::kWeeks - weeks, 0);
    int eachWeek = accounts._balance < 0 ? Truncate(accounts._balance * -0.002f) : 0; // the overdraft's interest
    for (const int soFar : {accounts._netAgentCosts, accounts._netOtherWageCosts, accounts._netStadCosts,
                            accounts._netCommercialCosts, accounts._netTrainingCosts, accounts._netAcademyCosts})
        Money::Add(eachWeek, Money::Shared(soFar, weeksGone));
    return Money::Sum(Money::Times(eachWeek, weeks),
                      Money::Less(accounts.GetProjectedAnnualWage(), accounts._netWageCosts),
                      Money::Shared(income, accounts.GetOperatingCostsScalar()),
                      Truncate(User()._bankLoanInterestRate / 100.0f * repayments),
                      std::max(accounts.GetProjectedSurplusDeficit(), 0) / 2);
}
}

SeasonProjection SeasonProjection::Of(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    const int weeks = DateManager::GetWeeksUntilEndOfSeason();
    const int income = IncomeToCome(club, weeks);
    const int repayments = RepaymentsToCome(User());
    const int costs = CostsToCome(accounts, weeks, income, repayments);
    return {.income = Money::Sum(accounts.GetAnnualRevenue(), income),
            .outgoings = Money::Sum(accounts.GetAnnualCosts(), costs),
            .loanRepayments = repayments,
            .closingBalance = Money::Sum(accounts._balance, income, -repayments, -costs)};
}

int SeasonProjection::Profit() const { return Money::Less(income, outgoings); }

bool SeasonProjection::WillExceedOverdraft() const
{
    return User().userRole == UserRole::Chairman && Money::Sum(closingBalance, User()._overdraftLimit) < 0;
}
