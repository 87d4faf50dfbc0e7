#include "transfers/world_search.h"

#include "squad/squad_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

bool IsFree(const Player& player) { return player._clubID > 0 && !player.GetClub(); }

bool IsElsewhereAndCanBeSpared(const Player& player, const Club& buyer)
{
    const Club* seller = player.GetClub();
    return player._clubID != buyer._clubID && player._lastClubID != buyer._clubID &&
           (!seller || seller->_squadController->GetPlayerCount() >= SquadController::GetMinSquadSize());
}

bool MaySign(const Club& club, Player& player)
{
    return club.CanClubSignPlayer(player) == ForeignPlayerPolicy::NoRestriction;
}

bool IsOptioned(const Player& player)
{
    return LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(LoanAgreementManager::kAnyClub, player._pID);
}

Country WhereHeIs(const Player& player) { return player.GetClub() ? player.GetClub()->_countryID : player._countryID; }
