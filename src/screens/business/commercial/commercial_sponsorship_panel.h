#pragma once

#include "finance/sponsorship_offer.h"
#include "screens/business/business_panel.h"

/// The club's seven kinds of deal, and the offers that wait for an answer.
class CommercialSponsorshipPanel : public BusinessPanel
{
protected:
    void Fill(View screen, Club& club) override;

private:
    void RefreshOffers(View screen);
};

/// One offer, to be signed or left lying.
class SponsorshipOfferPopUp : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void ShowPanel(const SponsorshipOffer& offer);

private:
    SponsorshipOffer _offer;
};
