#include "calendar/game_controller.h"
#include "driven_test.h"
#include "engine/core/random.h"
#include "engine/storage/settings.h"
#include "engine/ui/controls/dropdown.h"
#include "match/match_day.h"
#include "screens/notices/loading_screen_message.h"
#include "show/hub.h"
#include "show/notices.h"
#include "ui/panels/samples.h"
#include "world/persistence/restart.h"
#include "world/persistence/save_slots.h"
#include "world/records/fixture.h"

using engine::Settings;

namespace
{
/// It has something to say when its kind is among the talkative ones.
class FakeCard : public engine::Component, public SocialCard
{
public:
    static inline std::string talkative, asked;
    explicit FakeCard(TweetType type) : _kind("-fps"[static_cast<int>(type)]) {}
    bool SetTweet(Fixture*, Club*) override { return asked += _kind, talkative.find(_kind) != std::string::npos; }
    void CancelLerp() override {}
    bool CanAdvance() const override { return true; }

private:
    char _kind;
};

/// With a career behind them, but none of the hub's own screens.
class Notices : public DrivenTest
{
protected:
    Notices()
    {
        script.LoadCareer("manager");
        EnterWorkshop();
    }
};
}

TEST_F(Notices, PassOrWaitAndNoneIsLostBehindASave)
{
    Show::Notification("First", "", false);
    Play("wait 1");
    Show::Notification("Second", "", false);
    Play("wait 1\nsee Second\nwait 1\nmiss @NotificationPopUp");
    Show::AchievementMessage("Win a cup");
    Play("wait 1\nsee Win a cup\nwait 2\nmiss @NotificationPopUp");

    Show::Notification("Read me", "", true);
    Show::AchievementMessage("Not now");
    Play("wait 5\nsee Read me");
    DataManager::savingInProgress = true;
    Show::NotifiedSave();
    Show::Notification("Later", "", false);
    Play("wait 1\nback\nwait 3\nsee Saving");
    EXPECT_TRUE(Show::WaitingForNotifiedSave());
    DataManager::savingInProgress = false;
    Play("until Game saved\nuntil Read me\ntap #okay\nsee Later\nwait 2\nmiss @NotificationPopUp");
}

TEST_F(Notices, ASaveThatFailsSaysSoAndLeavesAForfeitStanding)
{
    MatchDay::SetForcedLoss(true);
    GameController::lossForced = true;
    const auto saves = engine::Files::SaveFolder();
    engine::Files::MoveFolder(saves, device.Path() / "aside");
    engine::Files::Write(saves, "a file where the folder was");
    Play("expect-error Save Failed\ndo save\nwait 5\nsee Game not saved\nsee last save is safe\ntap #okay\nmiss saved");
    EXPECT_TRUE(GameController::lossForced && MatchDay::IsLossForced());
    EXPECT_FALSE(Show::WaitingForNotifiedSave());

    engine::Files::Delete(saves);
    Play("do save\nuntil Game saved");
    Settings::Reload();
    EXPECT_FALSE(GameController::lossForced || MatchDay::IsLossForced());
}

TEST_F(Notices, TheLoadingScreenTalksAboutTheMatchWhenAnybodyHasSomethingToSay)
{
    Show::NewSocialCard.Answer(
        [](engine::Node& parent, SocialCard::TweetType type) { return &parent.Add<FakeCard>(type); });
    Fixture& match = Sample::LastMatch();
    GameController::Instance()->_todaysFixture = &match;
    Show::SceneAfterLoading(kWorkshop);
    Play("wait 2.4\nsee @LoadingScreenMessage");

    const struct
    {
        SceneID from;
        FixtureType type;
        double draw;
        const char *talkative, *asked;
        bool showsTip;
    } cases[] = {
        {SceneID::MatchDay, FixtureType::League, 10, "fps", "fs", false},
        {SceneID::MatchDay, FixtureType::League, 10, "p", "fps", false},
        {SceneID::MatchDay, FixtureType::League, 80, "f", "pfs", false},
        {SceneID::MatchDay, FixtureType::League, 80, "", "pfs", true},
        {SceneID::MatchDay, FixtureType::Friendly, 80, "fps", "", true},
        {SceneID::Stadium, FixtureType::League, 80, "fps", "", true},
    };
    Show::RandomTip.Answer([](auto&, auto&) { return true; });
    for (const auto& each : cases)
    {
        match._fixtureType = each.type;
        FakeCard::talkative = each.talkative;
        FakeCard::asked.clear();
        engine::Random::Script({each.draw});
        Show::LoadingMessage(each.from, SceneID::Hub);
        EXPECT_EQ(FakeCard::asked, each.asked);
        Play(each.showsTip ? "see #tip" : "miss #tip");
    }
    Play("wait 3\nmiss @LoadingScreenMessage");
    Show::NewSocialCard.Answer({});
    Show::RandomTip.Answer({});
}

TEST_F(Notices, QuittingKeepsTheSaveAndARestartDeletesIt)
{
    Restart::QuitToTitle();
    Play("until @TitleScreen");
    EXPECT_TRUE(!GameController::Instance() && !DataManager::Instance()->DataLoaded && save_slot::HasSave(1));

    script.LoadCareer("manager");
    EnterWorkshop();
    GameController::Instance()->Advance();            // a day is running
    Restart::restartCycle = RestartCycle::GameReload; // left over from the last time
    Restart::Career(true);
    Play("wait 2");
    EXPECT_TRUE(!GameController::Instance() && !save_slot::HasSave(1));
    Restart::restartCycle = RestartCycle::Default;
}

TEST_F(Notices, TheChangeOfSeasonIsCoveredUntilItEndsOrBreaksOff)
{
    Play("screen ProcessingPanel\nback\nsee Preparing the fixtures");
    GameController::ProcessingStageChanged.Raise(6);
    Play("see One moment");
    GameController::ProcessingStageChanged.Raise(5);
    Play("wait 1\nmiss @ProcessingPanel");
    GameController::ProcessingStageChanged.Raise(1);
    Play("wait 1\nsee Setting the budgets");
    GameController::AdvanceFinished.Raise();
    Play("wait 1\nmiss @ProcessingPanel");
}
