#include "presentation/competitions/league_table_display.h"

#include "competitions/competition_manager.h"
#include "finance/finance_controller.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "show/career.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr int kFormSlots = 5;
constexpr const char* kColumnSets[] = {"standings", "squad", "club", "form", "stats"};

struct ZoneLook
{
    const char *mark, *term;
};
// In the order of Standings::Zone.
constexpr ZoneLook kZoneLooks[] = {
    {"safe", ""},
    {"up", "ZonePromotion"},
    {"hopeful", "ZonePromotionPlayoff"},
    {"threatened", "ZoneRelegationPlayoff"},
    {"down", "ZoneRelegation"},
    {"up", "ZoneLastSixteen"},
    {"hopeful", "ZoneKnockoutPlayoff"},
};
const ZoneLook& LookOf(Standings::Zone zone) { return kZoneLooks[static_cast<int>(zone)]; }

void ShowPrize(View row, Standings::Zone zone, Standings::Qualification place)
{
    row["zone"].Show(place.competition == CompetitionID::None).Mode(LookOf(zone).mark);
    row["qualifies"].Show(place.competition != CompetitionID::None);
    row["qualifies"].As<CompetitionBadge>().SetCompetition(place.competition);
}

void ShowStandings(View row, const LeagueInfo& info)
{
    row["played"].Text(info.played);
    row["won"].Text(info.won);
    row["drawn"].Text(info.drawn);
    row["lost"].Text(info.lost);
    row["goals"].Text(engine::FormatText("{0}–{1}", info.goalsFor, info.goalsAgainst));
    row["difference"].Text((info.goalDiff > 0 ? "+" : "") + std::to_string(info.goalDiff));
    row["points"].Text(info.points);
}

void ShowFigures(View row, const Club& club)
{
    const Standings::ClubFigures figures(club);
    const FinanceController& books = *club._financeController;
    const auto number = [](auto value, const char* pattern) { return engine::FormatValue(value).ToText(pattern); };
    row["players"].Text(club._squadController->GetPlayerCount());
    row["age"].Text(club._squadController->GetSquadAverageAge());
    row["overseas"].Text(figures.overseasPlayers);
    row["value"].Money(figures.squadValue);
    row["health"].Text(FinanceController::GetFinancialHealthString(books.GetCurrentFinancialHealth()));
    row["balance"].Money(books._balance);
    row["capacity"].Text(number(club.GetCapacity(true), "#,##0"));
    row["attendance"].Text(number(figures.averageAttendance, "#,##0"));

    const bool hasPlayed = club._seasonStats.played > 0;
    const auto showFigure = [&](const char* column, const std::string& figure) {
        row[column].Text(hasPlayed ? figure : "0");
    };
    showFigure("scored", number(figures.goals, "0.00"));
    showFigure("xG", number(figures.xG, "0.00"));
    showFigure("xGAgainst", number(figures.xGAgainst, "0.00"));
    showFigure("shots", number(figures.shots, "0.00"));
    showFigure("onTarget", number(figures.shotsOnTarget, "0.00"));
    showFigure("passes", number(figures.passes, "0"));
    row["completion"].Text(engine::PerCent(figures.passCompletion));
    showFigure("crosses", number(figures.crosses, "0.00"));
    showFigure("possession", engine::PerCent(figures.possession));
}
}

void LeagueTable_Display::SetCompetition(CompetitionID comp)
{
    const League* league = CompetitionManager::GetLeagueByID(comp);
    _country = league ? league->_country : Country::Count;
    _comp = comp;
    _isNewTable = _updateDue = true;
}

void LeagueTable_Display::SetDisplayType(LeagueEntryDisplayType type)
{
    _displayType = type;
    View(*this).Mode(kColumnSets[static_cast<int>(type)]);
    ShowLeague();
}

void LeagueTable_Display::UpdateTableDisplay()
{
    _updateDue = false;
    SetDisplayType(LeagueEntryDisplayType::Default);
    leagueTableUpdated.Raise();
}

void LeagueTable_Display::ShowLeague()
{
    const View clubs = View(*this)["clubs"];
    const Standings::Table table = Standings::Of(_comp);
    clubs.Rows(table, [this](View row, const Standings::Row& entry) { SetEntryInfo(row, entry); });
    if (!std::exchange(_isNewTable, false))
        return;
    const auto ours = std::ranges::find(table, MyClub(), &Standings::Row::club);
    clubs.ScrollTo(ours == table.end() ? 0 : ours->rank - 1);
}

void LeagueTable_Display::SetEntryInfo(View row, const Standings::Row& entry) const
{
    Club* club = entry.club;
    row.Mark("chosen", club == MyClub()).OnClick([this, club] { Pressed ? Pressed(club) : Show::ClubOverview(club); });
    row["rank"].Text(engine::FormatValue(entry.rank).ToText("00"));
    row["movement"].Value(entry.movement);
    row["badge"].As<ClubBadge>().SetBadge(club);
    row["name"].Text(club->_clubName);
    ShowPrize(row, entry.zone, entry.qualification);
    const int round = entry.qualification.qualifyingRound;
    row["qualifier"].Show(round > 0).Term("TableQualifierShort", round);

    ShowStandings(row, entry.info);
    row["form"].Form(Standings::LeagueForm(*club, kFormSlots));
    if (_displayType != LeagueEntryDisplayType::Default && _displayType != LeagueEntryDisplayType::LeagueForm)
        ShowFigures(row, *club);
}

void LeagueTable_Display::ShowKey(View key, CompetitionID comp)
{
    const std::vector<Standings::Stretch> stretches = Standings::KeyTo(Standings::Of(comp));
    key.Show(!stretches.empty()).Rows(stretches, [](View row, const Standings::Stretch& places) {
        ShowPrize(row, places.zone, places.qualification);
        row["places"].Term(places.first == places.last ? "TablePlace" : "TablePlaces", places.first, places.last);
        const auto [competition, round] = places.qualification;
        if (competition == CompetitionID::None)
            row["prize"].Term(LookOf(places.zone).term);
        else
            row["prize"].Term(round > 0 ? "ZoneQualifyingRound" : "ZoneQualifies",
                              CompetitionManager::GetCompetitionName(competition), round);
    });
}

void LeagueTable_Display::Enabled()
{
    _results = Club::LeagueInfoUpdated.Subscribe([this] { ScheduleUpdate(); });
    if (!_updateDue)
        ShowLeague();
}

void LeagueTable_Display::LateStep()
{
    if (_updateDue)
        UpdateTableDisplay();
}
