#pragma once

#include "engine/core/date.h"
#include "engine/device/share_sheet.h"
#include "engine/scene/node.h"

/// Shares what is on the screen: as it is, or as a post about the game, which pays once a month.
class SocialManager : public engine::Component
{
public:
    static constexpr int TweetGameReward = 500;
    static constexpr int kDaysBetweenRewards = 31;

    /// Made when it is first asked for; it lives through all scenes.
    static SocialManager& Get();

    /// Both take the picture when the frame is over, and do nothing while another share is open.
    void ShareScreenshot() { Share(false); }
    void Tweet() { Share(true); }

    /// 0 when a post would be paid today.
    static int DaysUntilReward(engine::Date today = engine::Date::Today());
    /// The coins that it has paid: none unless the post was really shared.
    static int GiveShareReward(engine::ShareSheet::Result result, engine::Date today = engine::Date::Today());

private:
    void Share(bool isPost);
    engine::Routine TakeAndShare(bool isPost);

    bool SharePending = false;
};
