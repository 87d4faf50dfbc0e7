#pragma once

#include "world/records/club.h"

/// A match in a club's row of a table.
inline void CountInRow(LeagueInfo& row, int goalsFor, int goalsAgainst)
{
    ++row.played;
    row.goalsFor += goalsFor;
    row.goalsAgainst += goalsAgainst;
    row.goalDiff = row.goalsFor - row.goalsAgainst;
    ++(goalsFor > goalsAgainst ? row.won : goalsFor == goalsAgainst ? row.drawn : row.lost);
    row.points += PointsFor((goalsFor > goalsAgainst) - (goalsFor < goalsAgainst));
}
