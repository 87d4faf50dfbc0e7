#pragma once

#include "seasons/report_section.h"
#include "world/user/user_role.h"

#include <chrono>
#include <cstdint>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>

/// What whole seasons without a window came to, as JSON. The same seed gives the same report, time and memory aside.
class SeasonReport
{
public:
    /// `errorsBefore` of the log's errors are older than this game.
    SeasonReport(std::uint64_t seed, std::int64_t errorsBefore);

    /// Notes the season that has just been played, before the next one clears its tables.
    void AddSeason(int year, int days);
    /// Keeps only their number: forty seasons of tables would look like a game that grows.
    void ForgetSeasons();
    std::size_t SeasonCount() const { return _seasons.size(); }
    std::int64_t ErrorCount() const;
    std::string ToText() const;

private:
    std::uint64_t _seed;
    std::int64_t _errorsBefore;
    nlohmann::ordered_json _world; // as the first season found it
    std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
    std::vector<std::unique_ptr<ReportSection>> _sections;
    nlohmann::ordered_json _seasons = nlohmann::ordered_json::array();
};

/// Plays seasons of a new game without a window and says how they went; `file` takes the report, and may be empty.
/// Without a role the user has no club. False after any error, and when fewer seasons were played than asked.
bool PlaySeasons(int count, std::uint64_t seed, const std::string& file, std::optional<UserRole> role,
                 bool reloadsMonthly = false);
