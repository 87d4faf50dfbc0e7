#include "goals/records/trophy_cabinet.h"

#include "competitions/competition_manager.h"
#include "engine/text/terms.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <fmt/ranges.h>

static bool ShowCopaLibertadores(Country country)
{
    constexpr Country kOutsideEurope[] = {Country::Argentina, Country::Brazil, Country::Mexico, Country::US,
                                          Country::RestOfWorld};
    return std::ranges::count(kOutsideEurope, country) > 0;
}

Country TrophyCabinet::HomeCountry() { return MyClub() ? MyClub()->_countryID : User()._prefCountry; }

std::vector<CompetitionID> TrophyCabinet::DomesticCompetitions(Country country)
{
    std::vector<CompetitionID> all;
    for (int tier = 1; tier <= CompetitionManager::GetLeagueCountForCountry(country); ++tier)
        all.push_back(CompetitionManager::GetLeagueID(country, tier));
    for (int tier = 1; tier <= CompetitionManager::GetCupCountForCountry(country); ++tier)
        all.push_back(CompetitionManager::GetCupID(country, tier));
    if (const CompetitionID shield = CompetitionManager::GetCountryWinnersCupID(country); shield != CompetitionID::None)
        all.push_back(shield);
    return all;
}

std::vector<CompetitionID> TrophyCabinet::CompetitionsOf(Country country)
{
    using ID = CompetitionID;
    std::vector<ID> all = DomesticCompetitions(country);
    if (ShowCopaLibertadores(country))
        all.push_back(ID::Copa);
    else
        all.insert(all.end(), {ID::ChampionsLeague, ID::EuropaLeague, ID::EuropaConference, ID::SuperCup});
    all.push_back(ID::ClubWC);
    return all;
}

std::string TrophyCabinet::GetYearsWonString(CompetitionID compID)
{
    std::vector<std::string> years;
    for (const TrophiesWon& trophy : User().trophiesWon)
        if (trophy.competitionID == compID)
            years.push_back(std::to_string(trophy.year));
    return engine::Terms::Row(years);
}
