#pragma once

#include <cstdint>
#include <optional>
#include <vector>

enum class DailyRewardType {
    Coins = 0,
    StaffMoraleBoost = 1,
    SquadMoraleBoost = 2,
    SquadConditionBoost = 3,
    BoardConfidenceInYouBoost = 4,
    FanConfidenceInYouBoost = 5,
    XPBoost = 6,
    Max = 7
};

struct DailyReward
{
    DailyRewardType type = DailyRewardType::Coins;
    int value = 0;
};

/// The gifts for coming back on a new day: coins, and a boost for each level of the user's agent above the first.
class DailyRewards
{
public:
    /// For the hub, when the server's date is a new one.
    static void SetAwardsPending();
    static bool IsRewardPending() { return rewardPending; }
    /// Draws and gives the next gift; none when he has had them all.
    static std::optional<DailyReward> GiveNext();
    static int GiftsLeft();

private:
    static bool& rewardPending; // until the last gift is given
    static std::uint8_t& rewardsGiven;
    static std::vector<DailyRewardType>& availableRewards;
};
