#include "app/tools/sight.h"
#include "competitions/fixtures/fixture_manager.h"
#include "driven_test.h"
#include "engine/text/terms.h"
#include "match/day/match_day_controller.h"
#include "match/match_day.h"
#include "names.h"
#include "screens/match_day/live/active_match_panel.h"
#include "screens/match_day/live/rated_elevens.h"
#include "screens/match_day/widgets/match_players.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

namespace
{
class LiveScreen : public DrivenTest
{
protected:
    void KickOff(const std::string& career, const std::string& kind = "")
    {
        Play("career " + career);
        User().matchSpeed = MatchSpeed::Normal;
        User().highlightMode = RUDUser::HighlightMode::Off; // one would hold up the match
        Play("seed 2\n do match-day " + kind + "\n push #advance until @ActiveMatch_Panel\n wait 1.5");
        TodaysMatch().Side(TodaysMatch().UsersTeam())._injuries = 99; // nobody is hurt by chance
    }
    static MatchEngine& Match() { return *TodaysMatch().GetEngine(); }
    /// With nobody in the dugout to interrupt it.
    bool Runs(int seconds = 4)
    {
        User().showActionableAdvice = false;
        const int before = Match().GetMatchTicks();
        Play(fmt::format("wait {}", seconds));
        User().showActionableAdvice = true;
        return Match().GetMatchTicks() > before;
    }
};
}

TEST_F(LiveScreen, WaitsForWhateverLiesOverItAndForAnAnswerToASuggestion)
{
    KickOff("manager", "friendly");
    const MatchStats& ours = TodaysMatch().Side(TodaysMatch().UsersTeam())._stats;
    while (Match().IsPenaltyDue()) // nobody hurries that
        Play("wait 1");
    Play("quick tap #boost");
    EXPECT_EQ(engine::Time::Scale(), 4);
    Play("do close-window");
    EXPECT_FALSE(Runs());
    EXPECT_EQ(engine::Time::Scale(), 1);
    Play("back");
    EXPECT_TRUE(Runs());

    Play("push #dismissAdvice until 12′\n do match-advice\n see #accept");
    EXPECT_FALSE(Runs(3));
    EXPECT_TRUE(Runs()) << "he has given up waiting";
    EXPECT_EQ(ours._subsMade, 0);

    Play("do match-advice\n until #accept\n double-tap #accept");
    EXPECT_EQ(ours._subsMade, 1);
    EXPECT_TRUE(Runs());

    Play("do match-advice\n until #suggestions\n tap #suggestions\n tap #dismissAdvice\n do match-advice\n miss "
         "#accept");
    EXPECT_TRUE(Runs());
}

TEST_F(LiveScreen, CountsNoShotBeforeThePictureHasToldWhatComesOfIt)
{
    KickOff("director", "cup-final");
    const auto shots = [](int team) {
        const MatchStats& stats = Match().GetTeam(team)->_stats;
        return stats._shotsOnTarget + stats._shotsOffTarget;
    };
    const auto areAllCounted = [&] {
        const std::string figures = fmt::format("\"{}\"\ntext \"Shots\"\ntext \"{}\"", shots(0), shots(1));
        return Sight().Describe().find(figures) != std::string::npos;
    };
    Play("tap Statistics\n wait 2");
    for (const MatchSpeed speed : {MatchSpeed::Normal, MatchSpeed::Ultra})
    {
        Match().SetSpeed(speed);
        for (int shot = 0; shot < 2; ++shot)
        {
            Play("quick until \"Chance –\"");
            EXPECT_FALSE(areAllCounted());
            const int made = shots(0) + shots(1);
            Play("quick wait 0.8");
            EXPECT_TRUE(areAllCounted() || shots(0) + shots(1) > made) << "unless the next has come";
        }
    }
    Play("do match-watch\n do match-lead 0\n push #advance until #kicks\n tap Statistics");
    EXPECT_TRUE(areAllCounted());
    PanelManager::Get<ActiveMatch_Panel>()->SkipToEnd();
    Play("wait 0.3\n see @ActiveMatch_Panel\n see \"After extra time\"");
    EXPECT_TRUE(areAllCounted());
}

