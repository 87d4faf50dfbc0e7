// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "goals/achievement_manager.h"
#include "goals/rewards_list.h"
#include "goals/store_manager.h"
#include "goals/targets_controller.h"
#include "goals/weekly_targets_controller.h"

[[gnu::weak]] void AchievementManager::UnlockAchievement(Achievement)
{
    PENDING("AchievementManager::UnlockAchievement");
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

[[gnu::weak]] void RewardsList::NewReward(RewardType, int) { PENDING("RewardsList::NewReward"); }
[[gnu::weak]] void RewardsList::NewReward(RewardType, int, const std::string&, int)
{
    PENDING("RewardsList::NewReward");
}
[[gnu::weak]] void RewardsList::NewReward(RewardType, int, CompetitionID, int) { PENDING("RewardsList::NewReward"); }
[[gnu::weak]] bool RewardsList::IsPendingReward()
{
    PENDING("RewardsList::IsPendingReward");
    return {};
}
[[gnu::weak]] void RewardsList::HardReset() { PENDING("RewardsList::HardReset"); }

[[gnu::weak]] int StoreManager::GetBasePrice(PurchaseID)
{
    PENDING("StoreManager::GetBasePrice");
    return {};
}
[[gnu::weak]] void StoreManager::DoLuxaryRetreat() { PENDING("StoreManager::DoLuxaryRetreat"); }
[[gnu::weak]] void StoreManager::DoMoraleCamp() { PENDING("StoreManager::DoMoraleCamp"); }
[[gnu::weak]] void StoreManager::DoRecoveryResort() { PENDING("StoreManager::DoRecoveryResort"); }
[[gnu::weak]] void StoreManager::DoManagerAwayTrip() { PENDING("StoreManager::DoManagerAwayTrip"); }
[[gnu::weak]] void StoreManager::DoTeamBuildingBreak() { PENDING("StoreManager::DoTeamBuildingBreak"); }
[[gnu::weak]] bool StoreManager::DoSquadRehab()
{
    PENDING("StoreManager::DoSquadRehab");
    return {};
}
[[gnu::weak]] void StoreManager::DoStaffBreak() { PENDING("StoreManager::DoStaffBreak"); }
[[gnu::weak]] void StoreManager::DoTeamNightOut() { PENDING("StoreManager::DoTeamNightOut"); }
[[gnu::weak]] void StoreManager::DoTrainingCamp() { PENDING("StoreManager::DoTrainingCamp"); }
[[gnu::weak]] void StoreManager::DoSpaDay() { PENDING("StoreManager::DoSpaDay"); }

[[gnu::weak]] int PurchaseCoinsPopUp::GetBadgeTrainingTimeInDays(int)
{
    PENDING("PurchaseCoinsPopUp::GetBadgeTrainingTimeInDays");
    return {};
}

[[gnu::weak]] bool TargetsController::AreTargetsSet() const
{
    PENDING("TargetsController::AreTargetsSet");
    return {};
}
[[gnu::weak]] void TargetsController::SetupSeasonTargets() { PENDING("TargetsController::SetupSeasonTargets"); }
[[gnu::weak]] void TargetsController::OnSignPlayer(int) { PENDING("TargetsController::OnSignPlayer"); }
[[gnu::weak]] void TargetsController::OnLeaveJob() { PENDING("TargetsController::OnLeaveJob"); }

[[gnu::weak]] void WeeklyTargetsController::AdvanceDay() { PENDING("WeeklyTargetsController::AdvanceDay"); }
[[gnu::weak]] void WeeklyTargetsController::OnTransferWindowOpen()
{
    PENDING("WeeklyTargetsController::OnTransferWindowOpen");
}
[[gnu::weak]] void WeeklyTargetsController::OnTransferWindowClosed()
{
    PENDING("WeeklyTargetsController::OnTransferWindowClosed");
}
[[gnu::weak]] void WeeklyTargetsController::OnManagerOfTheMonthAnnounced(Staff*)
{
    PENDING("WeeklyTargetsController::OnManagerOfTheMonthAnnounced");
}
[[gnu::weak]] void WeeklyTargetsController::OnTeamOfTheWeekAnnounced(const std::vector<Player*>&,
                                                                     const std::vector<Player*>&, Staff*)
{
    PENDING("WeeklyTargetsController::OnTeamOfTheWeekAnnounced");
}
[[gnu::weak]] void WeeklyTargetsController::OnCoinsSpent(int) { PENDING("WeeklyTargetsController::OnCoinsSpent"); }
[[gnu::weak]] void WeeklyTargetsController::OnHireAgent() { PENDING("WeeklyTargetsController::OnHireAgent"); }
[[gnu::weak]] void WeeklyTargetsController::OnSignPlayer(int) { PENDING("WeeklyTargetsController::OnSignPlayer"); }
[[gnu::weak]] void WeeklyTargetsController::OnSellPlayer(int) { PENDING("WeeklyTargetsController::OnSellPlayer"); }
[[gnu::weak]] void WeeklyTargetsController::OnPromoteYouthPlayer()
{
    PENDING("WeeklyTargetsController::OnPromoteYouthPlayer");
}

[[gnu::weak]] bool StoreManager::PurchaseExpeditedConstruction(ConstructionJob&, int)
{
    PENDING("StoreManager::PurchaseExpeditedConstruction");
    return {};
}
[[gnu::weak]] void TargetsController::OnStartFanbaseCampaign(FanbaseCampaignController::CampaignType)
{
    PENDING("TargetsController::OnStartFanbaseCampaign");
}
[[gnu::weak]] bool TargetsController::HasHitTarget(int, std::string&, std::string&, std::string&) const
{
    PENDING("TargetsController::HasHitTarget");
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
[[gnu::weak]] void WeeklyTargetsController::OnWinAfterBeingBehind()
{
    PENDING("WeeklyTargetsController::OnWinAfterBeingBehind");
}
[[gnu::weak]] void WeeklyTargetsController::OnMatchFinished(Fixture*)
{
    PENDING("WeeklyTargetsController::OnMatchFinished");
}
