#include "career/desk/daily_login.h"

#include "engine/device/device.h"
#include "engine/storage/settings.h"
#include "goals/achievement_manager.h"
#include "goals/rewards/daily_rewards.h"
#include "goals/weekly_targets_controller.h"
#include "online/cloud_data_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/save_slots.h"
#include "world/user/rud_user.h"

using engine::DateTime;
using engine::Settings;

void DailyLogin::CheckForDailyBonusAndLoginMsgs()
{
    User().weeklyTargets.CheckForChallengeExpirationAndGeneration();
    if (std::exchange(loginMsgsMsgChecked, true))
        return;
    CheckDevicePerformance(engine::Device::MemoryMB());
    CloudDataManager::UpdateDisplayName(); // the career may have begun offline, or with another account
    waitingForServerDateCheck = true;
    CloudDataManager::GetServerDate([](DateTime now) { CheckForDailyBonusAndLoginMsgs(now); },
                                    [] { waitingForServerDateCheck = false; });
}

void DailyLogin::CheckForDailyBonusAndLoginMsgs(DateTime serverDate)
{
    constexpr int kLongStreak = 100, kMostCoinsForReward = 99'999;
    waitingForServerDateCheck = false;
    const DataManager* data = DataManager::Instance();
    if (!data || !data->CurrentUser) // he has left while the answer was on its way
        return;
    const std::string key = save_slot::LogOnKey(data->currentSaveSlot);
    std::optional<DateTime> last = DateTime::Parse(Settings::GetText(key));
    if (last && last->date - serverDate.date > 1) // more than a journey west explains: the clock was ahead
        last.reset();
    if (last && serverDate.date <= last->date)
        return;

    RUDUser& user = User();
    user.ConsecutiveDaysPlayed = last && serverDate.date - last->date == 1 ? user.ConsecutiveDaysPlayed + 1 : 1;
    if (user.ConsecutiveDaysPlayed >= kLongStreak)
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::Play100ConsecutiveDays);
    if (last && user.GetCoinBalance() <= kMostCoinsForReward)
        DailyRewards::SetAwardsPending();
    Settings::SetText(key, serverDate.ToText());
}

void DailyLogin::CheckDevicePerformance(int memoryMB)
{
    if (!Settings::Has(graphicsSettingsKey))
        Settings::SetInt(graphicsSettingsKey, memoryMB < 3072 ? 2 : memoryMB < 8000 ? 1 : 0);
}
