/*
 * Chooses the 32 clubs of the Copa and draws them straight into the league phase, without
 * qualifiers: 26 league places, five cup winners and the holder.
 */
#include "competitions/continental/copa_libertadores.h"

#include "competitions/continental/continental_entry.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

namespace
{
// Beside the holder and the five cup winners.
constexpr std::pair<Country, int> kCopaPlaces[] = {
    {Country::Brazil, 6}, {Country::Argentina, 6}, {Country::Mexico, 4}, {Country::US, 4}, {Country::RestOfWorld, 6},
};
}

std::vector<Club*> CopaLibertadores::GetThisSeasonsCopaLibertadoresQualifiersFromMajorLeagues()
{
    EntryList entrants;
    // If there is no holder to add, Brazil gets a seventh league place.
    entrants.AddWinner(DataManager::Instance()->FindClub(User().copaWinner), Country::Brazil);
    for (const auto& [country, places] : kCopaPlaces)
    {
        // A cup winner who is the holder too is in already, so his league sends one more club.
        entrants.AddWinner(GetMainCupWinner(country), country);
        entrants.AddLeaguePlaces(country, places);
    }
    return entrants.Complete();
}

void CopaLibertadores::Initialise() { DrawLeaguePhase(GetThisSeasonsCopaLibertadoresQualifiersFromMajorLeagues()); }
