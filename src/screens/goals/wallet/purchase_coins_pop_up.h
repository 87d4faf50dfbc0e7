#pragma once

#include "goals/store/exchange.h"
#include "show/goals.h"
#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"

/// The wallet, opened: what the three currencies are for, the exchanges between them, and the next coaching badge.
class PurchaseCoinsPopUp : public BasePanel
{
public:
    using BasePanel::BringIn;
    enum Page { Coins, DirectorPoints, Tokens, CoachingBadges };

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void DismissCompleteEvent() override;

    void ShowPurchaseCoins(CoinPopUpReason popUpReason);
    void ShowPage(Page page) { View(*this)["pages"].Choose(page); }

    void OnBuyTokens(Exchange::Rate rate);
    void OnBuyCoinsWithCashBundles(Exchange::Rate rate);
    void OnBuyBadgeWithCoins();
    void OnExpediteBadgeWithCashBundles();

protected:
    void Created() override;

private:
    void SetReason(CoinPopUpReason reason);
    void AfterExchange(bool paid, CoinPopUpReason shortfall);
    void RefreshExchanges();
    void RefreshBadge();

    engine::Subscriptions _listening;
};
