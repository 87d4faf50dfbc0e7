#pragma once

#include "screens/transfers/talks/negotiation_pop_up.h"
#include "transfers/deals/selling_talks.h"

/// A club bids for one of the user's players.
class TransfersReceiveOfferPopUp : public NegotiationPopUp<SellingTalks>
{
public:
    void Bind(engine::Binder& layout) override;
    void SetupTransferNegotiation(Player* player, Club* bidder, int fullOffer, int wage, int offerType, Mail* mail)
    {
        Begin(*player, *bidder, fullOffer, wage, offerType, mail);
    }
    /// Whoever wants to think again doesn't turn an offer down: he comes back to it, or answers it by a button.
    void GoBack() override;

private:
    void OnAccept();
    void OnRequestFee();
    void ShowSubject() override;
    void ShowTalks() override;
    void TalksEnded() override;
};
