#include "engine/core/numbers.h"
#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

using engine::Truncate;
using Money::kWeeks;

namespace
{
/// What the board grants: a share of the yearly wage budget by role, never less than the minimum.
int StaffWage(float shareOfBudget, const Club& club, StaffType role)
{
    const float week = shareOfBudget * club._financeController->_wageBudget / kWeeks * Staff::GetWageModifier(role);
    return std::max(Truncate(week), Staff::minStaffWage);
}
}

void FinanceController::CalculateBudgets(BudgetsFor purpose)
{
    constexpr float kParachuteUsedUpInASeason = 12'000'000;
    if (purpose == BudgetsFor::NewSeason)
    {
        StartNewSeason();
        _supplementaryMoney = std::max(_supplementaryMoney - kParachuteUsedUpInASeason, 0.0f);
    }

    const float expectations =
        GetExpectationsModifier(_parentClub->GetExpectedFinish(), purpose == BudgetsFor::AnyClubJob);
    _tvMoney = Utils::RoundFigure(GetTVMoney());
    _wageBudget = GetRoundWageBudget(expectations);
    _directorSalary = GetBoardRecommendWageForDirector(_parentClub);

    const float shareOfRiches = (12 - _parentClub->_boardStyle) * 2 / 120.0f;
    const bool isRich = _balance > 2.5f * GetThreshold();
    _additionalBudgetFromFunds = isRich ? Utils::RoundFigure(Truncate(shareOfRiches * _balance)) : 0;
    _transferBudget = Utils::RoundFigure(GetTransferBudget(expectations));
    if (User().userRole != UserRole::Chairman)
        CoverWagesFromTransferBudget(purpose == BudgetsFor::AnyClubJob ? WeeklyRiseForUser(*_parentClub) : 0);
    _transferBudget = _initialTransferBudget = Utils::RoundFigure(_transferBudget);
    _wageBudget = Utils::RoundFigure(_wageBudget);
}

/// When the wages already agreed exceed the new wage budget, transfer money makes up for it.
void FinanceController::CoverWagesFromTransferBudget(int weeklyRise)
{
    const int wages = Money::Sum(_netWageCosts, Money::Times(Money::Sum(GetTotalWageBill(true), weeklyRise),
                                                             DateManager::GetWeeksUntilEndOfSeason()));
    if (_wageBudget >= wages || 0.95f * GetWageBudgetWithWageCapMultiplier() <= _wageBudget)
        return;
    const int missing = Utils::RoundFigure(Truncate(std::abs(0.94f * _wageBudget - wages)));
    const int moved = Utils::RoundFigure(std::min(missing, Truncate(0.95f * _transferBudget)));
    if (moved < 1)
        return;
    Money::Take(_transferBudget, moved);
    Money::Add(_wageBudget, moved);
}

/// The higher the board's hopes, the more it spends. In any-club mode the user gets less to work with.
float FinanceController::GetExpectationsModifier(ExpectedFinish expectedFinish, bool simulateAnyClubMode) const
{
    float factor = 0.9f;
    switch (expectedFinish)
    {
    case ExpectedFinish::Win:
    case ExpectedFinish::Promotion:
        factor = 1.3f;
        break;
    case ExpectedFinish::TopFour:
    case ExpectedFinish::Playoffs:
        factor = 1.2f;
        break;
    case ExpectedFinish::TopSix:
    case ExpectedFinish::UpperMid:
        factor = 1.1f;
        break;
    case ExpectedFinish::MidTable:
        factor = 1;
        break;
    case ExpectedFinish::LowerMid:
    case ExpectedFinish::AvoidRelegation:
        break;
    }
    const RUDUser& user = User();
    if (simulateAnyClubMode || (user._club == _parentClub->_clubID && user.playingAnyClubMode))
        factor *= 0.85f;
    return std::max(factor, 0.6f);
}

float FinanceController::GetWageModifier(int financialTier)
{
    constexpr float kWeeklyForEachFan[] = {0.65f, 0.4f, 0.2f, 0.2f, 0.2f, 0.2f, 0.2f, 0.2f};
    return Money::Step(kWeeklyForEachFan, financialTier, 0.0f);
}

/// A year's wages: what the fans bring in, and a share of the television money that grows down the divisions.
int FinanceController::GetWageBudget(float expectations) const
{
    constexpr float kTelevisionShare[] = {0.4f, 0.4f, 0.45f, 0.55f, 0.7f};
    const float fromFans = GetWageModifier(_parentClub->GetFinancialTier()) * _parentClub->_fanbase * kWeeks;
    const float fromTelevision =
        Money::Step(kTelevisionShare, _parentClub->_tier, 0.75f) * (_supplementaryMoney + _tvMoney);
    return Truncate(GetFinancialHealthModifier(FinancialHealthMod::Wage, _parentClub) * (fromFans + fromTelevision) *
                    expectations);
}

