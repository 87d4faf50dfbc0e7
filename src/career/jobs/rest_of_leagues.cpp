#include "career/jobs/rest_of_leagues.h"

#include "career/jobs/vacancy_search.h"
#include "competitions/competition_manager.h"
#include "competitions/continental/copa_libertadores.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/random.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"

namespace
{
bool WouldStartCareerAmongTheRest(const Club& club)
{
    return RestOfLeagues::Has(club._countryID) && club._currentLeague && VacancySearch::IsFirstJob() &&
           DateManager::gameDate == DateManager::GetGameStartDate();
}

void SetExpectedRankForRestOfLeague(Club& club)
{
    if (club._currentLeague)
        club._expectedRank = static_cast<std::int8_t>(club._currentLeague->GetTeamCount() / 2);
    club.ResetJobDifficulty();
}

void ChangePlaces(Club& one, Club& other)
{
    League &leagueOfOne = *one._currentLeague, &leagueOfOther = *other._currentLeague;
    leagueOfOne.RemoveClub(&one);
    leagueOfOther.RemoveClub(&other);
    leagueOfOther.AddClub(&one);
    leagueOfOne.AddClub(&other);
    std::swap(one._tier, other._tier);
    std::swap(one._lastTier, other._lastTier);
    std::swap(one._lastSeasonRank, other._lastSeasonRank);
    for (Club* club : {&one, &other})
    {
        SetExpectedRankForRestOfLeague(*club);
        club->_currentLeague->SetClubRanks();
    }
}
}

League* RestOfLeagues::GetLeagueOfStart(const Club& club)
{
    if (!WouldStartCareerAmongTheRest(club))
        return nullptr;
    League* lowest =
        CompetitionManager::GetLeague(club._countryID, CompetitionManager::GetLeagueCountForCountry(club._countryID));
    return lowest == club._currentLeague ? nullptr : lowest;
}

bool RestOfLeagues::MoveClubToTopLeagueIfApplicable(Club& club)
{
    if (WouldStartCareerAmongTheRest(club))
        SetExpectedRankForRestOfLeague(club);
    const League* lowest = GetLeagueOfStart(club);
    if (!lowest)
        return false;

    Club*& swapped = club._countryID == Country::RestOfWorld ? clubSwappedInROWorldLeague : clubSwappedInROEuropeLeague;
    Club* partner = swapped ? swapped : engine::Random::AnyOf(lowest->_teams);
    swapped = &club;
    ChangePlaces(club, *partner);

    const std::vector<Fixture*> own = FixtureManager::GetAllFixturesForClub(&club),
                                partners = FixtureManager::GetAllFixturesForClub(partner);
    SwapOutTeamFromFixtures(own, &club, partner);
    SwapOutTeamFromFixtures(partners, partner, &club);
    CompetitionManager::Copa->RepopulateLeagueData();
    return true;
}

/// A match between the two stays as it is.
void RestOfLeagues::SwapOutTeamFromFixtures(const std::vector<Fixture*>& fixtures, Club* searchClub, Club* replaceWith)
{
    for (Fixture* match : fixtures)
        if (match->_homeTeam == searchClub && match->_awayTeam != replaceWith)
            match->SetClubs(replaceWith, match->_awayTeam);
        else if (match->_awayTeam == searchClub && match->_homeTeam != replaceWith)
            match->SetClubs(match->_homeTeam, replaceWith);
}
