#pragma once

#include <tuple>

class Club;
class FinanceController;

/// What a club would pay the user, in coins. What he is shown is what he gets.
struct JobOffer
{
    int monthlyWage = 0, winBonus = 0, hitTargetBonus = 0, signingOnBonus = 0;

    /// At a club of his own choice only its target pays.
    static JobOffer At(Club& club, bool anyClubMode);
};

/// While this lives, the club has the smaller budgets with which a user starts who may choose any club.
class AnyClubBudgets
{
public:
    explicit AnyClubBudgets(Club& club);
    AnyClubBudgets(const AnyClubBudgets&) = delete;
    ~AnyClubBudgets();

private:
    FinanceController& _accounts;
    std::tuple<float, float, int, int, int, int, int> _real;
};
