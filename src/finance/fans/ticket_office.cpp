/*
 * Works out how full the user's ground would be and controls the match-day ticket price. A
 * TicketOffice is a snapshot: Of fills it from the club's current figures, and At starts from that
 * and replaces only the demand. SetPrice stores the price on the user's record, which
 * WouldAngerFans reads back for its comparison.
 */
#include "finance/fans/ticket_office.h"

#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "squad/morale/morale_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

TicketOffice TicketOffice::Of(const Club& club)
{
    return {club.GetCapacity(true), club._financeController->_seasonTicketSales, club.GetTicketDemand()};
}

TicketOffice TicketOffice::At(const Club& club, int gatePrice)
{
    TicketOffice office = Of(club);
    office.wanted = engine::Truncate(club.GetFanDesireForPlayerClub(gatePrice) * club._fanbase);
    return office;
}

bool TicketOffice::AreSeasonTicketsDue()
{
    const Date today = DateManager::gameDate;
    return today.Month() == June && today.Day() > Club::endSeasonReviewDay;
}

bool TicketOffice::IsPriceUnderReview()
{
    const int month = DateManager::gameDate.Month();
    return month == December || month <= May;
}

/// One step up goes unnoticed.
bool TicketOffice::WouldAngerFans(int gatePrice) { return gatePrice - priceIntervals > User().GatePrice(); }

void TicketOffice::SetPrice(int gatePrice)
{
    gatePrice = std::clamp(gatePrice, minTicketPrice, maxTicketPrice);
    // Judged before the new price is stored, since the comparison needs the old one. From 100, a
    // price of 110 passes, but 120 angers fans because 110 > 100.
    const bool isSteep = WouldAngerFans(gatePrice);
    User().gatePrice = gatePrice;
    if (!isSteep)
        return;
    Newspaper::SetPendingNewspaper(NewsPaperHeadline::TicketPricesChange);
    MoraleManager::UpdateFansConfidenceInYou(-20);
}
