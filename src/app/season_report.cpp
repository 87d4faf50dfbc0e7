#include "app/season_report.h"

#include "competitions/competition_manager.h"
#include "engine/core/files.h"
#include "engine/core/pending.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"

#include <fmt/core.h>
#include <sys/resource.h>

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

ordered_json Describe(const CupData& cup)
{
    const Club* winner = cup.GetCupWinner();
    return {{"id", static_cast<int>(cup._compID)}, {"name", cup.Name()}, {"winner", winner ? winner->_clubName : ""}};
}

// The most that the game has needed since it was started.
long MemoryMB()
{
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_maxrss / 1024;
}

// Takes the loaded world from the first day of a season to the last. False when the world cannot do that.
bool PlaySeason()
{
    PENDING("a new world, and its seasons day by day without a window");
    return false;
}
}

SeasonReport::SeasonReport(std::uint64_t seed) : _seed(seed) {}

void SeasonReport::AddSeason(int year, int days)
{
    ordered_json leagues = ordered_json::array(), cups = ordered_json::array();
    for (const auto& league : CompetitionManager::Leagues)
        leagues.push_back(Describe(*league));
    for (const auto& cup : CompetitionManager::Cups)
        cups.push_back(Describe(*cup));
    PENDING("scores, shots and cards in the season report");

    const DataManager* data = DataManager::Instance();
    _seasons.push_back({{"year", year},
                        {"days", days},
                        {"leagues", std::move(leagues)},
                        {"cups", std::move(cups)},
                        {"players", data ? data->Players.size() : 0},
                        {"staff", data ? data->Staffs.size() : 0}});
}

std::string SeasonReport::ToText() const
{
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - _start;
    const ordered_json report = {{"seed", _seed},
                                 {"seconds", passed.count()},
                                 {"memoryMB", MemoryMB()},
                                 {"seasons", _seasons},
                                 {"pending", engine::PendingPlace::Counts()}};
    return report.dump(1) + "\n";
}

bool PlaySeasons(int count, std::uint64_t seed, const std::string& file)
{
    const SeasonReport report(seed);
    int played = 0;
    while (played < count && PlaySeason())
        ++played;
    if (!file.empty())
        engine::Files::Replace(file, report.ToText());
    if (played < count)
        fmt::print("{} of {} seasons played: the game cannot yet play a season on its own.\n", played, count);
    return played == count;
}
