#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "finance/accounts/running_costs.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Truncate;

namespace
{
/// What the board of a computer club adds in summer when the balance has fallen below the club's standing. All figures
/// are thresholds; the first row that fits counts.
struct BoardSupport
{
    int health;
    float below, least, most;
};
constexpr BoardSupport kBoardSupport[] = {
    {1, 0, 1, 1.5f},        {1, 1.5f, 0.5f, 1},     //
    {2, 0, 0.5f, 1.2f},     {2, 1.5f, 0.2f, 0.8f},  //
    {3, -3.5f, 0.2f, 0.8f}, {3, -1.5f, 0.1f, 0.4f}, //
    {4, -4.5f, 0.5f, 1},    {4, -3.5f, 0.2f, 0.6f}, //
    {5, -4, 0.2f, 1},
};

/// Deeper in debt than this many thresholds, interest outruns all help: the owners pay off the rest.
constexpr int kDeepestDebt = 5;

/// Negative when the owners help themselves from a full account.
int MoneyFromBoard(const FinanceController& accounts)
{
    const auto threshold = static_cast<float>(accounts.GetThreshold());
    if (accounts._balance > 5.0 * threshold)
        return -Truncate(engine::Random::Real(1, 2) * threshold);
    const int tooMuch = Money::Less(Money::Times(accounts.GetThreshold(), -kDeepestDebt), accounts._balance);
    for (const BoardSupport& support : kBoardSupport)
        if (support.health == accounts._financialHealth && accounts._balance < double{support.below} * threshold)
            return std::max(Truncate(engine::Random::Real(support.least, support.most) * threshold), tooMuch);
    return std::max(tooMuch, 0);
}
}

int FinanceController::GetThreshold() const
{
    return Money::Times(_parentClub->_fanbase, _parentClub->GetFinancialTier() == 1 ? 20 : 5);
}

int FinanceController::GetCurrentFinancialHealth(int investment) const
{
    constexpr double kBounds[] = {3, 1.5, -1.5, -3};
    const auto isNotAbove = [this, balance = Money::Sum(_balance, investment)](double thresholds) {
        return balance <= thresholds * GetThreshold();
    };
    return 1 + static_cast<int>(std::ranges::count_if(kBounds, isNotAbove));
}

/// Once a year. A director's or chairman's name rises and falls with his club's health.
void FinanceController::AdjustFinancialHealth(bool myClub)
{
    const int before = _financialHealth;
    if (!myClub)
        UpdateBalance(MoneyFromBoard(*this));
    _financialHealth = static_cast<std::int8_t>(GetCurrentFinancialHealth());
    if (IsMyClub() && UserRunsBusiness() && _financialHealth != before)
        User().AdjustReputation(_financialHealth < before ? 2 : -3, true);
}

/// A club that has just been founded had no last season.
void FinanceController::SetCreateAClubBalance()
{
    _balance = 0;
    Money::Clear(_lastYearsHomeAttendance, _lastYearsSponsorshipRevenue, _lastYearsGateReceipts, _lastYearsTVRevenue,
                 _lastYearsMerchandiseRevenue, _lastYearsCommercialSalesRevenue, _lastYearsCompetitionIncome,
                 _lastYearsRevenue, _lastYearsNet, _lastYearsTransferProfit);
    _financialHealth = static_cast<std::int8_t>(GetCurrentFinancialHealth());
}

float FinanceController::GetFinancialHealthModifier(FinancialHealthMod type, const Club* club)
{
    // From very good to very poor health.
    constexpr float kModifiers[][5] = {
        {1.6f, 1.3f, 1, 0.75f, 0.6f}, // Wage
        {1.5f, 1.2f, 1, 0.25f, 0.1f}, // Transfer
        {0.8f, 0.6f, 0.5f, 0.4f, 0},  // TransferReinvest
        {1, 1, 1, 1, 1},              // Development
    };
    return club ? Money::Step(kModifiers[static_cast<int>(type)], club->_financeController->_financialHealth, 1.0f) : 1;
}

std::string FinanceController::GetFinancialHealthString(int health)
{
    constexpr const char* kTerms[] = {"HealthVerygood", "HealthGood", "HealthOkay", "HealthWeak", "HealthVeryPoor"};
    return engine::Terms::Get(Money::Step(kTerms, health, ""));
}

/// Health counts most. Money counts by the fan, and for more the lower the division.
int FinanceController::GetFinancialConfidence() const
{
    const auto byFan = [this](int amount) {
        return static_cast<float>(amount) / _parentClub->_fanbase * _parentClub->GetTier(true);
    };
    const float confidence = std::clamp(0.5f * byFan(GetAnnualNet()), -10.0f, 10.0f) + (108 - 18 * _financialHealth) +
                             byFan(GetMaxWageDeficit()) +
                             std::clamp(byFan(GetProjectedSurplusDeficit()), -10.0f, 10.0f) +
                             std::clamp(0.5f * byFan(BalanceToday(*this)), -15.0f, 20.0f);
    return std::clamp(Truncate(confidence), 5, 99);
}

/// A loyal board waits longer than an erratic one. Nobody forces a chairman.
bool FinanceController::ShouldForceSell() const
{
    constexpr int kLimitByBoardStyle[] = {28, 32, 34, 36};
    return _parentClub && User().userRole != UserRole::Chairman &&
           GetFinancialConfidence() <= Money::Step(kLimitByBoardStyle, _parentClub->_boardStyle, 38);
}
