/*
 * Shows the next reward of the queue as a payment, a change of job or an honour. Both screens take
 * it from RewardsList::Open in Present and close at once if there is none. The claim itself is
 * made by PayWhatIsLeft as the screen closes, so the button only starts an effect, if that, and
 * dismisses.
 */
#include "screens/goals/rewards/rewards_pop_up.h"

#include "competitions/competition_manager.h"
#include "engine/text/terms.h"
#include "finance/sponsorship_manager.h"
#include "goals/store/exchange.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/trophy_manager.h"
#include "presentation/sound/sound_manager.h"
#include "screens/goals/rewards/prize.h"
#include "ui/kit/motion/hud_reward.h"
#include "world/my_club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
using engine::Terms;

struct Currency
{
    // A null walletPart means that claiming starts no effect.
    const char *picture, *name, *walletPart;
};
// In the order of RewardItemType.
constexpr Currency kCurrencies[] = {
    {"rewards/coins", "Coins", "coins"},
    {"rewards/points", "DirectorsPoints", "points"},
    {"rewards/experience", "RewardExperience", nullptr},
};
}

void RewardsPopUp::Present()
{
    const Reward* reward = RewardsList::Open();
    if (!reward)
        return Dismiss();
    SoundManager::Get().PlaySoundEffect(SFX::rewardGiven);
    const bool isJob = reward->rewardtype == RewardType::JobChange;
    const View screen = *this;
    screen["reputation"].Show(isJob);
    screen["claim"].Term(reward->amount > 0 ? "RewardClaim" : "RewardContinue");
    if (isJob)
        PresentJobChange(*reward);
    else
        PresentPayment(*reward);
}

void RewardsPopUp::PresentPayment(const Reward& reward)
{
    const RewardItemType item = Reward::GetRewardType(reward.rewardtype);
    // The item is used as an index, so a new RewardItemType needs its row in kCurrencies, at the
    // same place.
    const Currency& currency = kCurrencies[static_cast<int>(item)];
    const View screen = *this;
    screen["popUp"]["title"].Text(Reward::GetRewardTitle(reward.rewardtype));
    screen["club"].Show(false);
    Prize prize(screen["prize"]);
    prize.Picture(currency.picture);
    if (reward.amount > 0)
        prize.Amount(reward.amount).Caption(Terms::Get(currency.name));
    else
        prize.Words(Terms::Get("Achieved"));

    // With an amount of 500 coins and room for 100, the note appears and names 100. The max keeps
    // a negative amount from being asked about.
    const int fitting = Exchange::CoinsThatFit(std::max(reward.amount, 0));
    screen["note"].Show(item == RewardItemType::Coins && fitting < reward.amount).Term("RewardOverLimit", fitting);
}

void RewardsPopUp::OnClaimReward()
{
    // This has to come before Dismiss, which leads to the claim; afterwards the reward may no
    // longer be in the list.
    if (const Reward* reward = RewardsList::Open(); reward && reward->amount > 0)
        if (const char* part = kCurrencies[static_cast<int>(Reward::GetRewardType(reward->rewardtype))].walletPart)
            HUDRewardSpawner::StartSpawning(part);
    Dismiss();
}

/// The reputation has changed already.
void RewardsPopUp::PresentJobChange(const Reward& reward)
{
    const std::string& club = reward.extraRewardInfoString;
    const int change = reward.extraRewardInfo;
    const View screen = *this;
    // An empty club name means that there is no new job, and only then does firedFromJob tell a
    // sacking from a resignation.
    screen["popUp"]["title"].Term(!club.empty() ? "Newjob" : User().firedFromJob ? "LostJob" : "QuitJob");
    screen["club"].Show(!club.empty()).As<ClubBadge>().SetBadge(MyClub());
    screen["note"].Show(false);
    Prize prize(screen["prize"]);
    if (club.empty())
        prize.Picture("rewards/farewell").Words(Terms::Get("RewardOutOfWork"));
    else
        prize.Words(club);

    SoundManager::Get().PlaySoundEffect(change < 0 ? SFX::RepReduction : SFX::EnergyBoost);
    // The starting point is worked out backwards: at 45 with a change of 3 the gauge moves from 42
    // to 45, and at 40 with a change of -5 it falls from 45 to 40.
    StartRoutine(SlideReputation(screen["reputation"], User().GetReputation(true) - change));
}

void BadgeAchievementRewardPopUp::Present()
{
    const Reward* reward = RewardsList::Open();
    if (!reward)
        return Dismiss();
    SoundManager::Get().PlaySoundEffect(SFX::levelcomplete);
    const View screen = *this, title = screen["popUp"]["title"];
    // The number is a level for badges and sponsors and an Achievement value for achievements; a
    // trophy goes by _compID instead.
    const int number = reward->extraRewardInfo;
    screen["trophy"].Show(reward->rewardtype == RewardType::Trophy);
    Prize prize(screen["prize"]);
    switch (reward->rewardtype)
    {
    case RewardType::Badge:
        title.Term("HonourBadge");
        prize.Picture("rewards/badge").Words(Staff::GetCoachingStringForLevel(number));
        break;
    case RewardType::Achievement:
        title.Term("HonourAchievement");
        prize.Picture("rewards/medal").Caption(reward->extraRewardInfoString);
        prize.Words(AchievementManager::GetAchievementWonString(static_cast<AchievementManager::Achievement>(number)));
        break;
    case RewardType::Trophy:
        title.Term("HonourTrophy");
        screen["trophy"].As<TrophyManager>().SetCompetition(reward->_compID);
        prize.Words(CompetitionManager::GetCompetitionName(reward->_compID)).Caption(Terms::Get("HonourTrophyHint"));
        break;
    // Whatever isn't named above is shown as a sponsor, so a new kind of honour needs its own
    // case.
    default:
        title.Term("HonourSponsor");
        prize.Picture("rewards/sponsor").Words(SponsorshipManager::GetSponsorStringforLevel(number));
        prize.Caption(Terms::Get("HonourSponsorHint"));
    }
}
