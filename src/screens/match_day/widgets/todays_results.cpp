#include "screens/match_day/widgets/todays_results.h"

#include "competitions/fixtures/fixture_manager.h"
#include "match/day/match_day_controller.h"
#include "presentation/emblems/club_badge.h"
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

static void ShowResult(View row, const Fixture* match)
{
    row.Mark("chosen", match == &TodaysMatch().GetFixture());
    for (const Club* club : {match->_homeTeam, match->_awayTeam})
    {
        const std::string side = club == match->_homeTeam ? "home" : "away";
        row[side].Text(club->_clubName).Style(club == match->GetWinner() ? "strong" : "");
        row[side + "Badge"].As<ClubBadge>().SetBadge(club);
    }
    if (match->_played)
        row["score"].Text(fmt::format("{} – {}", match->_homeScore - match->_homePenalties,
                                      match->_awayScore - match->_awayPenalties));
    else
        row["score"].Term("LiveVersus");
    row["penalties"].Show(match->WentToPenalties());
    row["penalties"].Term("ResultsOnPenalties", match->_homePenalties, match->_awayPenalties);
}

void TodaysResults::Refresh() { View(*this)["rows"].Rows(MatchesBeside(TodaysMatch().GetFixture()), ShowResult); }
