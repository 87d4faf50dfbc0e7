/*
 * Looks up agreed options to buy and pre-contracts by player ID in the current user's books;
 * without a current user, nothing is found.
 */
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

// A clubID of -1 accepts an agreement with any club; otherwise it must match the club he goes to.
// The result points into the user's own list, so it dangles once that agreement is erased.
const LoanAgreement* LoanAgreementManager::GetClubsOptionToBuyPlayer(int clubID, int playerID)
{
    constexpr int kAnyClub = -1;
    const RUDUser* user = DataManager::Instance()->CurrentUser;
    if (!user)
        return nullptr;
    const auto& book = user->loanAgreementManager.loanAgreements;
    const auto found = std::ranges::find_if(book, [&](const LoanAgreement& agreement) {
        return agreement.playerID == playerID && (clubID == kAnyClub || agreement.toClubID == clubID);
    });
    return found == book.end() ? nullptr : &*found;
}

bool LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(int clubID, int playerID)
{
    return GetClubsOptionToBuyPlayer(clubID, playerID) != nullptr;
}

// Works on this manager's own list, while the lookups go through the current user, and drops his
// agreements whichever clubs they name.
void LoanAgreementManager::ClearLoanAgreementsForPlayer(const Player& player)
{
    std::erase_if(loanAgreements, [&](const LoanAgreement& agreement) { return agreement.playerID == player._pID; });
}

bool PreContractManager::DoesPlayerHavePreeContractAgreement(int playerID)
{
    const RUDUser* user = DataManager::Instance()->CurrentUser;
    return user && std::ranges::count(user->preContractManager.preContractAgreements, playerID,
                                      &PreContractAgreement::playerID) > 0;
}
