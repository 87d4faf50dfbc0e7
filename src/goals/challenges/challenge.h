#pragma once

#include "goals/reward_type.h"
#include "world/records/record.h"

enum class PrimaryTargetType { EarnPoints = 0, ScoreGoals = 1, GoStreak = 2, CleanSheets = 3, Max = 4 };

enum class WeeklyTargetType {
    Play50GamesConcedingLessThanGoals = 0,
    PlayMatches = 1,
    SpendCoins = 2,
    WinRate = 3,
    WinMatches = 4,
    ScoreGoals = 5,
    ManagerOfTheWeek = 6,
    ManagerOfTheMonth = 7,
    PlayersInTeamOfTheWeek = 8,
    PromoteYouthPlayer = 9,
    PositiveTeamTalk = 10,
    WinAfterBeingBehind = 11,
    WinningStreak = 12,
    ScoreMatchesStreak = 13,
    CleanSheetStreak = 14,
    UnbeatenStreak = 15,
    SignTransferFee = 16,
    HireAgent = 17,
    RetrainPlayer = 18,
    BoostPlayersAttribute = 19,
    WatchU23Match = 20,
    TransferWindowProfit = 21,
    StartFanbaseCampaign = 22,
    TrainStaffMember = 23,
    ScoreGoalsInAMatch = 24,
    Max = 25
};

/// A challenge that runs.
struct CurrentTarget
{
    float targetValue = 0;
    float progress1 = 0;
    float progress2 = 0; // of those over fifty matches: goals conceded, or wins
    bool completed = false;
    bool awarded = false;
    int reward = 0;
    AchievementRewardType rewardType = AchievementRewardType::None;

    template <class Archive>
    void Fields(Archive& io);
    bool IsWaitingToBeClaimed() const { return completed && !awarded; }
};

/// How the user has done in challenges of one kind.
struct TargetRecord
{
    int timesTargetSet = 0;
    int timesTargetReached = 0;
    float lastTargetValue = 0;
    std::int8_t completedInARow = 0;

    template <class Archive>
    void Fields(Archive& io);
    void TargetSet(float withTargetVal);
    void TargetCompleted();
    void TargetFailed() { completedInARow = 0; }
    bool GetLastTargetCompleted() const { return completedInARow > 0; }
};

/// A challenge in words, and how far it has come.
struct ChallengeProgress
{
    std::string description;
    float fraction = 0; // may lie above 1
    std::string progress1Str, progress2Str;
};

/// The challenge over the next six competitive matches. Its kinds: goals/challenges/challenge_kinds.cpp
struct PrimaryTarget : CurrentTarget
{
    PrimaryTargetType targetType = PrimaryTargetType::Max;

    /// Harder than the last of its kind after a success, easier after a failure.
    static PrimaryTarget After(const TargetRecord& record, PrimaryTargetType type);
    bool IsRunning() const { return targetType != PrimaryTargetType::Max && !completed; }
    std::string GetPrimaryTargetString() const;
    ChallengeProgress Progress() const;
};

/// One of the three challenges of the week.
struct WeeklyTarget : CurrentTarget
{
    static constexpr int longTargetMatches = 50;

    WeeklyTargetType targetType = WeeklyTargetType::Max;

    static WeeklyTarget After(const TargetRecord& record, WeeklyTargetType type);
    bool IsRunning() const { return targetType != WeeklyTargetType::Max && !completed; }
    std::string GetWeeklyTargetString() const;
    ChallengeProgress Progress() const;
};
