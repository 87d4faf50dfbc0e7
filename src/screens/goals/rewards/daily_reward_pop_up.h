#pragma once

#include "goals/rewards/daily_rewards.h"
#include "screens/goals/rewards/reward_screen.h"

/// The day's gifts, wrapped, and opened one by one.
class DailyRewardPopUp : public RewardScreen
{
    void Present() override;
    void OnClaimReward() override;
    void PayWhatIsLeft() override;
    void ActivePanelUpdate() override;
    void Unwrap(DailyReward gift);

    bool _isWrapped = true;
    float timeInState = 0;
};
