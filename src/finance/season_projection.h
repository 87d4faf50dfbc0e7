#pragma once

class Club;

/// Where the accounts of the user's club will stand when the season ends, if things go on as they are.
struct SeasonProjection
{
    int income = 0;         // of the whole season
    int outgoings = 0;      // likewise
    int loanRepayments = 0; // still to come
    int closingBalance = 0;

    // finance/chairman/season_projection.cpp
    /// With a deal that is about to be made: what it costs at once, and what it adds to a week's wages.
    static SeasonProjection Of(const Club& club, int paidAtOnce = 0, int newWages = 0);
    int Profit() const;
    /// More than the bank will allow by then: an overdraft may end before the season does.
    bool WillExceedOverdraft() const;
    static bool WillOverdraftEndFirst();
};
