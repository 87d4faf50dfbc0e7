#pragma once

#include <filesystem>

namespace engine
{
/// Keeps the folders of settings and saves for one running game. The system lets go of them when that game ends,
/// however it ends.
class DataFolderLock
{
public:
    /// Throws a sentence for the user when another game has them.
    DataFolderLock();
    DataFolderLock(const DataFolderLock&) = delete;

private:
    struct Held
    {
        int handle = -1;
        void Lock(const std::filesystem::path& folder);
        ~Held();
    };
    Held _settings, _saves;
};
}
