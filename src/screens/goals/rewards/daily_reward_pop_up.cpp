/*
 * Hands out the day's gifts with a single button that opens, wraps the next or closes.
 * OnClaimReward picks the step from _isWrapped and from whether DailyRewards still has something
 * pending. A gift is given at the moment it is opened, and PayWhatIsLeft gives the rest when the
 * screen is closed early.
 */
#include "screens/goals/rewards/daily_reward_pop_up.h"

#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "engine/ui/rect.h"
#include "presentation/people/avatar.h"
#include "presentation/sound/sound_manager.h"
#include "screens/goals/rewards/prize.h"
#include "squad/squad_controller.h"
#include "ui/kit/motion/hud_reward.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <cmath>

namespace
{
// By DailyRewardType.
constexpr const char* kGiftNames[] = {
    "Coins",          "DailyStaffMorale", "DailySquadMorale", "DailySquadCondition", "Board Confidence",
    "Fan Confidence", "RewardExperience"};

void ShowWhoGains(Avatar& face, const Club& club, DailyRewardType gift)
{
    if (gift == DailyRewardType::StaffMoraleBoost)
        face.SetFromStaff(
            club.GetStaffMember(IsFootballRole(User().userRole) ? StaffType::AssistantManager1 : StaffType::Manager));
    else if (gift == DailyRewardType::BoardConfidenceInYouBoost)
        face.SetFromBoard(&club);
    else if (gift == DailyRewardType::FanConfidenceInYouBoost)
        face.SetFromFans(&club);
    else
        face.SetFromPlayer(club._squadController->GetCaptain());
}
}

void DailyRewardPopUp::Present()
{
    // Present runs again before each further gift, so the wrapping, the rattle's clock and the
    // prize are all reset here.
    _isWrapped = true;
    timeInState = 0;
    const View screen = *this;
    const int left = DailyRewards::GiftsLeft();
    Prize(screen["prize"])
        .Picture("rewards/gift")
        .Words(Utils::StringFormat(engine::Terms::Get(left == 1 ? "DailyOneGift" : "DailyGifts"), left));
    screen["claim"].Term("DailyOpen");
}

void DailyRewardPopUp::OnClaimReward()
{
    if (!DailyRewards::IsRewardPending())
    {
        SoundManager::Get().PlaySoundEffect(SFX::uiPlaymatch);
        Dismiss();
    }
    else if (_isWrapped)
        Unwrap(*DailyRewards::GiveNext());
    else
        Present();
}

void DailyRewardPopUp::Unwrap(DailyReward gift)
{
    _isWrapped = false;
    SoundManager::Get().PlaySoundEffect(SFX::startgame);
    const View screen = *this;
    // The opened gift was taken by GiveNext before this call, so pending here speaks of the ones
    // after it.
    screen["claim"].Term(DailyRewards::IsRewardPending() ? "DailyNext" : "RewardContinue");
    Prize prize(screen["prize"]);
    prize.Caption(engine::Terms::Get(kGiftNames[static_cast<int>(gift.type)]));
    if (gift.type == DailyRewardType::Coins)
        HUDRewardSpawner::StartSpawning("coins");
    // Coins and experience need no club. The other gifts do, and without one a farewell is shown
    // in place of the amount.
    if (gift.type == DailyRewardType::Coins || gift.type == DailyRewardType::XPBoost)
        prize.Amount(gift.value).Picture(gift.type == DailyRewardType::Coins ? "rewards/coins" : "rewards/experience");
    else if (MyClub())
        ShowWhoGains(prize.Amount(gift.value).Face(), *MyClub(), gift.type);
    else
        prize.Picture("rewards/farewell").Words(engine::Terms::Get("DailyNeedsClub"));
}

void DailyRewardPopUp::PayWhatIsLeft()
{
    while (DailyRewards::IsRewardPending())
        DailyRewards::GiveNext();
}

/// A wrapped gift rattles.
void DailyRewardPopUp::ActivePanelUpdate()
{
    timeInState += static_cast<float>(engine::Time::FrameSeconds());
    // The remainder lies between -1 and 1, so squeeze goes from 0 to 1 and back five times a
    // second. At 0.05 seconds it is 0.5 and the scale 0.95, at 0.1 seconds it is 1 and the scale
    // 0.9. An opened gift stays at full size.
    const float squeeze = _isWrapped ? std::abs(std::remainder(10 * timeInState, 2.0f)) : 0;
    View(*this)["prize"]["picture"].As<engine::Rect>().SetScale(1 - 0.1f * squeeze);
}
