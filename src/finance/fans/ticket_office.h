#pragma once

class Club;

/// Seats and who wants them, at the user's club. A price is in percent of the usual one.
struct TicketOffice
{
    static constexpr int minTicketPrice = 60, maxTicketPrice = 140, priceIntervals = 10;

    int capacity = 0, seasonTickets = 0; // the seats that are open today
    int wanted = 0;                      // by all the fans, with a season ticket or without

    static TicketOffice Of(const Club& club);
    /// If the price were this one.
    static TicketOffice At(const Club& club, int gatePrice);
    int MatchDayDemand() const { return wanted - seasonTickets; }
    /// Below 0 when fans are turned away.
    int SpareSeats() const { return capacity - wanted; }

    /// In June, between two seasons: those of the last one are worth nothing any more.
    static bool AreSeasonTicketsDue();
    /// Match-day prices are looked at from December to May.
    static bool IsPriceUnderReview();
    static bool WouldAngerFans(int gatePrice);
    static void SetPrice(int gatePrice);
};
