#include "goals/weekly_targets_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <algorithm>

bool WeeklyTargetsController::AreChallengesAvailable() const
{
    const auto isSet = [](const WeeklyTarget& challenge) { return challenge.targetType != WeeklyTargetType::Max; };
    return DateManager::gameDate >= kFirstDay &&
           (primaryTarget.targetType != PrimaryTargetType::Max || std::ranges::any_of(weeklyTargets, isSet));
}

bool WeeklyTargetsController::AreRewardsWaitingToBeClaimed() const
{
    return primaryTarget.IsWaitingToBeClaimed() ||
           std::ranges::any_of(weeklyTargets, &CurrentTarget::IsWaitingToBeClaimed);
}

std::int64_t WeeklyTargetsController::SecondsLeft() const
{
    constexpr std::int64_t kSecondsADay = 24 * 60 * 60;
    const engine::DateTime now = deviceClock();
    return std::max<std::int64_t>((targetsExpiryDate - now.date) * kSecondsADay - now.secondOfDay, 0);
}

const CurrentTarget& WeeklyTargetsController::Challenge(int challengeIdx) const
{
    if (challengeIdx == kPrimary)
        return primaryTarget;
    return weeklyTargets.at(challengeIdx);
}

ChallengeProgress WeeklyTargetsController::Progress(int challengeIdx) const
{
    return challengeIdx == kPrimary ? primaryTarget.Progress() : weeklyTargets.at(challengeIdx).Progress();
}

std::optional<MysteryReward> WeeklyTargetsController::Claim(int challengeIdx)
{
    CurrentTarget& challenge =
        challengeIdx == kPrimary ? static_cast<CurrentTarget&>(primaryTarget) : weeklyTargets.at(challengeIdx);
    if (!challenge.IsWaitingToBeClaimed())
        return {};
    challenge.awarded = true;
    if (challenge.rewardType == AchievementRewardType::XP)
        return MysteryReward::Give();
    if (challenge.rewardType == AchievementRewardType::Coins)
        User().AddCoins(challenge.reward);
    else if (challenge.rewardType == AchievementRewardType::DirectorsPoints)
        User().AddDP(challenge.reward);
    return MysteryReward();
}
