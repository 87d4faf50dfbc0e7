#pragma once

#include "engine/core/files.h"

#include <fmt/format.h>
#include <unistd.h>

/// Settings and saves of a game that is only looked at: the player's own stay as they are.
class ScratchFolder
{
public:
    ScratchFolder() : _path(std::filesystem::temp_directory_path() / fmt::format("corvallen-{}", getpid()))
    {
        engine::Files::UseDataFolder(_path);
    }
    ScratchFolder(const ScratchFolder&) = delete;
    ~ScratchFolder()
    {
        std::error_code ignored;
        std::filesystem::remove_all(_path, ignored);
    }

private:
    engine::Files::Path _path;
};
