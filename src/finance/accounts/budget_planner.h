#pragma once

#include "finance/sale.h"

class Club;
class FinanceController;

/// One sitting over the budgets of the user's club. What they were when it began limits how far they can be cut.
/// A `way` is 1 for more and -1 for less; a change that isn't allowed does nothing.
class BudgetPlanner
{
public:
    explicit BudgetPlanner(Club& club);
    bool IsFor(const Club& club) const { return &club == &_club; }

    // Directors and managers move money from one budget to the other. The way is that of the wages.
    int AnnualMove() const;
    bool CanMoveMoney(int way) const;
    void MoveMoney(int way);

    // A chairman sets both as he likes, up to twice what the season began with.
    bool CanChangeWageBudget(int way) const;
    void ChangeWageBudget(int way);
    bool CanChangeAvailableFunds(int way) const;
    void ChangeAvailableFunds(int way);

    // In June he also sets his own salary.
    static bool IsSalaryNegotiable();
    static bool CanChangeSalary(int way);
    static void ChangeSalary(int way);

private:
    struct Limits
    {
        float minimum, intervals, maximum;

        bool Allow(int amount, int way) const;
    };

    float WeeklyMove() const;
    Limits GetWageBudgetLimits() const;
    Limits GetAvailableFundsLimits() const;

    Club& _club;
    FinanceController& _accounts;
    float startingWageBudget, startingAvailableFunds;
};

/// More money from the board for director points: four times, each dearer than the last, and then not for a while.
class BudgetBoost
{
public:
    static constexpr int budgetBoostCooldownDays = 90, budgetBoostUsesBeforeCooldown = 4;

    /// 0 when one can be had today.
    static int DaysUntilAvailable();
    static bool CanBoostBudgets() { return DaysUntilAvailable() == 0; }
    static int UsesLeft();
    /// In percent of both budgets together.
    static int GetBudgetMultiplier(const Club& club);
    static int GetBudgetBoostAmount(const Club& club);
    /// In director points.
    static int GetBudgetBoostCoinCost(const Club& club);
    static Sale Buy(Club& club);
};