/// The board thinks of wages in round sums a week.
int FinanceController::GetRoundWageBudget(float expectations) const
{
    return Money::Times(Utils::RoundFigure(GetWageBudget(expectations) / kWeeks), kWeeks);
}

int FinanceController::GetTransferBudget(float expectations) const
{
    constexpr float kForEachFan[] = {30, 3};
    const float income = Money::Step(kForEachFan, _parentClub->GetFinancialTier(), 1.0f) * _parentClub->_fanbase +
                         (_supplementaryMoney + _tvMoney) * 0.3f;
    const float budget = GetFinancialHealthModifier(FinancialHealthMod::Transfer, _parentClub) * income * expectations +
                         _additionalBudgetFromFunds;
    return Truncate(std::min<float>(budget, GetMaxTransferBudgetForClub()));
}

int FinanceController::GetMaxTransferBudgetForClub() const
{
    if (_parentClub->GetTier(true) == 1)
        return std::min(Money::Times(GetThreshold(), 5), 400'000'000);
    return std::min(Money::Times(GetThreshold(), 12), 100'000'000);
}

/// How far the wages may exceed the budget: healthy clubs are generous, and investors at the user's club too.
float FinanceController::GetWageCapMultiplier() const
{
    constexpr float kByHealth[] = {1.5f, 1.35f, 1.25f, 1.1f};
    const UserMessageData& season = User().userMessageData;
    return Money::Step(kByHealth, _financialHealth, 1.0f) + (_parentClub->IsCustomClub() ? 0.1f : 0) +
           0.15f * season.BillionaireInvestmentsThisSeason + 0.05f * season.GlobalInvestmentsThisSeason +
           0.1f * season.MillionaireInvestmentsThisSeason + 0.05f * season.BoardWageCapIncreasesThisSeason;
}

int FinanceController::GetWageBudgetWithWageCapMultiplier() const
{
    return Utils::RoundFigure(GetWageCapMultiplier() * _wageBudget);
}

int FinanceController::GetInitialWeeklyWageBudgetWithWageCapMultiplier() const
{
    return Utils::RoundFigure(GetWageCapMultiplier() * GetInitialWeeklyWageBudget());
}

int FinanceController::GetRemainingWageBudget(bool perWeek) const
{
    return perWeek ? Money::Less(GetWeeklyWageBudget(), GetTotalWageBill(true))
                   : Money::Less(GetTotalWageBudget(), _netWageCosts);
}

int FinanceController::GetMaxWageDeficit() const
{
    return Money::Less(GetInitialWeeklyWageBudgetWithWageCapMultiplier(), GetTotalWageBill(true));
}

int FinanceController::GetRemainingTransferBudget(bool excludeWithheld) const
{
    return Money::Sum(Money::Less(_transferBudget, GetCommittedTransferMoney()),
                      excludeWithheld ? 0 : _withheldTransfer);
}

void FinanceController::TransferToWageBudget(int amount, bool ignoreBudgetLimit)
{
    if (!ignoreBudgetLimit && amount >= GetRemainingTransferBudget(true))
        return;
    Money::Take(_transferBudget, amount);
    Money::Add(_netWageChanges, amount);
}

void FinanceController::WageToTransferBudget(int amount)
{
    Money::Take(_netWageChanges, amount);
    Money::Add(_transferBudget, amount);
}

/// A week for one player: the wage budget shared out over a squad of the size that the club can afford, and seven more.
int FinanceController::GetAverageWage() const
{
    return Money::Shared(_wageBudget, (_parentClub->_squadController->GetDefaultTargetSquadSize() + 7) * kWeeks);
}

int FinanceController::GetAverageWageForValuations() const { return std::min(_wageBudget / 2000, 200'000); }

int FinanceController::GetBoardRecommendWageForDirector(Club* fromClub)
{
    return Utils::RoundFigure(StaffWage(0.07f, *fromClub, StaffType::Manager));
}

/// More for those who are better than the squad, less for others.
int FinanceController::GetBoardRecommendWageForStaffFromClub(Staff* staff, Club* fromClub, StaffType forRole)
{
    const int aboveSquad = std::clamp(staff->GetRating() - fromClub->GetClubRating(), -22, 25);
    return StaffWage(0.06f + 0.003f * aboveSquad, *fromClub, forRole);
}
