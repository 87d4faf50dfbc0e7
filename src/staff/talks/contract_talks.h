#pragma once

#include "staff/contract_terms.h"
#include "staff/market/staff_market_records.h"
#include "transfers/deals/signing_cost.h"
#include "transfers/deals/talks.h"

/// The user talks wage, term and signing-on fee with the agent of a player or a member of staff, to sign him or to keep
/// him. The agent judges an offer by what the whole contract is worth.
class ContractTalks : public Talks
{
public:
    enum class WageOfferState {
        introPause = 0,
        newIntro = 1,
        agentIntro = 2,
        otherBidsIntro = 3,
        makeInitialOffer = 4,
        consideringBids = 5,
        improveWageOffer = 6,
        improveSignOnFeeOffer = 7,
        increaseTerm = 8,
        decreaseTerm = 9,
        finalOffer = 10,
        ultimatum = 11,
        ultimatumThreshold = 12, // the agent has lost his confidence in the user
        feeAgreed = 13,
    };
    enum class FreeAgentBidResponse {
        None = 0,
        RejectOffer = 1,
        RejectOfferForOtherBids = 2,
        RejectOfferThreshold = 3,
        ConsideringOffer = 4,
        ImproveWageOffer = 5,
        ImproveSignOnFeeOffer = 6,
        TermTooShort = 7,
        TermTooLong = 8,
        FinalOffer = 9,
        AcceptOffer = 10,
        BoardBlockOffer = 11,
        StaffPositionFilled = 12,
    };
    /// What the offer on the table would cost the club.
    struct Costs
    {
        std::int64_t annualWage, agentFee, signingOnFee, transferFee, payOffs, firstYear, wholeContract;
        SigningCost signing;   // he may be on the wage bill already
        PriceOfStaff hisStaff; // whom a new manager will bring, roughly; all sums count them
    };

    Player* const player = nullptr; // one of the two is set
    Staff* const staff = nullptr;
    const StaffType staffRole = StaffType::Max;
    Stepper wage, term, signingOnFeeAmount;
    int fee = 0;       // agreed with his club beforehand
    std::string title; // a term
    Sentence agentDemandsText, boardAdvice;
    bool otherOffersMade = false;
    WageOfferState currentState = WageOfferState::introPause;

    // What is said and shown: staff/talks/contract_talks.cpp
    explicit ContractTalks(Player& player);
    ContractTalks(Staff& staff, StaffType role);

    std::string Name() const;
    /// Its years are added to those that he has left.
    bool IsRenewal() const;
    /// To a multiple of 50, and 50 at least.
    static int RoundWage(float amount);
    int GetActualWageOffer() const { return RoundWage(wage.amount); }
    /// Half a year for a term of 0.
    float ActualTerm() const { return term.amount ? term.amount : 0.5f; }
    Sentence ExpiryText() const;
    Sentence AvailableWagesText() const;
    /// What the agent has asked for while the user may haggle, and then what he insists on.
    Sentence DemandText() const { return isAdjustable ? DemandSentence() : agentDemandsText; }
    /// What the user should know before he answers: a term, or none.
    Sentence Caution() const;
    Costs GetCosts() const;
    /// The agent's in the user, from 0 to 100.
    int Confidence() const;
    bool ShowsSigningOnFee() const;

    void IncreaseWage() { Press(wage, &Stepper::Increase); }
    void DecreaseWage();
    void IncreaseSigningFee() { Press(signingOnFeeAmount, &Stepper::Increase); }
    void DecreaseSigningFee() { Press(signingOnFeeAmount, &Stepper::Decrease); }
    void IncreaseTerm() { Press(term, &Stepper::Increase); }
    void DecreaseTerm() { Press(term, &Stepper::Decrease); }
    void OnDecline();
    void Leave() override { OnDecline(); }

    // How an offer is taken: staff/talks/contract_offers.cpp
    void OnAccept();

private:
    struct Demand
    {
        int agent = 0, minimum = 0; // weekly wages
    };

    // staff/talks/contract_talks.cpp
    void Open(int startingWage, int advisedWage, int askedTerm, int minTerm);
    void OnTimePassed(float seconds) override;
    void SetState(WageOfferState state);
    Sentence Introduction() const;
    Sentence DemandSentence() const;
    void Press(Stepper& figure, void (Stepper::*step)());
    Demand GetDemand() const;
    Club* HisClub() const;
    bool IsChangeOfRole() const;
    /// What the offer adds to the weekly wage bill.
    int RiseInWages() const;
    int WagesSaved() const;
    /// What everybody who comes and goes with him changes in it.
    int RiseInWageBill() const;
    /// Those who go when he comes, as a new manager may have demanded.
    std::vector<Staff*> Leavers() const;
    /// A tenth of what the wages come to; with staff and scholars it is no subject.
    int UsualSigningOnFee(float wages) const;
    bool TakesSigningOnFee() const;
    int SigningOnFee() const;
    int ContractWeeks() const { return term.amount ? 52 * term.amount : 26; }

    // staff/talks/contract_offers.cpp
    bool IsDealOff();
    int WantedWage(bool isPressing) const;
    std::int64_t WorthOfDemand() const;
    std::int64_t WorthOfOffer() const;
    bool MayFallShort() const;
    void MakeCounterOffer();
    void StateLastTerms();
    bool IsBeyondBudget() const;
    /// No board leaves its side to a caretaker for want of money: so much it pays a new manager, whatever the budgets
    /// hold. 0 for anybody else.
    int WageOfAnyBudget() const;
    FreeAgentBidResponse JudgeOffer();
    FreeAgentBidResponse JudgeMoney();
    void RecordProposal(FreeAgentBidResponse response);
    void FileOffer();
    void Renew();
    void Sign();
    void HandleBoardBlockOffer();

    Club* const _clubAtStart;
    int _startingWage = 0;
    int _askedWage = 0; // drawn once, so that the agent doesn't contradict himself
    int _startingTerm = 0;
    ContractTerms::Range _desiredTerm;
    PriceOfStaff _hisStaff;
};
