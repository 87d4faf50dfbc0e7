#include "screens/transfers/market/transfer_market_shortlist_panel.h"

#include "show/transfers.h"
#include "transfers/browsing/player_lists.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "world/records/player.h"

static const PlayerFilter& ShortlistsFilter() { return PanelManager::Get<TransferMarketShortlist_Panel>()->_filter; }

void TransferMarketShortlist_Panel::Bind(engine::Binder& layout)
{
    PlayerListPage::Bind(layout);
    layout.On("Remove", [] { PanelManager::Open<ShortlistRemoval>(); });
    layout.On("Fill", [this] { PlayerLists::GetShortlistedPlayers().empty() ? Show::PlayerMarket() : ResetFilter(); });
}

PlayerFilter TransferMarketShortlist_Panel::UsualFilter() const
{
    PlayerFilter filter;
    filter.transferWindowNotShortlist = false;
    filter._interested = InterestedFilterStatus::NotInterested;
    return filter;
}

/// Whoever stands on it does so wherever he plays.
void TransferMarketShortlist_Panel::ShowWith(PlayerFilter marketFilter)
{
    Show::Shortlist();
    marketFilter.transferWindowNotShortlist = false;
    marketFilter.region = Country::Count;
    auto& shortlist = *PanelManager::Get<TransferMarketShortlist_Panel>();
    shortlist._filter = marketFilter;
    shortlist.FilterChanged();
}

std::vector<Player*> TransferMarketShortlist_Panel::Players() const { return PlayerLists::OfShortlist(_filter); }

void TransferMarketShortlist_Panel::RefreshPanel()
{
    PlayerListPage::RefreshPanel();
    const View screen = *this;
    const bool isEmpty = PlayerLists::GetShortlistedPlayers().empty();
    screen.Mode(isEmpty ? "blank" : "filtered");
    screen["nobody"].Term(isEmpty ? "MarketShortlistEmpty" : "MarketNobody");
    screen["nobody"]["hint"].Term(isEmpty ? "MarketShortlistEmptyHint" : "MarketShortlistFilteredHint");
    screen["fill"].Term(isEmpty ? "MarketFindPlayers" : "MarketResetFilter");
    screen["remove"].Show(!Players().empty());
}

void ShortlistRemoval::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Remove", [this] {
        PlayerLists::RemoveFilteredPlayers(ShortlistsFilter());
        Dismiss();
    });
}

void ShortlistRemoval::RefreshPanel()
{
    const std::vector<Player*> players = PlayerLists::OfShortlist(ShortlistsFilter());
    const View question = View(*this)["question"]["title"];
    if (players.size() == 1)
        question.Term("MarketRemoveOne", players.front()->_playerName);
    else
        question.Term("MarketRemoveMany", static_cast<int>(players.size()));
}
