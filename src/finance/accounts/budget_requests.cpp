#include "engine/core/numbers.h"
#include "finance/accounts/available_funds.h"
#include "finance/accounts/running_costs.h"
#include "finance/board/board_expectations.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr float kOneTarget = 0.05f; // what a step of ambition is worth in the budgets

/// How the board answers the first, second and third request of a season for more wages: it moves a share of what is
/// left for transfers, if that lifts the weekly budget by the least, and never by more than the most.
struct WageRise
{
    float most, least, share;
};
constexpr WageRise kWageRises[] = {{0.12f, 0.05f, 0.5f}, {0.08f, 0.05f, 0.3f}, {0.06f, 0.04f, 0.3f}};

bool AimsForTheTop(const Club& club)
{
    return club.GetExpectedFinish() == ExpectedFinish::Win || club.GetExpectedFinish() == ExpectedFinish::Promotion;
}

bool IsTooLateToAsk(Date today) { return today >= Date(today.Year(), 4, 1) && today <= Date(today.Year(), 6, 7); }
}

bool FinanceController::CanAffordWageBudgetIncrease() const
{
    int wages = 0, transfers = 0;
    return GetNewBudgetsIfWageIncreaseRequestAccepted(wages, transfers);
}

bool FinanceController::GetNewBudgetsIfWageIncreaseRequestAccepted(int& newWageBudget, int& newTransferBudget) const
{
    newWageBudget = GetTotalWageBudget();
    newTransferBudget = _transferBudget;
    const int requests = std::max(User().userMessageData.NumberWageBudgetRequests, 0);
    if (requests >= std::ssize(kWageRises))
        return false;

    const WageRise& rule = kWageRises[requests];
    const auto weeklyBudget = static_cast<float>(GetWeeklyWageBudget());
    const auto weeks = static_cast<float>(DateManager::GetWeeksUntilEndOfSeason());
    const float available = rule.share * GetRemainingTransferBudget(true);
    if (available <= rule.least * weeklyBudget * weeks)
        return false;
    const int rise = Utils::RoundFigure(std::min(available, rule.most * weeklyBudget * weeks));
    newWageBudget = Money::Times(Utils::RoundFigure(Money::Sum(newWageBudget, rise) / Money::kWeeks), Money::kWeeks);
    Money::Take(newTransferBudget, rise);
    return true;
}

bool FinanceController::CanIncreaseBudgets() const { return _financialHealth <= 4 && !AimsForTheTop(*_parentClub); }

int FinanceController::GetTransferBudgetForOtherTarget(float expectations, float change) const
{
    const int difference = Money::Less(GetTransferBudget(expectations + change), GetTransferBudget(expectations));
    return Utils::RoundFigure(Money::Sum(_transferBudget, difference));
}

void FinanceController::GetNewBudgetsIfIncreaseAccepted(int& newWageBudget, int& newTransferBudget) const
{
    const float hopes = GetExpectationsModifier(_parentClub->GetExpectedFinish());
    newWageBudget =
        Money::Sum(_wageBudget, Money::Less(GetRoundWageBudget(hopes + kOneTarget), GetRoundWageBudget(hopes)));
    newTransferBudget = std::max(GetTransferBudgetForOtherTarget(hopes, kOneTarget), _transferBudget);
}

void FinanceController::GetNewBudgetsIfTargetsLowered(int& newWageBudget, int& newTransferBudget) const
{
    const float hopes = GetExpectationsModifier(_parentClub->GetExpectedFinish());
    newWageBudget = GetRoundWageBudget(hopes - kOneTarget);
    newTransferBudget = GetTransferBudgetForOtherTarget(hopes, -kOneTarget);
}

bool CouldBudgetsRise(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    int wages = 0, transfers = 0;
    accounts.GetNewBudgetsIfIncreaseAccepted(wages, transfers);
    return wages > accounts._wageBudget || transfers > accounts._transferBudget;
}

/// Once a season the board offers more money for a higher target.
void FinanceController::RequestAllBudgetsIncrease()
{
    std::int8_t& monthAsked = User().userMessageData.BudgetChangedRequested;
    if (IsTooLateToAsk(DateManager::gameDate) || monthAsked > 0 || !CanIncreaseBudgets() ||
        !CouldBudgetsRise(*_parentClub))
    {
        Letter{.kind = MailType::BudgetIncreaseRequestRefused, .club = MyClub()}.Send();
        return;
    }
    int wages = 0, transfers = 0;
    GetNewBudgetsIfIncreaseAccepted(wages, transfers);
    const int target = static_cast<int>(
        Club::GetExpectedFinish(GetRankOfBolderTarget(*_parentClub), _parentClub->_tier, _parentClub->_countryID));
    Letter{.kind = MailType::AllBudgetsIncreaseRequest,
           .club = MyClub(),
           .values = {Money::Sum(wages, _netWageChanges), transfers, target},
           .urgency = Urgency::MustBeAnswered}
        .Send();
    monthAsked = static_cast<std::int8_t>(DateManager::gameDate.Month());
}

void FinanceController::AcceptAllBudgetIncreaseRequest()
{
    Club& club = *_parentClub;
    if (AimsForTheTop(club))
        return;
    GiveAllBudgetBoost();
    club._expectedRank = GetRankOfBolderTarget(club);
    club.ResetJobDifficulty();
}

void FinanceController::AcceptAllBudgetDecreaseRequest()
{
    Club& club = *_parentClub;
    if (HasHumblestTarget(club))
        return;
    GetNewBudgetsIfTargetsLowered(_wageBudget, _transferBudget);
    club._expectedRank = GetRankOfHumblerTarget(club);
    club.ResetJobDifficulty();
}

void FinanceController::GiveAllBudgetBoost() { GetNewBudgetsIfIncreaseAccepted(_wageBudget, _transferBudget); }

/// A board with money in the bank pays when a third of those who want a ticket find none.
void FinanceController::RequestBudgetIncreaseForSeating()
{
    int seats = 0, cost = 0;
    const bool isTooSmall = _parentClub->GetTicketDemand() > 1.5f * _parentClub->GetCapacity(true);
    if (!isTooSmall || _balance <= 0 || !_parentClub->CanUpgradeSeating(seats, cost))
    {
        Letter{.kind = MailType::FundsIncreaseCapacityNo, .club = MyClub()}.Send();
        return;
    }
    const int grant = Utils::RoundFigure(cost);
    Money::Add(_transferBudget, grant);
    ExtraCosts::OfUsersClub().seatsGranted = grant;
    Letter{.kind = MailType::FundsIncreaseCapacity, .values = {grant}}.Send();
}

/// The board takes back what isn't spent yet.
void FinanceController::ClampBudgetsToCurrentSpending()
{
    if (const int wageBill = GetTotalWageBill(true); wageBill < GetWeeklyWageBudget())
        _netWageChanges = Money::Less(Money::Times(wageBill, Money::kWeeks), _wageBudget);
    _transferBudget = std::min(_transferBudget, GetCommittedTransferMoney());
}
