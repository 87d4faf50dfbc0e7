#include "engine/storage/files.h"
#include "goals/awards/awards_ceremony.h"
#include "goals/awards/team_award.h"
#include "goals/rewards/daily_rewards.h"
#include "goals/rewards/season_rewards.h"
#include "goals/rewards/unclaimed_rewards.h"
#include "goals/rewards_list.h"
#include "test_folders.h"
#include "world/small_world.h"
#include "world/util/debug_manager.h"

#include <set>

using Rewards = SmallWorld;

TEST_F(Rewards, WaitUntilTheyAreClaimedAndPayWhatWasShownOnce)
{
    RewardsList::NewReward(RewardType::ManagerOfTheMonth, 1);
    RewardsList::NewReward(RewardType::PodcastGuest, -1); // no pop-up takes it
    engine::Random::Script({675});
    EXPECT_EQ(RewardsList::Open()->amount, 700);

    RewardsList::NewReward(RewardType::DailyDP);
    EXPECT_EQ(RewardsList::Open()->amount, 700); // as after a change of scene
    RewardsList::Claim();
    RewardsList::Claim();
    EXPECT_EQ(user->GetCoinBalance(), 700);

    user->signingOnBonus = 900;
    RewardsList::NewReward(RewardType::SigningOnFee);
    RewardsList::NewReward(RewardType::SigningOnFee);
    std::vector<int> amounts;
    for (; RewardsList::Open(); RewardsList::Claim())
        amounts.push_back(RewardsList::GetNextEntry()->amount);
    EXPECT_EQ(amounts, (std::vector{900, 0, 1, 250}));
    EXPECT_EQ(user->GetCoinBalance(), 700 + 900 + 250);
    EXPECT_EQ(user->GetDPBalance(), 1);
}

TEST_F(Rewards, PayAWageAsItWasEarned)
{
    const TemporaryFolder folder;
    data->GlobalFilePath = folder.Path().string() + "/";
    user->monthlyWage = 800;
    RewardsList::NewReward(RewardType::MonthlyWage);
    user->monthlyWage = 2000; // at his next club
    ASSERT_TRUE(UnclaimedRewards::Save());
    RewardsList::rewards.clear();
    UnclaimedRewards::Load();
    EXPECT_EQ(RewardsList::Open()->amount, 800);
    RewardsList::Claim();
}

TEST_F(Rewards, DoNotDisturbWhoeverMeasuresTheGame)
{
    for (const bool mayDisturb : {false, true})
    {
        DebugManager::CanReceiveMessages = mayDisturb;
        RewardsList::NewReward(RewardType::ManagerOfTheMonth);
        TeamAward::SetPendingTeamOfTheWeek("1,2", FormationID::Preset_442, 1, true);
        AwardsCeremony::SetAwardsPending();
        EXPECT_EQ(RewardsList::IsPendingReward(), mayDisturb);
        EXPECT_EQ(TeamAward::AwardsPending() != TeamAward::AwardsType::None, mayDisturb);
        EXPECT_EQ(AwardsCeremony::AreAwardsPending(), mayDisturb);
    }
}

TEST_F(Rewards, TheDaysGiftsGrowWithTheAgent)
{
    for (const auto& [agent, gifts] : {std::pair(-1, 1), {1, 1}, {2, 2}, {4, 4}})
    {
        user->currentAgent = agent;
        user->_coins = 0;
        DailyRewards::SetAwardsPending();
        std::set<DailyRewardType> given;
        while (const auto gift = DailyRewards::GiveNext())
            EXPECT_TRUE(given.insert(gift->type).second);
        EXPECT_EQ(std::ssize(given), gifts);
        EXPECT_NEAR(user->_coins, 100 * gifts + 50, 50);
        EXPECT_EQ(user->_coins % 10, 0);
    }
}

TEST_F(Rewards, OutliveAReloadUnlessTheirFileHoldsWhatCannotBe)
{
    const TemporaryFolder folder;
    data->GlobalFilePath = folder.Path().string() + "/";
    RewardsList::NewReward(RewardType::Trophy, 1);
    SeasonRewards::lines = {{.title = "League", .amount = 3000}};
    ASSERT_TRUE(UnclaimedRewards::Save());
    const std::string saved = engine::Files::ReadText(folder.Path() / UnclaimedRewards::kFileName);
    RewardsList::rewards.clear();
    UnclaimedRewards::Load();
    ASSERT_EQ(RewardsList::rewards.size(), 1u);
    EXPECT_EQ(RewardsList::rewards[0].rewardtype, RewardType::Trophy);

    for (const auto& [value, damage] : {std::pair("3000", "3e30"), {"15", "999"}})
    {
        std::string damaged = saved;
        ASSERT_NE(damaged.find(value), damaged.npos) << saved;
        damaged.replace(damaged.find(value), std::string(value).size(), damage);
        engine::Files::Write(folder.Path() / UnclaimedRewards::kFileName, damaged);
        EXPECT_THROW(UnclaimedRewards::Load(), std::runtime_error) << damaged;
    }
    SeasonRewards::lines.clear();
}
