#pragma once

#include "world/records/competition_id.h"
#include "world/records/country.h"

#include <string>
#include <vector>

/// What can be won in each country, and when the user won it.
struct TrophyCabinet
{
    static constexpr Country countryReference[] = {
        Country::England,  Country::France,      Country::Germany,     Country::Italy,  Country::Spain,
        Country::Portugal, Country::Netherlands, Country::Turkey,      Country::Russia, Country::Scotland,
        Country::Brazil,   Country::Argentina,   Country::Mexico,      Country::US,     Country::RestOfWorld,
        Country::Belgium,  Country::Serbia,      Country::RestOfEurope};

    /// His club's; without a job the one that he cares for.
    static Country HomeCountry();
    /// Its leagues from the top, its cups, its winners' cup.
    static std::vector<CompetitionID> DomesticCompetitions(Country country);
    /// Those, and the international ones that its clubs enter.
    static std::vector<CompetitionID> CompetitionsOf(Country country);
    /// "2027, 2030"; empty when he never won it.
    static std::string GetYearsWonString(CompetitionID compID);
};
