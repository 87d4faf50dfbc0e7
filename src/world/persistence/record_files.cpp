/*
 * Writes the players, clubs, staff and user of a world to their files and reads them back. Both
 * directions go through the record's own Fields method, with a ByteWriter or a ByteReader, so one
 * description of the layout serves for both. The readers hand each finished record to the
 * DataManager, which owns it from then on.
 */
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
// A record file is its records one after the other, and nothing else. SaveFolder brings all files of a save to the disk
// together.

template <class Record>
void WriteRecords(const std::string& file, const std::vector<Record*>& records)
{
    constexpr std::size_t kPiece = 1 << 16; // fresh memory for all of it would cost more than writing it
    engine::ByteWriter writer;
    for (Record* record : records)
    {
        record->Fields(writer);
        // A piece goes out once it has reached 65,536 bytes, always after a whole record. Append
        // adds to what is there, so the file must not exist yet; during a save the new folder of
        // SaveFolder sees to that.
        if (writer.Data().size() < kPiece)
            continue;
        engine::Files::Append(file, writer.Data());
        writer.Clear();
    }
    engine::Files::Append(file, writer.Data());
}

template <class Record, class Add>
void ReadRecords(const char* name, std::span<const std::uint8_t> file, int saveVersion, const Add& add)
{
    engine::ByteReader reader(name, file, 0, saveVersion);
    // There is no count and no separator: Fields must read exactly what it wrote, or the next
    // record starts in the wrong place.
    while (!reader.AtEnd())
    {
        auto record = std::make_unique<Record>();
        record->Fields(reader);
        add(std::move(record));
    }
}
}

void DataManager::SavePlayerListBinaryMemoryEfficient() { WriteRecords(GlobalFilePath + playersBinary, Players); }

void DataManager::SaveClubListBinaryMemoryEfficient() { WriteRecords(GlobalFilePath + clubsBinary, Clubs); }

void DataManager::SaveStaffListBinaryMemoryEfficient() { WriteRecords(GlobalFilePath + staffBinary, Staffs); }

void DataManager::SaveUserBinary() { WriteRecords(GlobalFilePath + userBinary, std::vector{&User()}); }

void DataManager::ReadClubs(std::span<const std::uint8_t> file, int saveVersion)
{
    ReadRecords<Club>(clubsBinary, file, saveVersion, [this](auto club) { AddClub(std::move(club)); });
}

void DataManager::ReadPlayers(std::span<const std::uint8_t> file, int saveVersion)
{
    ReadRecords<Player>(playersBinary, file, saveVersion, [this](auto player) {
        // This must come first, as the record is given away with AddPlayer.
        if (player->_baseLevel != 0)
            player->ResetBaseLevelAndFixGrowth();
        AddPlayer(std::move(player));
    });
}

void DataManager::ReadStaff(std::span<const std::uint8_t> file, int saveVersion)
{
    ReadRecords<Staff>(staffBinary, file, saveVersion, [this](auto staff) { AddStaff(std::move(staff)); });
}

void DataManager::ReadUser(std::span<const std::uint8_t> file, int saveVersion)
{
    engine::ByteReader reader(userBinary, file, 0, saveVersion);
    // Filled before it is handed over, so the present user stays in place if reading throws.
    auto user = std::make_unique<RUDUser>();
    user->Fields(reader);
    SetUser(std::move(user));
}
