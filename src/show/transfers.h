#pragma once

#include "show/cue.h"
#include "world/records/football.h"

#include <string>

class Club;
class Mail;
class Player;
class Staff;

// Each pop-up makes the talks of transfers/deals from these same arguments, and shows them.
namespace Show
{
/// `BuyingTalks`; a start value of -1 opens at the player's worth.
inline Cue<void(Player* player, int startValue)> MakeOffer;
/// `SellingTalks`
inline Cue<void(Player* player, Club* bidder, int fullOffer, int wage, int offerType, Mail* mail)> ReceiveOffer;
/// `TransferListing`
inline Cue<void(Player* player)> TransferListPlayer;
/// `PlayerAuction`
inline Cue<void(Player* player, bool preContract)> Auction;
/// The terms on which the user's club borrows him.
inline Cue<void(Player* player)> LoanTalks;
/// A line on a deal, which leaves by itself and is in nobody's way.
inline Cue<void(const std::string& line, bool isGood)> DealNews;
inline Cue<void()> ScoutHub, LoanOffers, LoanWatch, ClubRequirements;
inline Cue<void(Staff* scout)> ScoutSearch;
/// The market's home page, its list of players, and the shortlist.
inline Cue<void()> Transfers, PlayerMarket, Shortlist;
/// The list, showing all whose name contains this.
inline Cue<void(const std::string& search)> PlayersNamed;
/// The market, filtered for this position.
inline Cue<void(PlayingPosition role)> PlayerMarketForRole;
}
