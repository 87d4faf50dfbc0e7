/*
 * Plain data for a user's time at a club: totals that grow, and bests kept beside the season,
 * opponent or person they belong to. A newly constructed record is not ready for use, because it
 * has no start date and many of its ids are 0; Reset puts that right, and Started calls it when
 * needed.
 */
#pragma once

#include "world/records/record.h"

/// One spell at one club: results, honours, records.
struct ClubRecord
{
    int _played = 0;
    int _won = 0;
    int _drawn = 0;
    int _lost = 0;
    // Goals count from all games passed to AddResult, not just those in the league.
    int _goalsFor = 0;
    int _goalsAgainst = 0;
    int _leaguePlayed = 0;
    int _points = 0;
    // -1 stands for no club.
    int _clubID = -1;
    // The game date as text. Started takes a record as blank when this is empty and no game has
    // been played.
    std::string _startDate;
    std::string _endDate;
    int leagueTitles = 0;
    int cupWins = 0;
    int promotions = 0;
    int relegations = 0;
    // Sums of many fees, kept in 64 bits because an int could overflow.
    std::int64_t transfersInValue = 0;
    std::int64_t transfersOutValue = 0;
    int highestAttendanceAmount = 0;
    // Reset turns this 0, and those of the other seasons, opponents and avatars, into -1.
    int highestAttendanceSeason = 0;
    int highestAttendanceOpponent = 0;
    int recordWinOpponent = 0;
    int recordWinHomeScore = 0;
    int recordWinAwayScore = 0;
    int recordWinSeason = 0;
    int recordLossOpponent = 0;
    int recordLossHomeScore = 0;
    int recordLossAwayScore = 0;
    int recordLossSeason = 0;
    int leadingScorerAvatar = 0;
    std::string leadingScorerName;
    int leadingScorerGoals = 0;
    int leadingScorerSeason = 0;
    int mostGoalsScoredAmount = 0;
    int mostGoalsScoredSeason = 0;
    int leastGoalsConcededAmount = 0;
    int leastGoalsConcededSeason = -1;
    int mostPlayedGamesAvatar = 0;
    std::string mostPlayedGamesName;
    int mostPlayedGamesAmount = 0;
    int longestManagerAvatar = 0;
    std::string longestManagerName;
    int longestManagerGames = 0;
    int recordSigningAvatar = 0;
    std::string recordSigningName;
    int recordSigningFee = 0;
    int recordSaleAvatar = 0;
    std::string recordSaleName;
    int recordSaleFee = 0;
    int longestwinningStreak = 0;
    int longestwinningStreakSeason = 0;
    int longestUnbeatenStreak = 0;
    int longestUnbeatenStreakSeason = 0;
    int mostSuccessfulManagerAvatar = 0;
    std::string mostSuccessfulManagerName;
    float mostSuccessfulManagerPtsPerGame = 0;

    // Defined in the .cpp file, so the versions for the archives must be instantiated there.
    template <class Archive>
    void Fields(Archive& io);
    void Reset();
    /// Dated from today, if nothing has been entered in it yet.
    static ClubRecord& Started(std::optional<ClubRecord>& record);
    /// `result` is 1 for a win, 0 for a draw, anything else for a defeat.
    void AddResult(int result, bool leagueGame, int goalsFor, int goalsAgainst);
    // Adds totals only; no best is compared or taken over.
    void AddToRecord(const ClubRecord& oldRecord);
};
