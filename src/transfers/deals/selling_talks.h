#pragma once

#include "transfers/deals/talks.h"

#include <memory>
#include <optional>

class Mail;
class Player;
enum class Urgency : int;

/// A club bids for one of the user's players. It opens below its limit and raises a few times; the user takes the
/// offer, turns it down, or names a fee of his own.
class SellingTalks : public Talks
{
public:
    enum class TransferOfferState {
        introPause = 0,
        makeInitialOffer = 1,
        improveOffer = 2,
        ultimatum = 3,
        withdraw = 4,
        feeAgreed = 5,
        requestFeeAgreed = 6,
        requestFeeRejected = 7,
    };
    /// How a bidder means to go about it.
    struct Plan
    {
        int initialOffer = 0;
        int actualFullOffer = 0; // its limit
        int maxBids = 0;
    };
    /// An offer's type, from 0 to this, tells how close to its limit the bidder opens.
    static constexpr int kLastOfferType = 3;

    Player& player;
    Club& bidder;
    Stepper currentBidAmount; // the bidder's offer, or what the user makes of it
    int lastOfferAmount = 0;
    TransferOfferState currentState = TransferOfferState::introPause;

    /// Fee, wage and type are those of the offer's mail, which goes when the offer has had its answer.
    SellingTalks(Player& player, Club& bidder, int fullOffer, int wage, int offerType, Mail* mail);

    int GetActualOffer() const;
    /// The part of the fee on the table that never reaches the transfer funds.
    int GetBoardsCut() const;
    static int BoardsPartOf(int fee);
    /// Because this season's sales have made the club rich.
    bool DoesBoardKeepMoreThanUsual() const;
    /// When the board's part and the agent's go beyond the fee, the user's funds pay the rest. Usually has no term.
    static Sentence WarningOfShares(int fee, int agent);
    /// The highest price below the one on the table that leaves the user more to spend, as the board's part grows by
    /// leaps. Usually none.
    std::optional<int> GetBetterLowerPrice() const;
    /// The club that sells pays it.
    int GetAgentsCut() const;
    /// Roughly what a chairman's club keeps of it.
    int GetLeftForClub() const;
    static int LeftOf(int fee, Player& player);
    bool IsFeeAgreed() const;
    void IncreaseOffer();
    void DecreaseOffer();
    void OnAccept();
    void OnBack();
    /// Shown with plus and minus.
    void OnRequestFee();
    /// While the opening offer has had no answer, its mail keeps it for another day.
    bool CanWait() const { return _offerMail && currentState <= TransferOfferState::makeInitialOffer; }
    void Postpone();
    /// An agreed fee stands. Any other offer is turned down for good, once it has been heard.
    void Leave() override;

    /// Whoever bids for him again will own up to this answer. That won't be in this window, unless he is listed.
    static void RememberRefusal(Player& player, const Club& bidder);
    /// It isn't a matter of the price, so that no other club asks in this window, either.
    static void CallNotForSale(Player& player, const Club& bidder);
    /// Whatever they have been told.
    static void LetEverybodyBid(const Player& player);
    static bool IsNotForSaleTo(const Club& bidder, const Player& player);
    /// No bid waits beyond the last day of the window.
    static Urgency AnswerBidWithin(int days);
    static Plan GetInitialOffer(const Player& player, Club& bidder, int fullOffer, int offerType);
    /// The same, without any draw.
    static int GetOpeningOffer(const Player& player, Club& bidder, int fullOffer, int offerType);
    /// Where the bidder ends when the director does the haggling.
    static int GetFinalOfferBasedOnInitialOfferAndRandomBids(const Player& player, Club& bidder, int fullOffer,
                                                             int offerType);
    /// The least for which he moves.
    static float GetPlayerAcceptedWage(const Player& player);
    /// What follows once this fee is agreed.
    static std::string WhatAgreementMeans(const Player& player, int fee, int wage);
    std::string WhatAgreementMeans(int fee) const { return WhatAgreementMeans(player, fee, _wage); }
    /// What an agent asks of the user's club when the buyer's wage is too little for his client.
    static int GetSweetener(int fee) { return fee / 5; }
    /// What stands in the way of any sale, however good; without a term nothing does.
    static Sentence WhyBoardKeepsHim(const Player& player);
    /// The user has said yes to this fee; the board and the player still have their say.
    static void AgreeSale(Player& player, Club& bidder, int fee, int wage, int term);

private:
    void OnTimePassed(float seconds) override;
    void SetState(TransferOfferState state);
    void Bid(int fee);
    TransferOfferState AnswerToRequest() const;
    void LetBoardDecide();
    void AskOn();
    void RemoveOfferMail();
    bool IsDealOff();

    const int _wage;
    const int _term;
    Plan _plan;
    int _currentBidNumber = 0;
    std::shared_ptr<Mail> _offerMail;
};
