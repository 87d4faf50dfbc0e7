#include "screens/match_day/after/pm_results_panel.h"

#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/scene/stage.h"
#include "presentation/competitions/league_table_display.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/news/news_bar.h"
#include "screens/match_day/after/full_time.h"
#include "screens/match_day/match_display_panel.h"
#include "screens/match_day/match_look.h"
#include "screens/match_day/widgets/match_score.h"
#include "screens/match_day/widgets/todays_results.h"
#include "show/account.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

void PMLeagueTable_Panel::Bind(engine::Binder& layout)
{
    layout.On("Rotate", [this] { Rotate(!_rotates); });
    layout.On("NextLeague", [this] { GetNextLeague(); });
}

void PMLeagueTable_Panel::PMLeagueTableBringIn()
{
    _tour.emplace(MyClub()->GetCountry(), MyClub()->GetTier(false));
    SetUpLeagueTable();
}

void PMLeagueTable_Panel::GetNextLeague()
{
    _tour->GetNextLeague();
    SetUpLeagueTable();
}

void PMLeagueTable_Panel::Rotate(bool rotates)
{
    _rotates = rotates;
    View(*this)["rotate"].Icon(rotates ? "pause" : "play");
}

void PMLeagueTable_Panel::Step()
{
    if (_tour && _rotates && (timeOnLeague += static_cast<float>(engine::Time::FrameSeconds())) >= viewLeagueDuration)
        GetNextLeague();
}

void PMLeagueTable_Panel::SetUpLeagueTable()
{
    timeOnLeague = 0;
    const CompetitionID league = CompetitionManager::GetLeagueID(_tour->currentCountry, _tour->currentTier);
    const View view = *this;
    view["leagueBadge"].As<CompetitionBadge>().SetCompetition(league);
    view["leagueName"].Text(CompetitionManager::GetCompetitionName(league));
    view.As<LeagueTable_Display>().SetCompetition(league);
}

void PMResults_Panel::Bind(engine::Binder& layout)
{
    MatchDayPanel::Bind(layout);
    layout.On("View", [this](int view) { View(*this).Mode(view == 0 ? "results" : "tables"); });
    layout.On("Share", std::cref(Show::ShareScreenshot));
}

void PMResults_Panel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    MatchDay_Controller& day = TodaysMatch();
    const View screen = *this;
    day.rewards.DrawDailyBonus();
    FullTime::PayBonus(screen["bonus"], day.rewards.dailyBonus);

    const Fixture& match = day.GetFixture();
    screen["page"]["title"].Text(MatchLook::CompetitionOf(match));
    screen["page"]["subtitle"].Text(Utils::ToLongDateString(match.GetMatchDate()));
    screen["competitionBadge"].As<CompetitionBadge>().SetCompetition(match._compID);
    screen.As<TodaysResults>().Refresh();
    ShowOwnMatch();
    screen.As<NewsBar>().Startup();
    screen.Mode("results").Mark("cup", !CompetitionManager::IsLeagueOrPlayoffID(match._compID));
    screen.As<PMLeagueTable_Panel>().PMLeagueTableBringIn();
}

/// When nobody else has played in the competition, its events take the place of a list with one line.
void PMResults_Panel::ShowOwnMatch()
{
    MatchDay_Controller& day = TodaysMatch();
    const Fixture& match = day.GetFixture();
    const bool isAlone = FixtureManager::GetFixturesForCompetitionForDate(match._compID, match._matchDate).size() == 1;
    View(*this).Mark("alone", isAlone && !CompetitionManager::IsLeagueOrPlayoffID(match._compID));
    View(*this).As<MatchScore>().Refresh();
    MatchDisplayPanel::BringInAll(GetNode(), *day.GetEngine());
}
