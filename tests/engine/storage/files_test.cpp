#include "engine/storage/data_folder_lock.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "test_folders.h"

#include <cstdlib>
#include <fcntl.h>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <map>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

using namespace engine;

namespace
{
/// What would be lost if this were a memory stick and were pulled out now. A new name leads somewhere once what it
/// names has been synced under it, and then its folder.
std::map<Files::Path, bool> namesThatAreNotSafe; // with whether the first has been done

void IsNew(const Files::Path& name) { namesThatAreNotSafe[weakly_canonical(name)] = false; }
}

extern "C" int mkdir(const char* folder, mode_t mode) noexcept
{
    const int made = mkdirat(AT_FDCWD, folder, mode);
    IsNew(folder);
    return made;
}

extern "C" int rename(const char* from, const char* to) noexcept
{
    namesThatAreNotSafe.erase(weakly_canonical(Files::Path(from)));
    const int renamed = renameat(AT_FDCWD, from, AT_FDCWD, to);
    IsNew(to);
    return renamed;
}

extern "C" int fsync(int file)
{
    const Files::Path synced = std::filesystem::read_symlink(fmt::format("/proc/self/fd/{}", file));
    std::erase_if(namesThatAreNotSafe,
                  [&](const auto& name) { return name.second && name.first.parent_path() == synced; });
    if (const auto name = namesThatAreNotSafe.find(synced); name != namesThatAreNotSafe.end())
        name->second = true;
    return static_cast<int>(syscall(SYS_fsync, file));
}

TEST(Files, AreOnAMemoryStickWhenTheGameSaysThatItHasSaved)
{
    const TemporaryFolder stick;
    const Files::Path saves = stick.Path() / "corvallen" / "saves";
    namesThatAreNotSafe.clear();
    Files::CreateFolder(saves / "1.new");
    Files::Write(saves / "1.new" / "UserBinary.rud", "his career");
    Files::FolderReachesDisk(saves / "1.new");
    Files::MoveFolder(saves / "1.new", saves / "1");
    Files::Replace(saves / "Clubs.rud", "the world");
    EXPECT_THAT(namesThatAreNotSafe, testing::IsEmpty());
}

TEST(Files, ThatShipAreReadAsTheyWereWhenTheGameBegan)
{
    const TemporaryFolder folder;
    const Files::Path before = Files::ShippedFolder(), icon = folder.Path() / "pictures" / "goal.svg";
    Files::UseShippedFolder(folder.Path());
    Files::CreateFolder(icon.parent_path());
    Files::Replace(icon, "a ball");
    Files::HoldShipped();
    Files::Replace(icon, "a net");
    EXPECT_EQ(Files::ReadText(Files::Shipped("pictures/goal.svg")), "a ball");
    Files::DeleteFolder(icon.parent_path());
    EXPECT_EQ(Files::ReadText(Files::Shipped("pictures/goal.svg")), "a ball");
    Files::UseShippedFolder(before);
}

TEST(Files, ReplaceAndDelete)
{
    const TemporaryFolder folder;
    const auto file = folder.Path() / "1_2" / "Mailbox.txt";
    EXPECT_FALSE(Files::Exists(file));
    Files::CreateFolder(file.parent_path());
    Files::CreateFolder(file.parent_path());

    Files::Replace(file, "a longer text");
    Files::Replace(file, "Grüße");
    EXPECT_EQ(Files::ReadText(file), "Grüße");
    EXPECT_EQ(Files::Read(file).size(), 7u);
    EXPECT_LE(std::abs(Files::LastWrite(file).date - Date::Today()), 1);
    EXPECT_THAT(Files::List(file.parent_path()), testing::ElementsAre(file)) << "no temporary file stays behind";
    EXPECT_TRUE(Files::List(folder.Path()).empty()) << "folders are no files";

    Files::Delete(file);
    Files::Delete(file);
    EXPECT_FALSE(Files::Exists(file));
}

TEST(Files, FailuresNameTheFileAndLeaveTheOldOneAlone)
{
    const TemporaryFolder folder;
    const auto namesIt = testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("Clubs.rud: No such file"));
    EXPECT_THAT([&] { Files::Read(folder.Path() / "Clubs.rud"); }, namesIt);
    EXPECT_THAT([&] { Files::LastWrite(folder.Path() / "Clubs.rud"); }, namesIt);
    EXPECT_THROW(Files::Replace(folder.Path() / "missing" / "Clubs.rud", "x"), std::runtime_error);
    EXPECT_THROW(Files::List(folder.Path() / "missing"), std::runtime_error);

    // A folder in the way of the temporary file makes the write fail half-way.
    Files::Replace(folder.Path() / "Clubs.rud", "old");
    Files::CreateFolder(folder.Path() / "Clubs.rud.new");
    EXPECT_THROW(Files::Replace(folder.Path() / "Clubs.rud", "new"), std::runtime_error);
    EXPECT_EQ(Files::ReadText(folder.Path() / "Clubs.rud"), "old");
}

