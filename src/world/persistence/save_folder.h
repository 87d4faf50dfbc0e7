#pragma once

#include "engine/storage/files.h"
#include "world/records/record.h"

#include <optional>

/// A save folder holds one whole game or none. The next game is written into a folder beside it, which takes its place
/// only when every byte is on the disk. A list of the files, with their lengths and checksums, tells later which
/// version of the game wrote them, and whether they are still what was saved.
class SaveFolder
{
public:
    using Path = engine::Files::Path;
    static constexpr const char* kContents = "Contents.txt";

    /// Makes the empty folder for the files of a new save.
    explicit SaveFolder(Path folder);
    SaveFolder(const SaveFolder&) = delete;
    /// What was not completed goes.
    ~SaveFolder();
    const Path& Place() const { return _fresh; }
    void Complete();
    /// What may not be deleted, as it is another user's, is moved out of the way and kept.
    static void ClearAway(const Path& folder);

    /// Refuses a folder in which a file of the save is missing or changed.
    static void Check(const Path& folder);
    static bool IsWhole(const Path& folder);
    /// The same for one file; false where no list names it.
    static bool IsAsSaved(const Path& folder, const std::string& name);
    /// None where the list doesn't say it, as up to version 11, or is damaged.
    static std::optional<int> Version(const Path& folder);
    /// The list: the version, a line for each file, and a last one that seals the list itself.
    static std::string Describe(const Path& folder, const std::vector<std::string>& names,
                                std::optional<int> version = kSaveVersion);

private:
    Path _folder;
    Path _fresh;
};
