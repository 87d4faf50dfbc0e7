#include "presentation/news/league_snapshot_panel.h"

#include "competitions/competition_manager.h"
#include "competitions/snapshots.h"
#include "presentation/emblems/club_badge.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/records/club.h"

void LeagueSnapshotPanel::Shape(engine::LayoutValues& values) { numberOfTeamsToShow = values.Int("rows", 5); }

void LeagueSnapshotPanel::LateStep()
{
    if (_rowsShown != 0 && _rowsShown != numberOfTeamsToShow) // the window has been turned
        RefreshPanel(_country, _tier);
}

void LeagueSnapshotPanel::RefreshPanel(Country country, int tier)
{
    _country = country;
    _tier = tier;
    _rowsShown = numberOfTeamsToShow;
    const Snapshots::Table table = Snapshots::OfLeague(country, tier, numberOfTeamsToShow);
    const View card = *this;
    card["league"].Text(table.league ? CompetitionManager::GetCompetitionName(table.league->_compID) : "");
    card["clubs"].Rows(table.clubs, [first = table.firstPosition](View row, const Club* club, int index) {
        row.Mark("chosen", club == MyClub());
        row["position"].Text(first + index);
        row["badge"].As<ClubBadge>().SetBadge(club);
        row["club"].Text(club->_clubName);
        row["played"].Text(club->_leagueInfo.played);
        row["points"].Text(club->_leagueInfo.points);
    });
}
