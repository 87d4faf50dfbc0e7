#pragma once

#include <span>

/// Director points turn into coins and coins into tokens. Nothing turns back, so no round of exchanges gains.
class Exchange
{
public:
    struct Rate
    {
        int cost, amount;
    };

    static std::span<const Rate> CoinsForPoints();
    /// Fewer for a user who has many tokens already.
    static std::span<const Rate> TokensForCoins();
    /// The user's coins, with what his director points would bring and his wallet would hold.
    static int CoinsWithinReach();
    /// What is left of an amount of coins under the user's limit.
    static int CoinsThatFit(int amount);

    /// Both are false, and nothing has changed, when the user can't pay or would get nothing.
    static bool BuyCoins(Rate rate);
    static bool BuyTokens(Rate rate);
};
