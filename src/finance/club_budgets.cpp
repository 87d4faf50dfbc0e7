#include "finance/finance_controller.h"

#include <algorithm>

/// A week for one player: the wage budget shared out over a squad of the size that the club can afford, and seven more.
int FinanceController::GetAverageWage() const
{
    const int squadSize = 29 - _financialHealth;
    const int playerWeeks = squadSize * 52 + 364;
    return playerWeeks > 0 ? _wageBudget / playerWeeks : 0;
}

int FinanceController::GetAverageWageForValuations() const { return std::min(_wageBudget / 2000, 200'000); }
