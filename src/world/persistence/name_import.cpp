#include "competitions/competition_manager.h"
#include "engine/core/log.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

using engine::Files;

/// Reads a file of names to its end; `readEntry` gives back where the next entry begins. A damaged file costs only the
/// names behind the damage.
template <class ReadEntry>
static void ImportFile(const char* name, ReadEntry readEntry)
{
    const Files::Path path = Files::SaveFolder() / name;
    if (!Files::Exists(path))
        return;
    try
    {
        const Bytes file = Files::Read(path);
        for (std::size_t index = 0; index < file.size();)
            index = readEntry(file, index);
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("The names in {} could not all be read: {}", name, error.what());
    }
}

/// Gives the loaded world the names that lie beside the saves. Entries for people and clubs that don't exist are
/// skipped.
void DataManager::ImportNames()
{
    ImportFile("PlayerNamesBinary.txt", [this](const Bytes& file, std::size_t index) {
        int id = 0, avatar = 0;
        std::string name;
        index = Player::DeserializeEditorExportData(file, index, id, name, avatar);
        if (Player* player = FindPlayer(id))
        {
            player->_playerName = name;
            player->_avatarID = avatar;
        }
        return index;
    });
    ImportFile("StaffNamesBinary.txt", [this](const Bytes& file, std::size_t index) {
        int id = 0, avatar = 0;
        std::string name;
        index = Staff::DeserializeEditorExportData(file, index, id, name, avatar);
        if (Staff* member = FindStaff(id))
        {
            member->_name = name;
            member->_avatarID = avatar;
        }
        return index;
    });
    ImportFile("ClubNamesBinary.txt", [this](const Bytes& file, std::size_t index) {
        int id = 0, kitStyle = 0;
        std::string name, ground, color1, color2, color3;
        index = Club::DeserializeEditorExportData(file, index, id, name, ground, kitStyle, color1, color2, color3);
        if (Club* club = FindClub(id))
        {
            club->_clubName = name;
            club->_ground = ground;
            club->_kitStyle = static_cast<std::int8_t>(kitStyle);
            club->_color1 = color1;
            club->_color2 = color2;
            club->_color3 = color3;
        }
        return index;
    });
    ImportFile("CompetitionNamesBinary.txt", &CompetitionManager::DeserializeCompetitionName);
}
