#pragma once

#include "show/cue.h"
#include "world/records/football.h"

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
inline Cue<void()> TransferTargets, ScoutHub, LoanOffers, LoanWatch;
inline Cue<void(Staff* scout)> ScoutSearch;
inline Cue<void()> PlayerMarket, Shortlist;
/// The market, filtered for this position.
inline Cue<void(PlayingPosition role)> PlayerMarketForRole;
}
