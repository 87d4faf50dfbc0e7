#include "calendar/game_controller.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <algorithm>

void SquadController::ReregisterLoans()
{
    for (Player* player : _allPlayers)
    {
        if (!player->IsOnLoan())
            continue;
        if (Club* owner = DataManager::Instance()->FindClub(player->_lastClubID))
        {
            const int shareOfWage = std::max(player->WageAtOwnClub() - player->Wage(), 0);
            owner->_financeController->_loanedOutWages += shareOfWage;
            owner->_squadController->_loanedOut.push_back(player);
        }
        else
            player->RemoveFromLoan();
    }
}

int SquadController::GetNumLoanedPlayers() const { return static_cast<int>(_loanedOut.size()); }

bool SquadController::IsLoanedOutFromThisClub(const Player* player) const
{
    return std::ranges::find(_loanedOut, player) != _loanedOut.end();
}

/// Nobody lends his best players, nor anybody once the squad is small.
LoanRequestResult SquadController::CanLoanOutPlayer(Player* player) const
{
    constexpr int kSmallSquad = 20;
    if (std::ranges::find(_allPlayers, player) == _allPlayers.end() || player->IsOnLoan())
        return LoanRequestResult::BlockOther;
    const SquadStatus status = player->_squadStatus;
    if (status == SquadStatus::FirstString || (status == SquadStatus::Reserves && _club != MyClub()))
        return LoanRequestResult::BlockSquadStatus;
    return GetPlayerCount() < kSmallSquad ? LoanRequestResult::BlockSquadSizeLow : LoanRequestResult::CanLoan;
}
