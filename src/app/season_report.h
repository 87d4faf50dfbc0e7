#pragma once

#include <chrono>
#include <cstdint>
#include <nlohmann/json.hpp>
#include <string>

/// What whole seasons without a window came to, as JSON. The same seed gives the same report, time and memory aside.
class SeasonReport
{
public:
    explicit SeasonReport(std::uint64_t seed);

    /// Notes the season that has just been played, before the next one clears its tables.
    void AddSeason(int year, int days);
    std::size_t SeasonCount() const { return _seasons.size(); }
    std::string ToText() const;

private:
    std::uint64_t _seed;
    std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
    nlohmann::ordered_json _seasons = nlohmann::ordered_json::array();
};

/// Plays seasons without a window and says how they went; `file` takes the report, and may be empty.
/// False when fewer seasons were played than asked for.
bool PlaySeasons(int count, std::uint64_t seed, const std::string& file);
