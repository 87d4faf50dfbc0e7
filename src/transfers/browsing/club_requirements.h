#pragma once

#include "transfers/transfer_records.h"

/// Another club's search, and those of the user's players who would fill it, the best first.
struct SearchRequirementMatch
{
    PlayerSearch searchRequest;
    std::vector<Player*> players;
};

/// What other clubs are looking for, and what they say when the user offers them somebody.
namespace ClubRequirements
{
/// By position, then by club.
std::vector<SearchRequirementMatch> MyPlayersThatFillRequirements();
std::vector<Player*> CheckSearchRequestAgainstSquad(const PlayerSearchRequest& searchRequest, const Club& club);
/// No club takes a player more than six points below its own level.
int GetClampedMinRating(const PlayerSearchRequest& searchRequest);
/// What he is worth to a club; 0 when that is more than it can spend.
int GetBid(Player& player, Club& buyer);
/// The club answers at once, with a bid, a loan offer or a no. False when the board or his agent got in the way.
bool OfferPlayer(Player& player, Club& searchingClub);
}
