/*
 * Answers how many places a country's top division has in each continental competition and whether
 * the country takes part at all. Every answer is read from one table through PlacesOf, which gives
 * a row of zeros for a country that isn't listed. Nothing here depends on the season or changes
 * any state.
 */
#include "competitions/competition_manager.h"

#include <algorithm>

namespace
{
/// Places of a country's top division, handed out from the top in this order.
struct ContinentalPlaces
{
    Country country;
    bool isEuropean;
    int championsLeagueOrCopa;
    int secondQualifyingRound;
    int firstQualifyingRound;
    int europaLeague;
    int europaQualifyingRound;
    int conferenceLeague;
};
// With no places and isEuropean false, an unlisted country gets 0 from each count and false from
// DoesCountryAutoQualifyForCompetition.
constexpr ContinentalPlaces kNoPlaces{};
// Read a row from left to right down the league. France has 3, 1, 0, 1, 1, 2: places 1 to 3 go
// straight in, the fourth enters the second qualifying round, the fifth the Europa League, the
// sixth its qualifying round, and the seventh and eighth the Conference League. The entry tables
// of the competitions spell out the same league places by themselves, so a change here has to be
// made there too. Places for cup winners and holders are not counted.
constexpr ContinentalPlaces kPlaces[] = {
    {Country::Argentina, false, 6, 0, 0, 0, 0, 0},   {Country::Brazil, false, 6, 0, 0, 0, 0, 0},
    {Country::Mexico, false, 4, 0, 0, 0, 0, 0},      {Country::US, false, 4, 0, 0, 0, 0, 0},
    {Country::RestOfWorld, false, 6, 0, 0, 0, 0, 0}, {Country::England, true, 4, 0, 0, 1, 1, 2},
    {Country::Germany, true, 4, 0, 0, 1, 1, 2},      {Country::Italy, true, 4, 0, 0, 1, 1, 2},
    {Country::Spain, true, 4, 0, 0, 1, 1, 2},        {Country::France, true, 3, 1, 0, 1, 1, 2},
    {Country::Netherlands, true, 2, 1, 1, 0, 1, 2},  {Country::Portugal, true, 2, 1, 1, 0, 1, 2},
    {Country::Belgium, true, 1, 1, 1, 0, 1, 2},      {Country::Turkey, true, 1, 1, 1, 0, 1, 1},
    {Country::Scotland, true, 1, 0, 1, 0, 1, 1},     {Country::Serbia, true, 0, 1, 1, 0, 1, 1},
    {Country::Russia, true, 0, 0, 1, 0, 1, 1},       {Country::RestOfEurope, true, 2, 0, 5, 0, 1, 4},
};

const ContinentalPlaces& PlacesOf(Country country)
{
    const auto found = std::ranges::find(kPlaces, country, &ContinentalPlaces::country);
    return found == std::end(kPlaces) ? kNoPlaces : *found;
}
}

int CompetitionManager::GetGuaranteedCLOrCopaQualifiers(Country country)
{
    return PlacesOf(country).championsLeagueOrCopa;
}

int CompetitionManager::GetGuaranteedCLR2Qualifiers(Country country) { return PlacesOf(country).secondQualifyingRound; }

int CompetitionManager::GetGuaranteedCLR1Qualifiers(Country country) { return PlacesOf(country).firstQualifyingRound; }

int CompetitionManager::GetGuaranteedEuropaQualifiers(Country country) { return PlacesOf(country).europaLeague; }

int CompetitionManager::GetGuaranteedEuropaR1Qualifiers(Country country)
{
    return PlacesOf(country).europaQualifyingRound;
}

int CompetitionManager::GetGuaranteedConfLeagueQualifiers(Country country)
{
    return PlacesOf(country).conferenceLeague;
}

bool CompetitionManager::DoesCountryAutoQualifyForCompetition(CompetitionID compID, Country country)
{
    const ContinentalPlaces& places = PlacesOf(country);
    switch (compID)
    {
    case CompetitionID::ChampionsLeague:
    case CompetitionID::EuropaLeague:
    case CompetitionID::EuropaConference:
        // Being European is enough, whatever the counts: Russia has no direct Champions League
        // place and still gets true.
        return places.isEuropean;
    case CompetitionID::Copa:
        // The count is needed as well, because an unlisted country isn't European either.
        return !places.isEuropean && places.championsLeagueOrCopa > 0;
    default:
        return false;
    }
}
