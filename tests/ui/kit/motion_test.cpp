#include "kit_test.h"

#include "engine/ui/group.h"
#include "ui/kit/motion/carousel_list.h"
#include "ui/kit/motion/entrances.h"
#include "ui/kit/motion/hud_reward.h"
#include "ui/kit/motion/text_effects.h"

using namespace engine;
using testing::ElementsAre;

class KitMotion : public KitTest
{
protected:
    CarouselList& Carousel(int items, const std::string& settings)
    {
        std::string boxes;
        for (int i = 0; i < items; ++i)
            boxes += R"(<box place="center" width="20" height="20"/>)";
        Stage::Clear();
        return Show("<box class=\"CarouselList\" speed=\"60\" " + settings + ">" + boxes + "</box>").As<CarouselList>();
    }
    static std::vector<int> Angles(const CarouselList& carousel)
    {
        std::vector<int> angles;
        for (int i = 0; i < carousel.GetItemCount(); ++i)
            angles.push_back(static_cast<int>(std::lround(carousel.GetItem(i).m_currentAngle)) % 360);
        return angles;
    }
    void MouseDrag(float by, double seconds = 0)
    {
        Input::ReportMouse({180, 300});
        Input::ReportMouseButton(MouseButton::Left, true);
        Frame();
        Input::ReportMouse({180 + by, 300});
        Frame();
        Wait(seconds);
        Input::ReportMouseButton(MouseButton::Left, false);
        Frame();
    }
    /// What a player can read of the only text so far.
    int LettersShown() const
    {
        return drawn.Entries().empty() ? 0 : std::get<DrawList::Text>(drawn.Entries().back().what).characters;
    }
};

TEST_F(KitMotion, ACarouselComesToRestWithOneItemInFront)
{
    CarouselList& circle = Carousel(4, "");
    EXPECT_THAT(Angles(circle), ElementsAre(0, 90, 180, 270));
    MouseDrag(-100);
    Wait(0.5);
    EXPECT_THAT(Angles(circle), ElementsAre(90, 180, 270, 0));
    EXPECT_EQ(&circle.GetFocusedItem(), &circle.GetItem(3));

    CarouselList& arc = Carousel(5, R"(degrees-apart="30" turned-by="swipe")");
    EXPECT_THAT(Angles(arc), ElementsAre(0, 30, 60, 300, 330));
    MouseDrag(40);
    MouseDrag(100, 0.6);
    Wait(0.6);
    EXPECT_EQ(Angles(arc)[0], 0) << "too short, and too slow";
    for (int swipe = 0; swipe < 3; ++swipe)
        MouseDrag(-100);
    Wait(2);
    EXPECT_THAT(Angles(arc), ElementsAre(60, 300, 330, 0, 30))
        << "each swipe adds a step, also past the end of the arc";
}

TEST_F(KitMotion, EntrancesEndWhereTheLayoutPutTheElementAndPlayAgain)
{
    const View screen = Show(R"(
        <box id="pop" class="UIPopupAnimator" fades="yes" height="20"/>
        <box id="zoom" class="UIScaleAnimator" height="20"/>
        <box id="slide" class="UISlideAnimator" from="right" delay="0.1" height="20"/>)");
    const Rect &pop = screen["pop"].As<Rect>(), &zoom = screen["zoom"].As<Rect>();
    for (int round = 0; round < 2; ++round)
    {
        Frame();
        EXPECT_EQ(Middle(screen["slide"]).x, 180 + 540);
        EXPECT_NEAR(zoom.Scale().x, 1.2, 0.01);
        EXPECT_LT(pop.Get<Group>()->Alpha(), 0.1);
        Wait(0.27);
        EXPECT_NEAR(pop.Scale().x, 1.2, 0.01);
        Wait(0.5);
        EXPECT_THAT((std::array{pop.Scale().x, zoom.Scale().x, pop.Get<Group>()->Alpha()}), testing::Each(1));
        EXPECT_EQ(Middle(screen["slide"]).x, 180);

        zoom.Get<UIScaleAnimator>()->Hide();
        Wait(0.4);
        EXPECT_FALSE(screen["zoom"].IsShown());
        screen.Show(false)["zoom"].Show();
        screen.Show();
    }
}

TEST_F(KitMotion, SpeechIsTypedInTurnAndCanBeInterrupted)
{
    const View line = Show(R"(<text id="line" class="TalkText" letter-delay="0.1"/>)")["line"];
    TalkText& talk = line.As<TalkText>();
    talk.Say("Привет");
    talk.Say("second");
    talk.Say("third");
    Wait(0.25);
    EXPECT_EQ(LettersShown(), 3);
    line.Show(false).Show();
    Wait(2);
    EXPECT_THAT(Words(line), ElementsAre("second")) << "being switched off doesn't strike it dumb";
    talk.SayImmediate("now");
    EXPECT_THAT(Words(line), ElementsAre(""));
    Wait(3);
    EXPECT_THAT(Words(line), ElementsAre("now"));
    EXPECT_FALSE(talk.IsSpeaking());

    int done = 0;
    line.Type("Привет, мир", 0.005f, [&] { ++done; });
    Frame();
    EXPECT_EQ(LettersShown(), 3) << "several in one frame";
    Wait(0.1);
    line.FinishTyping();
    EXPECT_EQ(done, 1);
    EXPECT_EQ(LettersShown(), -1);
}

TEST_F(KitMotion, RewardsReachTheirTargetHoweverSlowTheFrames)
{
    Show(R"(<box id="purse" width="40" height="40"/>)");
    HUDRewardSpawner& spawner = View(Build(R"(
        <panel class="HUDRewardSpawner" target="purse">
          <template id="reward"> <symbol class="HUDReward" name="coin"/> </template>
        </panel>)"))
                                    .As<HUDRewardSpawner>();
    const auto flying = [&] { return spawner.GetNode().GetAllBelow<HUDReward>().size(); };
    spawner.StartSpawning();
    Wait(0.45);
    EXPECT_THAT(flying(), testing::AnyOf(4, 5));
    for (int frame = 0; frame < 30; ++frame)
        Frame(0.2);
    EXPECT_EQ(flying(), 0);
}
