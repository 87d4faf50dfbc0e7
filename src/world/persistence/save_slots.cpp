#include "world/persistence/save_slots.h"

#include "engine/core/log.h"
#include "engine/storage/settings.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/save_folder.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <optional>

using engine::Files;
using engine::Settings;

namespace save_slot
{
static std::string Numbered(const char* key, int slot) { return slot == 1 ? key : key + std::to_string(slot); }

std::string ClubKey(int slot) { return Numbered("LocalSaveClub", slot); }
std::string GameDateKey(int slot) { return Numbered("LocalSaveGameDate", slot); }
std::string LogOnKey(int slot) { return Numbered("LastLogOn", slot); }
std::string ForcedLossKey(int slot) { return "ForceLoss" + std::to_string(slot); }

static std::string LastSaveKey(int slot) { return "LastSave" + std::to_string(slot); }
int LastSave(int slot) { return Settings::GetInt(LastSaveKey(slot), 1); }
void SetLastSave(int slot, int folder) { Settings::SetInt(LastSaveKey(slot), folder); }
int OtherFolder(int folder) { return folder == 1 ? 2 : 1; }

std::string Folder(int slot, int number)
{
    const std::string folder = (Files::SaveFolder() / std::to_string(slot)).string();
    return (number == 1 ? folder : folder + "_" + std::to_string(number)) + "/";
}

void Remember(int slot, int folder, const std::string& clubName, Date gameDate)
{
    Settings::SetText(ClubKey(slot), clubName);
    Settings::SetText(GameDateKey(slot), Utils::ToDateString(gameDate, "d"));
    SetLastSave(slot, folder);
}

namespace
{
struct WholeSave
{
    int folder, version;
    std::filesystem::file_time_type written;
    Date gameDate = {}; // this and the club only where this game can read it
    std::string clubName = {};
};

std::unique_ptr<RUDUser> ReadUser(const std::string& folder, int version)
{
    const Bytes file = Files::Read(folder + DataManager::userBinary);
    engine::ByteReader reader(DataManager::userBinary, file, 0, version);
    auto user = std::make_unique<RUDUser>();
    user->Fields(reader);
    if (!reader.AtEnd())
        reader.Refuse("it is longer than a user's record");
    return user;
}

/// One without a name when the save has no such club.
std::unique_ptr<Club> ReadClub(const std::string& folder, int clubID, int version)
{
    const Bytes file = Files::Read(folder + DataManager::clubsBinary);
    for (engine::ByteReader reader(DataManager::clubsBinary, file, 0, version); !reader.AtEnd();)
    {
        auto club = std::make_unique<Club>();
        club->Fields(reader);
        if (club->_clubID == clubID)
            return club;
    }
    return std::make_unique<Club>();
}

std::optional<WholeSave> LookInto(int slot, int number)
{
    const std::string folder = Folder(slot, number), userFile = folder + DataManager::userBinary;
    if (!Files::Exists(userFile))
        return {};
    try
    {
        SaveFolder::Check(folder);
        WholeSave save{number, VersionOf(folder), std::filesystem::last_write_time(userFile)};
        if (save.version <= kSaveVersion)
        {
            const auto user = ReadUser(folder, save.version);
            save.gameDate = Date::Parse(user->_gameDate).value();
            save.clubName = ReadClub(folder, user->_club, save.version)->_clubName;
        }
        return save;
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("{} holds no whole save: {}", folder, error.what());
        return {};
    }
}

/// The folders are the truth when the settings know nothing of a slot: they were lost, or stayed on another machine.
/// Copying may change the times of files, so the game's version and its own date count first.
void RebuildLostKeys(int slot)
{
    if (Settings::Has(GameDateKey(slot)) || Settings::Has(LastSaveKey(slot)))
        return;
    std::optional<WholeSave> newest;
    for (int number = 1; number <= DataManager::SaveCount; ++number)
        if (const auto save = LookInto(slot, number);
            save && (!newest || std::tie(save->version, save->gameDate, save->written) >
                                    std::tie(newest->version, newest->gameDate, newest->written)))
            newest = save;
    if (newest)
        Remember(slot, newest->folder, newest->clubName, newest->gameDate);
}

/// The folder of the newest save that is still there.
std::optional<int> FindSave(int slot)
{
    RebuildLostKeys(slot);
    if (Settings::Has(GameDateKey(slot)))
        for (const int number : {LastSave(slot), OtherFolder(LastSave(slot))})
            if (Files::Exists(Folder(slot, number) + DataManager::userBinary))
                return number;
    return {};
}
}

/// Before saves said it, each version changed the user's record: the newest that reads it to its end wrote it.
int VersionOf(const std::string& folder)
{
    constexpr int kLastUnsaid = 11;
    if (const std::optional<int> said = SaveFolder::Version(folder))
        return *said;
    for (int version = kLastUnsaid; version > 1; --version)
        try
        {
            ReadUser(folder, version);
            return version;
        }
        catch (const std::exception&)
        {
        }
    return 1;
}

bool HasSave(int slot) { return FindSave(slot).has_value(); }

std::optional<Summary> Summarise(int slot)
{
    const std::optional<int> number = FindSave(slot);
    if (!number)
        return {};
    const std::string folder = Folder(slot, *number);
    Summary career{Settings::GetText(ClubKey(slot)), {}, Files::LastWrite(folder + DataManager::userBinary)};
    try
    {
        const int version = VersionOf(folder);
        career.isOfNewerGame = version > kSaveVersion;
        if (career.isOfNewerGame)
            return career;
        const auto user = ReadUser(folder, version);
        const auto club = ReadClub(folder, user->_club, version);
        return Summary{club->_clubName,     Date::Parse(user->_gameDate),
                       career.written,      true,
                       user->GetFullName(), user->userRole,
                       user->_avatar,       user->RunningCustomClub() ? user->_clubBadge : club->_clubID,
                       club->_color1,       club->_color2};
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("The newest save of slot {} can't be read: {}", slot, error.what());
        return career;
    }
}

void Forget(int slot)
{
    for (const std::string& key : {ClubKey(slot), GameDateKey(slot), LogOnKey(slot), ForcedLossKey(slot)})
        Settings::Delete(key);
    SetLastSave(slot, LastSave(slot)); // this key alone tells an emptied slot from one whose keys were lost
}
}

int DataManager::GetSaveVersion(int saveSlot)
{
    const std::optional<int> folder = save_slot::FindSave(saveSlot);
    return folder ? save_slot::VersionOf(save_slot::Folder(saveSlot, *folder)) : kSaveVersion;
}

std::string DataManager::GetGlobalFilePath(int slot) { return save_slot::Folder(slot, 1); }
void DataManager::UpdateGlobalFilePath(int slot, int lastSave) { GlobalFilePath = save_slot::Folder(slot, lastSave); }
