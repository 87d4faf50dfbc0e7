#pragma once

#include "transfers/deals/talks.h"

class Player;

/// The user names a price for one of his players, and lists him or just offers him around. Nobody speaks.
class TransferListing : public Talks
{
public:
    Player& player;
    Stepper transferFee; // from half his worth to twice as much

    explicit TransferListing(Player& player);

    /// To a multiple of 50.
    static int RoundTransferFee(float fee);
    int GetActualTransferFee() const { return RoundTransferFee(transferFee.amount); }
    /// Nobody is listed for more than he is worth.
    int GetListedPrice() const;
    void OnIncreaseFee() { transferFee.Increase(); }
    void OnDecreaseFee() { transferFee.Decrease(); }
    /// Puts him on the list.
    void OnAccept();
    /// A director may not hawk a first-team player who has more than a year to run.
    bool MayOfferToClubs() const;
    void OnOfferToClubs();
    /// The term that says why other clubs pay only a part of what he's worth; none when they pay all of it.
    static const char* WhyClubsPayLess(const Player& player);
    /// Bids below the user's limit never reach him.
    static bool WouldUserHearOfBids(const Player& player);
    /// Lists him and tells the user whether there is interest, or why it can't be.
    static void List(Player& player, int asking);

private:
    bool IsDealOff();
    static void BlockListing(Player& player, int asking);
    static bool HasOfferWaiting(Player& player);
};
