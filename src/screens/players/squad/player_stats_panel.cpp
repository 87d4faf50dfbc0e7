#include "screens/players/squad/player_stats_panel.h"

#include "competitions/competition_manager.h"
#include "engine/ui/controls/dropdown.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/flag.h"
#include "presentation/players/care_widgets.h"
#include "screens/players/squad/player_info_entry.h"
#include "show/hub.h"
#include "show/players.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <cmath>

namespace
{
struct Statistic
{
    const char *name, *heading, *mode, *format;
};
// In the order of StatType.
constexpr Statistic kStatistics[] = {
    {"StatsPlayed", "SquadApps", "played", "0"},
    {"StatsAssists", "StatsAssists", "assists", "0"},
    {"TableShots", "TableShots", "shots", "0"},
    {"StatsLeagueGoals", "StatsLeagueGoals", "goals", "0"},
    {"StatsGoalsPerGame", "StatsPerGame", "per-game", "0.00"},
    {"StatsStarPlayer", "SquadAwards", "awards", "0"},
    {"StatsCleanSheetsAll", "StatsCleanSheets", "clean-sheets", "0"},
};

void ShowRankedPlayer(View row, Player* player, int index, PlayerRankings::StatType statistic)
{
    const PlayerSeasonStats& season = player->_seasonStats;
    const Club* club = player->GetClub();
    row.Mark("chosen", club && club == MyClub()).OnClick([player] { Show::PlayerProfile(player); });
    row["rank"].Text(index + 1);
    ShowPlayerInRow(row, *player);
    row["badge"].As<ClubBadge>().SetBadge(club);
    row["club"].Text(club ? club->_clubName : "");

    row["played"].Text(int{season._matchesPlayed});
    PlayerInfoEntry::ShowGoals(row, *player);
    const double perGame = season._matchesPlayed ? 1.0 * PlayerRankings::GoalsOf(*player) / season._matchesPlayed : 0;
    row["perGame"].Text(engine::FormatValue(perGame).ToText("0.00"));
    row["shots"].Text(season._shots);
    row["assists"].Text(season._assists);
    row["passing"].Term("SquadPerCent", FigureOf(*player, PlayerRankings::StatType::PassingAccuracy));
    row["fouls"].Text(player->_position == PlayingPosition::GK ? "–" : std::to_string(season._fouls));
    row["awards"].Text(int{season._starPlayer});

    const float figure = FigureOf(*player, statistic);
    const char* format = kStatistics[static_cast<int>(statistic)].format;
    row["figure"].Text(std::isfinite(figure) ? engine::FormatValue(figure).ToText(format) : "–");
}
}

void PlayerStatsPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Country", [this](int chosen) {
        _country = PlayerRankings::ActiveCountries().at(static_cast<std::size_t>(chosen));
        _tier = 1;
        ChoiceChanged();
    });
    layout.On("Tier", [this](int chosen) {
        _tier = chosen + 1;
        ChoiceChanged();
    });
    layout.On("Statistic", [this](int chosen) {
        _sortType = static_cast<StatType>(chosen);
        ChoiceChanged();
    });
    _returnedHome = Show::OnReturnHome.Subscribe([this] { listInitialised = false; });
}

void PlayerStatsPanel::RefreshPanel()
{
    if (!std::exchange(listInitialised, true))
    {
        _country = MyClub() ? MyClub()->GetCountry() : PlayerRankings::ActiveCountries().at(0);
        _tier = MyClub() ? MyClub()->GetTier(false) : 1;
    }
    SetupOptions();
    PopulateList();
}

void PlayerStatsPanel::ChoiceChanged()
{
    RefreshPanel();
    View(*this)["players"].ScrollTo(0);
}

void PlayerStatsPanel::SetupOptions()
{
    const View screen = *this;
    const std::vector<Country> activeCountries = PlayerRankings::ActiveCountries();
    auto& countries = screen["country"].As<engine::Dropdown>();
    countries.Clear();
    for (const Country country : activeCountries)
        countries.AddOption({CompetitionManager::GetCountryName(country), Flag::ImageOf(country)});
    screen["country"].Choose(static_cast<int>(std::ranges::find(activeCountries, _country) - activeCountries.begin()));

    auto& leagues = screen["league"].As<engine::Dropdown>();
    leagues.Clear();
    for (int tier = 1; tier <= CompetitionManager::GetLeagueCountForCountry(_country); ++tier)
    {
        const CompetitionID league = CompetitionManager::GetLeagueID(_country, tier);
        leagues.AddOption({CompetitionManager::GetCompetitionName(league), CompetitionBadge::ImageOf(league)});
    }
    screen["league"].Choose(_tier - 1);
    screen["emblem"].As<CompetitionBadge>().SetCompetition(CompetitionManager::GetLeagueID(_country, _tier));
    screen["flag"].As<Flag>().SetCountry(_country);

    screen["statistic"].Options(kStatistics, [](const Statistic& offered) { return engine::Terms::Get(offered.name); });
    screen["statistic"].Choose(static_cast<int>(_sortType));
}

/// Before a ball is kicked there is nobody to rank.
void PlayerStatsPanel::PopulateList()
{
    std::vector<Player*> players = PlayerRankings::OfLeague(_country, _tier, _sortType);
    if (!players.empty() && FigureOf(*players.front(), _sortType) == 0)
        players.clear();

    const Statistic& statistic = kStatistics[static_cast<int>(_sortType)];
    const View table = View(*this)["players"].Mode(statistic.mode);
    table["figure-heading"].Term(statistic.heading);
    table.Rows(players,
               [by = _sortType](View row, Player* player, int index) { ShowRankedPlayer(row, player, index, by); });
}
