#include "competitions/snapshots.h"

#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

Snapshots::Table Snapshots::OfLeague(Country country, int tier, int rows)
{
    const Club* centre = nullptr;
    if (country == Country::Count || tier < 1)
    {
        centre = MyClub();
        country = centre ? centre->GetCountry() : User()._prefCountry;
        tier = centre ? centre->GetTier(false) : 1;
    }
    const int leagues = CompetitionManager::GetLeagueCountForCountry(country);
    if (leagues < 1)
        return {};
    League* league = CompetitionManager::GetLeague(country, tier <= leagues ? tier : 1);
    const std::vector<Club*> table = league->GetLeagueTable();
    rows = std::min(rows, league->GetTeamCount());
    const auto own = std::ranges::find(table, centre); // his rank is last season's until the first match
    const int above = own == table.end() ? 0 : static_cast<int>(own - table.begin()) - (rows - 1) / 2;
    const int first = std::clamp(above, 0, league->GetTeamCount() - rows);
    return {league, first + 1, {table.begin() + first, table.begin() + first + rows}};
}

std::vector<Fixture*> Snapshots::OfMatchDay(const League& league)
{
    constexpr int kDaysAhead = 2;
    std::vector<Fixture*> matches;
    for (int ahead = 0; matches.empty() && ahead <= kDaysAhead; ++ahead)
        matches =
            FixtureManager::GetFixturesForCompetitionForDate(league._compID, DateManager::gameDate.AddDays(ahead));
    return matches;
}

std::vector<Fixture*> Snapshots::OfFixtures(const Club& club, int rows)
{
    std::vector<Fixture*> coming = FixtureManager::GetFixturesForClubFromDate(&club, DateManager::gameDate, false);
    std::ranges::stable_sort(coming, {}, &Fixture::GetMatchDate);
    const int results = std::max(rows - static_cast<int>(coming.size()), 1);
    std::vector<Fixture*> shown = FixtureManager::GetLastXFixturesForClub(club._clubID, results, false);
    std::ranges::reverse(shown);
    shown.insert(shown.end(), coming.begin(), coming.end());
    shown.resize(std::min<std::size_t>(shown.size(), rows));
    return shown;
}
