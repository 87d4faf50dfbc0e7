#pragma once

#include "engine/storage/files.h"

#include <fmt/format.h>
#include <unistd.h>

namespace engine
{
/// Settings and saves of a game that is only looked at: the player's own stay as they are.
class ScratchFolder
{
public:
    /// It is empty, unless the program has started itself anew and `goesOn` with what it had.
    explicit ScratchFolder(bool goesOn = false)
        : _path(std::filesystem::temp_directory_path() / fmt::format("corvallen-{}", getpid()))
    {
        if (!goesOn)
            Files::DeleteFolder(_path);
        Files::UseDataFolder(_path);
    }
    /// One within `keptIn` that is found as it was left, and stays.
    explicit ScratchFolder(const Files::Path& keptIn) : _path(keptIn / "corvallen-device"), _stays(true)
    {
        Files::UseDataFolder(_path);
    }
    ScratchFolder(const ScratchFolder&) = delete;
    ~ScratchFolder()
    {
        std::error_code ignored;
        if (!_stays)
            std::filesystem::remove_all(_path, ignored);
    }

    const Files::Path& Path() const { return _path; }

private:
    Files::Path _path;
    bool _stays = false;
};
}
