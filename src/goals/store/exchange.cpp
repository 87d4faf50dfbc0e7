#include "goals/store/exchange.h"

#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
constexpr Exchange::Rate kCoinsForPoints[] = {{1, 1500}, {5, 8000}, {10, 17500}};
}

std::span<const Exchange::Rate> Exchange::CoinsForPoints() { return kCoinsForPoints; }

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
