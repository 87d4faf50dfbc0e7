#pragma once

#include "ui/kit/view.h"

class Club;
struct TicketOffice;
struct TrustPoint;

/// What several of the club's pages show alike.
namespace BusinessViews
{
enum class Judge { BoardOfUser, BoardOfManager, BoardOfFinances, FansOfUser, FansOfManager, ManagerOfUser };

/// <confidences>
void ShowConfidence(View rows, Club& club, const std::vector<Judge>& judges);
/// What moves such a figure while nobody plays for points, in the texts `inFavour` and `against`.
void ShowReasons(View card, const Club& club, const std::vector<TrustPoint>& points);
/// <ticket-office>
void ShowTickets(View widget, TicketOffice office);
/// The button that leads to the price of a match-day ticket.
void ShowPriceButton(View button);
/// Of the user's club, today.
int TicketPrice();
}
