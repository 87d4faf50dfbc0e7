/*
 * Fills the Conference League, which has no qualifiers of its own. The leagues send 24 clubs, and
 * the eight losers of the Europa League's qualifying round make it 32. It has to run after both
 * bigger competitions have their clubs, because those are barred from the league places.
 */
#include "competitions/continental/europa_conf.h"
#include "competitions/continental/continental_entry.h"
#include "competitions/cups/knockout_round.h"

#include <algorithm>

namespace
{
constexpr std::pair<Country, int> kConferencePlaces[] = {
    {Country::England, 2},      {Country::France, 2},   {Country::Germany, 2}, {Country::Italy, 2},
    {Country::Spain, 2},        {Country::Portugal, 2}, {Country::Belgium, 2}, {Country::Netherlands, 2},
    {Country::Turkey, 1},       {Country::Scotland, 1}, {Country::Serbia, 1},  {Country::Russia, 1},
    {Country::RestOfEurope, 4},
};
}

std::vector<Club*> EuropaConf::GetQualifiersForEuroConf(const std::vector<Club*>& unavailable)
{
    EntryList entrants(unavailable);
    for (const auto& [country, places] : kConferencePlaces)
        entrants.AddLeaguePlaces(country, places);
    return entrants.Complete();
}

/// Whoever failed to qualify for the Europa League plays here.
void EuropaConf::InitialiseGroupStage()
{
    // The barred clubs go in first, so a league place that would fall to one of them passes to the
    // next club down.
    std::vector<Club*> playingElsewhere = GetClubsOf(CompetitionID::EuropaLeague);
    std::ranges::copy(GetClubsOf(CompetitionID::ChampionsLeague), std::back_inserter(playingElsewhere));
    std::vector<Club*> clubs = GetQualifiersForEuroConf(playingElsewhere);
    // The losers are added after the league places are filled, so they take none of them.
    for (const TieResult& tie : GetTieResults(CompetitionID::EuropaLeague, 1))
        clubs.push_back(tie.loser);
    DrawLeaguePhase(std::move(clubs));
}
