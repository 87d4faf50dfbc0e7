#include "goals/rewards/unclaimed_rewards.h"

#include "engine/core/enum_names.h"
#include "engine/core/json.h"
#include "goals/rewards/season_rewards.h"
#include "goals/rewards_list.h"
#include "world/persistence/data_manager.h"

namespace
{
struct Unclaimed
{
    static constexpr const char* kJsonType = "UnclaimedRewards";
    std::vector<Reward> rewards;
    std::vector<SeasonRewardLine> seasonLines;
    int seasonLinesPaid = 0;
    bool endOfSeason = false;

    /// What would lead the screens astray, or make him rich: what is really paid is far smaller.
    bool IsPossible() const
    {
        constexpr float kMost = 1'000'000;
        return std::ranges::all_of(rewards,
                                   [](const Reward& reward) {
                                       return engine::IsMember(reward.rewardtype) && engine::IsMember(reward._compID) &&
                                              std::abs(reward.amount) <= kMost;
                                   }) &&
               std::ranges::all_of(seasonLines, [](const SeasonRewardLine& line) {
                   return engine::IsMember(line.pays) && std::abs(line.amount) <= kMost;
               });
    }

    template <class Archive>
    void JsonFields(Archive& io)
    {
        io("rewards", rewards);
        io("seasonLines", seasonLines);
        io("seasonLinesPaid", seasonLinesPaid);
        io("endOfSeason", endOfSeason);
    }
};
}

bool UnclaimedRewards::Save()
{
    const Unclaimed unclaimed{RewardsList::Unclaimed(), SeasonRewards::lines, static_cast<int>(SeasonRewards::paid),
                              SeasonRewards::endSeasonRewardsPending};
    return DataManager::Instance()->WriteDataFile(kFileName, engine::ToJson(unclaimed));
}

void UnclaimedRewards::Load()
{
    DataManager* data = DataManager::Instance();
    if (!engine::Files::Exists(data->GlobalFilePath + kFileName))
        return;
    Unclaimed unclaimed;
    engine::FromJson(data->ReadTextFile(kFileName), unclaimed);
    if (!unclaimed.IsPossible())
        throw std::runtime_error(fmt::format("{} holds an impossible reward", kFileName));
    RewardsList::rewards.assign(unclaimed.rewards.begin(), unclaimed.rewards.end());
    SeasonRewards::lines = unclaimed.seasonLines;
    SeasonRewards::paid = static_cast<std::size_t>(std::max(unclaimed.seasonLinesPaid, 0));
    SeasonRewards::endSeasonRewardsPending = unclaimed.endOfSeason;
}
