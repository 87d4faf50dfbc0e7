#pragma once

#include "show/cue.h"

class Mail;
enum class ConstructionType;

namespace Show
{
/// The board says that the club can't pay for a deal, and listens to the user.
inline Cue<void()> NotEnoughFunds;
inline Cue<void()> Board, CommercialOverview, Budgets, RaiseFinance, FanbaseHomepage;
inline Cue<void()> Finances, Facilities;
/// The season's income and outgoings, line by line.
inline Cue<void()> FinancialBreakdown;
/// The pop-up destroys the mail when a price has been set; it shares it until then.
inline Cue<void(Mail* mail)> SeasonTicketPrice;
/// Through the loading screen to the view of the ground.
inline Cue<void()> Stadium;
/// The same, with one of its buildings chosen.
inline Cue<void(ConstructionType building)> Building;
inline Cue<void()> MatchdayRevenue, MatchDayTicketPrice, StadiumAdvertising;
}
