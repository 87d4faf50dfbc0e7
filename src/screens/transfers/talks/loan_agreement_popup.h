#pragma once

#include "screens/transfers/talks/negotiation_pop_up.h"
#include "transfers/deals/borrowing_talks.h"

/// The terms on which the user may borrow a player.
class LoanAgreement_Popup : public NegotiationPopUp<BorrowingTalks>
{
public:
    void Bind(engine::Binder& layout) override;
    void SetPlayer(Player* loanPlayer) { Begin(*loanPlayer); }

private:
    void ShowSubject() override;
    void ShowTalks() override;
    void ShowTerms();
    void ShowContract();
};
