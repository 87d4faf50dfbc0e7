#include "kit_test.h"

#include "engine/core/log.h"
#include "engine/ui/box.h"
#include "engine/ui/controls/input_field.h"
#include "ui/kit/figures/segmented_progress_bar.h"

using namespace engine;
using testing::ElementsAre;

class KitWidgets : public KitTest
{
};

TEST_F(KitWidgets, EveryKindOfChoiceTellsOnlyWhatTheUserChose)
{
    for (const std::string kind : {"chips", "segmented", "tabs", "picker"})
    {
        const View choice = Show("<" + kind + " id=\"choice\"/>")["choice"];
        std::vector<int> told;
        choice.OnChange([&](int index) { told.push_back(index); }).Options({"a", "b", "c"}).Choose(1);
        Press(kind == "picker" ? choice["next"] : choice.Option(2));
        EXPECT_THAT(told, ElementsAre(2)) << kind;
        EXPECT_EQ(choice.Options({"x", "y", "z"}).Chosen(), 2) << kind;
        EXPECT_EQ(choice.Options({"x"}).Chosen(), 0) << kind;
        EXPECT_THAT(Words(choice), ElementsAre("x")) << kind;
        Stage::Clear();
        Pointer::Clear(); // or the next press would pass for the second half of a double click
    }
}

TEST_F(KitWidgets, TurningTheWindowLosesNothingThatWasTypedOrChosen)
{
    const View screen = Show(R"(
        <input id="name"/> <input id="age" digits="yes"/>
        <chips id="columns" folds="yes"> <option text="Stats"/> <option text="Contract"/> </chips>
        <tabs id="tabs" large.spread="yes">
          <tab text="One"> <text text="first"/> </tab> <tab text="Two"> <text text="second"/> </tab>
        </tabs>)");
    Press(screen["tabs"].Option(1));
    screen["columns"].Choose(1);
    Press(screen["name"]);
    Input::ReportText("Ana");
    Frame();
    Screen::SetSize(1280, 800);
    Input::ReportKey(Key::Tab, true);
    Frame();
    Input::ReportText("2x7");
    Frame();
    EXPECT_THAT(Words(screen), ElementsAre("Stats", "Contract", "first", "second"));
    Screen::SetSize(360, 640);
    Frame();
    EXPECT_THAT(Words(screen), ElementsAre("Contract", "One", "Two", "second"));
    EXPECT_EQ(screen["name"].Typed() + screen["age"].Typed(), "Ana27");
}

TEST_F(KitWidgets, MoneyGoesInRoundStepsAndKeepsGoingWhileHeld)
{
    const View fee = Show(R"(<money-stepper id="fee"/>)")["fee"];
    struct Case
    {
        int from;
        const char* button;
        int to;
    };
    for (const Case& each : {Case{950, "more", 1000},
                             {1000, "more", 1100},
                             {1000, "less", 950},
                             {4'650'000, "more", 4'700'000},
                             {4'650'000, "less", 4'600'000},
                             {0, "less", 0},
                             {INT32_MAX - 1, "more", INT32_MAX}})
    {
        Press(fee.Value(each.from)[each.button]);
        EXPECT_EQ(fee.GetValue(), each.to) << each.from;
    }

    int told = 0;
    fee.Range(0, 620).Value(0).OnChange([&](int amount) { told = amount; });
    Touch(TouchPhase::Began, Middle(fee["more"]));
    Wait(3);
    Touch(TouchPhase::Ended, Middle(fee["more"]));
    EXPECT_EQ(told, 620);
    Press(fee["less"]);
    Wait(1);
    EXPECT_EQ(told, 600) << "a tap is one step";
}

TEST_F(KitWidgets, AButtonShowsItsPriceAndWhyItIsOff)
{
    const View screen = Show(R"(<actions> <button id="buy" text="Buy"/> </actions>)");
    int bought = 0;
    const View buy = screen["buy"].OnClick([&] { ++bought; }).Coins(1500).OffUnless(false, "Too dear");
    Press(buy);
    EXPECT_THAT(Words(screen), ElementsAre("Buy", "1,500", "Too dear"));
    buy.Show(false);
    EXPECT_THAT(Words(screen), ElementsAre());
    Press(buy.Show().Coins(0).OffUnless(true, "Too dear"));
    EXPECT_THAT(Words(screen), ElementsAre("Buy"));
    EXPECT_EQ(bought, 1);
    EXPECT_THROW(screen["sell"], LayoutError);
    EXPECT_THROW(buy.Value(3), LayoutError);
}

