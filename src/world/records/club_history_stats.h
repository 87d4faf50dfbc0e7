#pragma once

#include "world/records/record.h"

/// A club's all-time records.
struct ClubHistoryStats
{
    std::uint8_t _topScorerInASeasonGoals = 0;
    std::string _topScorerInASeasonName;
    int _recordTransferInFee = 0;
    std::string _recordTransferInName;
    int _recordTransferOutFee = 0;
    std::string _recordTransferOutName;
    std::uint8_t _leaguesWon = 0;
    std::uint8_t _cupsWon = 0;
    int _highestAttendance = 0;
    std::int16_t _highestAttendanceOpponent = 0; // club id

    template <class Archive>
    void Fields(Archive& io);
    void Reset() { *this = {}; }
};
