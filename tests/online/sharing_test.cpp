#include "online/sharing/social_manager.h"

#include "engine/scene/screenshot.h"
#include "engine/storage/settings.h"
#include "test_folders.h"
#include "world/small_world.h"

namespace
{
class Sharing : public SmallWorld
{
protected:
    using Files = engine::Files;
    using Sheet = engine::ShareSheet;

    Sharing() { user->_coins = 0; }
    ~Sharing() override
    {
        Sheet::OpenWith({});
        Files::DeleteFolder(Sheet::PicturesFolder());
        engine::Settings::Delete("TwitterShareReceived");
    }

    static void Post()
    {
        SocialManager::Get().Tweet();
        engine::Stage::Frame(0);
    }

    engine::Screenshot screen{[](const Files::Path& file) { Files::Write(file, "picture"); }};
};
}

TEST_F(Sharing, OnlyAPostThatHappenedIsPaid)
{
    ASSERT_TRUE(Sheet::PicturesFolder().string().starts_with(Files::SaveFolder().string())) << "never the player's own";
    {
        const engine::Screenshot broken([](const Files::Path&) { throw std::runtime_error("no picture"); });
        Post();
    }
    Files::CreateFolder(Files::SaveFolder());
    Files::Write(Sheet::PicturesFolder(), "a file is in the folder's way");
    Post();
    Files::Delete(Sheet::PicturesFolder());
    for (const Sheet::Result result : {Sheet::Result::NotShared, Sheet::Result::Unknown})
    {
        Sheet::OpenWith([result](const Files::Path&, const std::string&, Sheet::Done done) { done({result, ""}); });
        Post();
    }
    Sheet::OpenWith({});
    SocialManager::Get().ShareScreenshot();
    SocialManager::Get().ShareScreenshot();
    engine::Stage::Frame(0);
    EXPECT_EQ(Files::List(Sheet::PicturesFolder()).size(), 1u) << "two presses in a frame are one share";
    EXPECT_EQ(user->_coins, 0);

    Post();
    Post();
    EXPECT_EQ(user->_coins, 500);
    EXPECT_EQ(Files::List(Sheet::PicturesFolder()).size(), 5u) << "each post with its words, and none overwritten";
}

TEST_F(Sharing, PaysAgainAfterThirtyOneDaysAlsoAcrossNewYear)
{
    for (const Date first : {Date(2030, 3, 1), Date(2030, 12, 26)})
        for (const auto& [days, paid] : {std::pair{0, 500}, {0, 0}, {1, 0}, {30, 0}, {31, 500}})
            EXPECT_EQ(SocialManager::GiveShareReward(Sheet::Result::Shared, first.AddDays(days)), paid) << days;
}

TEST_F(Sharing, AFullWalletCostsNoReward)
{
    user->_coins = user->GetCoinLimit();
    EXPECT_EQ(SocialManager::GiveShareReward(Sheet::Result::Shared), 0);
    user->_coins = 0;
    EXPECT_EQ(SocialManager::GiveShareReward(Sheet::Result::Shared), 500);
}

/// In a process of its own, since there is no way back from the player's folder.
TEST(SharingDeathTest, FindsThePicturesFolderByItsNameInTheUsersLanguage)
{
    const TemporaryFolder home;
    engine::Files::Write(home.Path() / "user-dirs.dirs", "# remark\nXDG_PICTURES_DIR=\"$HOME/Bilder\"\n");
    const auto look = [&] {
        setenv("HOME", "/home/somebody", 1);
        setenv("XDG_CONFIG_HOME", home.Path().c_str(), 1);
        engine::ShareSheet::UsePlayersPicturesFolder();
        std::fputs(engine::ShareSheet::PicturesFolder().c_str(), stderr);
        std::_Exit(0);
    };
    EXPECT_EXIT(look(), testing::ExitedWithCode(0), "^/home/somebody/Bilder/Corvallen$");
}
