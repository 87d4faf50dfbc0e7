#pragma once

#include "divisions.h"
#include "names.h"

#include <vector>

class Club;
class Player;
class DataManager;

/// A club of the new world, with what its maker knows beyond the record.
struct ClubPlan
{
    Club* club;
    const Division* division;
    Country home;   // for the composite leagues the nation, else the league's country
    float strength; // the mean rating of its fifteen best players
};

/// Clubs that the game's history knows by their ids: the strongest of their first divisions, in this order.
struct KnownClubs
{
    Country country;
    std::vector<int> ids;
};
const std::vector<KnownClubs>& ClubsOfHistory();

/// Founds every club of the world, the strongest of a division first.
std::vector<ClubPlan> FoundClubs(DataManager& world, const NameBook& names);
