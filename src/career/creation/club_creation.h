#pragma once

#include "career/creation/kit_design.h"
#include "engine/core/random.h"
#include "world/records/country.h"

#include <string>
#include <vector>

/// A club that somebody means to found.
struct ClubCreationData
{
    Country country = Country::England;
    std::string clubName = "Corvallen Sports";
    std::string groundName = "Corvallen Stadium";
    int countryNS = 50; // in England, from 0 in the north to 100 in the south
    KitDesign kit;
    int badge = 0;
    /// Decides how big its ground will be, 0 for the smallest. Six lots are fair wherever there are up to three sizes.
    int lot = engine::Random::Below(0, 6);
};

/// A club of the user's own. The world has no room for one more: it takes the place of a country's weakest.
class ClubCreation
{
public:
    static std::vector<Country> Countries();
    /// The lowest rated club of the country's lowest division, or -1.
    static int GetCustomClubID(Country country);
    /// That one, unless he has founded a club in this country already. None when there is no such club.
    static Club* GetClubToReplace(Country country);
    /// In coins, for whoever would buy it; 0 when there is no club to replace.
    static int GetTakeoverCost(const ClubCreationData& wish);

    /// None, and nothing has changed, when there is no club to replace.
    static Club* Create(const ClubCreationData& wish);
    /// He takes charge of the team for two seasons.
    static void RunClub(Club& club);
};
