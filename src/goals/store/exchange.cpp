#include "goals/store/exchange.h"

#include "finance/money.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
constexpr Exchange::Rate kCoinsForPoints[] = {{1, 1500}, {5, 8000}, {10, 17500}};
constexpr Exchange::Rate kTokensForCoins[] = {{500, 5}, {900, 10}, {2000, 25}};
}

std::span<const Exchange::Rate> Exchange::CoinsForPoints() { return kCoinsForPoints; }

std::span<const Exchange::Rate> Exchange::TokensForCoins()
{
    const int tokens = User().GetTokensBalance();
    return std::span(kTokensForCoins).first(tokens > 50 ? 0 : tokens > 25 ? 1 : std::size(kTokensForCoins));
}

int Exchange::CoinsWithinReach()
{
    int points = User().GetDPBalance(), bought = 0;
    for (const Rate& rate : kCoinsForPoints | std::views::reverse) // the best first
    {
        bought = Money::Sum(bought, Money::Times(rate.amount, points / rate.cost));
        points %= rate.cost;
    }
    return User().GetCoinBalance() + CoinsThatFit(bought);
}

int Exchange::CoinsThatFit(int amount)
{
    return std::clamp(User().GetCoinLimit() - User().GetCoinBalance(), 0, amount);
}

bool Exchange::BuyCoins(Rate rate)
{
    if (CoinsThatFit(rate.amount) == 0 || !User().SpendDP(rate.cost))
        return false;
    User().AddCoins(rate.amount);
    return true;
}

bool Exchange::BuyTokens(Rate rate)
{
    if (!User().SpendCoins(rate.cost))
        return false;
    User().AddTokens(rate.amount);
    return true;
}
