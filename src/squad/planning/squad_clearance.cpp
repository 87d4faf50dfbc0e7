#include "finance/finance_controller.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "transfers/loans/loan_offers.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
bool BoardSells(Player* player, int valuation)
{
    return !player->IsTransferLocked() && !player->IsOnLoan() &&
           TransferMarket::FindImmediateBuyersForPlayer(player, valuation, true);
}
}

/// In winter a hired manager lists the surplus whose contracts are ending, unless that is the user's business, and asks
/// to pay them off where the board would agree, as far as that leaves him nineteen men. Who is about to retire, and so
/// finds no buyer, goes by himself.
void Club::TransferWindowOpenCheckSquad()
{
    if (IsFootballRole(User().userRole) || _staffController->IsVacant(StaffType::Manager))
        return;
    int spare = _squadController->GetPlayerCount() - SquadController::GetMinSquadSize();
    for (Player* player : _squadController->_allPlayers)
    {
        if (player->IsOnLoan() || player->IsRetiring() || player->_squadStatus != SquadStatus::Surplus ||
            player->GetRemainingContractMonths() > 11)
            continue;
        if (spare-- <= 0)
            return;
        if (!player->IsTransferListed() && !User().handleTransferListings)
            player->TransferListPlayer(player->GetMinTransferFee(true));
        const int severance = _squadController->GetDefaultSeverance(player);
        if (User().userRole != UserRole::Chairman && _financeController->GetProjectedSurplusDeficit() < severance)
            continue;
        TickerTapeList::NewMessage(GetStaffMember(StaffType::Manager),
                                   TickerTapePanelType::ManagerPlayerTerminateRequest, "Decline", "PROCEED", 0,
                                   player->_pID, severance);
    }
}

void Club::FindLoanTargetsForProspects()
{
    if (this != MyClub())
        return;
    for (Player* player : _squadController->GetProspectPlayers())
        if (User().GetNumLoanOffersForPlayer(player) == 0 && !IsKeptFromLoans(*player) &&
            _squadController->CanLoanOutPlayer(player) == LoanRequestResult::CanLoan)
            TransferMarket::FindLoanTargetsForPlayer(player, TransferMarket::LoanLengthRestriction::NoRestriction, 3,
                                                     false);
}

/// The administrator sells the dearest player who finds a buyer, if he brings a twentieth of the debt and fourteen
/// stay.
bool Club::ForceSellMostValuablePlayer(int deficit)
{
    constexpr int kLeastToStay = 14;
    if (_squadController->GetPlayerCount() <= kLeastToStay)
        return false;
    std::vector<std::pair<int, Player*>> assets;
    for (Player* player : _squadController->_allPlayers)
        assets.emplace_back(player->GetGenericPlayerValuation(), player);
    std::ranges::stable_sort(assets, std::greater(), [](const auto& asset) { return asset.first; });
    return std::ranges::any_of(assets, [deficit](const auto& asset) {
        return asset.first > deficit / 20 && BoardSells(asset.second, asset.first);
    });
}

/// A board that has had enough of overspending sells one man from outside the first team of a full squad.
void Club::ForceSellPlayer()
{
    constexpr int kLeastToStay = 22;
    if (_squadController->GetPlayerCount() <= kLeastToStay)
        return;
    for (Player* player : _squadController->GetSurplusAndReservePlayers())
        if (BoardSells(player, player->GetGenericPlayerValuation()))
            return;
}
