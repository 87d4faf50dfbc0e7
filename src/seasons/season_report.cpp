#include "seasons/season_report.h"

#include "app/scratch_folder.h"
#include "calendar/game_controller.h"
#include "calendar/unattended_play.h"
#include "competitions/competition_manager.h"
#include "engine/core/files.h"
#include "engine/core/pending.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"
#include "world/util/world_summary.h"

#include <fmt/core.h>
#include <sys/resource.h>

using engine::Files;
using nlohmann::ordered_json;

namespace
{
ordered_json RowOf(const Club& club)
{
    const LeagueInfo& row = club._leagueInfo;
    return {{"id", club._clubID},  {"name", club._clubName},      {"played", row.played},
            {"won", row.won},      {"drawn", row.drawn},          {"lost", row.lost},
            {"for", row.goalsFor}, {"against", row.goalsAgainst}, {"points", row.points}};
}

ordered_json Describe(const League& league)
{
    ordered_json table = ordered_json::array();
    for (const Club* club : league.GetLeagueTable())
        table.push_back(RowOf(*club));
    return {{"id", static_cast<int>(league._compID)},
            {"name", league.Name()},
            {"country", engine::NameOf(league._country)},
            {"tier", league._tier},
            {"table", std::move(table)}};
}

/// Every cup of the world: domestic, between champions, and abroad.
ordered_json DescribeCups()
{
    ordered_json cups = ordered_json::array();
    for (int id = static_cast<int>(CompetitionID::ArgentinaCup1); id <= static_cast<int>(CompetitionID::SuperCup); ++id)
    {
        const auto competition = static_cast<CompetitionID>(id);
        const Club* winner = CompetitionManager::GetCompetitionWinner(competition);
        cups.push_back({{"id", id},
                        {"name", CompetitionManager::GetCompetitionName(competition)},
                        {"winner", winner ? winner->_clubName : ""}});
    }
    return cups;
}

ordered_json Describe(const WorldSummary& world)
{
    ordered_json tiers = ordered_json::array();
    for (const WorldSummary::Tier& tier : world.tiers)
        tiers.push_back({{"tier", tier.tier},
                         {"clubs", tier.clubs},
                         {"fans", tier.fans},
                         {"rating", tier.rating},
                         {"age", tier.age},
                         {"wages", tier.wages},
                         {"wageBudget", tier.wageBudget},
                         {"income", tier.income},
                         {"squad", tier.squad},
                         {"smallestSquad", tier.smallestSquad},
                         {"largestSquad", tier.largestSquad}});
    return {{"clubs", world.clubs},     {"players", world.players}, {"freeAgents", world.freeAgents},
            {"retired", world.retired}, {"staff", world.staff},     {"tiers", std::move(tiers)}};
}

// The most that the game has needed since it was started.
long MemoryMB()
{
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_maxrss / 1024;
}

void ShowTable(const League& league)
{
    fmt::print("\n{:<32}{:>4}{:>4}{:>4}{:>4}{:>8}{:>5}\n", league.Name(), "P", "W", "D", "L", "Goals", "Pts");
    int place = 0;
    for (const Club* club : league.GetLeagueTable())
    {
        const LeagueInfo& row = club->_leagueInfo;
        fmt::print("{:>2} {:<29}{:>4}{:>4}{:>4}{:>4}{:>4}:{:<3}{:>5}\n", ++place, club->_clubName, row.played, row.won,
                   row.drawn, row.lost, row.goalsFor, row.goalsAgainst, row.points);
    }
}

/// The league of the user's club, or the one that he would like to work in.
const League* UsersLeague()
{
    const Club* club = MyClub();
    return club ? club->_currentLeague : CompetitionManager::GetLeague(User()._prefCountry, 1);
}
}

SeasonReport::SeasonReport(std::uint64_t seed) : _seed(seed)
{
    if (const DataManager* data = DataManager::Instance())
        _world = Describe(WorldSummary::Of(*data));
}

void SeasonReport::AddMatch(const Fixture& match, bool inFull)
{
    Matches& matches = inFull ? _simulated : _instant;
    ++matches.played;
    ++matches.scores[fmt::format("{}-{}", match._homeScore - match._homePenalties,
                                 match._awayScore - match._awayPenalties)];
    for (const MatchStats* team : {match.homeTeamStats, match.awayTeamStats})
        if (team)
        {
            matches.shots += team->_shotsOnTarget + team->_shotsOffTarget;
            matches.onTarget += team->_shotsOnTarget;
            matches.yellows += team->_yellowCards;
            matches.reds += team->_redCards;
        }
}

void SeasonReport::AddSeason(int year, int days)
{
    ordered_json leagues = ordered_json::array();
    for (const auto& league : CompetitionManager::Leagues)
        leagues.push_back(Describe(*league));
    const Matches simulated = std::exchange(_simulated, {}), instant = std::exchange(_instant, {});

    const DataManager* data = DataManager::Instance();
    _seasons.push_back({{"year", year},
                        {"days", days},
                        {"leagues", std::move(leagues)},
                        {"cups", DescribeCups()},
                        {"matches",
                         {{"simulated",
                           {{"played", simulated.played},
                            {"scores", simulated.scores},
                            {"shots", simulated.shots},
                            {"onTarget", simulated.onTarget},
                            {"yellows", simulated.yellows},
                            {"reds", simulated.reds}}},
                          {"instant", {{"played", instant.played}, {"scores", instant.scores}}}}},
                        {"players", data ? data->Players.size() : 0},
                        {"staff", data ? data->Staffs.size() : 0},
                        {"world", data ? Describe(WorldSummary::Of(*data)) : ordered_json()}});
}

std::string SeasonReport::ToText() const
{
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - _start;
    const ordered_json report = {{"seed", _seed},          {"seconds", passed.count()},
                                 {"memoryMB", MemoryMB()}, {"world", _world},
                                 {"seasons", _seasons},    {"pending", engine::PendingPlace::Counts()}};
    return report.dump(1) + "\n";
}

bool PlaySeasons(int count, std::uint64_t seed, const std::string& file, std::optional<UserRole> role)
{
    const ScratchFolder scratch;
    UnattendedPlay::StartNewGame();
    SeasonReport report(seed);
    if (role)
        UnattendedPlay::TakeJob(*role);

    Date seasonStart = DateManager::gameDate;
    const auto onDay = DateManager::DateChanged.Subscribe([] {
        if (DateManager::gameDate.Day() == 1)
            fmt::print("{}\n", Utils::ToDateString(DateManager::gameDate, "MMMM yyyy"));
    });
    const auto onMatch = GameController::MatchPlayed.Subscribe(
        [&](const Fixture* match, bool inFull) { report.AddMatch(*match, inFull); });
    const auto onSeasonFinished = GameController::SeasonFinished.Subscribe([&] {
        report.AddSeason(seasonStart.Year(), DateManager::gameDate - seasonStart);
        seasonStart = DateManager::gameDate;
        if (const League* league = UsersLeague())
            ShowTable(*league);
    });
    const Date lastDay(seasonStart.Year() + count, 6, 8);
    const bool isComplete = UnattendedPlay::Until(lastDay) && std::cmp_equal(report.SeasonCount(), count);

    if (!file.empty())
        Files::Replace(file, report.ToText());
    if (!isComplete)
        fmt::print("{} of {} seasons played: the career is over.\n", report.SeasonCount(), count);
    return isComplete;
}
