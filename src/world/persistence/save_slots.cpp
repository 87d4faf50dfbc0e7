/*
 * Finds out from the files themselves which of a slot's two folders holds the newest save. Newest
 * goes from the strongest evidence to the weakest: which folders exist, their numbers, the mark of
 * one save in the other's number file, and at last the dates in the users' records. NextNumber
 * makes the number and marks that later calls of Newest compare. Folders are strings that end in a
 * slash, so a file's name can be appended directly.
 */
#include "world/persistence/save_slots.h"

#include "engine/core/log.h"
#include "engine/text/text_util.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/save_folder.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <ctime>
#include <optional>

using engine::Files;

namespace save_slot
{
static std::string Numbered(const char* key, int slot) { return slot == 1 ? key : key + std::to_string(slot); }

std::string LogOnKey(int slot) { return Numbered("LastLogOn", slot); }
// Here the first slot has its number too, "ForceLoss1", whereas LogOnKey(1) is the bare
// "LastLogOn".
std::string ForcedLossKey(int slot) { return "ForceLoss" + std::to_string(slot); }
std::array<std::string, 2> KeysOfOlderGames(int slot)
{
    return {"LastSave" + std::to_string(slot), Numbered("LocalSaveGameDate", slot)};
}

int OtherFolder(int folder) { return folder == 1 ? 2 : 1; }

std::string Folder(int slot, int number)
{
    // Slot 3 has "3/" and "3_2/" below the save folder.
    const std::string folder = (Files::SaveFolder() / std::to_string(slot)).string();
    return (number == 1 ? folder : folder + "_" + std::to_string(number)) + "/";
}

namespace
{
/// Also where nobody may look into its folder.
bool IsThere(const std::string& folder)
{
    // A file that is merely absent sets no error, so hidden is set only where the look itself
    // failed; then the folder's existence has to do.
    std::error_code hidden;
    return exists(Files::Path(folder + DataManager::userBinary), hidden) || (hidden && Files::FolderExists(folder));
}

std::unique_ptr<RUDUser> ReadUser(const std::string& folder, int version)
{
    const Bytes file = Files::Read(folder + DataManager::userBinary);
    engine::ByteReader reader(DataManager::userBinary, file, 0, version);
    auto user = std::make_unique<RUDUser>();
    user->Fields(reader);
    // Bytes left over mean that the record doesn't fit this version's layout. VersionOf relies on
    // this refusal to tell old versions apart.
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

/// Its first line is the number.
std::optional<std::int64_t> NumberOf(const std::string& folder)
{
    if (!SaveFolder::IsAsSaved(folder, kNumber))
        return {};
    const std::string text = Files::ReadText(folder + kNumber);
    return engine::ParseWhole<std::int64_t>(text.substr(0, text.find('\n')));
}

/// Tells a save from any other that may be copied over it.
std::string MarkOf(const std::string& folder)
{
    try
    {
        return SaveFolder::Describe(folder, {DataManager::userBinary}, std::nullopt);
    }
    catch (const std::exception&)
    {
        return "can't be read\n";
    }
}

/// An older game's save has no number, and after a backup has been loaded the next save is of an earlier day.
bool WasSavedBeside(const std::string& folder, const std::string& other)
{
    // The other's mark in this number file shows that the other save was already there when this
    // one was written, so this one is later. NumberOf comes first as it gives nothing for a number
    // file that isn't as saved.
    return NumberOf(folder) && Files::ReadText(folder + kNumber).find(MarkOf(other)) != std::string::npos;
}

/// Where numbers don't tell, later is greater. What can't be read counts as the newest: whoever loads it hears why.
/// A file's time comes last, as copying may change it.
auto AgeByDate(const std::string& folder)
{
    std::optional<Date> date;
    int matches = 0;
    std::error_code ignored;
    try
    {
        if (const int version = VersionOf(folder); version <= kSaveVersion)
        {
            const auto user = ReadUser(folder, version);
            date = Date::Parse(user->_gameDate);
            matches = user->GetCareerGamesPlayed();
        }
    }
    catch (const std::exception&)
    {
    }
    // Tuples compare from the left, and true is greater than false, so a save without a date beats
    // one with a date. That goes for a later game's save too, as its user isn't read above. On
    // equal dates, 12 matches beat 10.
    return std::tuple(!date, date, matches,
                      std::filesystem::last_write_time(folder + DataManager::userBinary, ignored));
}
}

std::optional<int> Newest(int slot)
{
    const std::string first = Folder(slot, 1), second = Folder(slot, 2);
    if (!IsThere(second))
        return IsThere(first) ? std::optional(1) : std::nullopt;
    if (!IsThere(first))
        return 2;
    const auto one = NumberOf(first), two = NumberOf(second);
    // Numbers decide only where both folders have one and neither save is of a later game;
    // otherwise it is left to marks and dates.
    if (one && two && std::max(VersionOf(first), VersionOf(second)) <= kSaveVersion)
        return *one > *two ? 1 : 2;
    if (WasSavedBeside(first, second))
        return 1;
    // The second folder wins if it was saved beside the first, and also when the ages are equal.
    return !WasSavedBeside(second, first) && AgeByDate(first) > AgeByDate(second) ? 1 : 2;
}

bool HasSave(int slot) { return Newest(slot).has_value(); }

int ToKeep(int slot)
{
    const int newest = Newest(slot).value_or(1);
    return SaveFolder::IsWhole(Folder(slot, newest)) ? newest : OtherFolder(newest);
}

std::string NextNumber(int slot)
{
    // Starts from the clock but goes above the numbers in both folders, so a clock that was set
    // back does no harm: at 1000, with a save numbered 1500, the next is 1501.
    std::int64_t number = std::time(nullptr);
    std::string marks;
    for (const int each : {1, 2})
        if (const std::string folder = Folder(slot, each); IsThere(folder))
        {
            number = std::max(number, NumberOf(folder).value_or(0) + 1);
            marks += MarkOf(folder);
        }
    return fmt::format("{}\n{}", number, marks);
}

/// Before saves said it, each version changed the user's record: the newest that reads it to its end wrote it. What
/// none of them reads is of today's version and has lost its list of contents.
int VersionOf(const std::string& folder)
{
    constexpr int kLastUnsaid = 11;
    if (const std::optional<int> said = SaveFolder::Version(folder))
        return *said;
    // From the newest down; an exception only means that this version doesn't fit.
    for (int version = kLastUnsaid; version > 0; --version)
        try
        {
            ReadUser(folder, version);
            return version;
        }
        catch (const std::exception&)
        {
        }
    return kSaveVersion;
}

std::optional<Summary> Summarise(int slot)
{
    const std::optional<int> newest = Newest(slot);
    if (!newest)
        return {};
    const std::string folder = Folder(slot, *newest), user = folder + DataManager::userBinary;
    // Holds the time alone at first, as this is what goes back when the save is of a later game or
    // reading it fails.
    Summary career{Files::LastWrite(Files::Exists(user) ? user : folder)};
    try
    {
        const int version = VersionOf(folder);
        career.isOfNewerGame = version > kSaveVersion;
        if (career.isOfNewerGame)
            return career;
        const auto user = ReadUser(folder, version);
        const auto club = ReadClub(folder, user->_club, version);
        // The values follow the order of Summary's fields. A date that can't be parsed makes
        // value() throw, and the save then counts as unreadable.
        return Summary{career.written,      true,
                       club->_clubName,     Date::Parse(user->_gameDate).value(),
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
}

int DataManager::GetSaveVersion(int saveSlot)
{
    const std::optional<int> folder = save_slot::Newest(saveSlot);
    return folder ? save_slot::VersionOf(save_slot::Folder(saveSlot, *folder)) : kSaveVersion;
}

std::string DataManager::GetGlobalFilePath(int slot) { return save_slot::Folder(slot, 1); }
void DataManager::UpdateGlobalFilePath(int slot, int lastSave) { GlobalFilePath = save_slot::Folder(slot, lastSave); }
