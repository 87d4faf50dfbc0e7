#pragma once

#include "competitions/leagues/league.h"
#include "finance/finance_controller.h"
#include "world/records/club.h"

#include <algorithm>

/// Where a club would stand if its league were ordered by something else than points; 0 outside a league.
template <class Measure>
int PlaceInLeagueBy(const Club& club, Measure measure)
{
    if (!club._currentLeague)
        return 0;
    std::vector<Club*> table = club._currentLeague->GetLeagueTable();
    std::ranges::stable_sort(table, std::greater(), measure);
    const auto place = std::ranges::find(table, &club);
    return place == table.end() ? 0 : static_cast<int>(place - table.begin()) + 1;
}

inline int PlaceBySquad(const Club& club) { return PlaceInLeagueBy(club, &Club::GetClubRating); }

inline int PlaceByWages(const Club& club)
{
    return PlaceInLeagueBy(club, [](const Club* rival) { return rival->_financeController->GetTotalWageBudget(); });
}
