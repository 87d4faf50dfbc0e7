#pragma once

#include "engine/core/event.h"
#include "transfers/deals/signing_cost.h"
#include "transfers/deals/talks.h"

class Player;

/// A player whom others want too goes to the highest bidder when the clock runs out, whoever that is. For a player
/// under contract the clubs bid fees; for a free agent or a pre-contract they bid wages.
class PlayerAuction : public Talks
{
public:
    enum class TransferAuctionState {
        introPause = 0,
        auctionIntro1 = 1,
        auctionIntro2 = 2,
        auctionBidding = 3,
        auctionOutro = 4,
        auctionFinished = 5,
    };
    struct Bidder
    {
        Club* club = nullptr;
        float bidScore = 0; // how eager it still is
        int lastBid = 0;
    };
    /// What can be heard.
    enum class Moment { Tick, Bid, TimeUp };

    static constexpr std::size_t maxBiddingClubs = 3;
    static constexpr float maxAuctionTime = 10;
    static constexpr float auctionTimeAddedPerBid = 2;
    static constexpr float timeBetweenBids = 1;

    Player& player;
    const bool preContract;
    const bool isContractAuction;   // the bids are wages
    std::vector<Bidder> clubOffers; // the leader first
    int wage = 0;                   // what he gets, when the bids are fees
    int term = 0;
    int signingFee = 0;
    int buyNowCashBundleCost = 0; // director points
    float auctionTimeRemaining = 0;
    bool timerPaused = false;
    TransferAuctionState currentState = TransferAuctionState::introPause;
    engine::Event<Moment> Happened;

    // Who bids: transfers/deals/auction_bidders.cpp
    static bool WillGoToAuction(Player& player, bool preContract);
    /// The computer clubs, the most eager first.
    static std::vector<Bidder> GetClubsForAuction(Player& forPlayer, bool preContract);
    static float GetClubEligibilityScore(Club& forClub, Player& player, bool preContract);

    // The auction: transfers/deals/player_auction.cpp
    PlayerAuction(Player& player, bool preContract);
    void Update(float seconds) override;
    void PauseTimer() { timerPaused = true; }
    void UnPauseTimer() { timerPaused = false; }

    const Bidder& Leader() const { return clubOffers.front(); }
    /// The bid that tops this one.
    static int Raise(int bid);
    int GetUserNextBidAmount() const { return Raise(Leader().lastBid); }
    int GetBuyNowAuctionCost() const;
    /// What the user's leading bid, or else his next one, takes from his funds with the contract that it brings. Who
    /// comes in the summer costs nothing before.
    SigningCost GetCost() const;
    SigningCost GetCostOfBuyingNow() const { return CostOf(GetBuyNowAuctionCost()); }

    bool IsBidding() const { return currentState == TransferAuctionState::auctionBidding; }

    // Which buttons are shown.
    bool CanContinue() const;
    bool CanPullOut() const;
    /// To bid and to buy now.
    bool CanBid() const { return CanPullOut() && CanAffordNextBid(); }
    bool CanAffordNextBid() const;

    void OnContinue();
    /// The sum that stood on the button binds the user, and no higher one: when a rival has been quicker, he is only
    /// told so.
    void OnMakeOfferAuction(int sum);
    /// Short of director points the auction freezes and the shop opens; whoever closes that calls `UnPauseTimer`.
    void OnBuyNowAuction(int sum);
    void OnPullOutAuction();
    /// Before the bidding nothing has happened; during it the user pulls out, but a leading bid binds him; after it the
    /// winner signs.
    void Leave() override;

private:
    void OnTimePassed(float seconds) override;
    void SetState(TransferAuctionState state);
    void OpenBids();
    int GetPlayersRequestedWage() const;
    SigningCost CostOf(int bid) const;
    void RunClock(float seconds);
    void HandleNextBid();
    void PrepareLastGaspBids();
    void TakeLead(Bidder& bidder, int bid);
    void Outbid(Bidder& bidder);
    void ReorganiseBiddersList();
    Bidder& UsersRow();
    void SignWinner();
    bool IsDealOff();

    Club* const _seller;
    float _timeToNextBid = 0;
    bool _lastGaspBidsPrepared = false;
};
