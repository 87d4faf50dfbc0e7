#include "screens/transfers/market/player_list_page.h"

#include "calendar/game_controller.h"
#include "presentation/players/spending_power.h"
#include "screens/transfers/market/filter_form.h"
#include "screens/transfers/market/market_views.h"
#include "screens/transfers/market/transfer_market_list_item.h"
#include "screens/transfers/market/transfer_market_shortlist_panel.h"
#include "show/hub.h"
#include "show/players.h"
#include "transfers/deals/talks.h"
#include "transfers/transfer_market.h"
#include "ui/panels/panel_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"

void PlayerListPage::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Filter", [this] { BringInFilters(); });
    layout.On("ResetFilter", [this] { ResetFilter(); });
    layout.On("Sort", [this] {
        _filter.sortOrder = 1 - _filter.sortOrder;
        FilterChanged();
    });
}

void PlayerListPage::Created()
{
    ResetFilter();
    _events += GameController::ClubChanged.Subscribe([this] { ResetFilter(); });
    _events += Show::OnReturnHome.Subscribe([this] { ClearOnReturnHome(); });
    _events += TransferMarket::OnScoutReportCreated.Subscribe([this] { RefreshSoon(); });
}

void PlayerListPage::FilterChanged()
{
    _startsAtTop = true;
    RefreshSoon();
}

void PlayerListPage::ResetFilter()
{
    _filter = UsualFilter();
    FilterChanged();
}

void PlayerListPage::BringInFilters()
{
    if (auto* popUp = PanelManager::Get<TransferFilter_Panel>())
        popUp->Open(*this);
}

void PlayerListPage::RefreshPanel()
{
    const View screen = *this;
    const std::vector<Player*> players = Players();
    const int count = static_cast<int>(players.size());
    const std::string found = Sentence{count == 1 ? "MarketOnePlayer" : "MarketPlayerCount", {count}}.Text();
    const char* opens =
        TransferMarket::GetNextWindowStartDate().Month() == July ? "MarketShutUntilSummer" : "MarketShutUntilWinter";
    if (TransferMarket::IsOpen())
        screen["page"]["subtitle"].Text(found);
    else
        screen["page"]["subtitle"].Term(opens, found);
    const auto list = std::make_shared<const std::vector<Player*>>(players);
    screen["players"].Rows(players, [list](View row, Player* player) {
        TransferMarketListItem::SetPlayer(row, player);
        row.OnClick([=] { Show::PlayerProfileInList(player, *list); });
    });
    screen["players"].SortedBy("byRating", _filter.sortOrder == 0);
    if (std::exchange(_startsAtTop, false))
        screen["players"].ScrollTo(0);
    for (const char* place : {"budgets", "budgetsAbove"})
        ShowSpendingPower(screen[place]);
    EditPlayerFilter(screen["form"], _filter, [this] { FilterChanged(); });
}

void TransferFilter_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("ResetFilter", [this] {
        _list->ResetFilter();
        RefreshSoon();
    });
    layout.On("RefineShortlist", [this] {
        Dismiss();
        TransferMarketShortlist_Panel::ShowWith(_list->_filter);
    });
}

void TransferFilter_Panel::Open(PlayerListPage& list)
{
    _list = &list;
    BringIn();
}

void TransferFilter_Panel::RefreshPanel()
{
    const View screen = *this;
    const int count = static_cast<int>(_list->Players().size());
    screen["shortlist"].Show(_list->_filter.transferWindowNotShortlist);
    screen["show"].Term(count == 0 ? "MarketShowNobody" : count == 1 ? "MarketShowOne" : "MarketShowPlayers", count);
    EditPlayerFilter(screen["form"], _list->_filter, [this] {
        _list->FilterChanged();
        RefreshSoon();
    });
}
