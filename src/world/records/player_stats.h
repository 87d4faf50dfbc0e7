#pragma once

#include "world/records/record.h"

enum class PlayingPosition;

/// This season. For a goalkeeper _fouls counts clean sheets.
struct PlayerSeasonStats
{
    std::uint8_t _matchesPlayed = 0;
    std::uint16_t _assists = 0;
    std::uint16_t _successfulPasses = 0;
    std::uint16_t _failedPasses = 0;
    std::uint16_t _shots = 0;
    std::uint16_t _leagueGoals = 0;
    std::uint16_t _nlGoals = 0;
    std::uint16_t _yellowCards = 0;
    std::uint8_t _redCards = 0;
    std::uint8_t _matchesAvailableForSelection = 0;
    std::uint8_t _subbedOn = 0;
    std::uint16_t _fouls = 0;
    std::uint8_t _starPlayer = 0;

    template <class Archive>
    void Fields(Archive& io);
};

/// Last season. For a goalkeeper _goals counts clean sheets.
struct PlayerSeasonStatsHistorical
{
    std::uint8_t _matchesPlayed = 0;
    std::uint16_t _assists = 0;
    std::uint16_t _goals = 0;
    std::uint8_t _redCards = 0;
    std::uint8_t _subbedOn = 0;
    std::uint8_t _starPlayer = 0;

    template <class Archive>
    void Fields(Archive& io);
    void InitialiseFromSeasonStats(const PlayerSeasonStats& seasonStats, PlayingPosition position);
    void Reset() { *this = {}; }
};

struct PlayerCareerStats
{
    std::uint16_t _matchesPlayed = 0;
    std::uint16_t _assists = 0;
    std::uint16_t _goals = 0;
    std::uint8_t _redCards = 0;
    std::uint8_t _starPlayer = 0;

    template <class Archive>
    void Fields(Archive& io);
    void Reset() { *this = {}; }
};

/// His last match; never saved.
struct PlayerMatchStats
{
    std::uint16_t _shots = 0;
    std::uint16_t _assists = 0;
    std::uint16_t _successfulPasses = 0;
    std::uint16_t _failedPasses = 0;
    bool _tookPenalty = false;
    std::uint8_t _goals = 0;
    std::uint8_t _yellowCards = 0;
    std::uint8_t _redCards = 0;
    std::int16_t _endTime = -1; // match second he left the pitch, -1 when he played to the end
    std::uint16_t _fouls = 0;
};
