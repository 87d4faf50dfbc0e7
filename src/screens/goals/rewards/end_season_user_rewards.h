#pragma once

#include "goals/rewards/season_rewards.h"
#include "screens/goals/rewards/reward_screen.h"

/// The season's reckoning, line by line: first the coins, then the reputation. The game is saved afterwards.
class EndSeasonUserRewards : public RewardScreen
{
    void Present() override;
    void OnClaimReward() override;
    void PayWhatIsLeft() override;

    /// The page of the first line that isn't paid.
    engine::Routine ShowPage();
    /// The lines of the page up to, but not including, `end`.
    void ShowLines(std::size_t end);
    bool IsNextLineOnThisPage() const;

    EndSeasonUserRewardsType currentPanel{};
    bool canDismiss = false;
};
