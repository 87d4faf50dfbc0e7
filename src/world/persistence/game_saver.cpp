#include "calendar/game_controller.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "goals/achievement_manager.h"
#include "goals/rewards/unclaimed_rewards.h"
#include "match/match_day.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "staff/market/staff_transfer_market.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/career_file.h"
#include "world/persistence/carry_over.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/save_folder.h"
#include "world/persistence/save_slots.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Files;
using engine::Settings;

namespace
{
struct SideFile
{
    const char* what;
    bool (*save)();
};

constexpr SideFile kSideFiles[] = {
    {"the staff market", StaffTransferMarket::Save},
    {"the transfer market", TransferMarket::Save},
    {"the mailbox", MailManager::Save},
    {"the messages", TickerTapeList::Save},
    {"the unclaimed rewards", UnclaimedRewards::Save},
    {"the career's memory", CareerFile::Save},
};

/// Restores a value at the end of a scope, as it was then or when it was last kept.
template <class T>
class Restore
{
public:
    explicit Restore(T& value) : _value(value), _before(value) {}
    ~Restore() { _value = std::move(_before); }
    void Keep() { _before = _value; }

private:
    T& _value;
    T _before;
};

/// What the loader would refuse must not take the place of a save that it accepts.
void CheckFitToSave(const DataManager& data)
{
    if (!data.CanBeSaved())
        throw std::runtime_error("a change of season is not finished");
    if (!data.DataLoaded)
        return;
    data.CheckWorld();
    FixtureManager::CheckSeason();
}

void WriteWorld(DataManager& data, const std::string& folder)
{
    SaveFolder save(Files::Path(folder).parent_path());
    const Restore path(data.GlobalFilePath);
    data.GlobalFilePath = save.Place().string() + "/";

    Restore lastSave(User().lastSaveDate), dayOfSave(User()._gameDate); // a save that fails is none
    User().lastSaveDate = Utils::ToLongDateString(DateManager::gameDate);
    data.SavePlayerListBinaryMemoryEfficient();
    data.SaveClubListBinaryMemoryEfficient();
    data.SaveStaffListBinaryMemoryEfficient();
    FixtureManager::SaveFixtureListBinary(data.GlobalFilePath + DataManager::fixturesBinary);
    data.SaveUserBinary();
    for (const SideFile& file : kSideFiles)
        if (!file.save())
            throw std::runtime_error(fmt::format("{} could not be written", file.what));
    Files::Write(save.Place() / save_slot::kNumber, save_slot::NextNumber(data.currentSaveSlot));
    save.Complete();
    lastSave.Keep();
    dayOfSave.Keep();
}

/// What a dropped career handed on waits for its heir, however often the career in the other slot is saved, and
/// whatever backup is loaded into an empty one. After a failed load an older save may turn out to be the heir.
void TakeWhatWasHandedOn(int slot, bool isHeir)
{
    for (const std::string& key : save_slot::KeysOfOlderGames(slot))
        Settings::Delete(key);
    if (isHeir || slot == Settings::GetInt(CarryOver::kSlotOfFailedLoad))
    {
        CarryOver::Delete();
        AchievementManager::ClearAchievementPlayerPrefs();
    }
    Settings::Save();
}
}

void DataManager::SaveGame()
{
    const Restore saving(savingInProgress);
    savingInProgress = true;
    const char* trouble = GameController::HasCareerEnded() ? "SaveRefusedCareerOver" : "SaveRefusedBrokenWorld";
    try
    {
        CheckFitToSave(*this);
        trouble = "SaveFailedOldSaveKept";
        const bool isHeir = _newGame && !save_slot::HasSave(currentSaveSlot);
        // The save that the career goes on from stays until the next one is whole.
        const int next = GlobalFilePath == save_slot::Folder(currentSaveSlot, 2) ? 1 : 2;
        const std::string folder = save_slot::Folder(currentSaveSlot, next);
        WriteWorld(*this, folder);
        TakeWhatWasHandedOn(currentSaveSlot, isHeir);
        if (std::exchange(GameController::lossForced, false)) // a forfeit stands until a save holds its result
            MatchDay::SetForcedLoss(false);
        GlobalFilePath = folder;
        notice.clear();
    }
    catch (const std::exception& error)
    {
        notice = engine::Terms::Get(trouble);
        engine::Log::Error("Save Failed: {}", error.what());
        throw std::runtime_error(fmt::format("Game save failed due to: {}", error.what()));
    }
}

bool DataManager::WriteDataFile(const std::string& fileName, const std::string& fileData)
{
    try
    {
        if (savingInProgress) // all files of a save reach the disk together
            Files::Write(GlobalFilePath + fileName, fileData);
        else
            Files::Replace(GlobalFilePath + fileName, fileData);
        return true;
    }
    catch (const std::exception& error)
    {
        engine::Log::Error("An error occurred writing the file : {}, Error : {}", fileName, error.what());
        return false;
    }
}

std::string DataManager::ReadTextFile(const std::string& fileName)
{
    return Files::ReadText(GlobalFilePath + fileName);
}
