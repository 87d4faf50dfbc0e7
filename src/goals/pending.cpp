// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "goals/achievement_manager.h"
#include "goals/targets_controller.h"

[[gnu::weak]] void AchievementManager::UnlockAchievement(Achievement)
{
    PENDING("AchievementManager::UnlockAchievement");
}
[[gnu::weak]] std::string AchievementManager::GetAchievementWonString(Achievement)
{
    PENDING("AchievementManager::GetAchievementWonString");
    return {};
}
[[gnu::weak]] AchievementRewardType AchievementManager::GetAchievementRewardType(Achievement)
{
    PENDING("AchievementManager::GetAchievementRewardType");
    return AchievementRewardType::None;
}
[[gnu::weak]] float AchievementManager::GetAchievementRewardAmount(Achievement)
{
    PENDING("AchievementManager::GetAchievementRewardAmount");
    return {};
}
[[gnu::weak]] void AchievementManager::ClearAchievementPlayerPrefs()
{
    PENDING("AchievementManager::ClearAchievementPlayerPrefs");
}
[[gnu::weak]] void AchievementManager::StoreAchivementProgressInPlayerPrefs()
{
    PENDING("AchievementManager::StoreAchivementProgressInPlayerPrefs");
}
[[gnu::weak]] void AchievementManager::PostHighestPointsTotalToLeaderboard(int)
{
    PENDING("AchievementManager::PostHighestPointsTotalToLeaderboard");
}
[[gnu::weak]] void AchievementManager::PostPPGSeasonToLeaderboard(float)
{
    PENDING("AchievementManager::PostPPGSeasonToLeaderboard");
}
[[gnu::weak]] void AchievementManager::PostXPToLeaderboard(int) { PENDING("AchievementManager::PostXPToLeaderboard"); }
[[gnu::weak]] void AchievementManager::PostRatingToLeaderboard(int)
{
    PENDING("AchievementManager::PostRatingToLeaderboard");
}
[[gnu::weak]] void AchievementManager::PostReputationToLeaderboard(int)
{
    PENDING("AchievementManager::PostReputationToLeaderboard");
}
[[gnu::weak]] void AchievementManager::PostWinsToLeaderboard(int)
{
    PENDING("AchievementManager::PostWinsToLeaderboard");
}
[[gnu::weak]] void AchievementManager::PostWinRatioToLeaderboard(int)
{
    PENDING("AchievementManager::PostWinRatioToLeaderboard");
}
[[gnu::weak]] void AchievementManager::PostPPGCareerToLeaderboard(float)
{
    PENDING("AchievementManager::PostPPGCareerToLeaderboard");
}
[[gnu::weak]] void AchievementManager::PostTrophyWinsToLeaderboard(int)
{
    PENDING("AchievementManager::PostTrophyWinsToLeaderboard");
}

[[gnu::weak]] bool TargetsController::AreTargetsSet() const
{
    PENDING("TargetsController::AreTargetsSet");
    return {};
}
[[gnu::weak]] void TargetsController::SetupSeasonTargets() { PENDING("TargetsController::SetupSeasonTargets"); }
[[gnu::weak]] void TargetsController::OnSignPlayer(int) { PENDING("TargetsController::OnSignPlayer"); }
[[gnu::weak]] void TargetsController::OnLeaveJob() { PENDING("TargetsController::OnLeaveJob"); }

[[gnu::weak]] void TargetsController::OnStartFanbaseCampaign(FanbaseCampaignController::CampaignType)
{
    PENDING("TargetsController::OnStartFanbaseCampaign");
}
[[gnu::weak]] bool TargetsController::HasHitTarget(int, std::string&, std::string&, std::string&) const
{
    PENDING("TargetsController::HasHitTarget");
    return {};
}
[[gnu::weak]] bool TargetsController::GetTargetInfo(int, std::string&, std::string&, std::string&, bool&) const
{
    PENDING("TargetsController::GetTargetInfo");
    return {};
}
[[gnu::weak]] int TargetsController::GetTargetReward(int) const
{
    PENDING("TargetsController::GetTargetReward");
    return {};
}
[[gnu::weak]] bool TargetsController::HasHitDomesticCupTarget() const
{
    PENDING("TargetsController::HasHitDomesticCupTarget");
    return {};
}
[[gnu::weak]] bool TargetsController::HasHitInterantionalCupTarget(TargetType& internationTarget, int& targetSlot) const
{
    PENDING("TargetsController::HasHitInterantionalCupTarget");
    internationTarget = TargetType::None;
    targetSlot = -1;
    return {};
}
[[gnu::weak]] TargetsController::CupTarget TargetsController::GetDomesticCupTarget(const std::vector<Club*>&) const
{
    PENDING("TargetsController::GetDomesticCupTarget");
    return CupTarget::FirstRound;
}
[[gnu::weak]] TargetsController::CupTarget TargetsController::GetContinentalCupTarget(const std::vector<Club*>&,
                                                                                      CompetitionID) const
{
    PENDING("TargetsController::GetContinentalCupTarget");
    return CupTarget::FirstRound;
}
