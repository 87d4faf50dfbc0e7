#include "screens/match_day/widgets/match_score.h"

#include "competitions/competition_manager.h"
#include "match/day/match_day_controller.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "screens/match_day/match_look.h"
#include "world/records/club.h"
#include "world/util/score_text.h"
#include "world/util/utils.h"

#include <fmt/ranges.h>

using engine::Terms;

/// "Velstrom 12′ 54′, Marlune 67′"
static std::string ScorersOf(int team)
{
    std::vector<const Player*> scorers;
    std::vector<std::string> lines;
    for (const MatchStory::Incident& incident : TodaysMatch().Story().incidents)
        if (incident.IsGoal() && incident.team == team)
        {
            const std::size_t place = std::ranges::find(scorers, incident.player) - scorers.begin();
            if (place == scorers.size())
            {
                scorers.push_back(incident.player);
                lines.push_back(incident.player->GetSurnameOnly());
            }
            lines[place] += "\u00A0" + incident.minute;
        }
    return fmt::format("{}", fmt::join(lines, ", "));
}

static const char* StateOfTheMatch(const MatchEngine* match)
{
    constexpr int kFirstBreak = 450, kNormalTime = 900;
    if (!match)
        return "LiveToday";
    if (match->_activeFixture->_played)
        return match->MatchDur > kNormalTime ? "LiveAfterExtraTime" : "LiveFullTime";
    return match->IsShootout()                     ? "LivePenalties"
           : match->GetMatchTicks() <= kFirstBreak ? "LiveHalfTime"
                                                   : "LiveExtraTime";
}

void MatchScore::Refresh()
{
    MatchDay_Controller& day = TodaysMatch();
    Fixture& fixture = day.GetFixture();
    const MatchEngine* match = day.GetEngine();
    const View banner = *this;
    for (int team = 0; team < 2; ++team)
    {
        const View side = banner[team == 0 ? "home" : "away"].Text(day.GetClub(team)._clubName);
        side["badge"].As<ClubBadge>().SetBadge(&day.GetClub(team));
    }
    banner["competitionBadge"].As<CompetitionBadge>().SetCompetition(fixture._compID);
    banner["competition"].Text(MatchLook::CompetitionOf(fixture));
    banner["ground"].Term("StadiumAttendanceShort", CompetitionManager::GetFixtureVenue(fixture),
                          fixture._played && match ? match->attendance : fixture.GetAttendance(false));
    banner["date"].Text(Utils::ToLongDateString(fixture.GetMatchDate()));
    ShowClock(Terms::Get(StateOfTheMatch(match)), false);
    ShowScore();
}

void MatchScore::ShowScore()
{
    const Fixture& fixture = TodaysMatch().GetFixture();
    const MatchEngine* match = TodaysMatch().GetEngine();
    const int home = match ? match->GetTeamStats(true)->_goals : 0,
              away = match ? match->GetTeamStats(false)->_goals : 0;
    const View banner = *this;
    banner["score"].Text(match ? ScoreText(home, away) : Terms::Get("LiveVersus"));
    banner["home"]["scorers"].Text(ScorersOf(0));
    banner["away"]["scorers"].Text(ScorersOf(1));

    int aggregateHome = 0, aggregateAway = 0;
    fixture.GetAggregateScore(home, away, aggregateHome, aggregateAway);
    if (match && match->IsShootout())
        banner["tie"].Term("LiveShootOut", fixture._homePenalties, fixture._awayPenalties);
    else if (fixture.IsSecondLegMatch())
        banner["tie"].Term("LiveAggregate", aggregateHome, aggregateAway);
}

void MatchScore::ShowClock(const std::string& time, bool isRunning)
{
    View(*this)["clock"].Text(time);
    View(*this)["running"].Show(isRunning);
}