TEST_F(LiveScreen, RatesAllPlayersByTheirWholeNamesAndNobodyOverAnother)
{
    const NameBook names(engine::Files::ShippedFolder() / "names");
    std::set<std::pair<std::size_t, std::string>> surnames;
    for (const Country nation : names.Nations())
        for (const std::string& surname : names.Of(nation).surnames)
            surnames.emplace(surname.size(), surname);
    for (const char* size : {"360x640", "1024x600", "1280x720", "1920x1080"})
    {
        Play(fmt::format("size {}\n screen ActiveMatch_Panel:ratings", size));
        RatedElevens& rated = *PanelManager::Get<ActiveMatch_Panel>()->GetNode().GetAllBelow<RatedElevens>().front();
        const auto players = rated.GetNode().GetAllBelow<MatchPlayerDisplay>();
        ASSERT_EQ(players.size(), 22u);
        auto longest = surnames.rbegin();
        for (MatchPlayerDisplay* player : players)
            View(*player).Text((longest++)->second);
        for (const int team : {0, 1})
            for (Player* player : TodaysMatch().Side(team)._activePlayers)
                if (player)
                    player->_lastMatchStats._goals = 2;

        for (int formation = 0; formation < static_cast<int>(FormationID::Custom1); ++formation)
        {
            for (const int team : {0, 1})
                TodaysMatch().Side(team).SetFormation(static_cast<FormationID>(formation));
            rated.Turn(false);
            Play("wait 0.1\n flawless");
            EXPECT_EQ(View(*players.front())["signs"].As<engine::Rect>().IsSeen(), size != std::string_view("360x640"));
            for (const MatchPlayerDisplay* one : players)
                for (const MatchPlayerDisplay* other : players)
                {
                    const engine::Bounds a = one->Get<engine::Rect>()->WorldBounds(),
                                         b = other->Get<engine::Rect>()->WorldBounds();
                    const glm::vec2 shared = glm::min(a.high, b.high) - glm::max(a.low, b.low);
                    EXPECT_TRUE(one == other || std::min(shared.x, shared.y) <= 0)
                        << size << ", formation " << formation;
                }
        }
    }
}

TEST_F(LiveScreen, TellsOnceAMatchWhatTheLettersOfTheShotMapMean)
{
    KickOff("manager");
    Play("push #heatMap until \"S = shot\"\n wait 9\n miss \"S = shot\"");
    for (int map = 0; map < 5; ++map)
        Play("tap #heatMap");
    Play("see \"Shot map\"\n miss \"S = shot\"");
}

TEST_F(LiveScreen, KeepsTheBackKeyFromChangingTheFirstTeamInAnUnder23Match)
{
    KickOff("manager", "under-23");
    Play("back\n see @ActiveMatch_Panel\n miss #changes\n miss #tactics");
    EXPECT_TRUE(Runs());
    Play("tap #advance\n tap #advance\n until @EndMatchPanel\n see Full time\n push #primary "
         "#answers/button until "
         "@HomeScreen_Panel");
}

TEST_F(LiveScreen, PlaysAndPaysOnceWhateverIsPressedOnTheWay)
{
    Play("career manager\n do match-day\n do match-lead 2");
    const Fixture& match = TodaysMatch().GetFixture();
    const int played = MyClub()->_leagueInfo.played, coins = User().GetCoinBalance();
    for (int round = 0; round < 80 && MatchDay_Controller::Instance(); ++round)
    {
        if (const MatchPrize daily = TodaysMatch().rewards.dailyBonus)
        {
            const MatchRewards& given = TodaysMatch().rewards;
            EXPECT_EQ(given.xpAwarded.amount, 40) << "skipped at once; a second tap doesn't count as having watched";
            EXPECT_EQ(User().GetCoinBalance(),
                      coins + User().GetWinBonus() + (daily.kind == MatchPrize::Coins ? daily.amount : 0));
        }
        Play(round % 2 ? "size 360x640" : "size 1280x800");
        if (TodaysMatch().CurrentStep() != MatchDayStep::Live)
            Play("back");
        Play("wait 0.3");
        if (!script.Answer("double-tap #advance"))
            Play("wait 1");
    }
    Play("push #answers/button until @HomeScreen_Panel");
    EXPECT_EQ(match.GetWinner(), MyClub());
    EXPECT_EQ(MyClub()->_leagueInfo.played, played + 1);
    EXPECT_FALSE(MatchDay::IsLossForced());
}

TEST_F(LiveScreen, GoesStraightIntoTheSecondHalfWithTheRestOfASkippedTalk)
{
    KickOff("manager", "");
    Play("do match-watch\n push #dismissAdvice until @HalfTimePanel");
    Player& keeper = *TodaysMatch().Side(TodaysMatch().UsersTeam())._activePlayers[0];
    keeper._fitness = 80;
    Play("tap #resume\n see @ActiveMatch_Panel");
    EXPECT_GT(keeper._fitness, 80);
    EXPECT_EQ(TodaysMatch().CurrentStep(), MatchDayStep::Live);
}

TEST_F(LiveScreen, SavesAFriendlyLikeAnyOtherMatch)
{
    MatchDay::savesAfterMatches = true;
    Play("career director\n do match-day friendly");
    const int match = TodaysMatch().GetFixture()._gameID;
    Play("push #advance until @EndMatchPanel\n push #primary #answers/button until @HomeScreen_Panel\n do load");
    ASSERT_TRUE(FixtureManager::GetFixture(match));
    EXPECT_TRUE(FixtureManager::GetFixture(match)->_played);
}

TEST_F(LiveScreen, SaysAtTheClubWhenTheMatchCouldNotBeSaved)
{
    MatchDay::savesAfterMatches = true;
    Play("career director\n expect-error ave \n do match-day\n push #advance until @PMResults_Panel");
    DataManager::Instance()->seasonChangeUnfinished = true;
    Play("tap #advance\n push #answers/button until \"" + engine::Terms::Get("GameNotSaved") + "\"");
}
