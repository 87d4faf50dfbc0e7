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
    static SeasonProjection Of(const Club& club);
    int Profit() const;
    /// Only a chairman has to worry about it.
    bool WillExceedOverdraft() const;
};
