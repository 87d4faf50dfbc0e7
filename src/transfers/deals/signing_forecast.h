#pragma once

#include <cstdint>
#include <optional>

class Player;
struct Sentence;

/// What a newcomer's contract takes from the user's funds, before his agent has said a word: both fees, and the wages
/// that are set aside. The talks with him will open on the same figures.
std::int64_t LikelyCostOfContract(Player& player);
/// What his offers to players and staff who haven't answered yet would take from them, if all of those said yes. Those
/// to the one with whom he is talking again don't count.
std::int64_t CostOfOpenOffers(const Player* except = nullptr);
/// For whoever could pay for this deal, but not for those too; else without a term.
Sentence CautionOfOpenOffers(std::int64_t cost, const Player* player);
/// Whether the user could pay for the whole deal: the fee on which the talks with his club open, or what it asks if
/// that is more, and his contract.
bool IsWithinFunds(Player& player);
/// What a chairman's transfer budget still holds for fees; none for those whom it binds, as their funds are no more.
std::optional<int> TransferBudgetOfChairman();
/// Nobody stops him, but he should know.
bool IsOverTransferBudget(std::int64_t paidAtOnce);
