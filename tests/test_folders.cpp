#include "test_folders.h"

#include "engine/storage/files.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <optional>

TemporaryFolder::TemporaryFolder()
{
    std::string name = (std::filesystem::temp_directory_path() / "corvallen-test-XXXXXX").string();
    if (!mkdtemp(name.data()))
        throw std::runtime_error("No folder for the test could be made");
    _path = name;
}

TemporaryFolder::~TemporaryFolder()
{
    std::error_code ignored;
    std::filesystem::remove_all(_path, ignored);
}

namespace
{
// No test ever touches the settings and saves of whoever runs it, or depends on his language.
class OwnDataFolder : public testing::Environment
{
public:
    void SetUp() override
    {
        engine::Files::UseDataFolder(_folder.emplace().Path());
        setenv("LC_ALL", "en_GB.UTF-8", true);
    }
    void TearDown() override { _folder.reset(); }

private:
    std::optional<TemporaryFolder> _folder;
};

const auto* const s_ownDataFolder = testing::AddGlobalTestEnvironment(new OwnDataFolder);
}
