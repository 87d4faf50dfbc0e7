#pragma once

#include "world/user/club_record.h"

#include <optional>
#include <string>
#include <vector>

/// The bests and worsts of the user's spells at his clubs.
struct CareerRecords
{
    enum class RecordType {
        HighestAttendance = 0,
        RecordWin = 1,
        RecordLoss = 2,
        LeadingScorer = 3,
        HighestGoalsScored = 4,
        LowestGoalsConceded = 5,
        HighestAppearances = 6,
        LongestServingManager = 7,
        RecordSigning = 8,
        RecordSale = 9,
        RecordWinningStreak = 10,
        RecordUnbeatenStreak = 11,
        MostSuccessfulManager = 12,
        Max = 13,
    };

    /// One record in words.
    struct Entry
    {
        std::string value;
        std::string extraInfo;       // whose it is, or when and against whom it was set
        std::optional<int> avatar{}; // of the person who holds it
    };

    /// Only a director or a chairman keeps records of his managers.
    static std::vector<RecordType> ShownTypes();
    static std::string TitleOf(RecordType type);
    /// None while the spell has no such record.
    static std::optional<Entry> Read(RecordType type, const ClubRecord* history);
    /// The spell that holds the career's record, of equals the oldest; none when there is no record yet.
    static const ClubRecord* GetHistoryRecord(RecordType recordType);
    /// The results, honours and fees of all spells together.
    static ClubRecord Totals();
};
