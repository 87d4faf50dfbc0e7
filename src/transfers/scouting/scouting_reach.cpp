#include "transfers/scouting/scouting_reach.h"

#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <map>

namespace
{
using Countries = std::vector<Country>;

Countries WholeWorld()
{
    using enum Country;
    return {Count,       ACP,        Africa,       Asia,         Australasia, EuropeEU,
            EuropeNonEU, MiddleEast, NorthAmerica, SouthAmerica, RestOfWorld};
}

/// A club outside all regions knows the far corners first and Europe last.
Countries ReachFromNowhere(int level)
{
    using enum Country;
    switch (level)
    {
    case 2:
        return {RestOfWorld, SouthAmerica, NorthAmerica, Africa, Asia, MiddleEast, ACP};
    case 3:
        return {RestOfWorld, SouthAmerica, NorthAmerica, EuropeEU, Africa, Asia, MiddleEast, ACP};
    case 4:
        return {RestOfWorld, SouthAmerica, NorthAmerica, EuropeEU, Africa, Asia, MiddleEast, ACP, EuropeNonEU};
    default:
        return WholeWorld();
    }
}

/// At levels 3 to 5: the own region and the European Union, then more and more.
Countries ReachOverRegions(Country home, Country region, int level)
{
    using enum Country;
    if (region == EuropeEU)
    {
        if (level == 5)
            return {home, EuropeEU, EuropeNonEU, NorthAmerica, SouthAmerica, Africa};
        return level == 4 ? Countries{home, EuropeEU, EuropeNonEU} : Countries{home, EuropeEU};
    }
    const bool isAmerican = region == SouthAmerica || region == NorthAmerica;
    if (level > 3 && !isAmerican && region != EuropeNonEU)
        return {};
    if (level < 5)
        return {home, region, EuropeEU};
    return isAmerican ? Countries{home, region, EuropeEU, Australasia, Africa}
                      : Countries{home, region, EuropeEU, Africa, Australasia};
}
}

std::vector<Country> GetAvailableRegions()
{
    if (!DataManager::Instance() || !DataManager::Instance()->CurrentUser)
        return {};
    const Club* club = MyClub();
    const Country home = club ? club->_countryID : User()._prefCountry;
    const Country region = Utils::GetRegionFromCountry(home);
    const int level = club ? club->_scoutingLevel : 0;
    if (level >= Club::GetMaxFacilityTier())
        return level == Club::GetMaxFacilityTier() ? WholeWorld() : Countries();
    if (region == Country::RestOfWorld)
        return level <= 1 ? Countries{region} : ReachFromNowhere(level);
    if (level > 2)
        return ReachOverRegions(home, region, level);
    Countries reach = level == 2 ? GetNeighbouringCountries(home) : Countries();
    reach.insert(reach.begin(), home);
    return reach;
}

std::vector<Country> GetNeighbouringCountries(Country forCountry)
{
    using enum Country;
    static const std::map<Country, Countries> neighbours = {
        {Argentina, {Brazil, Chile, Paraguay, Bolivia}},
        {Brazil, {Argentina, Uruguay, Paraguay, Peru}},
        {Mexico, {US, Cuba}},
        {Russia, {Ukraine, Turkey, China}},
        {Turkey, {Russia, Greece, Bulgaria, Armenia}},
        {Belgium, {Netherlands, France}},
        {England, {Scotland, Wales}},
        {France, {Germany, Italy, Belgium}},
        {Italy, {Austria, Switzerland, France}},
        {Netherlands, {Belgium, Germany}},
        {Portugal, {Spain}},
        {Scotland, {England, Wales}},
        {Serbia, {BosniaAndHerzegovina, Croatia, Hungary}},
        {Spain, {Portugal}},
        {Wales, {England, Scotland}},
    };
    const auto row = neighbours.find(forCountry);
    return row == neighbours.end() ? Countries() : row->second;
}
