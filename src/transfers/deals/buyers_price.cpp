#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "transfers/deals/transfer_listing.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr int kWorldClassRating = 85;

/// Nobody pays much more than the price on the list.
int PriceOfListed(const Player& player, int valuation, int worthToBuyer)
{
    if (valuation >= worthToBuyer)
        return worthToBuyer;
    const bool isWorldClass = player.GetRoundedOverallRating() >= kWorldClassRating;
    return Utils::RoundFigure((isWorldClass ? engine::Random::Real(1, 1.2f) : engine::Random::Real(0.8f, 1.1f)) *
                              valuation);
}

/// The buyer meets a high valuation halfway, and keeps most of a bargain to himself. There is a most that anybody pays
/// for a rating, and it rises with the years.
int PriceOfUnlisted(const Player& player, std::int64_t valuation, std::int64_t worthToBuyer)
{
    const int rating = player.GetRoundedOverallRating();
    const std::int64_t most = DateManager::gameDate.Year() * 100'000LL + rating * 1'700'000LL - 200'000'000;
    if (worthToBuyer > most)
        return engine::Truncate(engine::Random::Real(0.9f, 1) * most);
    if (2 * valuation >= worthToBuyer)
        return Utils::RoundFigure(worthToBuyer + std::max<std::int64_t>(valuation - worthToBuyer, 0) / 2);
    const int parts = rating >= kWorldClassRating ? 2 : 4;
    return static_cast<int>(std::min({valuation + (worthToBuyer - valuation) / parts, parts * valuation, most}));
}

bool IsNewcomer(const Player& player)
{
    constexpr int kDaysToFullPrice = 600;
    return player.GetTimeInJob() < kDaysToFullPrice;
}

/// A newcomer fetches little, and so in summer does a player who hardly played.
float ShareForStanding(const Player& player)
{
    if (IsNewcomer(player))
        return 0.2f + 0.001f * player.GetTimeInJob();
    const int month = DateManager::gameDate.Month();
    const int matches = player._seasonStatsHistorical._matchesPlayed;
    if ((month != July && month != August) || matches >= 20)
        return 1;
    return matches < 10 ? 0.4f : 0.7f;
}

/// In the last year of a contract its end is in sight, which only a good player's price survives.
int LessForContract(const Player& player, int price)
{
    const int months = player.GetRemainingContractMonths();
    if (months > 12)
        return price;
    const float share = (player.GetRoundedOverallRating() - 60) / 50.0f + months / 20.0f;
    return Utils::RoundFigure(std::clamp(share, 0.5f, 1.25f) * price);
}
}

const char* TransferListing::WhyClubsPayLess(const Player& player)
{
    return IsNewcomer(player) ? "ListingNewcomer" : ShareForStanding(player) < 1 ? "ListingHardlyPlayed" : nullptr;
}

/// Clubs that find him on the list start from what he's worth to anybody, whatever is asked for him.
bool TransferListing::WouldUserHearOfBids(const Player& player)
{
    const int worth = player.GetGenericPlayerValuation();
    const int bid = Utils::RoundFigure(ShareForStanding(player) * LessForContract(player, worth));
    return bid >= engine::Truncate(User().transferOfferCutOffVal * worth);
}

/// Early in a window a club trusts that it will find the money; towards the end it must have it.
bool TransferMarket::GetImmediateBuyerOffer(Player* player, int valuation, bool sellByBoard, Club* offerClub,
                                            int& fullOffer, int& wageOffer)
{
    const int worth = player->GetBaseValueToClub(offerClub);
    fullOffer = player->IsTransferListed() ? PriceOfListed(*player, valuation, worth)
                                           : PriceOfUnlisted(*player, valuation, worth);
    fullOffer = LessForContract(*player, fullOffer);
    fullOffer = Utils::RoundFigure(ShareForStanding(*player) * (sellByBoard ? 0.75f : 1) * fullOffer);
    wageOffer = player->GetWageEstimateForClub(offerClub, false);

    const float inHand = std::min(1.25f - 0.02f * GetDaysLeftOfTransferWindow(), 1.0f);
    const FinanceController& accounts = *offerClub->_financeController;
    return accounts.GetRemainingWageBudget(false) >= engine::Truncate(inHand * wageOffer) &&
           accounts.GetRemainingTransferBudget(true) > engine::Truncate(inHand * fullOffer);
}
