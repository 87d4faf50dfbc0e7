#pragma once

#include "transfers/deals/signing_cost.h"
#include "world/records/record.h"

#include <optional>

class Player;
class Staff;
struct PlayerTransferOffer;
struct Sentence;
struct StaffTransferOffer;

/// What a newcomer's contract costs, before his agent has said a word. The talks with him will open on the same
/// figures.
SigningCost LikelyCostOfContract(Player& player);
/// At most: unless they were talked over, his years are settled only when he signs.
SigningCost CostOf(const StaffTransferOffer& offer, Staff& staff);
SigningCost CostOf(const PlayerTransferOffer& offer, Player& player);
/// What a longer contract for one of the user's own costs, beside the wage that he has now. A signing-on fee below 1 is
/// the usual one.
SigningCost CostOfRenewal(Player& player, int wage, int years, int signingOnFee = -1);
SigningCost CostOfRenewal(Staff& staff, int wage, int years, int signingOnFee = -1);
/// What his offers to players and staff who haven't answered yet would take from them, if all of those said yes. Those
/// to the one with whom he is talking again don't count.
std::int64_t CostOfOpenOffers(const Player* except = nullptr);
/// For whoever could pay for this deal, but not for those too; else without a term.
Sentence CautionOfOpenOffers(const SigningCost& cost, const Player* player);
/// What the board wants the user to spend this season at most, pay-offs included; none once it has been disappointed.
std::optional<int> BoardsLimitOnFees();
/// Whether its fees are the ones too many for that.
bool BreaksBoardsTarget(const SigningCost& cost);
/// By when the summer's spending must be back within the budget, or the board trusts the user much less; none when it
/// won't look any more.
std::optional<Date> GetLastDayOverBudget();
/// Whether overspending may come so far that the board sells a player over the user's head.
bool MayBoardSellItself();
/// What follows for those whose board lets them go over the budget, and what it is that costs so much.
Sentence CautionOfOverspending(std::int64_t cost);
/// What the budgets, drawn up in June, have to pay from July on for pre-contracts and for whoever came on loan with an
/// obligation to buy. What is agreed later falls to the next.
struct PurchasesOfJuly
{
    int fees = 0, wages = 0; // agents' fees are among the former; the latter are the season's
};
PurchasesOfJuly PurchasesAhead();
/// For a deal that nobody stops, although it goes over the funds, a chairman's budget or the board's target; else
/// without a term. A player whose contract is renewed stays.
Sentence CautionOfCost(const SigningCost& cost, const Player* renewed = nullptr);
/// The fee on which the talks with his club open, or what it asks if that is more, and his contract.
SigningCost LikelyCostOfDeal(Player& player);
/// What a chairman's transfer budget still holds for fees; none for those whom it binds, as their funds are no more.
std::optional<int> TransferBudgetOfChairman();
