#include "screens/goals/challenges/targets_display_panel.h"

#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "engine/ui/rect.h"
#include "goals/store/exchange.h"
#include "goals/weekly_targets_controller.h"
#include "presentation/sound/sound_manager.h"
#include "screens/goals/challenges/targets_reward_pop_up.h"
#include "show/goals.h"
#include "ui/kit/pages/toast.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
struct ChallengePrize
{
    const char *picture, *term;
};
// By AchievementRewardType.
constexpr ChallengePrize kChallengePrizes[] = {
    {"rewards/coins", "RewardCoinsPaid"},
    {"rewards/points", "RewardPointsPaid"},
    {"rewards/gift", "ChallengeMystery"},
};

engine::Routine Pulse(engine::Rect& picture)
{
    constexpr float kSeconds = 0.2f;
    for (float scale = 0; scale < 1;)
    {
        scale = std::min(scale + static_cast<float>(engine::Time::FrameSeconds()) / kSeconds, 1.0f);
        picture.SetScale(scale);
        co_await engine::NextFrame();
    }
}
}

void TargetsDisplayPanel::Created()
{
    for (engine::Event<>* change :
         {&WeeklyTargetsController::TargetsUpdated, &WeeklyTargetsController::TargetCompleted})
        _listening += change->Subscribe([this] {
            if (IsShown())
                SetupTargets();
        });
}

void TargetsDisplayPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    SetupTargets();
    User().weeklyTargets.highlightNewChallenges = false;
}

void TargetsDisplayPanel::SetupTargets()
{
    const WeeklyTargetsController& challenges = User().weeklyTargets;
    const View screen = *this;
    screen["challenges"].Show(challenges.AreChallengesAvailable());
    screen["hint"].Show(challenges.AreChallengesAvailable());
    screen["notYet"].Show(!challenges.AreChallengesAvailable());

    const bool countsLeagueOnly = challenges.primaryTarget.targetType == PrimaryTargetType::EarnPoints;
    screen["span"].Term(countsLeagueOnly ? "ChallengeSixLeagueMatches" : "ChallengeSixMatches");
    screen["matchesLeft"].Term("GamesRemain", challenges.GetPrimaryTargetMatchesRemaining());
    SetupTarget(screen["primary"], WeeklyTargetsController::kPrimary);
    screen["weekly"].Repeat(WeeklyTargetsController::weeklyTargetSlots,
                            [this](View entry, int slot) { SetupTarget(entry, slot); });
    UpdateTimeRemainingText();
}

void TargetsDisplayPanel::SetupTarget(View entry, int targetIdx)
{
    const CurrentTarget& challenge = User().weeklyTargets.Challenge(targetIdx);
    entry.Show(challenge.rewardType != AchievementRewardType::None);
    if (!entry.IsShown())
        return;

    const ChallengeProgress progress = User().weeklyTargets.Progress(targetIdx);
    entry.Text(progress.description);
    entry["progress"].Text(progress.progress1Str);
    entry["bar"].Value(std::min(progress.fraction, 1.0f), 1);
    entry["detail"].Text(progress.progress2Str);

    const ChallengePrize& prize = kChallengePrizes[static_cast<int>(challenge.rewardType)];
    const bool isOnePoint = challenge.rewardType == AchievementRewardType::DirectorsPoints && challenge.reward == 1;
    entry["picture"].Image(prize.picture);
    entry["reward"].Term(isOnePoint ? "RewardPointPaid" : prize.term, challenge.reward);
    entry["claimed"].Show(challenge.awarded);
    entry["claim"].Show(challenge.IsWaitingToBeClaimed()).OnClick([=, this] { OnClaim(entry, targetIdx); });
}

void TargetsDisplayPanel::UpdateTimeRemainingText()
{
    const std::int64_t minutes = User().weeklyTargets.SecondsLeft() / 60;
    if (std::exchange(_minutesShown, minutes) == minutes)
        return;
    const View timeLeft = View(*this)["timeLeft"];
    minutes > 0 ? timeLeft.Term("Refreshes", minutes / (24 * 60), minutes / 60 % 24, minutes % 60)
                : timeLeft.Text("00.00:00:00");
}

/// It is paid at the touch; what follows only shows it.
void TargetsDisplayPanel::OnClaim(View entry, int targetIdx)
{
    const CurrentTarget& challenge = User().weeklyTargets.Challenge(targetIdx);
    const AchievementRewardType type = challenge.rewardType;
    const int fitting = Exchange::CoinsThatFit(challenge.reward);
    const std::optional<MysteryReward> mystery = User().weeklyTargets.Claim(targetIdx);
    if (!mystery)
        return;
    SetupTargets();
    if (type != AchievementRewardType::XP)
    {
        SoundManager::Get().PlaySoundEffect(type == AchievementRewardType::Coins ? SFX::rewardGiven
                                                                                 : SFX::itemacquired);
        StartRoutine(Pulse(entry["picture"].As<engine::Rect>()));
        if (type == AchievementRewardType::Coins && fitting < challenge.reward)
            Toast::Show(Utils::StringFormat(engine::Terms::Get("RewardOverLimit"), fitting));
    }
    else if (mystery->type == MysteryRewardType::None)
        Toast::Show(engine::Terms::Get("MysteryNothing"));
    else
        PanelManager::Get<TargetsRewardPopUp>()->ShowReward(*mystery);
}
