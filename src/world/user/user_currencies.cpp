#include "career/job_manager.h"
#include "engine/core/numbers.h"
#include "finance/construction_job.h"
#include "finance/finance_controller.h"
#include "goals/weekly_targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr int kNormalSalary = RUDUser::Default;
constexpr int kSalaryStep = 10;

/// Agents of level 2 to 4 cost coins and bring some; level 1 comes with the first job.
bool IsBetterAgent(int agent) { return agent >= 2 && agent <= 4; }

struct PriceLevel
{
    int upToCoins;
    int multiplier;
};
// Whoever is rich pays more in the shop.
constexpr PriceLevel kPriceLevels[] = {{400000, 1}, {650000, 2}, {800000, 3}, {1000000, 5}};
constexpr int kHighestMultiplier = 20;

/// Steps of 10 percent above the normal salary, or below; a level that doesn't exist counts as the normal one.
int StepsFromNormal(int salary)
{
    const bool exists = salary >= RUDUser::Decrease3 && salary <= RUDUser::Increase3 && salary % kSalaryStep == 0;
    return exists ? (salary - kNormalSalary) / kSalaryStep : 0;
}

bool Spend(int amount, int& balance, std::uint64_t* ledger, Event<>& changed)
{
    if (amount < 0 || balance < amount)
        return false;
    balance -= amount;
    if (ledger)
        *ledger += amount;
    changed.Raise();
    return true;
}

void RaiseTo(int amount, int& balance) { balance = std::max(balance, amount); }
}

/// Coins earned in play stop at the limit. A balance that a restart brought along may lie above it.
void RUDUser::AddCoins(int amount, CoinsEarnedMethod, bool storeBackup)
{
    amount = std::min(amount, std::max(GetCoinLimit() - _coins, 0));
    _coins += amount;
    _additionalCoins += storeBackup ? amount : 0;
    coinsEarnedViaGamePlay += amount;
    BalanceChanged.Raise();
}

void RUDUser::AddDP(int amount, CoinsEarnedMethod, bool storeBackup)
{
    _directorsPoints += amount;
    _additionalDP += storeBackup ? amount : 0;
    dpEarnedViaGamePlay += amount;
    DPBalanceChanged.Raise();
}

void RUDUser::AddTokens(int amount, CoinsEarnedMethod, bool storeBackup)
{
    _tokens += amount;
    _additionalTokens += storeBackup ? amount : 0;
    TokensBalanceChanged.Raise();
}

bool RUDUser::SpendCoins(int amount)
{
    if (!Spend(amount, _coins, &coinsSpent, BalanceChanged))
        return false;
    weeklyTargets.OnCoinsSpent(amount);
    return true;
}

bool RUDUser::SpendDP(int amount) { return Spend(amount, _directorsPoints, &dpSpent, DPBalanceChanged); }

void RUDUser::OverrideCoinBalance(int amount) { RaiseTo(amount, _coins); }
void RUDUser::OverrideDPBalance(int amount) { RaiseTo(amount, _directorsPoints); }
void RUDUser::OverrideTokensBalance(int amount) { RaiseTo(amount, _tokens); }

int RUDUser::GetCoinLimit() const { return GetCoinLimit(currentAgent); }
int RUDUser::GetCoinLimit(int withAgent) { return IsBetterAgent(withAgent) ? 200000 * withAgent : 250000; }
int RUDUser::GetStartingCoins(int withAgent) { return IsBetterAgent(withAgent) ? 20000 * withAgent + 10000 : 30000; }

int RUDUser::GetStoreMultiplier() const
{
    for (const auto& [upToCoins, multiplier] : kPriceLevels)
        if (_coins <= upToCoins)
            return multiplier;
    return kHighestMultiplier;
}

/// A better agent knows of better jobs.
void RUDUser::SetAgent(int agent)
{
    if (agent < currentAgent)
        return;
    currentAgent = agent;
    JobManager::ClearJobs();
    JobManager::GenerateVacancies();
    weeklyTargets.OnHireAgent();
    TickerTapeList::ClearPendingTickerTapeWithParam(TickerTapePanelType::AgentOffer, -1);
    ReputationChanged.Raise();
    AgentChanged.Raise();
}

/// A chairman pays himself in coins.
int RUDUser::GetMonthlyWage() { return userRole == UserRole::Chairman ? GetDirectorSalaryAsCoins() : monthlyWage; }
int RUDUser::GetDirectorSalaryAsCoins() { return GetDirectorSalaryAsCoins(DirectorSalary()); }
int RUDUser::GetDirectorSalaryAsCoins(int salary) { return 1500 + 250 * StepsFromNormal(salary); }

/// What the director's salary costs the club: each step up or down is a quarter of the normal amount.
int RUDUser::GetDirectorSalaryAsCash()
{
    Club* club = MyClub();
    if (!club)
        return 0;
    int& recommended = club->_financeController->_directorSalary;
    if (recommended == 0)
        recommended = FinanceController::GetBoardRecommendWageForDirector(club);
    const float normal = Utils::RoundToSignificantFigure(3.0f * recommended);
    const float step = Utils::RoundToSignificantFigure(normal * 0.25f);
    return engine::Truncate(normal + StepsFromNormal(DirectorSalary()) * step);
}

void RUDUser::RegisterConstructionJob(const ConstructionJob& newJob) { constructionJobs.push_back(newJob); }
