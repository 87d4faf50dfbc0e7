#pragma once

#include "goals/reward_type.h"
#include "world/of_career.h"
#include "world/records/competition_id.h"

#include <deque>
#include <optional>
#include <string>
#include <vector>

/// Something that the user has earned: goals/rewards/reward.cpp
class Reward
{
public:
    using RewardType = ::RewardType;
    using RewardItemType = ::RewardItemType;

    RewardType rewardtype = RewardType::None;
    int extraRewardInfo = 0;             // an achievement, a level of badge or facilities, or a change of reputation
    std::string extraRewardInfoString{}; // the club of a new job, or what an achievement has paid
    CompetitionID _compID{};             // of a trophy
    int amount = 0;                      // 0 until it is settled: a wage when it is earned, all else when it is opened

    static constexpr const char* kJsonType = "Reward";
    template <class Archive>
    void JsonFields(Archive& io)
    {
        io("rewardtype", rewardtype);
        io("extraRewardInfo", extraRewardInfo);
        io("extraRewardInfoString", extraRewardInfoString);
        io("compID", _compID);
        io("amount", amount);
    }

    /// Where it is a matter of luck, every call draws anew.
    static int GetRewardAmount(RewardType rewardType);
    static RewardItemType GetRewardType(RewardType rewardType);
    static std::string GetRewardTitle(RewardType rewardType);
    /// A badge, an achievement, a trophy or a new class of sponsor: it is shown, and pays nothing.
    static bool IsHonour(RewardType rewardType);
    /// What fans and board think of the user's accepting it.
    static void GetBrandDealEffects(RewardType rewardType, float& fanConfChange, float& boardConfChange);

    // What an agent of some level gets for his client.
    static void GetDailyBonusRange(int agent, int& min, int& max);
    /// The most that a board pays a month.
    static int GetMaxWage(int agent);
    static int GetMaxTarget(int agent) { return GetMaxWage(agent); }
};

/// Rewards that wait to be shown and claimed, one at a time. goals/rewards/rewards_list.cpp
class RewardsList
{
public:
    static inline auto& rewards = OfCareer<std::deque<Reward>>();

    /// A delay above 0 puts it last, any other first; -1 also shows it at once.
    static void NewReward(RewardType rewardType, int delay = 0);
    static void NewReward(RewardType rewardType, int arg1, const std::string& stringArg, int delay = 0);
    static void NewReward(RewardType rewardType, int arg1, CompetitionID competition, int delay = 0);
    static bool IsPendingReward() { return _opened || !rewards.empty(); }
    static void ShowNextReward();
    /// The one to be claimed next, or none.
    static const Reward* GetNextEntry();
    /// The same with its amount settled. It stays the next, at that amount, until it is claimed.
    static const Reward* Open();
    /// Pays the opened reward; a second claim finds none.
    static void Claim();
    /// The opened one first.
    static std::vector<Reward> Unclaimed();
    static void RemoveEntriesOfType(RewardType rewardType);

private:
    static void Add(Reward reward, int delay);

    static inline auto& _opened = OfCareer<std::optional<Reward>>();
};
