#pragma once

#include "engine/ui/element.h"
#include "goals/store_manager.h"
#include "ui/panels/base_panel.h"

/// One camp, boost or investment: what it does, what it costs, and the button that buys it.
class PurchasePopup : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    /// Brings it in too.
    void SetPurchaseType(StoreManager::PurchaseID type);
    void PurchasePressed();

protected:
    void Created() override;

private:
    void Refresh(StoreManager::PurchaseID type);

    StoreManager::CurrencyPurchase _purchase;
    engine::Subscription _balanceChanged;
};

/// `<purchase-offer kind="LocalInvestment"/>`: a card that keeps its price true and opens the pop-up.
class PurchasePopup_Button : public engine::Element, public engine::Bound
{
public:
    void Bind(engine::Binder& layout) override;
    void SetPurchaseType(StoreManager::PurchaseID type);

protected:
    void Enabled() override;
    void Disabled() override { _whileEnabled.Leave(); }

private:
    void Refresh();

    std::optional<StoreManager::PurchaseID> _purchaseType;
    engine::Subscriptions _whileEnabled;
};
