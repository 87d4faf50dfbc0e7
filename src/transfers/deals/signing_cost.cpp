#include "transfers/deals/signing_cost.h"

#include "finance/finance_controller.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/deals/talks.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

std::int64_t SigningCost::WagesSetAside() const { return Talks::WagesSetAside(newWages); }
std::int64_t SigningCost::FundsLeft() const { return Talks::AvailableFunds() - Total(); }

bool SigningCost::IsBeyondBoard() const
{
    return (transferFee > 0 && !Talks::CanAffordFee(transferFee)) || !Talks::CanAffordWages(newWages);
}

bool SigningCost::IsOverTransferBudget() const
{
    const std::optional<int> left = TransferBudgetOfChairman();
    return left && Total() > std::max(*left, 0);
}

bool SigningCost::BreaksBoardsTarget() const
{
    const TargetsController& board = User().targets;
    const auto slot =
        std::ranges::find(board.targets, TargetsController::TargetType::TransferFees) - board.targets.begin();
    return board.HasHitTarget(static_cast<int>(slot)) &&
           MyClub()->_financeController->GetTransferOutgoings() + paidAtOnce > board.targetValues[slot];
}
