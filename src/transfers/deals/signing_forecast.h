#pragma once

#include <cstdint>

class Player;

/// What a newcomer's contract takes from the user's funds, before his agent has said a word: both fees, and the wages
/// that are set aside. The talks with him will open on the same figures.
std::int64_t LikelyCostOfContract(Player& player);
