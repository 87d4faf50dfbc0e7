#include "screens/business/business_panel.h"

#include "show/business.h"
#include "world/my_club.h"
#include "world/records/club.h"

void BusinessPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Board", std::cref(Show::Board));
    layout.On("Finances", std::cref(Show::Finances));
    layout.On("Budgets", std::cref(Show::Budgets));
    layout.On("Accounts", std::cref(Show::FinancialBreakdown));
    layout.On("RaiseFinance", std::cref(Show::RaiseFinance));
    layout.On("Sponsors", std::cref(Show::CommercialOverview));
    layout.On("MatchDays", std::cref(Show::MatchdayRevenue));
    layout.On("Fans", std::cref(Show::FanbaseHomepage));
    layout.On("TicketPrice", std::cref(Show::MatchDayTicketPrice));
    layout.On("Facilities", std::cref(Show::Facilities));
    layout.On("Stadium", std::cref(Show::Stadium));
    layout.On("Advertising", std::cref(Show::StadiumAdvertising));
}

void BusinessPanel::RefreshPanel()
{
    Club* club = MyClub();
    if (!club)
        return;
    const View screen = *this;
    screen["page"]["subtitle"].Text(club->_clubName);
    Fill(screen, *club);
}

void BusinessPanel::Settle(Sale sale, CoinPopUpReason lack)
{
    IgnoreDoubleTap();
    if (sale == Sale::CannotPay)
        Show::BuyCoins(lack);
    RefreshSoon();
}
