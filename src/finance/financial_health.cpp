#include "competitions/competition_manager.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <algorithm>

/// What counts as much money at this club.
int FinanceController::GetThreshold() const { return _club->_fanbase * (_club->GetFinancialTier() == 1 ? 20 : 5); }

float FinanceController::GetFinancialHealthModifier(FinancialHealthMod type, const Club* club)
{
    // From very good to very poor health.
    constexpr float kModifiers[][5] = {
        {1.6f, 1.3f, 1, 0.75f, 0.6f}, // Wage
        {1.5f, 1.2f, 1, 0.25f, 0.1f}, // Transfer
        {0.8f, 0.6f, 0.5f, 0.4f, 0},  // TransferReinvest
        {1, 1, 1, 1, 1},              // Development
    };
    const int health = club ? club->_financeController->_financialHealth : 0;
    return health >= 1 && health <= 5 ? kModifiers[static_cast<int>(type)][health - 1] : 1;
}

int FinanceController::GetTotalWageBill(bool includeLoanees) const
{
    int total = _club->_staffController->GetTotalStaffWage() + (includeLoanees ? _loanedOutWages : 0);
    for (const Player* player : _club->_squadController->_allPlayers)
        total += player->Wage();
    return total;
}

/// A division's television money follows the fans of its clubs. Clubs below the leagues are paid like the last league;
/// the first budgets of a new game are made before there are leagues.
float FinanceController::GetTVMoney() const
{
    constexpr float kShare[] = {2, 0.25f, 0.16f, 0.15f, 0.15f};
    const int financialTier = _club->GetFinancialTier();
    if (financialTier < 1)
        return 0;

    const int leagues = CompetitionManager::GetLeagueCountForCountry(_club->_countryID);
    const int tier = leagues ? std::min<int>(_club->_tier, leagues) : _club->_tier;
    std::int64_t fans = 0;
    for (const Club* club : DataManager::Instance()->Clubs)
        if (club->_tier == tier && club->_countryID == _club->_countryID)
            fans += club->_fanbase;
    return kShare[financialTier - 1] * static_cast<float>(fans);
}
