#include "world/persistence/save_slots.h"

#include "engine/core/settings.h"
#include "world/persistence/data_manager.h"

using engine::Files;
using engine::Settings;

namespace save_slot
{
static std::string Numbered(const char* key, int slot) { return slot == 1 ? key : key + std::to_string(slot); }

std::string ClubKey(int slot) { return Numbered("LocalSaveClub", slot); }
std::string GameDateKey(int slot) { return Numbered("LocalSaveGameDate", slot); }
std::string LogOnKey(int slot) { return Numbered("LastLogOn", slot); }
std::string VersionKey(int slot) { return "SaveVersion" + std::to_string(slot); }

int LastSave(int slot) { return Settings::GetInt("LastSave" + std::to_string(slot), 1); }
void SetLastSave(int slot, int folder) { Settings::SetInt("LastSave" + std::to_string(slot), folder); }

std::string Folder(int slot, int number)
{
    const std::string folder = (Files::SaveFolder() / std::to_string(slot)).string();
    return (number == 1 ? folder : folder + "_" + std::to_string(number)) + "/";
}

bool HasSave(int slot)
{
    return Settings::Has(GameDateKey(slot)) && Files::Exists(Folder(slot, LastSave(slot)) + DataManager::userBinary);
}

void DeleteCarryOver()
{
    for (const char* key : {"BackedUpCoins", "BackedUpCoinsEarnedViaGamePlay", "BackedUpCoinsSpent", "BackedUpDPs",
                            "BackedUpDpEarnedViaGamePlay", "BackedUpDpSpent", "BackedUpTokens", "BackedUpRepManager",
                            "BackedUpRepDirChair", "BackedUpXP", "BackedUpMediaRating"})
        Settings::Delete(key);
}
}

int DataManager::GetSaveVersion(int saveSlot)
{
    return saveSlot == 1 || saveSlot == 2 ? Settings::GetInt(save_slot::VersionKey(saveSlot), kSaveVersion)
                                          : kSaveVersion;
}

std::string DataManager::GetGlobalFilePath(int slot) { return save_slot::Folder(slot, 1); }
void DataManager::UpdateGlobalFilePath(int slot, int lastSave) { GlobalFilePath = save_slot::Folder(slot, lastSave); }

void DataManager::DoesLocalBinarySaveExist(int slot, Callback<int> SaveExists, Callback<int> SaveNotFound)
{
    save_slot::HasSave(slot) ? SaveExists(slot) : SaveNotFound(slot);
}

void DataManager::DoesLocalSaveExist(int saveSlot, Callback<int, engine::DateTime> SaveExists,
                                     Callback<int> SaveNotFound)
{
    if (save_slot::HasSave(saveSlot))
        SaveExists(saveSlot, Files::LastWrite(save_slot::Folder(saveSlot, save_slot::LastSave(saveSlot)) + userBinary));
    else
        SaveNotFound(saveSlot);
}

void DataManager::FileExists(int, const std::string& fileName, Callback<bool> callback)
{
    callback(Files::Exists(GlobalFilePath + fileName));
}
