#include "transfers/scouting/scouting_reach.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
/// Among all players, one who could be borrowed counts as interested.
bool IsInterestedEnough(const Player& player, const PlayerFilter& filter)
{
    using Response = Player::ClubApproachResponse;
    const bool forLoan = filter._status == PlayerFilterStatus::Loanable;
    if (filter._interested == InterestedFilterStatus::NotInterested)
        return !forLoan || player.IsPlayerLoanable();
    if ((forLoan || filter._status == PlayerFilterStatus::All) && player.IsPlayerLoanableByClub(MyClub(), true))
        return true;
    if (forLoan)
        return false;
    const Response answer = player.GetApproachResponseForRole(MyClub());
    return answer == Response::Interested ||
           (answer == Response::Persuadable && filter._interested == InterestedFilterStatus::Persuadable);
}

/// He comes from one of these countries or regions, or plays there.
bool IsWithin(const Player& player, const std::vector<Country>& places)
{
    const auto covers = [&](Country country) {
        return std::ranges::any_of(places, [&](Country place) {
            return place == Country::Count || place == country || place == Utils::GetRegionFromCountry(country);
        });
    };
    return places.empty() || covers(player._countryID) || (player.GetClub() && covers(player.GetClub()->_countryID));
}

/// An upper bound of 100 is none.
bool IsBetween(int value, int lowest, int highest) { return value >= lowest && (value <= highest || highest >= 100); }
}

std::vector<Player*> TransferMarket::FilterPlayers(const std::vector<Player*>& availablePlayers,
                                                   const PlayerFilter& filter)
{
    const bool isWithinReach = filter.region == Country::Count && filter.transferWindowNotShortlist;
    const std::vector<Country> places = isWithinReach ? GetAvailableRegions() : std::vector{filter.region};
    const bool byAnybody = filter.transferWindowNotShortlist || filter.shortlistedBy == -1;
    std::vector<Player*> players;
    std::ranges::copy_if(availablePlayers, std::back_inserter(players), [&](const Player* player) {
        return (!MyClub() || player->GetClub() != MyClub()) &&
               (filter._playingPosition == PlayingPosition::Count ||
                player->IsSuitableForRole(filter._playingPosition, filter.includeSecondaryPosition)) &&
               (filter._playStyle == PlayStyle::max ||
                filter._playStyle == static_cast<PlayStyle>(player->_preferredPlaystyle)) &&
               IsBetween(player->GetRoundedOverallRating(), filter._minRating, filter._maxRating) &&
               IsBetween(player->GetAge(), filter._minAge, filter._maxAge) && IsWithin(*player, places) &&
               player->_playerName.find(filter._name) != std::string::npos &&
               (byAnybody || static_cast<int>(GetShortlistedBy(player)) == filter.shortlistedBy) &&
               IsInterestedEnough(*player, filter);
    });
    return players;
}
