#pragma once

#include "screens/transfers/talks/negotiation_pop_up.h"
#include "transfers/deals/buying_talks.h"

/// The user bids for another club's player.
class TransfersMakeOfferPopUp : public NegotiationPopUp<BuyingTalks>
{
public:
    void Bind(engine::Binder& layout) override;
    void SetPlayer(Player* newplayer, int startValue) { Begin(*newplayer, startValue); }

private:
    void ShowSubject() override;
    void ShowTalks() override;
    void TalksEnded() override;
};
