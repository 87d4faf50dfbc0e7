#pragma once

#include "world/records/competition_id.h"
#include "world/records/football.h"
#include "world/records/record.h"

// The small records that the user keeps of his dealings. RUDUser holds lists of them.

struct TopScorerInfo
{
    int playerID = 0;
    int leagueGoals = 0;
    int totalGoals = 0;

    template <class Archive>
    void Fields(Archive& io);
};

struct MonthlyLeagueAwards
{
    CompetitionID competitionId{};
    int managerOfTheMonthID = 0;
    std::vector<TopScorerInfo> topScorerInfo;

    template <class Archive>
    void Fields(Archive& io);
};

/// A club's offer to borrow one of the user's players.
struct LoanOffer
{
    static constexpr int kDaysToAnswer = 3;

    int playerID = 0;
    int clubID = 0;
    int daysRemaining = 0;
    int expiryMonth = 0;
    int baseWage = 0;
    int increments = 0;
    int maxOffer = 0;
    LoanType loanType{};
    int buyNowFee = 0;

    template <class Archive>
    void Fields(Archive& io);
};

struct LoanedPlayerMatchStats
{
    int minutesPlayed = 0;
    int goals = 0;
    int assists = 0;
    bool startPlayer = false; // he was the star of the match
    float rating = 0;

    template <class Archive>
    void Fields(Archive& io);
};

/// How a player fares at the club that borrowed him, match by match.
struct LoanedPlayerData
{
    int playerID = 0;
    std::vector<LoanedPlayerMatchStats> matchStats;

    template <class Archive>
    void Fields(Archive& io);
};

struct PlayerRetrainingTimer
{
    enum class TrainingType { newPosition, attributeGK, attributeDef, attributeMid, attributeAtt, attributeFin };

    std::int16_t pID = 0;
    std::int16_t countdown = 0; // days left
    PlayingPosition newPos{};
    TrainingType trainingType{};

    template <class Archive>
    void Fields(Archive& io);
};

struct TrophiesWon
{
    CompetitionID competitionID{};
    std::int16_t year = 0;

    template <class Archive>
    void Fields(Archive& io);
};
