#include "screens/goals/achievements/achievement_panel.h"

#include "engine/text/terms.h"
#include "goals/store/exchange.h"
#include "show/notices.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <algorithm>

void AchievementPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    achievementEntries = AchievementManager::GetAvailableAchievements();
    PopulateList();
    View(*this)["achievementList"].ScrollTo(0);
}

void AchievementPanel::Dismiss(bool calledByManager)
{
    BasePanel::Dismiss(calledByManager);
    if (calledByManager && std::exchange(rewardClaimed, false))
        Show::NotifiedSave();
}

void AchievementPanel::PopulateList()
{
    const View screen = *this;
    const auto done = std::ranges::count_if(achievementEntries, AchievementManager::IsCompleted);
    const auto all = std::ssize(achievementEntries);
    const int unclaimed = AchievementManager::GetNumUnclaimedAchievementRewards();
    screen["done"].Term("AchievementsDoneOfAll", done, all);
    screen["progress"].Value(static_cast<double>(done), static_cast<double>(all));
    screen["unclaimed"].Show(unclaimed > 0).Term("AchievementsToClaim", unclaimed);
    screen["achievementsLockObj"].Show(User().playingAnyClubMode);
    screen["achievementList"].Rows(achievementEntries,
                                   [this](View row, Achievement each) { SetAchievement(row, each); });
}

void AchievementPanel::SetAchievement(View row, Achievement achievement)
{
    constexpr const char* kIcons[] = {"icons/coin", "icons/director-points", "rewards/experience"};
    const AchievementRewardType reward = AchievementManager::GetAchievementRewardType(achievement);
    const bool isCompleted = AchievementManager::IsCompleted(achievement);
    const bool canClaim = AchievementManager::CanClaim(achievement);
    const int amount = AchievementManager::GetAchievementRewardAmount(achievement);
    const int paid = canClaim && reward == AchievementRewardType::Coins ? Exchange::CoinsThatFit(amount) : amount;
    const bool isTrophy = achievement >= Achievement::DoTheTreble && achievement <= Achievement::WinClubWorldCup;

    row.Text(AchievementManager::GetAchievementObtainString(achievement)).Mark("won", isCompleted);
    row["caption"].Text(paid < amount ? engine::Terms::Get("WalletAtLimit") : "");
    row["emblem"].Icon(isTrophy ? "cup" : "medal");
    row["reward"].Show(canClaim || !isCompleted)["icon"].Image(kIcons[static_cast<int>(reward)]);
    row["reward"].Text(AchievementManager::GetRewardString(reward, paid));
    row["completed"].Show(isCompleted && !canClaim);
    row["claim"].Show(canClaim).OnClick([=, this] { OnRewardClaimed(achievement); });
}

void AchievementPanel::OnRewardClaimed(Achievement achievement)
{
    rewardClaimed |= AchievementManager::Claim(achievement);
    PopulateList();
}
