#include "world/user/user_reputation.h"

#include "engine/core/numbers.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "goals/achievement_manager.h"
#include "goals/rewards_list.h"
#include "goals/store/coaching_badge.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
/// Experience that each level asks for before the next one begins.
constexpr int kLevelXP[] = {
    500,  750,  1000, 1250, 1500, 2000, 2000, 2000,  2000,  2000, //
    2500, 2500, 2500, 2500, 2500, 3000, 3000, 3000,  3000,  3000, //
    3500, 3500, 3500, 3500, 3500, 4000, 4000, 4000,  4000,  4000, //
    4000, 4000, 4000, 4000, 4000, 5000, 5000, 5000,  5000,  5000, //
    6000, 6000, 6000, 6000, 6000, 7000, 8000, 10000, 15000, 20000,
};
constexpr int kLevels = static_cast<int>(std::size(kLevelXP));

constexpr float kFirstReputation = 50;

/// In the dugout his abilities keep step with his name.
void RatingChanged(const RUDUser& user)
{
    const float rating = user.GetRating();
    AchievementManager::PostRatingToLeaderboard(engine::Truncate(rating));
    if (Staff* himself = user.youAsManager.get(); himself && IsFootballRole(user.userRole))
        himself->AdjustRatingByAmount(rating - himself->GetRatingForRole(StaffType::Manager));
}

/// The better known the user is, the slower he rises and the harder he falls; a big club lifts him, and at a small one
/// a defeat hurts a big name more.
float Weighted(float amount, float rating, float clubRating, bool anyClubMode)
{
    const bool isEstablished = rating >= 80;
    if (amount > 0)
    {
        const float club = anyClubMode ? 0.5f : std::clamp(clubRating / rating, 0.6f, 1.5f);
        return amount * (isEstablished ? 30 : 60) / rating * club;
    }
    const float club = clubRating >= 1 ? std::clamp(rating / clubRating, 0.8f, 3.0f) : 1;
    return amount * rating / (isEstablished ? 40 : 60) * club;
}

/// Nobody sinks below this. It falls from 45 to 30 while the rating rises from 45 to 75.
float LowestReputation(float rating)
{
    const int above = std::max(engine::Truncate(rating) - RUDUser::minLevel, 0);
    return static_cast<float>(std::max(RUDUser::minLevel - above / 2, RUDUser::minReputation));
}
}

int RUDUser::GetNumXPLevels() { return kLevels; }

int RUDUser::GetXPRequiredForLevel(int level)
{
    int required = 0;
    for (int step = 0; step < std::min(level - 1, kLevels); ++step)
        required += kLevelXP[step];
    return required;
}

int RUDUser::GetXPLevel() const
{
    int level = 1;
    while (level <= kLevels && userXP >= GetXPRequiredForLevel(level + 1))
        ++level;
    return level;
}

/// In percent.
float RUDUser::GetProgressTowardsNextXPLevel() const
{
    const int level = GetXPLevel();
    if (level > kLevels)
        return 100;
    return static_cast<float>(userXP - GetXPRequiredForLevel(level)) / kLevelXP[level - 1] * 100;
}

void RUDUser::AddXP(int amount)
{
    const int oldLevel = GetXPLevel();
    userXP = std::clamp(userXP + amount, 0, maxXP);
    const int level = GetXPLevel();
    if (level != oldLevel)
        RewardsList::NewReward(RewardType::XPLevelUP);
    BadgeChanged.Raise();
    AchievementManager::PostXPToLeaderboard(level);
    RatingChanged(*this);
}

/// Boardroom and dugout know the user by different names.
float RUDUser::Reputation() const { return IsFootballRole(userRole) ? managerReputation : dirChairReputation; }

void RUDUser::SetReputation(float reputation)
{
    (IsFootballRole(userRole) ? managerReputation : dirChairReputation) =
        std::clamp<float>(reputation, minReputation, maxReputation);
    ReputationChanged.Raise();
}

float RUDUser::GetReputation(bool withBoosts) const
{
    const int boosts =
        withBoosts ? Utils::GetAgentRepBoost(currentAgent) + Utils::GetBadgeReputationBoost(currentBadge) : 0;
    return std::min(Reputation() + boosts, 100.0f);
}

/// What experience and reputation make of the user; `withRep` asks about another reputation than his own.
float RUDUser::GetRating(float withRep) const
{
    return std::min<float>(GetXPLevel() + (withRep >= 0 ? withRep : GetReputation(true)), maxRating);
}

float HighestReputationAt(Club& club)
{
    constexpr float kLeadOverClub = 15;
    return club.GetClubRating() + kLeadOverClub;
}

void AdjustReputationAt(Club* club, float amount)
{
    RUDUser& user = User();
    const float reputation = user.Reputation();
    if (amount > 0 && club)
    {
        club->UpdateClubRating();
        const float highest = HighestReputationAt(*club);
        if (reputation > highest)
            return;
        if (reputation + amount > highest)
            return user.SetReputation(highest);
    }

    user.SetReputation(
        std::clamp<float>(reputation + amount, LowestReputation(user.GetRating()), RUDUser::maxReputation));
    AchievementManager::PostReputationToLeaderboard(engine::Truncate(user.Reputation()));
    RatingChanged(user);
}

void RUDUser::AdjustReputation(float amount, bool useModifiers)
{
    if (useModifiers)
        amount = Weighted(amount, GetRating(), MyClub() ? MyClub()->GetClubRating() : 0, playingAnyClubMode);
    AdjustReputationAt(MyClub(), amount);
}

void RUDUser::InitialiseReputationForNewGame()
{
    managerReputation = dirChairReputation = kFirstReputation;
    ReputationChanged.Raise();
}

void RUDUser::UpgradeToLevel(int toLevel)
{
    const int badge = std::min(toLevel, kBestBadge);
    currentBadge = static_cast<std::int8_t>(std::max<int>(currentBadge, badge));
    BadgeChanged.Raise();
    engine::Settings::SetInt("Badge", currentBadge);
    engine::Settings::Save();
}

void RUDUser::StartTraining(int forBadge)
{
    userMessageData.daysRemainingUntilBadgeUpgrade =
        static_cast<std::int16_t>(CoachingBadge::GetBadgeTrainingTimeInDays(forBadge));
    BadgeChanged.Raise();
}

std::string RUDUser::GetCurrentBadgeString() const { return Staff::GetCoachingStringForLevel(currentBadge); }

/// The top division asks for badge 5, the fifth and all below for badge 1.
int RUDUser::GetBadgeRequiredForJob(Club* club, bool withAddedPromotionForNextSeason)
{
    int tier = club->GetTier(true);
    if (withAddedPromotionForNextSeason && tier > 1)
        --tier;
    return std::clamp(kBestBadge - tier, 1, kBestBadge);
}

void RUDUser::AddMediaRating(float amount)
{
    mediaRating = std::clamp(mediaRating + amount, 0.0f, maxMediaRating);
    BadgeChanged.Raise();
}

std::string RUDUser::GetMediaRatingString() const
{
    const char* term = mediaRating > 80   ? "HealthVerygood"
                       : mediaRating > 60 ? "HealthGood"
                       : mediaRating > 40 ? "HealthOkay"
                       : mediaRating > 20 ? "Poor"
                                          : "HealthVeryPoor";
    return engine::Terms::Get(term);
}
