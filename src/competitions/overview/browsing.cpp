#include "competitions/overview/browsing.h"

#include "competitions/competition_history_manager.h"
#include "competitions/competition_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <set>

namespace Browsing
{
namespace
{
constexpr CompetitionID kInternational[] = {CompetitionID::ChampionsLeague,  CompetitionID::EuropaLeague,
                                            CompetitionID::EuropaConference, CompetitionID::Copa,
                                            CompetitionID::SuperCup,         CompetitionID::ClubWC};

std::vector<Place> Countries()
{
    std::set<Country> countries;
    for (const auto& league : CompetitionManager::Leagues)
        countries.insert(league->_country);
    std::vector<Place> places;
    for (const Country country : countries)
        places.push_back({country});
    if (const Club* club = MyClub())
        std::ranges::stable_partition(places, [&](const Place& place) { return place.country == club->_countryID; });
    return places;
}

std::vector<CompetitionID> CupsOf(Country country)
{
    std::vector<CompetitionID> cups;
    for (int tier = 1; tier <= CompetitionManager::GetCupCountForCountry(country); ++tier)
        cups.push_back(CompetitionManager::GetCupID(country, tier));
    std::erase(cups, CompetitionID::None);
    return cups;
}

std::vector<CompetitionID> OfClub(const Club& club)
{
    std::vector<CompetitionID> ids = CupsOf(club._countryID);
    ids.insert(ids.end(), std::begin(kInternational), std::end(kInternational));
    std::erase_if(ids, [&](CompetitionID id) {
        return FixtureManager::GetAllFixturesForClubInCompetition(club._clubID, id).empty();
    });
    if (club._currentLeague)
        ids.insert(ids.begin(), club._currentLeague->_compID);
    ids.insert(ids.begin(), CompetitionID::None);
    return ids;
}

bool IsFrom(const Club* club, Country country) { return club && club->_countryID == country; }
}

std::vector<Place> PlacesWithTables()
{
    const ContinentalCompetition& champions = *CompetitionManager::ChampsLeague;
    const bool hasEuropeBegun = champions.GetCurrentRound() >= champions._format.leaguePhase;
    std::vector<Place> places = Countries();
    for (const CompetitionID id : kInternational)
        if (id == CompetitionID::Copa || (hasEuropeBegun && CompetitionManager::GetContinental(id)))
            places.push_back({.competition = id});
    return places;
}

std::vector<Place> CompetitionsWithOwnNames()
{
    std::vector<Place> named;
    for (const Place& place : Countries())
        for (const CompetitionID id : CompetitionsOf(place))
            named.push_back({place.country, id});
    for (const CompetitionID id : kInternational)
        named.push_back({.competition = id});
    std::erase_if(named, [](const Place& one) { return CompetitionManager::GetCompetitionIndex(one.competition) < 0; });
    return named;
}

std::vector<Place> PlacesWithFixtures()
{
    std::vector<Place> places = Countries();
    if (MyClub())
        places.insert(places.begin(), Place());
    for (const CompetitionID id : kInternational)
        places.push_back({.competition = id});
    return places;
}

std::vector<CompetitionID> CompetitionsOf(const Place& place)
{
    if (place.competition != CompetitionID::None)
        return {place.competition};
    if (place.IsYourClub())
        return MyClub() ? OfClub(*MyClub()) : std::vector{CompetitionID::None};

    std::vector<CompetitionID> ids;
    for (int tier = 1; tier <= CompetitionManager::GetLeagueCountForCountry(place.country); ++tier)
        ids.push_back(CompetitionManager::GetLeagueID(place.country, tier));
    std::ranges::copy(CupsOf(place.country), std::back_inserter(ids));
    return ids;
}

FixtureManager::Fixtures Select(FixtureManager::Fixtures fixtures, CompetitionID competition, int month,
                                bool yourClubOnly)
{
    const Club* ours = MyClub();
    const League* league = CompetitionManager::GetLeagueByID(competition);
    const bool isFriendly = competition == CompetitionID::Friendly || competition == CompetitionID::Under23;
    const auto isWanted = [&](const Fixture* match) {
        if (month != 0 && match->_matchDate.Month() != month)
            return false;
        if (competition != CompetitionID::None && match->_compID != competition &&
            !(league && match->_compID == league->_playoffID))
            return false;
        if (yourClubOnly || CompetitionManager::IsWinnersCup(competition))
            return match->Involves(ours);
        return !isFriendly || !ours || IsFrom(match->_homeTeam, ours->_countryID) ||
               IsFrom(match->_awayTeam, ours->_countryID);
    };
    std::erase_if(fixtures, std::not_fn(isWanted));

    if (competition == CompetitionID::Friendly)
        std::ranges::stable_sort(fixtures, {}, [](const Fixture* match) {
            const Club* host = match->_homeTeam;
            return host ? std::pair(host->_countryID, int{host->_tier}) : std::pair(Country::Count, 0);
        });
    else
        std::ranges::stable_sort(fixtures, {}, &Fixture::GetMatchDate);
    return fixtures;
}

std::vector<PastWinner> PastWinners(CompetitionID competition)
{
    CompetitionHistoryManager& history = User().competitionHistoryManager;
    const League* league = CompetitionManager::GetLeagueOrPlayoffOwner(competition);
    const std::vector<int>* ids =
        league ? history.GetLeagueWinners(league->_compID) : history.GetCupWinners(competition);
    if (!ids)
        return {};

    const bool isWon = league ? history.LeagueWonThisSeason(league->_compID) : history.CupWonThisSeason(competition);
    int year = DateManager::GetEndOfSeasonDate().Year() - (isWon ? 0 : 1);
    std::vector<PastWinner> winners;
    for (const int id : *ids | std::views::reverse)
        winners.push_back({DataManager::Instance()->FindClub(id), year--});
    return winners;
}
}
