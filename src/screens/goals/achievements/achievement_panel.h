#pragma once

#include "goals/achievement_manager.h"
#include "ui/panels/base_panel.h"

class View;

/// The feats of the user's role, and the rewards that he can claim for them.
class AchievementPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    using BasePanel::Dismiss;
    void BringIn(bool calledByManager) override;
    void Dismiss(bool calledByManager) override;

private:
    using Achievement = AchievementManager::Achievement;

    void PopulateList();
    void SetAchievement(View row, Achievement achievement);
    void OnRewardClaimed(Achievement achievement);

    std::vector<Achievement> achievementEntries; // as they stood at the opening: a claim moves no row under the finger
    bool rewardClaimed = false;
};
