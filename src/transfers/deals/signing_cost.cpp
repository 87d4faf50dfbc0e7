#include "transfers/deals/signing_cost.h"

#include "transfers/deals/signing_forecast.h"
#include "transfers/deals/talks.h"

#include <algorithm>

std::int64_t SigningCost::WagesSetAside() const { return Talks::WagesSetAside(newWages); }
std::int64_t SigningCost::FundsLeft() const { return Talks::AvailableFunds() - Total(); }
bool SigningCost::IsBeyondBoard() const { return !Talks::CanAffordWages(newWages); }

bool SigningCost::IsOverTransferBudget() const
{
    const std::optional<int> left = TransferBudgetOfChairman();
    return left && Total() > std::max(*left, 0);
}
