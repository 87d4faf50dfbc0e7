#pragma once

#include "world/records/country.h"

#include <vector>

class Club;
class Fixture;
class League;

/// The piece of a table or of a fixture list that fits on a card.
namespace Snapshots
{
struct Table
{
    League* league = nullptr;
    int firstPosition = 1;
    std::vector<Club*> clubs;
};
/// The top of that league. For `Country::Count` or a tier below 1: the clubs around the user's, or else the top of his
/// country's first division.
Table OfLeague(Country country, int tier, int rows);
/// A league's matches on the first of today, tomorrow and the day after that has any.
std::vector<Fixture*> OfMatchDay(const League& league);
/// The last result and the matches to come, in the order of their days. Where these run out, more results fill up.
std::vector<Fixture*> OfFixtures(const Club& club, int rows);
}
