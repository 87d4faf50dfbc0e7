#pragma once

#include "engine/core/date.h"

enum class MysteryRewardType {
    DiaryEvent = 0,
    YouthPlayerDiscovered = 1,
    StaffUpgrade = 2,
    CashBundles = 3,
    Coins = 4,
    FanbaseBoost = 5,
    CashInjection = 6,
    BudgetBoost = 7,
    BoardConfidenceBoost = 8,
    FanConfidenceBoost = 9,
    TreatmentTokens = 10,
    XP = 11,
    None = 12
};

/// A stroke of luck, of a kind that the user or his club could do with.
struct MysteryReward
{
    static constexpr int staffUpgradeIncrease = 2, confidenceIncrease = 5;

    MysteryRewardType type = MysteryRewardType::None;
    int value = 0;      // an amount, a person's id or a DiaryEvent
    engine::Date day{}; // of that event

    /// Draws one and gives it. Its type is None when nothing was needed.
    static MysteryReward Give();
};
