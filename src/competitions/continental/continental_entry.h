#pragma once

#include "world/records/competition_id.h"
#include "world/records/country.h"

#include <map>
#include <vector>

class Club;

/// A country's top division as it finished last season, newcomers last. The holders of the Champions League and the
/// Europa League are left out: they have places of their own, and don't use up their league's.
std::vector<Club*> GetLeagueOrder(Country country);
Club* GetMainCupWinner(Country country);

/// Who enters a continental competition. Whoever is in it already, or plays elsewhere, leaves his place to the next
/// club of the league.
class EntryList
{
public:
    explicit EntryList(std::vector<Club*> playingElsewhere = {})
        : _clubs(std::move(playingElsewhere)), _others(_clubs.size())
    {
    }

    void AddWinner(Club* club, Country country);
    void AddLeaguePlaces(Country country, int places) { _leaguePlaces[country] += places; }
    std::vector<Club*> Complete();

private:
    bool Add(Club* club);

    std::vector<Club*> _clubs; // those that play elsewhere first
    std::size_t _others;
    std::map<Country, int> _leaguePlaces;
};
