#include "kit_test.h"

#include "engine/ui/group.h"
#include "ui/kit/lists/carousel_list.h"
#include "ui/kit/motion/entrances.h"
#include "ui/kit/motion/typing.h"

using namespace engine;

class KitMotion : public KitTest
{
protected:
    /// What a player can read of the only text so far.
    int LettersShown() const
    {
        return drawn.Entries().empty() ? 0 : std::get<DrawList::Text>(drawn.Entries().back().what).characters;
    }
};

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

TEST_F(KitMotion, ACarouselComesToRestWithOneItemInFront)
{
    const auto carousel = [this](int items, const std::string& settings) -> CarouselList& {
        Stage::Clear();
        const View box = Show("<box id=\"box\" class=\"CarouselList\" height=\"200\" " + settings + "/>")["box"];
        std::vector<Ref<Node>> boxes;
        for (int i = 0; i < items; ++i)
            boxes.emplace_back(Layout::BuildText(R"(<box place="center" width="20" height="20"/>)", box.GetNode()));
        box.As<CarouselList>().SetItems(std::move(boxes));
        return box.As<CarouselList>();
    };
    const auto angles = [](const CarouselList& list) {
        std::vector<long> found;
        for (int i = 0; i < list.GetItemCount(); ++i)
            found.push_back(std::lround(list.AngleOf(i)));
        return found;
    };
    CarouselList& circle = carousel(4, "");
    int turns = 0;
    const Subscription turned = circle.FocusChanged.Subscribe([&] { ++turns; });
    EXPECT_THAT(angles(circle), testing::ElementsAre(0, 90, 180, -90));
    const glm::vec2 middle = MiddleOf(circle);
    Drag(middle, middle + glm::vec2(150, 0), 30);
    Wait(2);
    EXPECT_EQ(circle.GetFocusedItem(), 3);
    EXPECT_EQ(circle.AngleOf(3), 0);
    EXPECT_EQ(turns, 1);

    CarouselList& arc = carousel(5, R"(degrees-apart="30")");
    EXPECT_THAT(angles(arc), testing::ElementsAre(0, 30, 60, -60, -30));
    arc.TurnTo(3);
    Wait(2);
    EXPECT_THAT(angles(arc), testing::ElementsAre(60, -60, -30, 0, 30)) << "the short way, past the end of the arc";
}

TEST_F(KitMotion, ATextIsTypedSeveralLettersAFrameAndEndsOnce)
{
    const View line = Show(R"(<text id="line"/>)")["line"];
    int done = 0;
    line.Type("Привет, мир", 0.005f, [&] { ++done; });
    Frame();
    EXPECT_EQ(LettersShown(), 3) << "several in one frame";
    Wait(0.1);
    line.FinishTyping();
    EXPECT_EQ(done, 1);
    EXPECT_EQ(LettersShown(), -1);
}

TEST_F(KitMotion, ATextThatTypesItselfWaitsForItsDelay)
{
    Show(R"(<text class="TypewriterEffect" typing-speed="0.1" delay="0.5" text="Привет"/>)");
    Wait(0.4);
    EXPECT_EQ(LettersShown(), 0);
    Wait(0.5);
    EXPECT_THAT(LettersShown(), testing::AnyOf(3, 4));
    Wait(0.5);
    EXPECT_EQ(LettersShown(), -1);
}

TEST_F(KitMotion, SpeechIsTypedInTurnAndCanBeInterrupted)
{
    using testing::ElementsAre;
    const View line = Show(R"(<speech id="line" class="TalkText" who="The Board" letter-delay="0.1"/>)")["line"];
    TalkText& talk = line.As<TalkText>();
    for (const char* words : {"Привет", "second", "third"})
        talk.Say(words);
    Wait(0.37);
    EXPECT_EQ(LettersShown(), 3);
    Wait(1.6);
    EXPECT_THAT(Words(line), ElementsAre("The Board", "second"));
    talk.StopCurrentSpeech();
    Wait(0.3);
    EXPECT_THAT(Words(line), ElementsAre("The Board", "third"));
    talk.SayImmediate("now");
    Wait(3);
    EXPECT_THAT(Words(line), ElementsAre("The Board", "now"));
    EXPECT_FALSE(talk.IsSpeaking());
}
