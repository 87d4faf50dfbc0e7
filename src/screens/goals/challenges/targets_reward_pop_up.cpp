#include "screens/goals/challenges/targets_reward_pop_up.h"

#include "calendar/diary/diary_manager.h"
#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "presentation/people/avatar.h"
#include "presentation/sound/sound_manager.h"
#include "screens/goals/rewards/prize.h"
#include "show/players.h"
#include "show/staff.h"
#include "squad/morale/user_morale_data.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
constexpr float ratingUpdateDelayInSeconds = 0.5f;

struct MysteryLook
{
    const char *name, *meaning;
    const char* picture = nullptr; // none where a face or the diary's picture stands
};
// By MysteryRewardType, as far as challenges draw them.
constexpr MysteryLook kMysteryLooks[] = {
    {"MysteryTreat", "MysteryTreatHint"},
    {"YouthPlayerDis", "MysteryYouthHint"},
    {"StaffUpgrade", "MysteryStaffHint"},
    {"DirectorsPoints", "MysteryWalletHint", "rewards/points"},
    {"Coins", "MysteryWalletHint", "rewards/coins"},
    {"MysteryFans", "MysteryFansHint", "purchases/fans"},
    {"MysteryCash", "MysteryCashHint", "rewards/cash"},
    {"MysteryBudget", "MysteryBudgetHint", "rewards/budget"},
    {"Board Confidence", "MysteryBoardHint"},
    {"Fan Confidence", "MysteryFanConfidenceHint"},
};
}

void TargetsRewardPopUp::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Player", [this] { Show::PlayerProfile(DataManager::Instance()->FindPlayer(_personID)); });
    layout.On("Staff", [this] { Show::StaffProfile(DataManager::Instance()->FindStaff(_personID)); });
}

void TargetsRewardPopUp::ShowReward(const MysteryReward& reward)
{
    const View screen = *this;
    const MysteryLook& look = kMysteryLooks[static_cast<int>(reward.type)];
    currentAvatarRating = targetAvatarRating = -1;
    const int cost = reward.type == MysteryRewardType::DiaryEvent
                         ? DiaryManager::GetActivityCostToClub(static_cast<DiaryEvent>(reward.value), 0)
                         : 0;
    screen["meaning"].Term(look.meaning, Utils::ToLongDateString(reward.day), Utils::GetFormattedCurrency(cost));
    _personID = reward.value;
    screen["player"].Show(reward.type == MysteryRewardType::YouthPlayerDiscovered);
    screen["staff"].Show(reward.type == MysteryRewardType::StaffUpgrade);
    Prize prize(screen["prize"]);
    prize.Caption(engine::Terms::Get(look.name));
    if (look.picture)
        prize.Picture(look.picture);

    switch (reward.type)
    {
    case MysteryRewardType::DiaryEvent:
        prize.Picture("diary/" + std::to_string(reward.value));
        prize.Words(DiaryManager::GetEventStr(static_cast<DiaryEvent>(reward.value)));
        break;
    case MysteryRewardType::YouthPlayerDiscovered:
        if (const Player* scholar = DataManager::Instance()->FindPlayer(reward.value))
            prize.Words(scholar->_playerName).Rating(scholar->GetRoundedOverallRating()).Face().SetFromPlayer(scholar);
        break;
    case MysteryRewardType::StaffUpgrade:
        if (const Staff* staff = DataManager::Instance()->FindStaff(reward.value))
        {
            prize.Words(staff->_name).Face().SetFromStaff(staff);
            CountUpTo(static_cast<float>(staff->GetRating()), MysteryReward::staffUpgradeIncrease);
        }
        break;
    case MysteryRewardType::CashInjection:
    case MysteryRewardType::BudgetBoost:
        prize.Words(Utils::GetFormattedCurrency(reward.value));
        break;
    case MysteryRewardType::BoardConfidenceBoost:
        prize.Amount(reward.value).Face().SetFromBoard(MyClub());
        CountUpTo(User().userMoraleData.boardConfidenceInYou, reward.value);
        break;
    case MysteryRewardType::FanConfidenceBoost:
        prize.Amount(reward.value).Face().SetFromFans(MyClub());
        CountUpTo(User().userMoraleData.fansConfidenceInYou, reward.value);
        break;
    default:
        prize.Amount(reward.value);
    }
    SoundManager::Get().PlaySoundEffect(SFX::rewardGiven);
    BringIn();
}

void TargetsRewardPopUp::CountUpTo(float rating, int gain)
{
    targetAvatarRating = engine::Truncate(rating);
    currentAvatarRating = targetAvatarRating - gain;
    avatarRatingTime = 0;
    View(*this)["prize"]["rating"].Show().Value(currentAvatarRating);
}

void TargetsRewardPopUp::ActivePanelUpdate()
{
    if (currentAvatarRating == targetAvatarRating)
        return;
    avatarRatingTime += static_cast<float>(engine::Time::FrameSeconds());
    if (avatarRatingTime < ratingUpdateDelayInSeconds)
        return;
    avatarRatingTime -= ratingUpdateDelayInSeconds;
    View(*this)["prize"]["rating"].Value(++currentAvatarRating);
    SoundManager::Get().PlaySoundEffect(SFX::buttonclick);
}
