#pragma once

#include "engine/core/bytes.h"

#include <chrono>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace engine
{
/// The device's files. What goes wrong (no folder, disk full, no right) is thrown as a sentence that names the file.
class Files
{
public:
    using Path = std::filesystem::path;

    static bool Exists(const Path& file);
    static Bytes Read(const Path& file);
    static std::string ReadText(const Path& file);
    /// All of equal size but the last: fresh memory for a large file costs more than reading it.
    static void ReadInPieces(const Path& file, const std::function<void(std::span<const std::uint8_t>)>& use);
    /// The file holds either all of its old bytes or all of the new ones, even if the power fails meanwhile.
    static void Replace(const Path& file, std::span<const std::uint8_t> data);
    static void Replace(const Path& file, std::string_view text);
    /// Throws what writing this file would throw, without touching it.
    static void CheckWritable(const Path& file);
    /// Quick, but a power cut may lose the file: for one of many that FolderReachesDisk makes safe together.
    static void Write(const Path& file, std::span<const std::uint8_t> data);
    static void Write(const Path& file, std::string_view text);
    /// Adds to the end of a file, made when there is none. As quick as Write.
    static void Append(const Path& file, std::span<const std::uint8_t> data);
    /// Does nothing when there is no such file.
    static void Delete(const Path& file);
    static DateTime LastWrite(const Path& file);

    static bool FolderExists(const Path& folder);
    /// With its parents; nothing happens when it is there already.
    static void CreateFolder(const Path& folder);
    /// With all that is in it. Nothing happens when there is none.
    static void DeleteFolder(const Path& folder);
    static void MoveFolder(const Path& from, const Path& to);
    /// Returns when the folder and the files in it would survive a power cut.
    static void FolderReachesDisk(const Path& folder);
    /// The files in a folder by name, without its subfolders.
    static std::vector<Path> List(const Path& folder);
    /// The same with all that lies in its subfolders.
    static std::vector<Path> ListBelow(const Path& folder);

    /// Where the game keeps settings, saves and logs: the system's places, or all under one folder (`--data DIR`).
    /// The folders need not exist yet.
    static void UseDataFolder(const Path& folder);
    static Path SettingsFolder();
    static Path SaveFolder();
    static Path LogFolder();
    /// What ships with the game: terms, layouts, pictures, the world database.
    static Path ShippedFolder();
    static void UseShippedFolder(const Path& folder);
    static Path MadeFolder();
    /// One of the shipped files, be it written by people or made by the build: "DataSet1/PlayerBinary.rud".
    static Path Shipped(const Path& name);
    /// From now on they are read as they are now, even if an update replaces or deletes them meanwhile.
    static void HoldShipped();
};
}
