/*
 * Opens both folders and takes an exclusive flock on each that lasts as long as its handle, so the
 * data folder must be chosen before one of these is made.
 */
#include "engine/storage/data_folder_lock.h"

#include "engine/storage/files.h"

#include <cerrno>
#include <fcntl.h>
#include <fmt/core.h>
#include <sys/file.h>
#include <unistd.h>

namespace engine
{
DataFolderLock::DataFolderLock()
{
    Files::CreateFolder(Files::SettingsFolder());
    Files::CreateFolder(Files::SaveFolder());
    _settings.Lock(Files::SettingsFolder());
    // flock counts per open, not per program: with both XDG variables on one folder, the second
    // lock would meet the first and the game would refuse itself.
    if (!equivalent(Files::SettingsFolder(), Files::SaveFolder()))
        _saves.Lock(Files::SaveFolder());
}

// A file system that knows no locks is no reason to refuse the game.
void DataFolderLock::Held::Lock(const std::filesystem::path& folder)
{
    handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle >= 0 && flock(handle, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        throw std::runtime_error(fmt::format("The game is already running and uses {}. Close it first, or give this "
                                             "one a folder of its own with --data DIR",
                                             folder.string()));
}

DataFolderLock::Held::~Held()
{
    if (handle >= 0)
        close(handle);
}
}
