#pragma once

#include "screens/transfers/talks/negotiation_pop_up.h"
#include "transfers/deals/player_auction.h"

/// The user bids against other clubs and the clock.
class TransferAuctionPanel : public NegotiationPopUp<PlayerAuction>
{
public:
    void Bind(engine::Binder& layout) override;
    void SetupPlayerAuction(Player* newplayer, bool preContractAuction) { Begin(*newplayer, preContractAuction); }

private:
    void ActivePanelUpdate() override;
    void ShowSubject() override;
    void ShowTalks() override;
    void ShowBidders();
    void ShowButtons();
    void TalksEnded() override;

    engine::Subscription _sounds;
    int _bid = 0, _buyNow = 0; // as they stand on the buttons
};
