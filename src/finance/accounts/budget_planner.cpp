#include "finance/accounts/budget_planner.h"

#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/morale/user_morale_data.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

BudgetPlanner::BudgetPlanner(Club& club)
    : _club(club), _accounts(*club._financeController), startingWageBudget(_accounts.GetTotalWageBudget()),
      startingAvailableFunds(_accounts._transferBudget)
{
}

float BudgetPlanner::WeeklyMove() const { return 0.05f * _accounts.GetInitialWeeklyWageBudget(); }
int BudgetPlanner::AnnualMove() const { return Utils::RoundFigure(WeeklyMove() * Money::kWeeks); }

/// Wages rise no higher than the board's ceiling, and fall no lower than what is being paid. A step towards what they
/// were to begin with is always free.
bool BudgetPlanner::CanMoveMoney(int way) const
{
    const float budget = Money::Sum(_accounts.GetTotalWageBudget(), way * AnnualMove());
    if (way * (budget - startingWageBudget) <= 0)
        return true;
    const float wages = _accounts.GetWeeklyWageBudget() + way * WeeklyMove();
    if (way < 0)
        return wages >= _accounts.GetTotalWageBill(true);
    return wages <= _accounts.GetInitialWeeklyWageBudgetWithWageCapMultiplier() &&
           _accounts.GetRemainingTransferBudget(true) > AnnualMove();
}

void BudgetPlanner::MoveMoney(int way)
{
    if (!CanMoveMoney(way))
        return;
    if (way > 0)
        _accounts.TransferToWageBudget(AnnualMove(), true);
    else
        _accounts.WageToTransferBudget(AnnualMove());
    _club.CheckBudgets(false);
}

bool BudgetPlanner::Limits::Allow(int amount, int way) const
{
    return way > 0 ? amount + intervals <= maximum : amount - intervals >= std::max(minimum, 0.0f);
}

/// Whatever it was to begin with can be had again.
BudgetPlanner::Limits BudgetPlanner::GetWageBudgetLimits() const
{
    return {std::min<float>(_accounts.GetProjectedAnnualWage(), startingWageBudget),
            Utils::RoundToSignificantFigure(_accounts._wageBudget * 0.1f / Money::kWeeks) * Money::kWeeks,
            std::max<float>(2.0f * _accounts._wageBudget, startingWageBudget)};
}

BudgetPlanner::Limits BudgetPlanner::GetAvailableFundsLimits() const
{
    const float initial = _accounts._initialTransferBudget, left = _accounts.GetRemainingTransferBudget(true);
    return {std::min(std::max(initial, startingAvailableFunds) - left, startingAvailableFunds),
            Utils::RoundToSignificantFigure(initial * 0.1f), std::max<float>(2 * initial, startingAvailableFunds)};
}

bool BudgetPlanner::CanChangeWageBudget(int way) const
{
    return GetWageBudgetLimits().Allow(_accounts.GetTotalWageBudget(), way);
}

void BudgetPlanner::ChangeWageBudget(int way)
{
    if (CanChangeWageBudget(way))
        Money::Add(_accounts._netWageChanges, engine::Truncate(way * GetWageBudgetLimits().intervals));
}

bool BudgetPlanner::CanChangeAvailableFunds(int way) const
{
    return GetAvailableFundsLimits().Allow(_accounts._transferBudget, way);
}

void BudgetPlanner::ChangeAvailableFunds(int way)
{
    if (CanChangeAvailableFunds(way))
        Money::Add(_accounts._transferBudget, engine::Truncate(way * GetAvailableFundsLimits().intervals));
}

constexpr int kLowestSalary = 70, kHighestSalary = 130, kSalaryLevel = 10;

bool BudgetPlanner::IsSalaryNegotiable() { return DateManager::gameDate.Month() == June; }

bool BudgetPlanner::CanChangeSalary(int way)
{
    const auto isLevel = [](int salary) {
        return salary >= kLowestSalary && salary <= kHighestSalary && salary % kSalaryLevel == 0;
    };
    const int salary = User().DirectorSalary();
    return IsSalaryNegotiable() && isLevel(salary) && isLevel(salary + way * kSalaryLevel);
}

void BudgetPlanner::ChangeSalary(int way)
{
    if (CanChangeSalary(way))
        User().directorSalary += way * kSalaryLevel;
}

/// From March on the board waits for the new season, and so does who would have his next boost by then.
int BudgetBoost::DaysUntilAvailable()
{
    const Date today = DateManager::gameDate;
    const int last = User().userMessageData.lastBudgetBoost;
    const int rest = last > 0 ? std::max(last + budgetBoostCooldownDays - DateManager::dayIndex, 0) : 0;
    const Date next = today.AddDays(rest), reopening(next.Year(), 6, 10);
    return next >= Date(next.Year(), 3, 1) && next < reopening ? reopening - today : rest;
}

int BudgetBoost::UsesLeft()
{
    return CanBoostBudgets() ? budgetBoostUsesBeforeCooldown - User().userMessageData.budgetBoostsUsed : 0;
}

int BudgetBoost::GetBudgetMultiplier(const Club& club) { return club.GetTier(true) == 1 ? 10 : 15; }

int BudgetBoost::GetBudgetBoostAmount(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    return Utils::RoundFigure(GetBudgetMultiplier(club) / 100.0f *
                              Money::Sum(accounts.GetTotalWageBudget(), accounts._transferBudget));
}

int BudgetBoost::GetBudgetBoostCoinCost(const Club& club)
{
    return User().userMessageData.budgetBoostsUsed + (club.GetTier(true) == 1 ? 2 : 1);
}

Sale BudgetBoost::Buy(Club& club)
{
    if (!CanBoostBudgets())
        return Sale::NotOnOffer;
    if (!User().SpendDP(GetBudgetBoostCoinCost(club)))
        return Sale::CannotPay;
    club._financeController->NewBoardInvestment(GetBudgetBoostAmount(club));
    UserMessageData& boosts = User().userMessageData;
    if (++boosts.budgetBoostsUsed >= budgetBoostUsesBeforeCooldown)
    {
        boosts.lastBudgetBoost = static_cast<std::int16_t>(DateManager::dayIndex);
        boosts.budgetBoostsUsed = 0;
    }
    User().userMoraleData.AdjustBoardConfidenceInYou(10);
    return Sale::Done;
}
