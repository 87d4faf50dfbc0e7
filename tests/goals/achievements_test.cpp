#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "goals/achievement_manager.h"
#include "goals/fake_leaderboards.h"
#include "world/small_world.h"

#include <gmock/gmock.h>
#include <set>

class Achievements : public SmallWorld
{
protected:
    using Manager = AchievementManager;
    using enum AchievementManager::Achievement;

    ~Achievements() override
    {
        Manager::ClearAchievementPlayerPrefs();
        engine::Terms::SetLong(false);
    }

    void BecomeNewUser()
    {
        user->achievementProgress = {};
        user->achievementAwardGiven = {};
        Manager::MovePlayerPrefsBackToAchievements();
    }
};

TEST_F(Achievements, AFeatPaysOnceAndOnlyInACareerAndInItsRoles)
{
    user->userRole = UserRole::Coach;
    user->playingAnyClubMode = true;
    Manager::UnlockAchievement(SignPlayer1Mil);
    EXPECT_FALSE(Manager::Claim(SignPlayer1Mil));

    user->playingAnyClubMode = false;
    for (const auto feat : {SignPlayer1Mil, UpgradeYouth, WinLeagueGame, FireManagerAfterLosingStreak})
        Manager::UnlockAchievement(feat);
    EXPECT_EQ(Manager::GetNumUnclaimedAchievementRewards(), 3);
    EXPECT_EQ(Manager::GetAvailableAchievements().size(), 108u);
    EXPECT_EQ(Manager::GetAvailableAchievements().front(), WinLeagueGame);

    for (int times = 0; times < 2; ++times)
        for (const auto feat : {SignPlayer1Mil, UpgradeYouth, WinLeagueGame})
        {
            EXPECT_EQ(Manager::Claim(feat), times == 0);
            Manager::UnlockAchievement(feat);
        }
    EXPECT_EQ(std::tuple(user->_coins, user->_directorsPoints, user->userXP), std::tuple(1500, 1, 100));

    user->userRole = UserRole::Chairman;
    EXPECT_EQ(Manager::GetNumUnclaimedAchievementRewards(), 1);
    EXPECT_EQ(Manager::GetAvailableAchievements().size(), 116u);

    std::set<std::string> titles;
    for (int number = 0; number < Manager::NumAchievements; ++number)
    {
        const auto feat = static_cast<Manager::Achievement>(number);
        EXPECT_TRUE(engine::Terms::Has(Manager::GetTitleTerm(feat))) << number;
        EXPECT_TRUE(titles.insert(Manager::GetAchievementWonString(feat)).second) << number;
    }
}

TEST_F(Achievements, TheyPassToTheNextCareerInAnyLanguageUntilItIsSaved)
{
    Manager::UnlockAchievement(GiantKiller);
    Manager::UnlockAchievement(KeepCleanSheet);
    Manager::Claim(GiantKiller);
    Manager::StoreAchievementProgressInPlayerPrefs();

    Manager::StoreAchievementProgressPlayerPrefsLocally();
    Manager::ClearAchievementPlayerPrefs();
    Manager::RestoreAchievementProgressPlayerPrefsFromLocal();

    engine::Terms::SetLong(true); // every title now reads differently
    const std::string keyByTitle = Manager::GetAchievementWonString(BounceBack) + "_isCompleted";
    engine::Settings::SetInt(keyByTitle, 1);
    engine::Settings::SetInt("WinEurpaLeague_isCompleted", 1); // as older games spell it
    BecomeNewUser();
    EXPECT_TRUE(Manager::IsCompleted(GiantKiller));
    EXPECT_FALSE(Manager::CanClaim(GiantKiller));
    EXPECT_TRUE(Manager::CanClaim(KeepCleanSheet));
    EXPECT_TRUE(Manager::CanClaim(BounceBack));
    EXPECT_TRUE(Manager::CanClaim(WinEuropaLeague));
    EXPECT_FALSE(Manager::IsCompleted(WinE1));

    Manager::ClearAchievementPlayerPrefs();
    BecomeNewUser();
    EXPECT_THAT(user->achievementProgress, testing::Each(testing::Field(&RUDAchievement::completed, false)));
}

TEST_F(Achievements, OnlyBelievableScoresArePostedAndOnlyOnline)
{
    FakeLeaderboards service;
    Manager::PostReputationToLeaderboard(95);
    Manager::PostReputationToLeaderboard(96);
    Manager::PostPPGSeasonToLeaderboard(2.75f);
    Manager::PostPPGSeasonToLeaderboard(3.25f);
    Manager::PostXPToLeaderboard(RUDUser::GetNumXPLevels() + 1);
    CloudDataManager::internetAvailable = false;
    Manager::PostWinsToLeaderboard(3);
    EXPECT_EQ(service.posted, (std::map<std::string, int>{{"Reputation", 95}, {"Points Per Game Season", 27500}}));
    EXPECT_FALSE(Manager::GetLeaderboardTop("XP", {}));

    using Read = std::tuple<bool, int, std::string>;
    const auto read = [](const std::string& displayName) {
        Read got;
        std::get<0>(got) =
            CloudDataManager::GetPlayerDetailsFromDisplayName(displayName, std::get<1>(got), std::get<2>(got));
        return got;
    };
    EXPECT_EQ(read("0000001234A.Vale"), Read(true, 1234, "A.Vale"));
    EXPECT_EQ(read("-0000001234A.Vale"), Read(true, -1234, "A.Vale"));
    EXPECT_EQ(read("-123456789"), Read(false, -1, "-123456789"));
    EXPECT_FALSE(std::get<0>(read("9999999999A.Vale")));
}
