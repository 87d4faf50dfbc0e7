#pragma once

#include "world/records/country.h"

#include <vector>

class Club;
class League;

/// What kind of club a manager or coach looks for.
enum class CareerModeSelection {
    Standard = 0,
    Easy = 1,
    Hard = 2,
    CashStrapped = 3,
    StrongSquad = 4,
    ErraticBoards = 5,
    SupportiveBoards = 6,
    HighestPaid = 7,
    GoodFacilities = 8,
    AgentSearch = 9,
};

/// The lists of clubs among which the user looks for work.
namespace JobLists
{
/// Those with a league, the user's own first.
std::vector<Country> GetCountries();
/// By name. The rest of Europe and the rest of the world list all their divisions as one.
std::vector<Club*> GetClubsOfLeague(Country country, int tier);

/// The most attractive first. `Standard` is the vacancy search, which may sack managers.
std::vector<Club*> GetClubsForCareerMode(CareerModeSelection selection);
/// Whether any club of the country could employ the user with the licence that he has.
bool IsLicenceEnoughIn(Country country);
/// The highest league in which clubs would have the user: in his country if there is one, or else abroad.
const League* GetLeagueOpenToUser();
/// Clubs that would have the user, though they haven't advertised: the best of his country, and of others when these
/// are few.
std::vector<Club*> GetClubsFromAgentSearch();
/// At most 25, mostly from the user's country, taken from the front of these lists.
std::vector<Club*> GetJobsFromLists(std::vector<Club*> clubsCanApplyPrefCountry,
                                    std::vector<Club*> clubsCanApplyNotPrefCountry,
                                    std::vector<Club*> clubsCannotApplyPrefCountry,
                                    std::vector<Club*> clubsCannotApplyNotPrefCountry);
}
