#pragma once

#include "transfers/transfer_records.h"

/// The lists of players through which the user looks: transfers/browsing/player_lists.cpp
namespace PlayerLists
{
/// All in the world who pass the filter, in its order.
std::vector<Player*> OfMarket(const PlayerFilter& filter);
/// Those of the shortlist who pass it. The scouts' reach doesn't limit a list that the club has drawn up itself.
std::vector<Player*> OfShortlist(const PlayerFilter& filter);
std::vector<Player*> GetShortlistedPlayers();
/// Strikes off all that `OfShortlist` gives.
void RemoveFilteredPlayers(const PlayerFilter& filter);

/// Whatever the case. A search that would match everybody finds nobody.
std::vector<Player*> Named(const std::string& search, int sortOrder = 0);

/// What the market's filter offers, the usual one first; `Country::Count` stands for all of them together.
std::vector<Country> RegionsOnOffer();
/// It takes a decent scouting network to know whose contract is running out.
bool CanSeeExpiringContracts();
}
