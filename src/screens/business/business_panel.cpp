#include "screens/business/business_panel.h"

#include "show/business.h"
#include "ui/panels/cue_buttons.h"
#include "world/my_club.h"
#include "world/records/club.h"

void BusinessPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    OnCue(layout, "Board", Show::Board);
    OnCue(layout, "Finances", Show::Finances);
    OnCue(layout, "Budgets", Show::Budgets);
    OnCue(layout, "Accounts", Show::FinancialBreakdown);
    OnCue(layout, "RaiseFinance", Show::RaiseFinance);
    OnCue(layout, "Sponsors", Show::CommercialOverview);
    OnCue(layout, "MatchDays", Show::MatchdayRevenue);
    OnCue(layout, "Fans", Show::FanbaseHomepage);
    OnCue(layout, "TicketPrice", Show::MatchDayTicketPrice);
    OnCue(layout, "Facilities", Show::Facilities);
    OnCue(layout, "Stadium", Show::Stadium);
    OnCue(layout, "Advertising", Show::StadiumAdvertising);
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
    if (sale == Sale::CannotPay)
        Show::BuyCoins(lack);
    RefreshSoon();
}
