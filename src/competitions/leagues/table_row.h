#pragma once

#include "world/records/club.h"

/// A match in a club's row of a table: three points for a win, one for a draw.
inline void CountInRow(LeagueInfo& row, int goalsFor, int goalsAgainst)
{
    ++row.played;
    row.goalsFor += goalsFor;
    row.goalsAgainst += goalsAgainst;
    row.goalDiff = row.goalsFor - row.goalsAgainst;
    if (goalsFor > goalsAgainst)
    {
        ++row.won;
        row.points += 3;
    }
    else if (goalsFor == goalsAgainst)
    {
        ++row.drawn;
        ++row.points;
    }
    else
        ++row.lost;
}
