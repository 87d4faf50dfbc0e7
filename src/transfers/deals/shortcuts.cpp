#include "transfers/deals/shortcuts.h"

#include "engine/core/random.h"
#include "squad/squad_controller.h"
#include "staff/contract_terms.h"
#include "transfers/deals/approaches.h"
#include "transfers/deals/player_auction.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/player/wage_estimate.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <algorithm>
#include <numeric>

namespace
{
bool IsOpenToShortcut(Player& player)
{
    const Club* myClub = MyClub();
    return myClub && !TransferMarket::HasOfferBeenMadeForPlayer(&player) && !player.IsRetiring() &&
           myClub->_squadController->CanPurchaseAnyMorePlayers() && MaySign(*myClub, player);
}
}

bool CanQuickBuy(Player& player)
{
    return DateManager::gameDate.Month() != June && IsFree(player) && IsOpenToShortcut(player) &&
           player.GetRoundedOverallRating() <= MyClub()->GetClubRating() + 3 &&
           player.GetApproachResponseForRole(MyClub()) == Player::ClubApproachResponse::Interested &&
           !PlayerAuction::WillGoToAuction(player, false);
}

SigningTerms GetQuickDetails(Player& player)
{
    constexpr int kVeteran = 33;
    if (!MyClub())
        return {};
    int demand = 0, least = 0;
    player.GetNewMinimumAndAgentDemands(MyClub(), demand, least);
    const int term = player.GetAge() < kVeteran ? 2 : 1;
    return {.wage = Utils::RoundFigure(demand / 10 * 9),
            .term = term,
            .signingFee = Utils::RoundFigure(52LL * demand * term / 20)};
}

bool CanBuyNow(Player& player)
{
    constexpr int kDaysToSettle = 300;
    const int daysAtClub = player.GetTimeInJob();
    return TransferMarket::IsOpen() && player.GetClub() && player.GetClub() != MyClub() && !player.IsOnLoan() &&
           (daysAtClub < 0 || daysAtClub > kDaysToSettle) && IsOpenToShortcut(player) &&
           player.GetRoundedOverallRating() > MyClub()->GetClubRating() - 3 &&
           GetClubResponseToApproach(&player, MyClub()) == Player::ClubApproachResponse::Interested &&
           PlayerAuction::WillGoToAuction(player, false);
}

/// A year more than clubs sign him for. Each player has his own luck: whoever opens his profile again reads the same
/// offer.
SigningTerms GetBuyNowDetails(Player& player)
{
    if (!MyClub())
        return {};
    const ContractTerms::Range usual = ContractTerms::GetClubsPlayerTerms(player);
    engine::RandomStream luck(static_cast<std::uint64_t>(player._pID));
    return {.wage = GetBuyNowWage(player, *MyClub()),
            .term = luck.Between(usual.minimum, usual.maximum) + 1,
            .transferFee = Utils::RoundFigure(player.GetMinFeeThatTheClubWillAccept(false)),
            .coinCost = GetBuyNowPlayerCost(*MyClub(), player)};
}

/// Halfway from what the club would pay to what he would like.
int GetBuyNowWage(const Player& player, Club& club)
{
    const float hope = player.Wage() * (player.GetAge() < 30 ? 1.2f : 0.9f);
    return Utils::RoundFigure(std::midpoint(SteadyWageEstimate(player, club), static_cast<int>(hope)));
}

int GetBuyNowPlayerCost(Club& myClub, const Player& forPlayer)
{
    return std::max((forPlayer.GetRoundedOverallRating() - myClub.GetClubRating()) * 1'000 + 10'000, 8'000);
}
