#pragma once

#include "transfers/profile/deed.h"
#include "transfers/transfer_market.h"

/// Keeping a player and letting him go: a new contract, the transfer list, a release, and loans in both directions.
/// Each deed is followed by what pressing it does.
namespace PlayerContracts
{
// transfers/profile/player_contracts.cpp
/// Before he talks about a new contract.
bool WantsMoreFootball(const Player& player);
/// Who has played too little by then means to leave.
bool NoLongerWaits(const Player& player);
/// Below the squad's level a player of ours signs until his contract's last day, and who reaches it only until months
/// before: from one day to the next it may be too late.
bool MayStopWaiting(const Player& player);
Deed Renewal(Player& player);
/// Also the way to the terms of a player who is being signed.
void OnClickRenewContract(Player& player);
Deed Release(Player& player);
void OnClickTerminateContract(Player& player);
Deed Listing(Player& player);
void OnClickTransferListPlayer(Player& player);
/// The same without naming a price: the club asks what he is worth.
void ToggleListing(Player& player);

// transfers/profile/player_loans.cpp
/// Lending, recalling, borrowing or sending back, whichever fits the player.
Deed Loan(Player& player);
void OnClickLoanOutPlayer(Player& player);
/// For a player who isn't on loan; none when nothing stands in the way.
const char* ObstacleToLoan(const Player& player);
/// Offers one of the user's own to other clubs, or says why the club can't spare him.
void Lend(Player& player);
/// Asks other clubs to borrow him. The staff may settle it with the best of them.
void FindBorrowers(Player& player, TransferMarket::LoanLengthRestriction length, bool leaveToStaff);
/// What it costs to send a borrowed player back early: his wage for half the weeks that are left, and four at least.
int GetLoanCancelationCost(const Player& player);
}
