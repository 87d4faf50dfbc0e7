#include "finance/finance_controller.h"
#include "finance/money.h"
#include "squad/squad_controller.h"
#include "transfers/deals/player_auction.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/world_search.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
/// The player on offer, and what is asked for him.
struct Lot
{
    Player& player;
    bool isForWages;
    int minFee;
};

/// The club's men for his position, the best first.
std::vector<Player*> RivalsAt(const Club& club, const Player& player)
{
    std::vector<Player*> rivals;
    std::ranges::copy_if(club._squadController->GetPlayers(), std::back_inserter(rivals),
                         [&](const Player* rival) { return rival->_position == player._position; });
    std::ranges::stable_sort(rivals, std::greater(), &Player::_overall);
    return rivals;
}

/// Only top-division players are known abroad.
bool HasHeardOf(const Club& club, const Player& player)
{
    constexpr int kTopDivisionRating = 80;
    const bool isFamous = player.GetClub() ? player.GetClub()->GetTier(true) == 1
                                           : player.GetRoundedOverallRating() >= kTopDivisionRating;
    return isFamous || club._countryID == WhereHeIs(player);
}

/// Rich clubs don't count first.
bool CanPayFor(Club& club, const Lot& lot)
{
    const FinanceController& accounts = *club._financeController;
    if (accounts._financialHealth <= 2)
        return true;
    if (!lot.isForWages)
        return accounts.GetRemainingTransferBudget(true) > Utils::RoundFigure(lot.minFee);
    const int budget = accounts.GetRemainingWageBudget(false);
    return budget > 1.2f * lot.player.GetWageEstimateForClub(&club, false) &&
           budget > lot.player.GetPlayersDesiredWage();
}

/// A player of the club's class or a little above is always welcome. On the fringes of that it depends on who is there.
bool HasUseFor(Club& club, const Player& player)
{
    const int clubRating = club.GetClubRating();
    const int above = player.GetRoundedOverallRatingWithPotential() - clubRating;
    if (above > 5 || above < -2)
        return false;
    if (above >= 0 && above <= 3)
        return true;
    const std::vector<Player*> rivals = RivalsAt(club, player);
    if (rivals.empty())
        return true;
    const float lead =
        player.GetRatingForPosition(player._position) - rivals.front()->GetRatingForPosition(player._position);
    const auto isGood = [&](const Player* rival) { return rival->GetRoundedOverallRating() >= clubRating; };
    return (lead > 0 && lead < 5) || (rivals.size() <= 4 && std::ranges::count_if(rivals, isGood) < 2);
}

/// He is better than the best they have, and few good or senior men stand in his way.
float NeedFor(Club& club, const Player& player)
{
    const std::vector<Player*> rivals = RivalsAt(club, player);
    if (rivals.empty())
        return 0;
    const auto good = std::ranges::count_if(
        rivals, [&](const Player* rival) { return rival->GetRoundedOverallRating() > club.GetClubRating(); });
    const auto senior = std::ranges::count_if(rivals, [](const Player* rival) {
        using enum SquadStatus;
        return rival->_squadStatus == FirstString || rival->_squadStatus == Reserves || rival->_squadStatus == Surplus;
    });
    const int lead = player.GetRoundedOverallRating() - rivals.front()->GetRoundedOverallRating();
    return std::clamp(lead * 1.5f, 0.0f, 12.0f) + (good ? 10 - 4 * good : 0) + (senior ? 12 - 3 * senior : 0);
}

float SpareMoney(const FinanceController& accounts, bool isForWages)
{
    const int budget = isForWages ? accounts.GetRemainingWageBudget(false) : accounts.GetRemainingTransferBudget(true);
    const int scale = isForWages ? accounts.GetAverageWage() : accounts.GetThreshold();
    return budget >= 1 && scale >= 1 ? std::min(3.0f * (budget / scale), 8.0f) : 0;
}

/// A club is the bolder, the more times over it could pay for him.
float DeepPockets(Club& club, const Lot& lot)
{
    const FinanceController& accounts = *club._financeController;
    return lot.isForWages ? 4.0f * Money::Shared(accounts.GetRemainingWageBudget(true),
                                                 lot.player.GetWageEstimateForClub(&club, false))
                          : 5.0f * Money::Shared(accounts.GetRemainingTransferBudget(true), lot.minFee);
}
}

/// Young, well-behaved players who stand out, in the world or beside the user's side, attract rivals.
bool PlayerAuction::WillGoToAuction(Player& player, bool preContract)
{
    constexpr int kOldest = 30, kUnknownUpTo = 55, kTroublemakerUpTo = 60, kWorldClassAbove = 84;
    Club* myClub = MyClub();
    const int rating = player.GetRoundedOverallRating();
    if (!myClub || player.GetAge() > kOldest || rating <= kUnknownUpTo || player._behaviour <= kTroublemakerUpTo ||
        player.IsTransferListed() || LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(myClub->_clubID, player._pID))
        return false;
    const int ours = myClub->GetClubRating();
    const bool standsOut =
        player.GetPotential() > std::min(kWorldClassAbove, ours + 10) || rating > std::min(kWorldClassAbove, ours + 4);
    return standsOut && !GetClubsForAuction(player, preContract).empty();
}

/// After the first, a club joins only by being keener than one that is already in. Among several, the lukewarm drop
/// out.
std::vector<PlayerAuction::Bidder> PlayerAuction::GetClubsForAuction(Player& forPlayer, bool preContract)
{
    constexpr float kLukewarmUpTo = 28;
    const Lot lot{forPlayer, preContract || !forPlayer.GetClub(), forPlayer.GetMinFeeThatTheClubWillAccept(false)};
    std::vector<Bidder> bidders;
    for (Club* club : DataManager::Instance()->Clubs)
    {
        if (!club->_currentLeague || club == forPlayer.GetClub() || club == MyClub() || !HasHeardOf(*club, forPlayer) ||
            !HasUseFor(*club, forPlayer) || !MaySign(*club, forPlayer) || !CanPayFor(*club, lot))
            continue;
        const float score = GetClubEligibilityScore(*club, forPlayer, preContract);
        const auto place =
            std::ranges::find_if(bidders, [score](const Bidder& other) { return score > other.bidScore; });
        if (bidders.empty() || place != bidders.end())
            bidders.insert(place, {club, score});
        if (bidders.size() > maxBiddingClubs)
            bidders.pop_back();
    }
    if (bidders.size() > 1)
        std::erase_if(bidders, [](const Bidder& bidder) { return bidder.bidScore <= kLukewarmUpTo; });
    for (Bidder& bidder : bidders)
        bidder.bidScore += DeepPockets(*bidder.club, lot);
    return bidders;
}

float PlayerAuction::GetClubEligibilityScore(Club& forClub, Player& player, bool preContract)
{
    const float promise = (player.GetPotential() + player.GetRoundedOverallRating()) / 2;
    return std::clamp((promise - forClub.GetClubRating()) * 1.5f, 0.0f, 10.0f) + NeedFor(forClub, player) +
           (forClub.GetClubAttractiveness() - promise) +
           SpareMoney(*forClub._financeController, preContract || !player.GetClub());
}
