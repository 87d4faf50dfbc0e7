#pragma once

#include "goals/reward_type.h"
#include "world/records/competition_id.h"

#include <string>

class Reward
{
public:
    enum class RewardItemType { Coins, Dp, Xp, Job, None };

    /// The most that a board pays a month for a client of this agent.
    static int GetMaxWage(int agent) { return agent >= 2 && agent <= 4 ? 4000 - 500 * agent : 1500; }
    static int GetMaxTarget(int agent) { return GetMaxWage(agent); }
};

/// Rewards that wait to be shown.
class RewardsList
{
public:
    static void NewReward(RewardType rewardType, int delay = 0);
    static void NewReward(RewardType rewardType, int arg1, const std::string& stringArg, int delay = 0);
    static void NewReward(RewardType rewardType, int arg1, CompetitionID competition, int delay = 0);
    static bool IsPendingReward();
    static void HardReset();
};

class EndSeasonUserRewards
{
public:
    static inline bool endSeasonRewardsPending = false;
};
