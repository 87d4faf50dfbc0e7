#include "screens/match_day/after/pm_results_panel.h"

#include "competitions/competition_manager.h"
#include "engine/scene/stage.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "screens/match_day/after/full_time.h"
#include "screens/match_day/match_look.h"
#include "screens/match_day/widgets/todays_results.h"
#include "show/account.h"
#include "ui/panels/cue_buttons.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

static void ShowClubInTable(View row, const Club* club, int index)
{
    const LeagueInfo& season = club->_leagueInfo;
    row.Mark("chosen", club == MyClub());
    row["position"].Text(index + 1);
    row["badge"].As<ClubBadge>().SetBadge(club);
    row["club"].Text(club->_clubName);
    row["played"].Text(season.played);
    row["won"].Text(season.won);
    row["drawn"].Text(season.drawn);
    row["lost"].Text(season.lost);
    row["difference"].Text(season.goalDiff == 0 ? "0" : fmt::format("{:+}", season.goalDiff));
    row["points"].Text(season.points);
}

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
    const League* league = CompetitionManager::GetLeague(_tour->currentCountry, _tour->currentTier);
    if (!league)
        return;
    const std::vector<Club*> table = league->GetLeagueTable();
    const auto ours = std::ranges::find(table, MyClub());
    const View view = *this;
    view["leagueBadge"].As<CompetitionBadge>().SetCompetition(league->_compID);
    view["leagueName"].Text(CompetitionManager::GetCompetitionName(league->_compID));
    view["table"]
        .Rows(table, ShowClubInTable)
        .ScrollTo(ours == table.end() ? 0 : static_cast<int>(ours - table.begin()));
}

void PMResults_Panel::Bind(engine::Binder& layout)
{
    MatchDayPanel::Bind(layout);
    layout.On("View", [this](int view) { View(*this).Mode(view == 0 ? "results" : "tables"); });
    OnCue(layout, "Share", Show::ShareScreenshot);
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
    screen.Mode("results").Mark("cup", !CompetitionManager::IsLeagueOrPlayoffID(match._compID));
    screen.As<PMLeagueTable_Panel>().PMLeagueTableBringIn();
}
