#pragma once

#include "screens/transfers/market/player_list_page.h"

/// The players whom the user and his staff have marked.
class TransferMarketShortlist_Panel : public PlayerListPage
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
    std::vector<Player*> Players() const override;

    /// By what has just been set for the market.
    static void ShowWith(PlayerFilter marketFilter);

protected:
    PlayerFilter UsualFilter() const override;
};

/// Asks before all who are shown are struck off.
class ShortlistRemoval : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
};
