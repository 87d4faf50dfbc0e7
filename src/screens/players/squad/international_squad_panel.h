#pragma once

#include "ui/panels/refreshing_panel.h"
#include "world/records/country.h"

/// The players whom a nation has called up.
class InternationalSquadPanel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
    /// Any nation, also one that isn't on offer.
    void SetCountry(Country country);

private:
    void UpdatePlayers();
    void UpdateToggle();

    Country selectedCountry = Country::England;
};
