/*
 * Puts a league's clubs in order and fills the entry lists of the competitions. Winners enter at
 * once, while league places are only added up per country until Complete hands them out, so a
 * winner who enters late still doesn't use up a league place.
 */
#include "competitions/continental/continental_entry.h"

#include "competitions/competition_manager.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

#include <algorithm>

std::vector<Club*> GetLeagueOrder(Country country)
{
    const RUDUser& user = User();
    std::vector<Club*> clubs;
    std::ranges::copy_if(DataManager::Instance()->Clubs, std::back_inserter(clubs), [&](const Club* club) {
        // Leaving out a holder moves the others up: if the league's first club is a holder, the
        // second counts as place 1.
        return club->_countryID == country && club->_tier <= 1 && club->_clubID != user.champsWinner &&
               club->_clubID != user.uefaWinner;
    });
    std::ranges::stable_sort(clubs, {}, &Club::_lastSeasonRank);
    return clubs;
}

Club* GetMainCupWinner(Country country)
{
    return DataManager::Instance()->FindClub(User().GetDomCupWinner(CompetitionManager::GetCupID(country, 1)));
}

bool EntryList::Add(Club* club)
{
    if (!club || std::ranges::find(_clubs, club) != _clubs.end())
        return false;
    _clubs.push_back(club);
    return true;
}

void EntryList::AddWinner(Club* club, Country country)
{
    if (!Add(club))
        AddLeaguePlaces(country, 1);
}

std::vector<Club*> EntryList::Complete()
{
    for (auto& [country, places] : _leaguePlaces)
        for (Club* club : GetLeagueOrder(country))
            if (places > 0 && Add(club))
                --places;
    return {_clubs.begin() + static_cast<std::ptrdiff_t>(_others), _clubs.end()};
}
