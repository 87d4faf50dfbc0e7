#include "screens/transfers/market/transfer_market_panel.h"

#include "screens/transfers/market/transfer_market_shortlist_panel.h"
#include "transfers/browsing/player_lists.h"
#include "transfers/transfer_market.h"
#include "ui/kit/view.h"

#include <algorithm>

void TransferMarket_Panel::Bind(engine::Binder& layout)
{
    PlayerListPage::Bind(layout);
    layout.On("RefineShortlist", [this] { TransferMarketShortlist_Panel::ShowWith(_filter); });
}

PlayerFilter TransferMarket_Panel::UsualFilter() const
{
    PlayerFilter filter;
    filter.region = PlayerLists::RegionsOnOffer().front();
    return filter;
}

std::vector<Player*> TransferMarket_Panel::Players() const
{
    return searchString ? PlayerLists::Named(*searchString, _filter.sortOrder) : PlayerLists::OfMarket(_filter);
}

void TransferMarket_Panel::RefreshPanel()
{
    // The scouts' reach changes with the club's facilities.
    if (std::ranges::count(PlayerLists::RegionsOnOffer(), _filter.region) == 0)
        _filter.region = UsualFilter().region;
    if (_filter._status == PlayerFilterStatus::Expiring && !PlayerLists::CanSeeExpiringContracts())
        _filter._status = PlayerFilterStatus::All;

    PlayerListPage::RefreshPanel();
    const View screen = *this;
    screen.Mode(searchString ? "named" : "filtered");
    screen["page"]["title"].Term(searchString ? "MarketNameSearch" : "Transfer Market", searchString.value_or(""));
    const bool waitsForWindow = _filter._status == PlayerFilterStatus::Loanable && !TransferMarket::IsOpen();
    screen["nobody"]["hint"].Term(searchString     ? "MarketNoSuchNameHint"
                                  : waitsForWindow ? "MarketNoLoansNowHint"
                                                   : "MarketNobodyHint");
}

void TransferMarket_Panel::SetStartFilter(PlayingPosition role)
{
    ClearOnReturnHome();
    _filter._playingPosition = role;
}

void TransferMarket_Panel::SetPlayerSearchString(const std::string& search)
{
    searchString = search;
    _filter.sortOrder = 0;
    FilterChanged();
}

void TransferMarket_Panel::ClearSearchString()
{
    if (std::exchange(searchString, std::nullopt))
        FilterChanged();
}

void TransferMarket_Panel::ClearOnReturnHome()
{
    searchString.reset();
    _filter.region = UsualFilter().region;
    FilterChanged();
}
