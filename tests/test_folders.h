#pragma once

#include <filesystem>
#include <string>

/// A fresh empty folder, gone again with this object.
class TemporaryFolder
{
public:
    TemporaryFolder();
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder();

    const std::filesystem::path& Path() const { return _path; }

private:
    std::filesystem::path _path;
};
