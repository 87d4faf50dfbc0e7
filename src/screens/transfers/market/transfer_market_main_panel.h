#pragma once

#include "ui/panels/refreshing_panel.h"

/// The window, the budgets and the season's business, and the ways to all other pages of the market.
class TransferMarketMain_Panel : public RefreshingPanel
{
public:
    using RefreshingPanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void RefreshPanel() override;

private:
    void PopulateTransfers();
};
