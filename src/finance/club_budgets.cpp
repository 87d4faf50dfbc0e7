#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

using engine::Truncate;

namespace
{
constexpr int kWeeks = 52;

/// The figure of a division or a state of health, counted from 1. The last one holds for all beyond.
template <std::size_t Count>
float StepOf(const float (&figures)[Count], int number)
{
    return figures[std::clamp<int>(number, 1, Count) - 1];
}

/// What the board grants: a share of the yearly wage budget by role, never less than the minimum.
int StaffWage(float shareOfBudget, const Club& club, StaffType role)
{
    const float week = shareOfBudget * club._financeController->_wageBudget / kWeeks * Staff::GetWageModifier(role);
    return std::max(Truncate(week), Staff::minStaffWage);
}
}

void FinanceController::CalculateBudgets(bool resetSeasonValues, bool simulateAnyClubMode)
{
    constexpr float kParachuteUsedUpInASeason = 12'000'000;
    if (resetSeasonValues)
        StartNewSeason();
    _supplementaryMoney = std::max(_supplementaryMoney - kParachuteUsedUpInASeason, 0.0f);

    const ExpectedFinish hopes = Club::GetExpectedFinish(_club->_expectedRank, _club->_tier, _club->_countryID);
    const float expectations = GetExpectationsModifier(hopes, simulateAnyClubMode);
    _tvMoney = Utils::RoundFigure(GetTVMoney());
    _wageBudget = kWeeks * Utils::RoundFigure(GetWageBudget(expectations) / kWeeks);
    _directorSalary = GetBoardRecommendWageForDirector(_club);

    const float shareOfRiches = (12 - _club->_boardStyle) * 2 / 120.0f;
    const bool isRich = _balance > 2.5f * GetThreshold();
    _additionalBudgetFromFunds = isRich ? Utils::RoundFigure(Truncate(shareOfRiches * _balance)) : 0;
    _transferBudget = Utils::RoundFigure(GetTransferBudget(expectations));
    if (User().userRole != UserRole::Chairman)
        CoverWagesFromTransferBudget();
    _transferBudget = _initialTransferBudget = Utils::RoundFigure(_transferBudget);
    _wageBudget = Utils::RoundFigure(_wageBudget);
}

/// When the wages already agreed exceed the new wage budget, transfer money makes up for it.
void FinanceController::CoverWagesFromTransferBudget()
{
    const int wages = _netWageCosts + DateManager::GetWeeksUntilEndOfSeason() * GetTotalWageBill(true);
    if (_wageBudget >= wages || 0.95f * GetWageBudgetWithWageCapMultiplier() <= _wageBudget)
        return;
    const int missing = Utils::RoundFigure(Truncate(std::abs(0.94f * _wageBudget - wages)));
    const int moved = Utils::RoundFigure(std::min(missing, Truncate(0.95f * _transferBudget)));
    if (moved < 1)
        return;
    _transferBudget -= moved;
    _wageBudget += moved;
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
    if (simulateAnyClubMode || (user._club == _club->_clubID && user.playingAnyClubMode))
        factor *= 0.85f;
    return std::max(factor, 0.6f);
}

/// A year's wages: what the fans bring in, and a share of the television money that grows down the divisions.
int FinanceController::GetWageBudget(float expectations) const
{
    constexpr float kFanShare[] = {0.65f, 0.4f, 0.2f};
    constexpr float kTelevisionShare[] = {0.4f, 0.4f, 0.45f, 0.55f, 0.7f, 0.75f};
    const float fromFans = StepOf(kFanShare, _club->GetFinancialTier()) * _club->_fanbase * kWeeks;
    const float fromTelevision = StepOf(kTelevisionShare, _club->_tier) * (_supplementaryMoney + _tvMoney);
    return Truncate(GetFinancialHealthModifier(FinancialHealthMod::Wage, _club) * (fromFans + fromTelevision) *
                    expectations);
}

int FinanceController::GetTransferBudget(float expectations) const
{
    constexpr float kForEachFan[] = {30, 3, 1};
    const float income =
        StepOf(kForEachFan, _club->GetFinancialTier()) * _club->_fanbase + (_supplementaryMoney + _tvMoney) * 0.3f;
    const float budget = GetFinancialHealthModifier(FinancialHealthMod::Transfer, _club) * income * expectations +
                         _additionalBudgetFromFunds;
    return Truncate(std::min<float>(budget, GetMaxTransferBudgetForClub()));
}

int FinanceController::GetMaxTransferBudgetForClub() const
{
    const std::int64_t threshold = GetThreshold();
    const bool isTopFlight = _club->GetTier(true) == 1;
    return static_cast<int>(isTopFlight ? std::min<std::int64_t>(5 * threshold, 400'000'000)
                                        : std::min<std::int64_t>(12 * threshold, 100'000'000));
}

/// How far the wages may exceed the budget: healthy clubs are generous, and investors at the user's club too.
float FinanceController::GetWageCapMultiplier() const
{
    constexpr float kByHealth[] = {1.5f, 1.35f, 1.25f, 1.1f, 1};
    const UserMessageData& season = User().userMessageData;
    return StepOf(kByHealth, _financialHealth) + (_club->IsCustomClub() ? 0.1f : 0) +
           0.15f * season.BillionaireInvestmentsThisSeason + 0.05f * season.GlobalInvestmentsThisSeason +
           0.1f * season.MillionaireInvestmentsThisSeason + 0.05f * season.BoardWageCapIncreasesThisSeason;
}

int FinanceController::GetWageBudgetWithWageCapMultiplier() const
{
    return Utils::RoundFigure(GetWageCapMultiplier() * _wageBudget);
}

/// A week for one player: the wage budget shared out over a squad of the size that the club can afford, and seven more.
int FinanceController::GetAverageWage() const
{
    const int squadSize = 29 - _financialHealth;
    const int playerWeeks = squadSize * 52 + 364;
    return playerWeeks > 0 ? _wageBudget / playerWeeks : 0;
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
