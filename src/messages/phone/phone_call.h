#pragma once

#include "transfers/deals/talks.h"
#include "world/user/user_message_data.h"

class Player;

/// The telephone rings. A caller who is cut off tries once more; one who is answered has his say.
class PhoneCall : public Talks
{
public:
    enum class Line { Ringing, Dead, Answered };
    static constexpr float timeToNextLetter = 0.015f;
    static constexpr int callbacks = 1;

    /// It waits in the save until the hub's pop-ups have their turn, and all has been said.
    static void SetPendingPhoneCall(PhoneCallType type);
    static bool IsPendingPhoneCall();
    static void MakePendingCall();
    /// Only one call at a time.
    static bool InPhoneCall() { return s_calls > 0; }

    ~PhoneCall() override;

    const PhoneCallType phoneCallType;
    Line state = Line::Ringing;

    void OnAnswer();
    void OnHangUp();
    void Leave() override { OnHangUp(); }
    virtual void OnAgree() = 0;
    /// The other answer, where there is one.
    virtual void OnDisagree() = 0;
    /// In director points.
    virtual int GetCostOfDisagreeing() const { return 0; }

protected:
    PhoneCall(PhoneCallType type, Speaker caller);
    virtual void SetCallText() = 0;
    /// The caller has been cut off twice.
    virtual void GiveUp() {}
    /// He says this, and rings off.
    void SayGoodbye(Sentence lastWords, Ending next = Ending::Back);

private:
    void OnTimePassed(float seconds) override;

    static inline int s_calls = 0;
    int timesCalledBack = 0;
    bool doDismissAfterText = false;
    Ending _next = Ending::Back;
};

/// The chairman has had enough. Once a season he can be talked round.
class SackingCall : public PhoneCall
{
public:
    SackingCall();
    void OnAgree() override;
    void OnDisagree() override { OnPersuade(); }
    void OnPersuade();
    int GetCostOfDisagreeing() const override;

private:
    void SetCallText() override;
    void GiveUp() override;
};

/// Another club's manager wants one of the user's players on loan, and raises his offer until it is too dear.
class LoanCall : public PhoneCall
{
public:
    enum class LoanNegotiationState { intro = 0, loanAgreed = 1, reOffer = 2, pullOut = 3 };

    /// A month of 0 is that of the season's end.
    LoanCall(Staff& caller, Player& wanted, int loanExpireMonth, int baseWage, int increments, int maxOffer);

    Player& player;
    LoanNegotiationState negState = LoanNegotiationState::intro;
    int weeklyLoanFee; // the part of his wage that the borrower would pay

    int GetMonthsOfLoan() const;
    void OnAgree() override;
    void OnDisagree() override;

private:
    void SetCallText() override;
    void GiveUp() override;
    void Finish(LoanNegotiationState how, const char* lastWords);
    bool IsLoanBlocked();
    void LendPlayer();

    const int term; // the month in which the loan ends
    const int feeIncrements, maxFeeOffer;
    int offerNumber = 1;
};
