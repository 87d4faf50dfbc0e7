#pragma once

#include "career/talks/contract_offer.h"
#include "presentation/talks/talk_panel.h"

/// The board's offer of a new contract, with a card on which the figures count from the old terms to the new.
class UserContractOfferPanel : public TalkPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void SetupContractOfferPanel(int seasonReviewScore, Club::EndSeasonRating seasonRating, int extension);

private:
    Talks* GetTalks() override { return _offer ? &*_offer : nullptr; }
    void SetupPanel();
    void ShowTalks() override;
    void TalksEnded() override;

    std::optional<ContractOffer> _offer;
    engine::Subscription _counting;
};
