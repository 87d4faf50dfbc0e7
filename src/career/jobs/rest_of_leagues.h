#pragma once

#include "world/of_career.h"
#include "world/records/country.h"

#include <vector>

class Club;
class Fixture;
class League;

/// The rest of Europe and the rest of the world are no countries. Whoever begins his career at one of their clubs
/// begins it in their lowest division.
class RestOfLeagues
{
public:
    static bool Has(Country country) { return country == Country::RestOfEurope || country == Country::RestOfWorld; }
    /// The division to which the club would go down for him; none when it stays where it is.
    static League* GetLeagueOfStart(const Club& club);
    /// It changes places and fixtures with a club of the lowest division, which is the one moved before if there was
    /// one. True when it has moved.
    static bool MoveClubToTopLeagueIfApplicable(Club& club);

private:
    static void SwapOutTeamFromFixtures(const std::vector<Fixture*>& fixtures, Club* searchClub, Club* replaceWith);

    static inline Club*& clubSwappedInROEuropeLeague = OfCareer<Club*>();
    static inline Club*& clubSwappedInROWorldLeague = OfCareer<Club*>();
};
