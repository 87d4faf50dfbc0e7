#include "engine/device/device.h"
#include "engine/storage/files.h"
#include "test_folders.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <thread>

using namespace engine;

namespace
{
class Variable
{
public:
    Variable(const char* name, const std::string& value) : _name(name)
    {
        const char* before = std::getenv(name);
        _before = before ? before : "";
        setenv(name, value.c_str(), 1);
    }
    ~Variable() { setenv(_name, _before.c_str(), 1); }

private:
    const char* _name;
    std::string _before;
};
}

TEST(Device, LanguageAndRegionComeFromTheSystem)
{
    const std::tuple<const char*, const char*, const char*> locales[] = {
        {"en_GB.UTF-8", "en", "GB"}, {"zh_TW", "zh", "TW"}, {"de", "de", ""},
        {"sr_RS@latin", "sr", "RS"}, {"C.UTF-8", "", ""},   {"POSIX", "", ""},
    };
    for (const auto& [locale, language, region] : locales)
    {
        const Variable all("LC_ALL", locale);
        EXPECT_EQ(Device::Language(), language) << locale;
        EXPECT_EQ(Device::Region(), region) << locale;
    }
}

TEST(Device, AddressesReachTheSystemAsGiven)
{
    const TemporaryFolder folder;
    const auto opener = folder.Path() / "xdg-open";
    const auto opened = folder.Path() / "opened";
    Files::Replace(opener, "#!/bin/sh\nprintf %s \"$1\" > " + opened.string() + ".part\nmv " + opened.string() +
                               ".part " + opened.string() + "\n");
    std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
    const Variable path("PATH", folder.Path().string() + ":" + std::getenv("PATH"));

    const std::string draft = "mailto:help@corvallen.example?subject=It's%20late; $(true)&body=";
    Device::Open(draft);
    for (int tries = 0; tries < 500 && !Files::Exists(opened); ++tries)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_EQ(Files::ReadText(opened), draft);

    EXPECT_THROW(Device::Open("/etc/passwd"), std::invalid_argument);
    EXPECT_THROW(Device::Open("--help"), std::invalid_argument);
    const Variable nowhere("PATH", "/nonexistent");
    EXPECT_THROW(Device::Open("https://corvallen.example"), std::runtime_error);
}
