#pragma once

#include "world/user/user_role.h"

#include <chrono>
#include <cstdint>
#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>

class Fixture;

/// What whole seasons without a window came to, as JSON. The same seed gives the same report, time and memory aside.
class SeasonReport
{
public:
    explicit SeasonReport(std::uint64_t seed);

    void AddMatch(const Fixture& match, bool inFull);
    /// Notes the season that has just been played, before the next one clears its tables.
    void AddSeason(int year, int days);
    std::size_t SeasonCount() const { return _seasons.size(); }
    std::string ToText() const;

private:
    struct Matches
    {
        int played = 0, shots = 0, onTarget = 0, yellows = 0, reds = 0;
        std::map<std::string, int> scores; // without penalties
    };

    std::uint64_t _seed;
    nlohmann::ordered_json _world; // as the first season found it
    std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
    Matches _simulated, _instant; // of the running season
    nlohmann::ordered_json _seasons = nlohmann::ordered_json::array();
};

/// Plays seasons of a new game without a window and says how they went; `file` takes the report, and may be empty.
/// Without a role the user has no club. False when fewer seasons were played than asked for.
bool PlaySeasons(int count, std::uint64_t seed, const std::string& file, std::optional<UserRole> role);
