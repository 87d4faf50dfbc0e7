#include "competitions/competition_manager.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"

#include <algorithm>

namespace
{
/// Every nation, without the values that stand for a whole region.
std::vector<Country> ListNations()
{
    constexpr int kRegion = 100;
    std::vector<Country> nations;
    for (int value = 0; value < static_cast<int>(Country::Count); ++value)
        if (const auto country = static_cast<Country>(value);
            value % kRegion != 0 && engine::NameOf(country) != std::to_string(value))
            nations.push_back(country);
    return nations;
}

void AddNew(std::vector<Club*>& clubs, const std::vector<Club*>& more)
{
    for (Club* club : more)
        if (std::ranges::find(clubs, club) == clubs.end())
            clubs.push_back(club);
}

std::vector<Club*> GetContinentalClubs()
{
    std::vector<Club*> clubs = CopaLibertadores::GetThisSeasonsCopaLibertadoresQualifiersFromMajorLeagues();
    AddNew(clubs, ChampionsLeague::GetThisSeasonsChampionsLeagueQ2QualifiersFromMajorLeagues());
    AddNew(clubs, ChampionsLeague::GetThisSeasonsChampionsLeagueQ1QualifiersFromMajorLeagues());
    AddNew(clubs, ChampionsLeague::GetThisSeasonsChampionsLeagueGroupQualifiersFromMajorLeagues());
    AddNew(clubs, EuropaLeague::GetThisSeasonsEuropaQR1Qualifiers());
    AddNew(clubs, EuropaLeague::GetThisSeasonsEuropaLeagueQualifiersFromMajorLeagues(clubs));
    AddNew(clubs, EuropaConf::GetQualifiersForEuroConf(clubs));
    return clubs;
}
}

std::string CompetitionManager::GetCountryName(Country country)
{
    switch (country)
    {
    case Country::US:
        return engine::Terms::Get("USA");
    case Country::RestOfWorld:
        return engine::Terms::Get("RestOfTheWorld");
    default:
        return engine::Terms::Get(engine::NameOf(country));
    }
}

Country CompetitionManager::GetRandomCountry()
{
    static const std::vector<Country> nations = ListNations();
    return engine::Random::AnyOf(nations);
}

Country CompetitionManager::GetRandomCountryForOtherCountriesClub(int /*clubID*/) { return GetRandomCountry(); }

Club* CompetitionManager::GetTopRatedClubFromCountry(Country country)
{
    Club* best = nullptr;
    for (Club* club : DataManager::Instance()->Clubs)
        if (club->_countryID == country && (!best || club->GetClubRating() > best->GetClubRating()))
            best = club;
    return best;
}

std::vector<Club*> CompetitionManager::GetInternationalCupParticipantsFromCountry(Country country)
{
    std::vector<Club*> clubs = GetContinentalClubs();
    if (country != Country::Count)
        std::erase_if(clubs, [&](const Club* club) { return club->_countryID != country; });
    return clubs;
}
