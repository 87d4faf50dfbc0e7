#include "goals/rewards/daily_rewards.h"

#include "engine/core/random.h"
#include "goals/rewards_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/career_file.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
void BoostClub(Club& club, DailyRewardType type, float amount)
{
    switch (type)
    {
    case DailyRewardType::StaffMoraleBoost:
        return club._staffController->BoostStaffMoraleByAmount(amount);
    case DailyRewardType::SquadMoraleBoost:
        return club._squadController->BoostSquadMoraleByAmount(amount);
    case DailyRewardType::SquadConditionBoost:
        return club._squadController->BoostSquadFitnessByAmount(amount);
    case DailyRewardType::BoardConfidenceInYouBoost:
        return MoraleManager::UpdateBoardConfidenceInYou(amount);
    default:
        return MoraleManager::UpdateFansConfidenceInYou(amount);
    }
}

void GiveGift(DailyReward gift)
{
    if (gift.type == DailyRewardType::Coins)
        User().AddCoins(gift.value);
    else if (gift.type == DailyRewardType::XPBoost)
        User().AddXP(gift.value);
    else if (MyClub())
        BoostClub(*MyClub(), gift.type, static_cast<float>(gift.value));
}
}

bool& DailyRewards::rewardPending = OfCareer("dailyGifts", false);
std::uint8_t& DailyRewards::rewardsGiven = OfCareer<std::uint8_t>("dailyGiftsGiven");
std::vector<DailyRewardType>& DailyRewards::availableRewards =
    OfCareer<std::vector<DailyRewardType>>("dailyGiftsToCome");

void DailyRewards::SetAwardsPending()
{
    using enum DailyRewardType;
    rewardPending = true;
    rewardsGiven = 0;
    availableRewards = {StaffMoraleBoost,          SquadMoraleBoost,        SquadConditionBoost,
                        BoardConfidenceInYouBoost, FanConfidenceInYouBoost, XPBoost};
}

int DailyRewards::GiftsLeft()
{
    const int gifts = std::clamp(User().GetAgent(), 1, static_cast<int>(DailyRewardType::Max));
    return rewardPending ? std::max(gifts - rewardsGiven, 1) : 0;
}

std::optional<DailyReward> DailyRewards::GiveNext()
{
    if (!rewardPending)
        return {};
    DailyReward gift;
    if (rewardsGiven == 0 || availableRewards.empty())
        gift.value = Reward::GetRewardAmount(RewardType::Daily);
    else
    {
        gift.type = engine::Random::AnyOf(availableRewards);
        gift.value =
            gift.type == DailyRewardType::XPBoost ? engine::Random::Between(5, 25) : engine::Random::Between(2, 4);
        std::erase(availableRewards, gift.type);
    }
    rewardPending = GiftsLeft() > 1;
    ++rewardsGiven;
    GiveGift(gift);
    return gift;
}
