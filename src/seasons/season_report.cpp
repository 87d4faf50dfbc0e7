#include "seasons/season_report.h"

#include "calendar/game_controller.h"
#include "calendar/unattended_play.h"
#include "competitions/competition_manager.h"
#include "engine/core/log.h"
#include "engine/storage/files.h"
#include "engine/storage/scratch_folder.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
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
                         {"transferBudget", tier.transferBudget},
                         {"balance", tier.balance},
                         {"health", tier.health},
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

SeasonReport::SeasonReport(std::uint64_t seed, std::int64_t errorsBefore)
    : _seed(seed), _errorsBefore(errorsBefore), _world(Describe(WorldSummary::Of(*DataManager::Instance())))
{
    for (const auto& [name, make] : ReportSection::All())
        _sections.push_back(make());
}

void SeasonReport::AddSeason(int year, int days)
{
    ordered_json leagues = ordered_json::array();
    for (const auto& league : CompetitionManager::Leagues)
        leagues.push_back(Describe(*league));

    const DataManager& data = *DataManager::Instance();
    ordered_json season = {{"year", year},
                           {"days", days},
                           {"leagues", std::move(leagues)},
                           {"cups", DescribeCups()},
                           {"players", data.Players.size()},
                           {"staff", data.Staffs.size()},
                           {"world", Describe(WorldSummary::Of(data))}};
    for (const auto& section : _sections)
        section->AddToSeason(season);
    _seasons.push_back(std::move(season));
}

void SeasonReport::ForgetSeasons() { std::ranges::fill(_seasons, nullptr); }

std::int64_t SeasonReport::ErrorCount() const { return engine::Log::ErrorCount() - _errorsBefore; }

std::string SeasonReport::ToText() const
{
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - _start;
    ordered_json report = {
        {"errors", ErrorCount()}, {"seed", _seed}, {"seconds", passed.count()}, {"memoryMB", MemoryMB()}};
    for (const auto& section : _sections)
        section->AddToTop(report);
    report["world"] = _world;
    report["seasons"] = _seasons;
    return report.dump(1) + "\n";
}

/// Each month is played from the save of the month before.
static bool PlayThroughSaves(Date lastDay)
{
    while (DateManager::gameDate < lastDay)
    {
        if (!UnattendedPlay::Until(std::min(DateManager::gameDate.AddMonths(1), lastDay)))
            return false;
        const Date saved = DateManager::gameDate;
        DataManager::Instance()->SaveGame();
        UnattendedPlay::LoadGame();
        if (DateManager::gameDate != saved)
            throw std::runtime_error("The save of " + Utils::ToDateString(saved, "d MMMM yyyy") + " did not come back");

        std::uintmax_t bytes = 0;
        for (const Files::Path& part : Files::List(DataManager::Instance()->GlobalFilePath))
            bytes += std::filesystem::file_size(part);
        fmt::print("Saved and loaded: {} kB, with {} MB of memory\n", bytes / 1000, MemoryMB());
    }
    return true;
}

bool PlaySeasons(int count, std::uint64_t seed, const std::string& file, std::optional<UserRole> role,
                 bool reloadsMonthly)
{
    const engine::ScratchFolder scratch;
    const std::int64_t errorsBefore = engine::Log::ErrorCount();
    UnattendedPlay::StartNewGame();
    SeasonReport report(seed, errorsBefore);
    if (role)
        UnattendedPlay::TakeJob(*role);

    Date seasonStart = DateManager::gameDate;
    const auto onDay = DateManager::DateChanged.Subscribe([] {
        if (DateManager::gameDate.Day() == 1)
            fmt::print("{}\n", Utils::ToDateString(DateManager::gameDate, "MMMM yyyy"));
    });
    const auto onSeasonFinished = GameController::SeasonFinished.Subscribe([&] {
        report.AddSeason(seasonStart.Year(), DateManager::gameDate - seasonStart);
        if (file.empty())
            report.ForgetSeasons();
        seasonStart = DateManager::gameDate;
        if (const League* league = UsersLeague())
            ShowTable(*league);
    });
    const Date lastDay(seasonStart.Year() + count, 6, 8);
    const bool reachedLastDay = reloadsMonthly ? PlayThroughSaves(lastDay) : UnattendedPlay::Until(lastDay);
    const bool isComplete =
        (reachedLastDay || GameController::HasCareerEnded()) && std::cmp_equal(report.SeasonCount(), count);

    if (!file.empty())
        Files::Replace(file, report.ToText());
    if (!isComplete)
        fmt::print("{} of {} seasons played: {}.\n", report.SeasonCount(), count, UnattendedPlay::WhereItStands());
    if (report.ErrorCount() > 0)
        fmt::print("Errors in the log: {}.\n", report.ErrorCount());
    return isComplete && report.ErrorCount() == 0;
}
