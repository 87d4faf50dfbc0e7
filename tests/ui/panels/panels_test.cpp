#include "driven_test.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/group.h"
#include "ui/panels/transition.h"
#include "ui/panels/ui_manager.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace
{
/// Its buttons open the screens of the list below, by number.
class Door : public BasePanel
{
public:
    static constexpr const char* kNames[] = {"Home", "Squad", "Profile", "Club", "Offer", "Sure", "Agent", "Coins"};
    static inline std::vector<std::string> hooks;
    std::function<void()> whenBroughtIn;

    using BasePanel::BringIn;
    using BasePanel::Dismiss;
    void Bind(engine::Binder& layout) override
    {
        BasePanel::Bind(layout);
        layout.On("Open", [](int number) { PanelManager::Open<Door>(kNames[number]); });
    }
    void BringIn(bool calledByManager) override
    {
        BasePanel::BringIn(calledByManager);
        Note("in");
        if (whenBroughtIn)
            whenBroughtIn();
    }
    void BringInCompleteEvent() override { BasePanel::BringInCompleteEvent(), Note("is in"); }
    void DismissCompleteEvent() override { BasePanel::DismissCompleteEvent(), Note("is out"); }
    void FirstRun() override { Note("starts"); }

private:
    void Note(const char* what) const { hooks.push_back(GetNode().Name() + " " + what); }
};

class Panels : public DrivenTest
{
protected:
    Panels()
    {
        constexpr Layer kLayers[] = {Layer::Main,  Layer::Main,  Layer::Overlay,  Layer::Overlay,
                                     Layer::PopUp, Layer::PopUp, Layer::Dialogue, Layer::Coins};
        std::string buttons;
        for (int i = 0; i < 8; ++i)
            buttons += fmt::format(R"x(<button id="to{0}" text="{0}" on-click="Open({1})"/>)x", Door::kNames[i], i);
        for (int i = 0; i < 8; ++i)
        {
            auto line =
                area.Screen<Door>(Door::kNames[i], kLayers[i], kWorkshop)
                    .LaidOutAs(R"(<panel class="Door" style="screen"> <scroll id="list"> <column spacing="24">)" +
                               buttons +
                               R"(<button text="Back" on-click="Back"/>
                                          </column> </scroll> </panel>)");
            if (i == 0)
                line.First();
        }
        area.Screen<BasePanel>("Bar", Layer::Shell, kWorkshop)
            .First()
            .LaidOutAs(
                R"(<panel> <shell> <box id="main"/> <navigation> <place text="Bar" icon="home"/> </navigation> </shell> </panel>)");
        Door::hooks.clear();
        EnterWorkshop();
    }

    static Door& Named(const char* name) { return *PanelManager::Get<Door>(name); }
    static std::string Shown()
    {
        std::string names;
        for (const BasePanel* panel : PanelManager::Instance()->ShownPanels())
            names += (names.empty() ? "" : " ") + panel->GetNode().Name();
        return names;
    }
};
}

TEST_F(Panels, AreBuiltWhenAskedForAndHearTheirHooksInOrder)
{
    EXPECT_THAT(Door::hooks, ElementsAre("Home starts", "Home in", "Home is in"));
    EXPECT_EQ(PanelManager::Get<Door>("Nowhere"), nullptr);
    EXPECT_EQ(Named("Home").Get<engine::Rect>()->Size(), glm::vec2(360, 580)) << "the shell leaves it this much";

    Door::hooks.clear();
    Named("Home").BringIn();
    Named("Squad").BringIn();
    EXPECT_THAT(Door::hooks, ElementsAre("Squad starts", "Squad in"));
    EXPECT_EQ(Shown(), "Squad Bar");
    EXPECT_TRUE(Named("Home").IsActive() && UIManager::Instance()->InputLocked());

    Named("Squad").Dismiss(); // in the middle of its way in
    EXPECT_EQ(Door::hooks.back(), "Squad is in");
    Play("wait 0.5");
    EXPECT_EQ(Shown(), "Bar");
    EXPECT_FALSE(Named("Squad").IsActive() || UIManager::Instance()->InputLocked());

    UIManager::Instance()->Hide();
    EXPECT_EQ(UIManager::Instance()->Get<engine::Group>()->Alpha(), 0);
    UIManager::Instance()->Show();
    EXPECT_EQ(UIManager::Instance()->Get<engine::Group>()->Alpha(), 1);
}

TEST_F(Panels, BackWalksThroughTheLastTenPagesAndThenToTheFirst)
{
    for (int i = 0; i < 6; ++i)
        Play("tap #toSquad\ntap #toHome");
    Play("tap #toSquad\ntap #Back\nsee @Home");
    for (int i = 0; i < 9; ++i)
        Play(i % 2 == 0 ? "back\nsee @Squad" : "back\nsee @Home");
    Play("back\nsee @Home\nback\nsee @Home");
}

TEST_F(Panels, APageOpensAtItsTopAndIsFoundAsItWasLeft)
{
    const auto isAtTop = [] {
        return Named("Squad").GetNode().GetBelow<engine::ScrollView>()->VerticalPosition() == 1;
    };
    Play("tap #toSquad\nscroll #list 20");
    Named("Home").BringIn();
    Play("wait 0.5\nback\nsee @Squad");
    EXPECT_FALSE(isAtTop());
    Named("Home").BringIn();
    Play("wait 1\ntap #toSquad");
    EXPECT_TRUE(isAtTop());
}

