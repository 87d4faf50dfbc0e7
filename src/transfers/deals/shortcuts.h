#pragma once

#include "transfers/deals/signing_cost.h"

class Club;
class Player;

// The two ways to a player without any talks. They are open only while the user has a club.

struct SigningTerms
{
    int wage = 0;
    int term = 0;
    int transferFee = 0;
    int signingFee = 0;
    int coinCost = 0;

    SigningCost Cost() const { return SigningCost{signingFee, wage}.WithFee(transferFee); }

    bool operator==(const SigningTerms&) const = default;
};

/// A free agent of the club's class, whom nobody else wants, signs at once for nine tenths of his agent's demand.
bool CanQuickBuy(Player& player);
SigningTerms GetQuickDetails(Player& player);

/// Coins keep a player from going to auction.
bool CanBuyNow(Player& player);
SigningTerms GetBuyNowDetails(Player& player);
int GetBuyNowWage(const Player& player, Club& club);
int GetBuyNowPlayerCost(Club& myClub, const Player& forPlayer);