TEST_F(KitWidgets, EnterSpendsOnlyWhereTheUserHasLedItAndOnceWhenStruckTwice)
{
    int bought = 0, advanced = 0;
    const View screen =
        Show(R"(<actions> <button id="buy" text="Buy"/> <button id="advance" style="primary" text="On"/> </actions>)");
    const View buy = screen["buy"].OnClick([&] { ++bought; });
    screen["advance"].Show(false).OnClick([&] { ++advanced; });
    const auto strike = [this](std::initializer_list<Key> keys) {
        for (const Key key : keys)
        {
            Input::ReportKey(key, true);
            Frame();
            Input::ReportKey(key, false);
            Frame();
        }
    };
    buy.Coins(1500);
    strike({Key::Enter, Key::Space});
    EXPECT_EQ(bought, 0);
    strike({Key::Tab, Key::Enter, Key::Enter});
    EXPECT_EQ(bought, 1);
    Wait(1);
    strike({Key::Enter});
    EXPECT_EQ(bought, 2);
    Press(buy);
    Press(buy);
    EXPECT_EQ(bought, 3);
    buy.Coins(0);
    Wait(1);
    strike({Key::Enter, Key::Enter});
    EXPECT_EQ(bought, 5) << "what is free may be struck as fast as one likes";

    buy.Coins(1500);
    strike({Key::Enter});
    EXPECT_EQ(bought, 5) << "he has led it to what was free";
    buy.OnClick([&] {
        buy.Show(false);
        screen["advance"].Show();
    });
    strike({Key::Tab, Key::Enter, Key::Enter});
    EXPECT_EQ(advanced, 0) << "nor is the second strike meant for what comes next";
    Wait(1);
    strike({Key::Enter});
    EXPECT_EQ(advanced, 1);
}

TEST_F(KitWidgets, AShirtIsDroppedOnAnotherAlsoWhenTheWindowTurnsMeanwhile)
{
    const View screen =
        Show(R"(<pitch height="300" narrow.upright="yes"> <marker id="one"/> <marker id="two"/> </pitch>)");
    std::vector<int> dropped;
    const View one = screen["one"].At(0.1f, 0.5f).Drags(7).OnDrop([&](int) { dropped.push_back(-1); });
    const View two = screen["two"].At(0.9f, 0.5f).OnDrop([&](int what) { dropped.push_back(what); });
    EXPECT_GT(Middle(two).y, Middle(one).y) << "upright it is played upwards";
    Drag(Middle(one), Middle(one) + glm::vec2(80, 0));
    EXPECT_THAT(dropped, ElementsAre()) << "let go over grass";

    Touch(TouchPhase::Began, Middle(one));
    Touch(TouchPhase::Moved, {100, 500});
    Screen::SetSize(800, 360);
    Touch(TouchPhase::Moved, Middle(two));
    EXPECT_NEAR(Middle(one).x, Middle(two).x, 0.1);
    Touch(TouchPhase::Ended, Middle(two));
    EXPECT_THAT(dropped, ElementsAre(7));
    EXPECT_LT(Middle(one).x, 100) << "back in its place";
}

TEST_F(KitWidgets, SegmentsShowALevelAndRefuseOneBeyondTheirEnd)
{
    const View bar = Show(R"(<segments id="bar" count="5"/>)")["bar"];
    const std::int64_t errors = Log::ErrorCount();
    bar.As<SegmentedProgressBar>().SetProgress(2, 4);
    bar.As<SegmentedProgressBar>().SetProgress(6, 2);
    Frame();
    std::vector<Color> colours;
    for (const DrawList::Entry& entry : drawn.Entries())
        colours.push_back(std::get<DrawList::Box>(entry.what).look.top);
    const Color good = Theme::Get("good"), warn = Theme::Get("warn");
    EXPECT_THAT(colours, ElementsAre(good, good, warn, warn, Theme::Get("line")));
    EXPECT_EQ(Log::ErrorCount(), errors + 1);
}

TEST_F(KitWidgets, WordsThatOverflowComeBackWhenThereIsRoom)
{
    const View screen = Show(R"(
        <text class="TextOverflow" overflow="rest" text="alpha beta gamma" height="20" narrow.width="100"/> <text id="rest"/>)");
    Wait(0.1);
    EXPECT_THAT(Words(screen), ElementsAre("alpha beta", " gamma"));
    Screen::SetSize(800, 360);
    Wait(0.1);
    EXPECT_THAT(Words(screen), ElementsAre("alpha beta gamma", ""));
}
