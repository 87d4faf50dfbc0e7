#include "kit_test.h"

#include "engine/ui/group.h"
#include "ui/kit/motion/entrances.h"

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

        screen.Show(false);
        screen.Show();
    }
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
