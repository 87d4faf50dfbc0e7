#include "online/packs/name_pack.h"

#include "career/creation/kit_design.h"
#include "career/creation/typed_name.h"
#include "competitions/competition_manager.h"
#include "engine/core/color.h"
#include "engine/storage/files.h"
#include "engine/text/text_util.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
/// The file is these five, each after its length.
struct Blocks
{
    Bytes description, players, staff, clubs, competitions;

    template <class Archive>
    void Fields(Archive& io)
    {
        for (Bytes* block : {&description, &players, &staff, &clubs, &competitions})
            io.Int32List(*block, [&](std::uint8_t& byte) { io.Byte(byte); });
    }
};

void Append(Bytes& block, const Bytes& entry) { block.insert(block.end(), entry.begin(), entry.end()); }

/// `readEntry` gives back where the next one begins.
template <class Entry, class ReadEntry>
void ReadBlock(const Bytes& block, std::vector<Entry>& entries, ReadEntry readEntry)
{
    for (std::size_t at = 0; at < block.size();)
    {
        if (entries.size() == Entry::kMost)
            throw std::runtime_error("A pack names more than any world holds");
        at = readEntry(at, entries.emplace_back());
    }
}

NamePack ReadBlocks(const Blocks& blocks)
{
    NamePack pack;
    if (!blocks.description.empty())
        engine::ByteReader("of a pack's title", blocks.description).Text(pack.description);
    ReadBlock(blocks.players, pack.players, [&](std::size_t at, NamePack::Person& player) {
        return Player::DeserializeEditorExportData(blocks.players, at, player.id, player.name, player.avatarID);
    });
    ReadBlock(blocks.staff, pack.staff, [&](std::size_t at, NamePack::Person& member) {
        return Staff::DeserializeEditorExportData(blocks.staff, at, member.id, member.name, member.avatarID);
    });
    ReadBlock(blocks.clubs, pack.clubs, [&](std::size_t at, NamePack::Team& club) {
        return Club::DeserializeEditorExportData(blocks.clubs, at, club.id, club.name, club.ground, club.kitStyle,
                                                 club.color1, club.color2, club.color3);
    });
    ReadBlock(blocks.competitions, pack.competitions, [&](std::size_t at, NamePack::Contest& competition) {
        engine::ByteReader entry("of competition names", blocks.competitions, at);
        entry.Byte(competition.id);
        entry.Text(competition.name);
        return entry.At();
    });
    return pack;
}

/// A name from outside is held to the rules of a typed one. Where it breaks them, the old one stays.
void Rename(std::string& name, std::string_view offered, bool mayBeEmpty)
{
    if (const TypedName sound(offered, mayBeEmpty, TypedName::kLongestInWorld); sound.IsFit())
        name = sound.Text();
}

void ImportClub(const NamePack::Team& entry, Club& club)
{
    Rename(club._clubName, entry.name, false);
    Rename(club._ground, entry.ground, false);
    if (entry.kitStyle < 1 || entry.kitStyle > KitDesign::kStyleCount || !engine::Color::IsHex(entry.color1) ||
        !engine::Color::IsHex(entry.color2) || !engine::Color::IsHex(entry.color3))
        return;
    club._kitStyle = static_cast<std::int8_t>(entry.kitStyle);
    club._color1 = engine::UpperCase(entry.color1, "en-GB");
    club._color2 = engine::UpperCase(entry.color2, "en-GB");
    club._color3 = engine::UpperCase(entry.color3, "en-GB");
}
}

Bytes NamePack::OfWorld(const std::string& description)
{
    const DataManager& world = *DataManager::Instance();
    engine::ByteWriter title;
    title.Text(description);
    Blocks blocks;
    blocks.description = title.Take();
    for (const Player* player : world.Players)
        Append(blocks.players, Player::SerializeEditorExportData(*player));
    for (const Staff* member : world.Staffs)
        if (StaffController::IsKeyRole(member->GetStaffRole(true)))
            Append(blocks.staff, Staff::SerializeEditorExportData(*member));
    for (const Club* club : world.Clubs)
        Append(blocks.clubs, Club::SerializeEditorExportData(*club));
    blocks.competitions = CompetitionManager::SerialiseCompetitionNames();
    return engine::ToBytes(blocks);
}

Bytes NamePack::BesideSaves(const std::string& description)
{
    Blocks blocks;
    const std::pair<const char*, Bytes*> files[] = {{"PlayerNamesBinary.txt", &blocks.players},
                                                    {"StaffNamesBinary.txt", &blocks.staff},
                                                    {"ClubNamesBinary.txt", &blocks.clubs},
                                                    {"CompetitionNamesBinary.txt", &blocks.competitions}};
    bool hasAny = false;
    for (const auto& [name, block] : files)
        if (const engine::Files::Path file = engine::Files::SaveFolder() / name; engine::Files::Exists(file))
        {
            *block = engine::Files::Read(file);
            hasAny = true;
        }
    if (!hasAny)
        return {};
    engine::ByteWriter title;
    title.Text(description);
    blocks.description = title.Take();
    return engine::ToBytes(blocks);
}

std::optional<NamePack> NamePack::Read(const Bytes& file)
{
    if (file.size() > kMostBytes)
        return std::nullopt;
    try
    {
        return ReadBlocks(engine::FromBytes<Blocks>("of a name pack", file));
    }
    catch (const std::runtime_error&)
    {
        return std::nullopt;
    }
}

std::string NamePack::Title() const
{
    std::string title;
    Rename(title, description, true);
    return title;
}

void NamePack::Import() const
{
    const DataManager& world = *DataManager::Instance();
    for (const Person& entry : players)
        if (Player* player = world.FindPlayer(entry.id))
        {
            Rename(player->_playerName, entry.name, true);
            player->_avatarID = entry.avatarID;
        }
    for (const Person& entry : staff)
        if (Staff* member = entry.id >= 0 ? world.FindStaff(entry.id) : nullptr) // never the user or a caretaker
        {
            Rename(member->_name, entry.name, true);
            member->_avatarID = entry.avatarID;
        }
    for (const Team& entry : clubs)
        if (Club* club = world.FindClub(entry.id); club && !club->IsCustomClub())
            ImportClub(entry, *club);
    for (const Contest& entry : competitions)
    {
        std::string name = CompetitionManager::GetUserSetCompetitionName(entry.id);
        Rename(name, entry.name, true);
        CompetitionManager::SetCompetitionName(entry.id, name);
    }
    ++User().userMessageData.NamePacksDownloaded;
}
