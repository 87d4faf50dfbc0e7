#pragma once

#include "world/records/record.h"

/// A club's all-time records.
struct ClubHistoryStats
{
    std::uint8_t _topScorerInASeasonGoals = 0; // most goals scored by one player in one season for the club
    std::string _topScorerInASeasonName;       // that player's name
    int _recordTransferInFee = 0;              // highest fee the club paid, whole currency units
    std::string _recordTransferInName;         // the player bought for it
    int _recordTransferOutFee = 0;             // highest fee the club received
    std::string _recordTransferOutName;        // the player sold for it
    std::uint8_t _leaguesWon = 0;
    std::uint8_t _cupsWon = 0;
    int _highestAttendance = 0;                  // highest attendance ever at the club's ground
    std::int16_t _highestAttendanceOpponent = 0; // identifier of the visiting club of that match

    template <class Archive>
    void Fields(Archive& io);
    void Reset() { *this = {}; }
};