TEST(Files, OwnFoldersFollowTheSystemUnlessOneIsChosen)
{
    const auto chosen = Files::SettingsFolder().parent_path();
    EXPECT_EQ(Files::SaveFolder(), chosen / "saves");

    const char* home = std::getenv("HOME");
    const std::string homeBefore = home ? home : "";
    setenv("XDG_DATA_HOME", "/somewhere", 1);
    setenv("XDG_STATE_HOME", "not/a/whole/path", 1);
    setenv("HOME", "/home/coach", 1);
    Files::UseDataFolder({});
    EXPECT_EQ(Files::SaveFolder(), "/somewhere/corvallen");
    EXPECT_EQ(Files::LogFolder(), "/home/coach/.local/state/corvallen");
    Files::UseDataFolder(chosen);
    unsetenv("XDG_DATA_HOME");
    unsetenv("XDG_STATE_HOME");
    setenv("HOME", homeBefore.c_str(), 1);
}

TEST(Settings, SurviveARestartWithTheirTypes)
{
    Settings::SetInt("LastSave1", -2);
    Settings::SetReal("Volume", 0.1f);
    Settings::SetReal("Zoom", 1);
    Settings::SetText("LocalSaveGameDate", "");
    Settings::SetText("Имя клуба", "골 \"1\"\n");
    Settings::SetUInt64("CoinsSpent", 18446744073709551615u);
    Settings::SetInt("Gone", 1);
    Settings::Delete("Gone");
    Settings::Save();
    Settings::SetInt("Unsaved", 1);
    Settings::Reload();

    EXPECT_EQ(Settings::GetInt("LastSave1"), -2);
    EXPECT_EQ(Settings::GetReal("Volume"), 0.1f);
    EXPECT_EQ(Settings::GetReal("Zoom"), 1);
    EXPECT_TRUE(Settings::Has("LocalSaveGameDate"));
    EXPECT_EQ(Settings::GetText("Имя клуба"), "골 \"1\"\n");
    EXPECT_EQ(Settings::GetUInt64("CoinsSpent"), 18446744073709551615u);
    EXPECT_EQ(Settings::GetText("CoinsSpent"), "18446744073709551615");
    EXPECT_FALSE(Settings::Has("Gone") || Settings::Has("Unsaved"));

    EXPECT_EQ(Settings::GetInt("Имя клуба", 7), 7) << "a value of another kind is no answer";
    EXPECT_EQ(Settings::GetUInt64("LastSave1", 7), 7u);
    EXPECT_EQ(Settings::GetText("Missing", "none"), "none");
    Settings::DeleteAll();
    EXPECT_FALSE(Settings::Has("LastSave1"));
}

TEST(Settings, AreKeptFromTheMachinesOtherUsers)
{
    using std::filesystem::perms;
    Files::CreateFolder(Files::SettingsFolder());
    std::filesystem::permissions(Files::SettingsFolder(), perms::all);
    Settings::Save();
    EXPECT_EQ(std::filesystem::status(Files::SettingsFolder()).permissions() & perms::all, perms::owner_all);
}

TEST(Settings, DamagedFileIsSetAsideAndTheGameGoesOn)
{
    const auto file = Files::SettingsFolder() / "settings.json";
    Files::CreateFolder(Files::SettingsFolder());
    for (const char* damaged : {"{ \"LastSave1\": ", "[1, 2]", ""})
    {
        Files::Replace(file, damaged);
        Settings::Reload();
        EXPECT_EQ(Settings::GetInt("LastSave1", 1), 1);
        EXPECT_FALSE(Files::Exists(file));
        EXPECT_EQ(Files::ReadText(Files::SettingsFolder() / "settings.damaged.json"), damaged);
        Settings::Save();
        EXPECT_TRUE(Files::Exists(file));
    }
}

TEST(DataFolder, BelongsToOneGameAtATime)
{
    {
        const engine::DataFolderLock first;
        EXPECT_THROW(engine::DataFolderLock(), std::runtime_error);
    }
    EXPECT_NO_THROW(engine::DataFolderLock());
}
