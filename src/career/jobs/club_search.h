#pragma once

#include "world/persistence/data_manager.h"
#include "world/records/club.h"

#include <algorithm>

using ClubList = std::vector<Club*>;

template <class Test>
ClubList ClubsThat(const ClubList& clubs, Test test)
{
    ClubList found;
    std::ranges::copy_if(clubs, std::back_inserter(found), test);
    return found;
}

/// Only clubs that play in a league have work to offer.
template <class Test>
ClubList LeagueClubsThat(Test test)
{
    return ClubsThat(DataManager::Instance()->Clubs, [&](Club* club) { return club->_currentLeague && test(club); });
}

inline bool IsAmong(const Club* club, const ClubList& clubs) { return std::ranges::find(clubs, club) != clubs.end(); }

inline void SortBestFirst(ClubList& clubs) { std::ranges::stable_sort(clubs, std::greater(), &Club::GetClubRating); }
