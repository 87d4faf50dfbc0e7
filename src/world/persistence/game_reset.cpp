#include "engine/storage/settings.h"
#include "engine/text/format.h"
#include "engine/text/terms.h"
#include "goals/achievement_manager.h"
#include "online/reminders/rud_notification_manager.h"
#include "show/start.h"
#include "world/persistence/carry_over.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/restart.h"
#include "world/persistence/save_folder.h"
#include "world/persistence/save_slots.h"
#include "world/user/rud_user.h"

using engine::Files;
using engine::Settings;

namespace
{
/// As after a first day on this device.
CarryOver Afresh(const RUDUser& user)
{
    const int coins = RUDUser::GetStartingCoins(user.GetAgent());
    return {.coins = coins,
            .directorPoints = 10,
            .tokens = 10,
            .xp = 100,
            .badge = 1,
            .coinsEarned = std::max(coins, 0),
            .coinsSpent = 0,
            .directorPointsEarned = 10,
            .directorPointsSpent = 0,
            .managerReputation = 50,
            .dirChairReputation = 50,
            .mediaRating = 75};
}

CarryOver AsTheyAre(const RUDUser& user)
{
    return {.coins = user._coins,
            .directorPoints = user._directorsPoints,
            .tokens = user._tokens,
            .xp = user.userXP,
            .badge = user.currentBadge,
            .coinsEarned = user.coinsEarnedViaGamePlay,
            .coinsSpent = user.coinsSpent,
            .directorPointsEarned = user.dpEarnedViaGamePlay,
            .directorPointsSpent = user.dpSpent,
            .managerReputation = user.managerReputation,
            .dirChairReputation = user.dirChairReputation,
            .mediaRating = user.mediaRating};
}
}

/// Clears a slot so that a new game can start in it. A soft restart keeps what the user earned.
void DataManager::Restart(bool softRestart, int saveSlot)
{
    Settings::SetInt("ResetSaveSlot", saveSlot);
    RUDNotificationManager::ClearNotificationKeys(saveSlot);
    for (const std::string& key : {save_slot::LogOnKey(saveSlot), save_slot::ForcedLossKey(saveSlot)})
        Settings::Delete(key);
    CarryOver::Delete();
    AchievementManager::ClearAchievementPlayerPrefs();
    Settings::Delete("prefLanguage");
    try
    {
        for (int number = 1; number <= SaveCount; ++number)
            SaveFolder::ClearAway(Files::Path(save_slot::Folder(saveSlot, number)).parent_path());
    }
    catch (const std::exception& error)
    {
        engine::Log::Error("The old save could not be deleted: {}", error.what());
    }
    ResetData(softRestart);
    Settings::Save();
}

void DataManager::ResetData(bool softRestart)
{
    if (CurrentUser && !hasUserData)
    {
        (softRestart ? AsTheyAre(*CurrentUser) : Afresh(*CurrentUser)).Keep();
        if (softRestart)
            AchievementManager::StoreAchievementProgressInPlayerPrefs();
        hasUserData = true;
    }
    ResetDataForRestart();
}

/// If no save can be read, the next career gets what this one had earned.
void DataManager::RecoverFromFailedLoad()
{
    if (_newGame || CarryOver::IsWaiting()) // the user's record is still blank, or another career's heir is awaited
        ResetDataForRestart();
    else
    {
        ResetData(true);
        Settings::SetInt(CarryOver::kSlotOfFailedLoad, currentSaveSlot);
    }
    TryOtherSave();
}

void DataManager::ResetDataForRestart()
{
    DropWorld();
    DataLoaded = false;
}

/// A save that can't be read is replaced by the one before it, and the copy of a data set by a fresh one, once for each
/// request to load.
void DataManager::TryOtherSave()
{
    const int slot = currentSaveSlot;
    const bool wasSave = GlobalFilePath != Files::SaveFolder().string() + "/";
    if (const std::optional<int> dataSet = std::exchange(_dataSetNotCopied, {}); dataSet && !wasSave)
    {
        SetDataSet(*dataSet);
        StartRoutine(LoadData1(true, kSaveVersion, slot));
        return;
    }

    const std::string other = save_slot::Folder(slot, save_slot::OtherFolder(save_slot::Newest(slot).value_or(1)));
    if (wasSave && !_triedOtherSave && Files::Exists(other + userBinary))
    {
        _triedOtherSave = true;
        notice = engine::Terms::Get("SaveDamagedOlderLoaded");
        StartRoutine(LoadData1(true, save_slot::VersionOf(other), slot));
        return;
    }
    if (!wasSave && _copy == Copy::NotWritten)
        notice = engine::FormatText(engine::Terms::Get("NewCareerNotWritten"), Files::SaveFolder().string());
    else
        notice = engine::Terms::Get(wasSave ? "SaveDamaged" : "GameDataDamaged");
    LoadFailed.Raise();
    if (!Show::CorruptData())
        RestartLoadProcess();
}

void DataManager::RestartLoadProcess()
{
    Show::DataSetSelection(currentSaveSlot);
    ::Restart::restartCycle = RestartCycle::Default;
}
