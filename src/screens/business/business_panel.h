#pragma once

#include "finance/sale.h"
#include "show/goals.h"
#include "ui/kit/view.h"
#include "ui/panels/refreshing_panel.h"

class Club;

/// A page about the user's club. Its layout may lead to any other such page: on-click="Budgets".
class BusinessPanel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() final;

protected:
    virtual void Fill(View screen, Club& club) = 0;
    /// After the user has tried to buy something: who couldn't pay is offered the exchange.
    void Settle(Sale sale, CoinPopUpReason lack);
};
