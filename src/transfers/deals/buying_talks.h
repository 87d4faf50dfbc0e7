#pragma once

#include "transfers/deals/signing_cost.h"
#include "transfers/deals/talks.h"

class Player;

/// The user haggles with a club over the fee for one of its players. He has two offers; then it names its price.
class BuyingTalks : public Talks
{
public:
    enum class TransferOfferState {
        introPause = 0,
        makeInitialOffer = 1,
        improveOffer = 2,
        finalOffer = 3,
        ultimatum = 4,
        ultimatumStarPlayer = 5,
        feeAgreed = 6,
        agentRejected = 7, // the price that the club would name is more than the board allows
    };
    static constexpr int kUsualOffer = -1;

    Player& player;
    Stepper offer;
    TransferOfferState currentState = TransferOfferState::introPause;

    explicit BuyingTalks(Player& player, int startValue = kUsualOffer);

    int GetActualOffer() const { return RoundTransferFee(offer.amount); }
    /// The offer with his contract, as that is likely to be.
    SigningCost GetLikelyCost() const { return _contract.WithFee(GetActualOffer()); }
    /// What the user should know before he answers. Without a term there is nothing.
    Sentence Caution() const;
    static std::string LastDayForTerms();
    void IncreaseOffer();
    void DecreaseOffer();
    void OnAccept();
    void OnBack();
    void Leave() override { OnBack(); }
    /// Says the rest at once, and ends the talks when the fee is agreed.
    void OnClickThrough();
    /// A moment after the fee is agreed two buttons come: to the contract talks, and away.
    bool CanNegotiateContract() const;
    void OnNegotiateContract();

    int GetFinalOfferAmount(int lastOffer) const;
    int GetMinUltimatumFee() const;
    int GetMinUltimatumStarPlayerFee() const;
    static int RoundTransferFee(int transferFee);
    /// His club has accepted the fee; his agent writes whether he will talk.
    static void SendAcceptableOffer(Player& player, int actualOffer, bool firstBid = true, bool notify = true);

private:
    void OnTimePassed(float seconds) override;
    void SetState(TransferOfferState state);
    void AnswerLowOffer(int fee);
    void Agree(int fee);
    bool IsInsulting(int fee) const;
    bool MayInsult() const;
    Sentence CautionBeforeTerms() const;
    void BlockOffer(int fee);
    bool IsDealOff();
    int MinFee() const;

    Club* const _seller;
    SigningCost _contract;
    int _askedPrice = 0;            // once the club has named one
    int _nearMiss = Stepper::kMost; // an offer that the club took seriously
};
