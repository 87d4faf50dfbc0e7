#include "driven_test.h"
#include "goals/awards/awards_ceremony.h"
#include "goals/awards/team_award.h"
#include "goals/fake_leaderboards.h"
#include "messages/ticker_tape_list.h"
#include "show/goals.h"
#include "show/notices.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

class HonoursScreens : public DrivenTest
{
protected:
    HonoursScreens()
    {
        Play("screen TrophyCabinetPanel\n back");
        TickerTapeList::tickerMessages.clear();
        User()._coins = 0;
    }
};

TEST_F(HonoursScreens, ATeamAwardPaysTheSameWhetherItIsWatchedSkippedOrClosed)
{
    Play("do team-award\n until #Back\n see #earned\n tap #Back\n miss @TeamAwardPanel");
    const int watched = User().GetCoinBalance();
    EXPECT_GE(watched, 900);

    for (const char* haste : {"wait 0.6\n tap #Skip\n back", "back", "wait 0.6\n double-tap #Skip\n tap #Back"})
    {
        User()._coins = 0;
        Play(std::string("do team-award\n until @TeamAwardPanel\n") + haste + "\n wait 2\n miss @TeamAwardPanel");
        EXPECT_EQ(User().GetCoinBalance(), watched) << haste;
    }

    TeamAward::SetPendingTeamOfTheWeek("x,-1,999999", static_cast<FormationID>(99), 999999);
    Show::PendingTeamAward();
    Play("until #Back\n tap #Back");
    EXPECT_EQ(User().GetCoinBalance(), watched);
}

TEST_F(HonoursScreens, WhatWaitsComesInTurnAndTheCeremonyRunsToItsEnd)
{
    User().userMessageData.ShowNewRecruitStaffID = -2;
    AwardsCeremony::SetAwardsPending();
    Play(R"(do team-award
            see @NewSigningPanel
            tap #Back
            until @TeamAwardPanel
            back
            see @SeasonAwardsPanel
            miss #nextButton
            until #nextButton
            push #nextButton until "3 of"
            tap #winner
            tap #viewTable
            see @CompetitionDisplay_Panel
            back
            until "3 of"
            push #nextButton until Finish
            tap Finish
            miss @SeasonAwardsPanel
            flawless)");
    EXPECT_FALSE(AwardsCeremony::AreAwardsPending());
}

TEST_F(HonoursScreens, AClaimIsPaidOnceAndSavedWhenTheScreenCloses)
{
    Play("do achieve Have90PlusRatedStaff");
    int saves = 0;
    Show::NotifiedSave.Answer([&] { ++saves; });
    Show::Achievements();
    Play("wait 0.5\n back");
    EXPECT_EQ(saves, 0);

    User()._coins = User().GetCoinLimit() - 200;
    Show::Achievements();
    Play("wait 0.5\n see \"Coin limit reached\"\n see \"200 coins\"\n double-tap #claim");
    EXPECT_EQ(User().GetCoinBalance(), User().GetCoinLimit());
    Play("see @BadgeAchievementRewardPopUp\n see \"Build a backroom team rated 90 or higher\"\n see \"200 coins\"\n "
         "back\n "
         "miss #claim\n back");
    EXPECT_EQ(saves, 1);
}

TEST_F(HonoursScreens, ALeaderboardShowsOnlyTheAnswerToItsOwnQuestion)
{
    using Rows = std::vector<LeaderboardRow>;
    Show::Leaderboard();
    Play("wait 0.5\n see offline");

    FakeLeaderboards service;
    const auto answer = [&](std::size_t request, const OnlineService::Ranking& rows) {
        const auto deliver = service.requests.at(request).answer;
        deliver(rows);
    };
    Play("tap #previous\n tap #previous");
    EXPECT_EQ(service.requests.at(0).name, "Win Ratio");
    answer(0, Rows{{"late", "0000000001A.Late", 0, 61}});
    Play("miss A.Late\n see Fetching");

    answer(1, Rows{{"one", "0000000001A.First", 0, 18333}, {"two", "Nameless", 1, 15000}});
    answer(2, Rows{{"me", "0000000002A.Myself", 12'344, 9000}});
    Play("see A.First\n see 1.8333\n see Nameless\n see 12,345\n tap #next\n miss A.First\n miss A.Myself");

    answer(3, OnlineService::Offline());
    Play("tap #Retry");
    answer(4, Rows{{"me", "0000000002A.Myself", 0, 70}});
    Play("see A.Myself\n miss #userEntry");
    EXPECT_EQ(service.requests.size(), 5u);

    Play("tap #next\n career none");
    answer(5, Rows{}); // the screen has gone
}
