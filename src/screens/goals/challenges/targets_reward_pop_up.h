#pragma once

#include "goals/challenges/mystery_reward.h"
#include "ui/panels/base_panel.h"

/// Reveals a mystery reward, which has been given already.
class TargetsRewardPopUp : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void ShowReward(const MysteryReward& reward);

protected:
    void ActivePanelUpdate() override;

private:
    void CountUpTo(float rating, int gain);

    int _personID = -1;
    int currentAvatarRating = -1, targetAvatarRating = -1;
    float avatarRatingTime = 0;
};