TEST_F(Panels, PopUpsPileUpAndBackTakesOnlyTheOneInFront)
{
    Play("tap #toSquad\ntap #toSure\ntap #toOffer\ntap #toCoins\ntap #toAgent");
    EXPECT_EQ(Shown(), "Squad Bar Sure Offer Agent Coins");
    EXPECT_THAT(Refusal("tap #list:2"), HasSubstr("covered"));

    Named("Agent").m_allowBackOnEsc = false;
    Play("back\nback\nback");
    EXPECT_EQ(Shown(), "Squad Bar Sure Offer Agent");
    Play("tap #Back\nback");
    EXPECT_EQ(Shown(), "Squad Bar Sure");
    Play("back");
    EXPECT_FALSE(PanelManager::IsPopUpActive());
    Play("back\nsee @Home");
}

TEST_F(Panels, AnOverlayThatIsAskedForAgainComesToTheFront)
{
    Play("tap #toProfile\ntap #toClub");
    EXPECT_THAT(Play("look"), testing::Not(HasSubstr("screen Profile"))) << "what it hides isn't drawn";
    Play("tap #toProfile\nsee @Profile\nback\nsee @Club\nback\nsee @Home");
}

TEST_F(Panels, ALayoutWithoutAClassCanGoBack)
{
    area.Screen<BasePanel>("Plain", Layer::PopUp, kWorkshop).LaidOutAs(R"(<panel> <pop-up close="yes"/> </panel>)");
    EnterWorkshop();
    PanelManager::Open<BasePanel>("Plain");
    Play("until @Plain\ntap #close\nsee @Home");
}

TEST_F(Panels, PagesInsideAPanelLiveOnlyWhileItDoes)
{
    PanelGroup pages;
    pages.m_parentPanel = Named("Home");
    std::vector<BasePanel*> inner;
    for (int i = 0; i < 2; ++i)
        pages.Add(
            *inner.emplace_back(&engine::Layout::BuildText("<panel/>", Named("Home").GetNode()).Add<BasePanel>()));
    for (const int expected : {0, 1, 0})
    {
        pages.NextPanel();
        EXPECT_EQ(pages.ShownPanel(), inner[expected]);
    }
    inner[1]->Toggle();
    inner[1]->Toggle();
    EXPECT_FALSE(pages.IsPanelActive());
    inner[0]->Toggle();
    Play("wait 0.5");
    EXPECT_TRUE(inner[0]->IsActive());
    Play("tap #toSquad");
    EXPECT_FALSE(inner[0]->IsActive());
    engine::Stage::Clear();
}

TEST_F(Panels, APressDuringATransitionDoesNothing)
{
    Play("quick tap #toSquad");
    EXPECT_THAT(Refusal("quick tap #toOffer"), HasSubstr("locked"));
    Play("press #toOffer\nrelease\nquick tap #toHome\nquick back\nwait 0.5\ndouble-tap #toSure");
    EXPECT_EQ(Shown(), "Home Bar Sure");
}

TEST_F(Panels, TheWindowMayTurnDuringADrag)
{
    Play("press 180,300\nmove 180,200\nsize 800x360\nmove 180,40\nrelease\nwait 1");
    EXPECT_EQ(Shown(), "Home Bar");
    EXPECT_EQ(Named("Home").Get<engine::Rect>()->Size(), glm::vec2(720, 360));
    EXPECT_THAT(Play("look"), testing::Not(HasSubstr("#toHome")));
    Play("tap #toSquad\nsee @Squad\nflawless");
}

TEST_F(Panels, OneThatFailsOrSendsTheUserOnLeavesNothingStuck)
{
    Named("Squad").whenBroughtIn = [] { Named("Home").BringIn(); };
    Named("Sure").whenBroughtIn = [] { Named("Sure").Dismiss(); };
    Named("Offer").whenBroughtIn = [] { throw std::runtime_error("no such player"); };
    Play("tap #toSquad\ntap #toSure\nexpect-error no such player\ntap #toOffer\nback");
    EXPECT_EQ(Shown(), "Home Bar");
    EXPECT_FALSE(Named("Squad").IsActive() || Named("Sure").IsActive() || UIManager::Instance()->InputLocked());
}

TEST_F(Panels, APanelAskedForBeforeLoadingOpensOnceBehindIt)
{
    PanelManager::OnSceneLoadTransition.push_back([] { return PanelManager::Get<Door>("Offer"); });
    Named("Squad").BringIn(); // the scene ends while it holds the lock
    Show::SceneAfterLoading(kWorkshop);
    Play("until @Offer\nback\ntap #toSquad");
    EnterWorkshop();
    EXPECT_EQ(Shown(), "Home Bar");
}

TEST(Transitions, WaitForTheirDelayAndLandOnTheirEnd)
{
    engine::Group group;
    Transition fade = Transition::Fade(0.2f, 0.8f, 1), slide = Transition::Translate({9, 0}, {0, 0}, 1);
    fade.m_delay = 0.5f;
    EXPECT_FALSE(fade.UpdateTransition(nullptr, &group, 0.4f));
    EXPECT_EQ(group.Alpha(), 1);
    EXPECT_FALSE(fade.UpdateTransition(nullptr, &group, 1.5f));
    EXPECT_TRUE(slide.UpdateTransition(nullptr, nullptr, 1));
    EXPECT_TRUE(fade.UpdateTransition(nullptr, &group, 9));
    EXPECT_EQ(group.Alpha(), 0.8f);
}
