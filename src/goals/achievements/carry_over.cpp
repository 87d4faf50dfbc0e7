/*
 * Carries achievements between careers by way of the settings, where each has a percentage, a
 * completed flag and an award flag. Writing uses only the current key, while reading and clearing
 * also cover the two older spellings. A second pair of methods keeps a copy in memory across a
 * restart: store first, then restore once.
 */
#include "engine/storage/settings.h"
#include "goals/achievement_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

using engine::Settings;

namespace
{
constexpr const char* progressStr = "_progress";
constexpr const char* isCompletedStr = "_isCompleted";
constexpr const char* achievementAwardGivenStr = "_awardGiven";

using AllProgress = std::array<RUDAchievement, AchievementManager::NumAchievements>;
using AllAwards = std::array<bool, AchievementManager::NumAchievements>;

AllProgress backedUpAchievementProgress;
AllAwards backedUpAchievementAwardGiven;

/// Keys begin with the title's term, which is the same in every language. Older games began them with the title, and
/// misspelt two of the terms.
std::array<std::string, 3> KeysOf(std::size_t index)
{
    // For WinEuropaLeague the last key begins with WinEurpaLeague. Terms without "Europa" give the
    // same key twice, which does no harm, as reading merges and deleting can be repeated.
    const auto achievement = static_cast<AchievementManager::Achievement>(index);
    const std::string term = AchievementManager::GetTitleTerm(achievement);
    std::string misspelt = term;
    if (const std::size_t europa = term.find("Europa"); europa != std::string::npos)
        misspelt.replace(europa, 6, "Eurpa");
    return {term, AchievementManager::GetAchievementWonString(achievement), misspelt};
}

void WriteToSettings(const AllProgress& progress, const AllAwards& awardGiven)
{
    for (std::size_t i = 0; i < progress.size(); ++i)
    {
        const std::string key = KeysOf(i).front();
        Settings::SetReal(key + progressStr, static_cast<float>(progress[i].GetPercentCompleted()));
        Settings::SetInt(key + isCompletedStr, progress[i].IsCompleted());
        Settings::SetInt(key + achievementAwardGivenStr, awardGiven[i]);
    }
}

/// Only adds: what the settings lack stays as it is.
void ReadFromSettings(AllProgress& progress, AllAwards& awardGiven)
{
    for (std::size_t i = 0; i < progress.size(); ++i)
        for (const std::string& key : KeysOf(i))
        {
            // The completed flag outranks the stored percentage. Across the keys the highest
            // progress wins: 30 under one and 45 under another give 45.
            const double percent = Settings::GetInt(key + isCompletedStr) == 1 ? RUDAchievement::completedPercentage
                                                                               : Settings::GetReal(key + progressStr);
            if (percent > 0)
                progress[i].ReportProgress(percent, static_cast<AchievementManager::Achievement>(i), false);
            // Merged with "or", so an award marked under any key stays given and can't be claimed
            // again.
            awardGiven[i] |= Settings::GetInt(key + achievementAwardGivenStr) == 1;
        }
}
}

void AchievementManager::StoreAchievementProgressInPlayerPrefs()
{
    WriteToSettings(User().achievementProgress, User().achievementAwardGiven);
}

void AchievementManager::MovePlayerPrefsBackToAchievements()
{
    ReadFromSettings(User().achievementProgress, User().achievementAwardGiven);
}

void AchievementManager::ClearAchievementPlayerPrefs()
{
    // Old spellings go too, or the next read would bring their progress back.
    for (std::size_t i = 0; i < NumAchievements; ++i)
        for (const std::string& key : KeysOf(i))
            for (const char* suffix : {progressStr, isCompletedStr, achievementAwardGivenStr})
                Settings::Delete(key + suffix);
}

void AchievementManager::StoreAchievementProgressPlayerPrefsLocally()
{
    // Emptied first, because ReadFromSettings only adds to what is there.
    backedUpAchievementProgress = {};
    backedUpAchievementAwardGiven = {};
    ReadFromSettings(backedUpAchievementProgress, backedUpAchievementAwardGiven);
}

void AchievementManager::RestoreAchievementProgressPlayerPrefsFromLocal()
{
    // The exchange empties the copy, so a second restore without a new store would write zeros
    // over the settings.
    WriteToSettings(std::exchange(backedUpAchievementProgress, {}), std::exchange(backedUpAchievementAwardGiven, {}));
}
