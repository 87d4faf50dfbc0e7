/*
 * Makes a save take its place as a whole or not at all, and later tells whether it is still as it
 * was written. The files are written to a folder beside the real one, with ".new" at its end;
 * Complete adds a list of their names, lengths and checksums, sealed with a checksum of its own,
 * and moves the folder into place. Without Complete the destructor throws the new files away and
 * the old save stays. The checks build the list again from the files and compare the text.
 */
#include "world/persistence/save_folder.h"

#include "engine/core/log.h"
#include "engine/text/text_util.h"
#include "world/persistence/data_manager.h"

#include <cstring>
#include <fmt/format.h>
#include <sstream>

using engine::Files;

namespace
{
constexpr std::size_t kMostFiles = 100; // far more than any save has
constexpr std::string_view kVersion = "saveVersion=";

/// Every step can be undone, so no single changed byte can give the same sum. It begins with the size.
std::uint64_t AddTo(std::uint64_t sum, std::span<const std::uint8_t> data)
{
    // Eight bytes at a time, the last ones filled up with zeros: 10 bytes make two words. A piece
    // whose length is no multiple of 8 is filled up too, so the sum of a file depends on how it is
    // cut into pieces.
    for (std::size_t at = 0; at < data.size(); at += sizeof sum)
    {
        std::uint64_t word = 0;
        std::memcpy(&word, data.data() + at, std::min(sizeof word, data.size() - at));
        sum = (sum ^ word) * 0x9e3779b97f4a7c15;
        sum ^= sum >> 32;
    }
    return sum;
}

std::string SealOf(std::string_view list)
{
    return fmt::format("{:016x}\n",
                       AddTo(list.size(), {reinterpret_cast<const std::uint8_t*>(list.data()), list.size()}));
}

std::optional<int> VersionIn(std::string_view list)
{
    if (!list.starts_with(kVersion))
        return {};
    list.remove_prefix(kVersion.size());
    return engine::ParseWhole(list.substr(0, list.find('\n')));
}
}

/// A file's line in the list: its name, its length and its checksum.
static std::string LineOf(const SaveFolder::Path& folder, const std::string& name)
{
    const std::uint64_t size = std::filesystem::file_size(folder / name);
    std::uint64_t sum = size;
    Files::ReadInPieces(folder / name, [&](auto piece) { sum = AddTo(sum, piece); });
    return fmt::format("{} {} {:016x}\n", name, size, sum);
}

std::string SaveFolder::Describe(const Path& folder, const std::vector<std::string>& names, std::optional<int> version)
{
    std::string list = version ? fmt::format("{}{}\n", kVersion, *version) : "";
    for (const std::string& name : names)
        list += LineOf(folder, name);
    return list + SealOf(list);
}

SaveFolder::SaveFolder(Path folder) : _folder(std::move(folder)), _fresh(_folder)
{
    _fresh += ".new";
    // A save that broke off may have left its folder behind.
    ClearAway(_fresh);
    Files::CreateFolder(_fresh);
}

SaveFolder::~SaveFolder()
{
    // A destructor must not throw. After Complete the folder has moved, and there is nothing to
    // remove.
    std::error_code ignored;
    std::filesystem::remove_all(_fresh, ignored);
}

void SaveFolder::Complete()
{
    std::vector<std::string> names;
    for (const Path& file : Files::List(_fresh))
        names.push_back(file.filename());
    // The names were gathered before this, so the list doesn't name itself. The old save goes only
    // when the new one and its list have reached the disk.
    Files::Write(_fresh / kContents, Describe(_fresh, names));
    Files::FolderReachesDisk(_fresh);
    ClearAway(_folder);
    Files::MoveFolder(_fresh, _folder);
}

void SaveFolder::ClearAway(const Path& folder)
{
    try
    {
        Files::Delete(folder / DataManager::userBinary); // half a folder without it passes for no save
        Files::DeleteFolder(folder);
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("{}", error.what());
        // What can't be deleted is moved aside under the current time, so that its place is free.
        // If that fails too, the caller gets the error.
        Files::MoveFolder(folder, fmt::format("{}.{}", folder.string(), std::time(nullptr)));
    }
}

void SaveFolder::Check(const Path& folder)
{
    if (!Files::Exists(folder / kContents))
        return; // saves from elsewhere come without a list
    const std::string saved = Files::ReadText(folder / kContents);
    std::istringstream lines(saved);
    std::vector<std::string> names;
    // Only lines with a space name a file; the version and the seal have none and drop out. A file
    // name must therefore contain no space.
    for (std::string line; std::getline(lines, line);)
        if (const std::size_t end = line.find(' '); end != std::string::npos)
            names.push_back(line.substr(0, end));
    const auto isPath = [](const std::string& name) { return name.find('/') != std::string::npos; };
    // The order matters: the names are checked before Describe opens what they point to.
    if (names.size() > kMostFiles || std::ranges::any_of(names, isPath) ||
        Describe(folder, names, VersionIn(saved)) != saved)
        throw std::runtime_error(fmt::format("The files in {} are not what was saved", folder.string()));
}

bool SaveFolder::IsAsSaved(const Path& folder, const std::string& name)
{
    try
    {
        // The line break in front ties the name to the start of a line; without it "ers.bin" would
        // be found within "players.bin".
        return Files::ReadText(folder / kContents).find('\n' + LineOf(folder, name)) != std::string::npos;
    }
    catch (const std::exception&) // the list or the file is missing
    {
        return false;
    }
}

std::optional<int> SaveFolder::Version(const Path& folder)
{
    try
    {
        const std::string saved = Files::ReadText(folder / kContents);
        // Cuts off the seal: the search skips the final line break and stops at the one before the
        // last line. Only the list is verified here, not the files it names.
        const std::string list = saved.substr(0, saved.rfind('\n', saved.size() - 2) + 1);
        return saved == list + SealOf(list) ? VersionIn(list) : std::nullopt;
    }
    catch (const std::exception&) // there is no list
    {
        return {};
    }
}

// A folder without a list passes too, because Check accepts it.
bool SaveFolder::IsWhole(const Path& folder)
{
    try
    {
        Check(folder);
        return true;
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("{}", error.what());
        return false;
    }
}
