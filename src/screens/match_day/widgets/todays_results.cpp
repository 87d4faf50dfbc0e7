#include "screens/match_day/widgets/todays_results.h"

#include "competitions/fixtures/fixture_manager.h"
#include "match/day/match_day_controller.h"
#include "presentation/competitions/fixture_list.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/records/club.h"

/// The user's own comes first. Of the world's friendlies, only those with a club from his country.
static std::vector<Fixture*> MatchesBeside(const Fixture& ours)
{
    std::vector<Fixture*> matches = FixtureManager::GetFixturesForCompetitionForDate(ours._compID, ours._matchDate);
    std::erase_if(matches, [](const Fixture* match) {
        const Country home = MyClub()->GetCountry();
        return !match->HasClubs() || (match->_fixtureType == FixtureType::Friendly &&
                                      match->_homeTeam->GetCountry() != home && match->_awayTeam->GetCountry() != home);
    });
    std::ranges::stable_partition(matches, [&](const Fixture* match) { return match == &ours; });
    return matches;
}

void TodaysResults::Refresh() { View(*this).As<FixtureList>().ShowFixtures(MatchesBeside(TodaysMatch().GetFixture())); }
