#pragma once

#include "finance/ground/building_site.h"
#include "ui/panels/refreshing_panel.h"

class View;

/// Where building work is paid for: with the club's cash, or with coins and a little of it; or hurried with director
/// points.
class FacilitiesUpgradePopUp : public RefreshingPanel
{
public:
    /// "Upgrade the academy to level 3"
    static std::string GetUpgradeLine(const Club& club, ConstructionType building, int level);
    /// What the club pays when the user puts in his coins.
    static void ShowCoinTerms(View text, const FacilityUpgrade& plan);

    void Bind(engine::Binder& layout) override;
    /// Both bring it in.
    void SetUpgradeDetails(ConstructionType upgradeType, int newLevel);
    void SetExpediteDetails(ConstructionType upgradeType);
    void RefreshPanel() override;

private:
    BuildingSite Site() const;
    void ShowPrices(View screen) const;
    void ShowExpedite(View screen) const;
    void Conclude(Sale sale);

    ConstructionType upgrade{};
    int upgradeToLevel = 0;
    bool _isExpedite = false;
};

/// The larger stadiums that the club could build.
class StadiumUpgrade_Popup : public RefreshingPanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void RefreshPanel() override;

private:
    int previewTier = 1;
};
