#include "driven_test.h"
#include "engine/ui/picture.h"
#include "goals/rewards/daily_rewards.h"
#include "goals/rewards/season_rewards.h"
#include "goals/rewards_list.h"
#include "goals/targets_controller.h"
#include "goals/weekly_targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "show/goals.h"
#include "ui/kit/pages/balance_displays.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

namespace
{
class RewardScreens : public DrivenTest
{
protected:
    RewardScreens() { Play("screen TargetsDisplayPanel\n do wallet 1000 0 0"); }

    void LeaveTheSceneAndReturn()
    {
        ChangeScene::GoToScene(SceneID::Hub);
        Play("wait 1");
        TickerTapeList::ShowNextMessage();
        Play("wait 1");
    }
};
}

TEST_F(RewardScreens, PayWhatTheyShowOnceHoweverTheyAreLeft)
{
    TickerTapeList::ClearAllMessages();
    Play("do reward ManagerOfTheMonth\n see +250\n double-tap #claim\n miss @RewardsPopUp");
    EXPECT_EQ(User().GetCoinBalance(), 1250);

    Play("do reward ReturnBonus\n do reward Trophy\n see +1,000\n back\n see @BadgeAchievementRewardPopUp\n back");
    EXPECT_EQ(User().GetCoinBalance(), 2250);

    Play("do reward MajorTVAdvert\n remember fee #prize.amount");
    const int fee = RewardsList::GetNextEntry()->amount;
    LeaveTheSceneAndReturn();
    Play("see $fee\n tap #claim");
    EXPECT_EQ(User().GetCoinBalance(), 2250 + fee);

    User().currentAgent = 2;
    Play("do wallet 0 0 0\n do new-day-online\n see 2 gifts\n tap #claim");
    const int gift = User().GetCoinBalance();
    EXPECT_NEAR(gift, 250, 50);
    LeaveTheSceneAndReturn();
    Play("see A gift is waiting\n back\n back\n miss @DailyRewardPopUp");
    EXPECT_EQ(User().GetCoinBalance(), gift);

    const auto meetChallenge = [] {
        WeeklyTargetsController& challenges = User().weeklyTargets;
        challenges = {};
        challenges.weeklyTargets[0] = WeeklyTarget::After({}, WeeklyTargetType::PromoteYouthPlayer);
        challenges.OnPromoteYouthPlayer();
        Show::Challenges();
    };
    meetChallenge();
    Play("wait 1\n quick tap Claim");
    LeaveTheSceneAndReturn();
    EXPECT_EQ(User().GetCoinBalance(), gift + 500);

    User()._coins = User().GetCoinLimit() - 200;
    meetChallenge();
    Play("wait 1\n tap Claim\n see room for only 200");
}

TEST_F(RewardScreens, ASeasonIsReckonedUpOnceAlsoWhenItIsInterrupted)
{
    TickerTapeList::ClearAllMessages();
    Club& club = *MyClub();
    club._expectedRank = 1;
    User().hitTargetBonus = 0; // no coins then, not even for the title
    const struct
    {
        int place;
        std::size_t lines;
        float reputation;
    } seasons[] = {{1, 3, 1.65f + 3 + 4}, {12, 0, 0}, {24, 2, -1.8f - 6}};
    for (const auto& season : seasons)
    {
        User().SetReputation(60);
        club.SetCurrentRank(season.place);
        SeasonRewards::endSeasonRewardsPending = true;
        TickerTapeList::ShowNextMessage();
        EXPECT_EQ(SeasonRewards::lines.size(), season.lines);
        if (season.lines > 0)
        {
            Play("wait 0.5\n back\n wait 0.7\n see @EndSeasonUserRewards");
            EXPECT_EQ(SeasonRewards::paid, 1u);
            LeaveTheSceneAndReturn();
        }
        Play("push #continue until \"Game saved\"\n wait 4\n miss @EndSeasonUserRewards");
        EXPECT_NEAR(User().Reputation(), 60 + season.reputation, 0.01) << season.place;
        EXPECT_EQ(User().GetCoinBalance(), 1000);
    }
}

TEST_F(RewardScreens, ASeasonPaysForTheTargetsThatWereMetAndForTheTitle)
{
    using enum TargetsController::TargetType;
    User().hitTargetBonus = 10000;
    User().targets.targets = {LeagueTarget, RecordSigning, RunCommunityCampaign, None, None};
    User().targets.targetValues = {3, 90'000'000, 0};
    MyClub()->SetCurrentRank(1);
    SeasonRewards::endSeasonRewardsPending = true;
    TickerTapeList::ShowNextMessage();
    Play("until League title\n wait 3\n see Missed\n see +10,000");
    EXPECT_EQ(User().GetCoinBalance(), 1000 + 6000 + 1000 + 3000);
}

TEST_F(RewardScreens, ATargetIsNoAlarmUntilItCantBeMetAnyMore)
{
    using enum TargetsController::TargetType;
    const auto showsClock = [] {
        return std::ranges::any_of(
            engine::Stage::Root().GetAllBelow<engine::Picture>(), [](const engine::Picture* picture) {
                return picture->Image() == "icons/clock" && picture->Get<engine::Rect>()->IsSeen();
            });
    };
    User().targets.targets = {Profit, None, None, None, None};
    User().targets.targetValues = {900'000'000};
    Play("size 1280x800\n back");
    for (const auto& [day, verdict] : {std::pair(2, "Not yet"), {3, "Missed"}}) // the season is paid for in between
    {
        DateManager::SetDate(Date(2027, 6, day));
        Play(std::string("tap #more\n tap #Board\n see ") + verdict);
        EXPECT_EQ(showsClock(), day == 2);
    }
}

TEST(BalanceDisplays, RunUpToTheBalance)
{
    CurrencyDisplay coins;
    coins.JumpTo(1000);
    coins.Follow(1500, 0.5f);
    EXPECT_EQ(coins.displayBalance, 1250);
    coins.Follow(250, 0.5f); // anew from what it shows
    EXPECT_EQ(coins.displayBalance, 750);
    coins.Follow(250, 9);
    EXPECT_FALSE(coins.IsAnimating());

    for (const auto& [balance, shown] : {std::pair(15, 11), {16, 12}, {0, 9}})
    {
        DirectorPointsDisplay points;
        points.JumpTo(10);
        for (int frame = 0; frame < 5; ++frame)
            points.Follow(balance, 0.045f);
        EXPECT_EQ(points.displayBalance, shown);
    }
}
