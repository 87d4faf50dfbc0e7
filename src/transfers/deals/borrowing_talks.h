#pragma once

#include "engine/core/event.h"
#include "transfers/deals/signing_cost.h"
#include "transfers/deals/talks.h"
#include "transfers/loan_agreement_manager.h"
#include "world/records/player.h"

#include <optional>

/// The user asks to borrow a player. His club names its terms, for a short or a long loan, and doesn't haggle.
class BorrowingTalks : public Talks
{
public:
    enum class LoanNegState {
        introPause = 0,
        intro = 1,
        loanTermQuestion = 2,
        showOffers = 3,
        loanAgreed = 4,
        showObligationToBuyTerms = 5,
    };
    enum class PlayerLoanType { prospect = 0, squadPlayer = 1, unwanted = 2 };
    struct Option
    {
        int wage = 0; // what the user's club pays a week
        int fee = 0;  // of the buy clause
        Date expiry;
        bool canRecall = false;
        LoanType loanType = LoanType::standard;

        SigningCost Cost() const { return {.newWages = wage}; }
    };

    static inline engine::Event<> OnLoanAgreed;

    Player& player;
    std::vector<Option> options; // the one on the table first; where there is a choice, the short loan and the long
    std::optional<LoanAgreement> loanAgreement;
    LoanNegState negState = LoanNegState::introPause;

    explicit BorrowingTalks(Player& player);

    PlayerLoanType GetLoanType() const;
    void OnShortTerm();
    void OnLongterm();
    void OnAcceptOption1();
    void OnRejectOptions() { Leave(); }

private:
    void OnTimePassed(float seconds) override;
    void SetState(LoanNegState state);
    void SetupTerms();
    LoanType BuyClause() const;
    int BuyClauseFee(LoanType clause) const;
    int WageHeWouldEarn() const;
    bool IsDealOff();

    Club* const _owner;
};
