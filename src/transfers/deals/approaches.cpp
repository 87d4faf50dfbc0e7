#include "transfers/deals/approaches.h"

#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/transfer_market.h"
#include "world/records/club.h"

#include <algorithm>

// Each of these is a share of a club's wish to keep a player.

namespace
{
/// One who will outgrow the club by far can't be held for ever.
float ForHisPromise(const Player& player, int clubRating)
{
    constexpr int kWorldClass = 84;
    const float potential = player.GetPotential();
    const float promise = clubRating < kWorldClass ? (potential - clubRating) * 3 : (potential - kWorldClass) * 4;
    return std::min(promise, 20.0f) - (potential > clubRating + 10 ? 8 : 0);
}

int ForHisPlace(const Player& player)
{
    constexpr int kByStatus[] = {-6, 6, 2, 2, 5, -6}; // none, first string, second string, reserve, prospect, surplus
    return player.IsStarPlayer() ? 8 : kByStatus[static_cast<int>(player._squadStatus)];
}

int ForHisAge(int age) { return age > 32 ? -8 : age > 30 ? -5 : age > 23 ? 2 : age > 19 ? 3 : 5; }

int ForSquadSize(int players)
{
    return players < SquadController::GetMinSquadSize() ? 40 : 3 * std::max(24 - players, 0);
}
}

Player::ClubApproachResponse GetClubResponseToApproach(Player* player, Club* interestedClub)
{
    using enum Player::ClubApproachResponse;
    constexpr float kNotForSaleAbove = 40;
    if (!player || !interestedClub)
        return NotInterested;
    Club* club = player->GetClub();
    if (!club || player->IsTransferListed() ||
        LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(interestedClub->_clubID, player->_pID))
        return Interested;

    const int forContract = std::min(2 * player->GetRemainingContractMonths() - 24, 0);
    const float forAmbition = 10.0f / (std::max<int>(club->_expectedRank, 0) + 1);
    const int forWealth = (2 - club->_financeController->_financialHealth) * 5;
    const float forStanding =
        2 * std::min(club->GetClubAttractiveness() - interestedClub->GetClubAttractiveness(), 2.0f);
    const float wishToKeep = ForHisPromise(*player, club->GetClubRating()) + ForHisPlace(*player) + forContract +
                             ForHisAge(player->GetAge()) + forAmbition + forWealth +
                             ForSquadSize(club->_squadController->GetPlayerCount()) + forStanding;
    return wishToKeep > kNotForSaleAbove ? NotInterested : Interested;
}

bool IsFeeContested(const Player& player)
{
    return player.GetClub() && !player.IsTransferListed() && TransferMarket::HasOfferBeenMadeForPlayer(&player);
}
