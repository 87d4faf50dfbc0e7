#pragma once

#include "goals/rewards_list.h"
#include "screens/goals/rewards/reward_screen.h"

/// The next reward of the queue, where it pays something or is a change of job.
class RewardsPopUp : public RewardScreen
{
    void Present() override;
    void OnClaimReward() override;
    void PayWhatIsLeft() override { RewardsList::Claim(); }
    void PresentPayment(const Reward& reward);
    void PresentJobChange(const Reward& reward);
};

/// The next reward of the queue, where it is an honour.
class BadgeAchievementRewardPopUp : public RewardScreen
{
    void Present() override;
    void PayWhatIsLeft() override { RewardsList::Claim(); }
};
