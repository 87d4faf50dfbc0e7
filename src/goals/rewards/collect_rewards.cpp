#include "goals/rewards/collect_rewards.h"

#include "goals/rewards/daily_rewards.h"
#include "goals/rewards/season_rewards.h"
#include "goals/rewards_list.h"
#include "goals/weekly_targets_controller.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

void CollectRewards()
{
    SeasonRewards::Open();
    while (SeasonRewards::IsPending())
        SeasonRewards::PayNext();
    while (DailyRewards::IsRewardPending())
        DailyRewards::GiveNext();
    for (const int challenge : WeeklyTargetsController::kAllChallenges)
        User().weeklyTargets.Claim(challenge);
    while (RewardsList::Open())
        RewardsList::Claim();
}
