#pragma once

#include "goals/reward_type.h"
#include "world/records/competition_id.h"

#include <string>

/// Rewards that wait to be shown.
class RewardsList
{
public:
    static void NewReward(RewardType rewardType, int delay = 0);
    static void NewReward(RewardType rewardType, int arg1, const std::string& stringArg, int delay = 0);
    static void NewReward(RewardType rewardType, int arg1, CompetitionID competition, int delay = 0);
    static void HardReset();
};

class EndSeasonUserRewards
{
public:
    static inline bool endSeasonRewardsPending = false;
};
