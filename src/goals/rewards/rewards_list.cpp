#include "goals/rewards_list.h"

#include "show/dialogues.h"
#include "show/goals.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/debug_manager.h"

#include <utility>

void RewardsList::NewReward(RewardType rewardType, int delay) { Add({.rewardtype = rewardType}, delay); }

void RewardsList::NewReward(RewardType rewardType, int arg1, const std::string& stringArg, int delay)
{
    Add({.rewardtype = rewardType, .extraRewardInfo = arg1, .extraRewardInfoString = stringArg}, delay);
}

void RewardsList::NewReward(RewardType rewardType, int arg1, CompetitionID competition, int delay)
{
    Add({.rewardtype = rewardType, .extraRewardInfo = arg1, ._compID = competition}, delay);
}

void RewardsList::Add(Reward reward, int delay)
{
    if (!DebugManager::CanReceiveMessages)
        return;
    if (reward.rewardtype == RewardType::MonthlyWage) // he may claim it under another contract
        reward.amount = Reward::GetRewardAmount(reward.rewardtype);
    rewards.insert(delay > 0 ? rewards.end() : rewards.begin(), std::move(reward));
    if (delay == -1)
        ShowNextReward();
}

void RewardsList::ShowNextReward()
{
    if (IsPendingReward() && !Show::IsCalendarActive())
        Show::NextReward();
}

const Reward* RewardsList::GetNextEntry()
{
    if (_opened)
        return &*_opened;
    return rewards.empty() ? nullptr : &rewards.front();
}

const Reward* RewardsList::Open()
{
    if (!_opened && !rewards.empty())
    {
        _opened = std::move(rewards.front());
        rewards.pop_front();
        if (_opened->amount == 0)
            _opened->amount = Reward::GetRewardAmount(_opened->rewardtype);
    }
    return GetNextEntry();
}

void RewardsList::Claim()
{
    const std::optional<Reward> reward = std::exchange(_opened, std::nullopt);
    if (!reward || reward->amount <= 0)
        return;
    const RewardItemType item = Reward::GetRewardType(reward->rewardtype);
    if (item == RewardItemType::Coins)
        User().AddCoins(reward->amount);
    else if (item == RewardItemType::Dp)
        User().AddDP(reward->amount);
    else if (item == RewardItemType::Xp)
        User().AddXP(reward->amount);
    if (reward->rewardtype == RewardType::SigningOnFee)
        User().signingOnBonus = 0;
}

std::vector<Reward> RewardsList::Unclaimed()
{
    std::vector<Reward> all(rewards.begin(), rewards.end());
    if (_opened)
        all.insert(all.begin(), *_opened);
    return all;
}

void RewardsList::RemoveEntriesOfType(RewardType rewardType)
{
    std::erase_if(rewards, [&](const Reward& reward) { return reward.rewardtype == rewardType; });
}
