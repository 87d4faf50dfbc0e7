#include "engine/ui/group.h"
#include "engine/ui/stack.h"
#include "ui_test.h"

using namespace engine;

class RectTest : public UiTest
{
protected:
    // A view of 200 x 100 with its pivot in the middle, in the middle of the screen.
    Rect& View(float scale = 1)
    {
        Screen::SetSize(static_cast<int>(400 * scale), static_cast<int>(300 * scale), scale);
        Rect& view = Build("<panel/>").AddChild("view").Add<Rect>();
        view.SetSize({200, 100});
        return view;
    }
};

TEST_F(RectTest, StandsWhereItsAnchorsAndOffsetsSay)
{
    Rect& view = View();
    Rect& item = view.GetNode().AddChild("item").Add<Rect>();

    item.SetAnchors({0, 1}, {1, 1});
    item.SetPivot({0.5f, 1});
    item.SetOffsets({10, -40}, {-10, 0});
    EXPECT_EQ(item.Size(), glm::vec2(180, 40));
    EXPECT_EQ(item.Position(), glm::vec2(0, 0));
    EXPECT_EQ(item.LocalPosition(), glm::vec2(0, 50));

    item.SetPosition({0, -55}); // the second entry of a list that hangs from its top edge
    EXPECT_EQ(item.OffsetHigh(), glm::vec2(-10, -55));
    item.SetHeight(60);
    EXPECT_EQ(item.Size(), glm::vec2(180, 60));
    EXPECT_EQ(item.Position(), glm::vec2(0, -55));

    view.SetSize({300, 100});
    EXPECT_EQ(item.Width(), 280) << "stretched along with its parent, before anything is drawn";

    item.SetAnchors({-0.5f, 0}, {1.5f, 1});
    item.SetOffsets({0, 0}, {0, 0});
    EXPECT_EQ(item.Width(), 600) << "anchors may lie outside the parent";
}

TEST_F(RectTest, WorldPositionsAreScreenPixels)
{
    Rect& view = View(2);
    Rect& item = view.GetNode().AddChild("item").Add<Rect>();
    item.SetLocalPosition({10, -20});
    EXPECT_EQ(item.WorldPosition(), glm::vec2(400 + 20, 300 - 40));
    EXPECT_EQ(view.ToLocal({420, 260}), glm::vec2(10, -20));

    view.SetScale(glm::vec3(0.5f, 0.5f, 0));
    EXPECT_EQ(item.WorldPosition(), glm::vec2(410, 280));
}

TEST_F(RectTest, TellsOfNewSizesOnceAndOnlyThen)
{
    Rect& view = View();
    Rect& item = view.GetNode().AddChild("item").Add<Rect>();
    item.Fill();
    Frame();
    int told = 0;
    const Subscription resized = item.Resized.Subscribe([&] { ++told; });
    Frame();
    view.SetPosition({5, 5});
    Frame();
    EXPECT_EQ(told, 0);
    view.SetSize({220, 100});
    view.SetSize({230, 100});
    Frame();
    EXPECT_EQ(told, 1);
}

TEST_F(RectTest, ColumnsFollowWhatTheyHold)
{
    Node& panel = Build(R"(
        <panel>
          <column id="list" place="top" padding="10" spacing="5">
            <box id="first" height="40"/> <box id="second" height="60"/> <box id="third" height="20"/>
          </column>
        </panel>)");
    Rect& list = Find<Rect>(panel, "list");
    Rect& third = Find<Rect>(panel, "third");
    EXPECT_EQ(list.Size(), glm::vec2(360, 10 + 40 + 5 + 60 + 5 + 20 + 10));
    EXPECT_EQ(OnScreen(third).high, glm::vec2(350, 640 - 120));

    panel.Find("second")->SetOn(false);
    EXPECT_EQ(list.Height(), 85) << "what is switched off leaves no gap";
    Find<Rect>(panel, "first").SetHeight(50);
    EXPECT_EQ(OnScreen(third).high.y, 640 - 65);
    third.GetNode().SetPlace(0);
    EXPECT_EQ(OnScreen(third).high.y, 640 - 10);
    panel.Find("second")->SetOn(true);
    panel.Find("first")->DestroyNow();
    EXPECT_EQ(list.Height(), 10 + 20 + 5 + 60 + 10);
}

TEST_F(RectTest, RowsShareTheirWidth)
{
    struct Case
    {
        const char* elements;
        std::vector<float> widths;
    };
    const Case cases[] = {
        {R"(<box width="100"/><box grow="1"/><box width="60"/>)", {100, 180, 60}},
        {R"(<box grow="1"/><box grow="3"/>)", {350 / 4.0f, 350 * 3 / 4.0f}},
        {R"(<box width="300"/><box width="300"/>)", {300, 300}}, // who has a size keeps it
        {R"(<box width="300"/><box><box width="100" place="center"/></box>)", {300, 50}},
        {R"(<box grow="1" min-width="200"/><box grow="1"/><box grow="1"/>)", {200, 70, 70}},
    };
    for (const Case& each : cases)
    {
        Node& row = Build(std::string(R"(<panel><row spacing="10">)") + each.elements + "</row></panel>");
        std::vector<float> widths;
        for (const Rect* rect : row.Find("row")->Get<Rect>()->Children())
            widths.push_back(rect->Width());
        EXPECT_EQ(widths, each.widths) << each.elements;
        row.DestroyNow();
    }
}

TEST_F(RectTest, GroupsFadeAndCanvasesHide)
{
    Node& panel = Build(R"(
        <panel> <box id="outer"> <box id="inner"> <box id="seen" fill="#FF0000"/> </box> </box> </panel>)");
    Group& outer = panel.Find("outer")->Add<Group>();
    Group& inner = panel.Find("inner")->Add<Group>();
    const auto alpha = [&] {
        Frame();
        return drawn.Entries().empty() ? 0 : drawn.Entries().at(0).alpha;
    };
    outer.SetAlpha(0.5f);
    inner.SetAlpha(0.5f);
    EXPECT_EQ(alpha(), 0.25f);
    inner.SetIgnoresAbove(true);
    EXPECT_EQ(alpha(), 0.5f);
    panel.Get<Group>()->SetAlpha(0);
    EXPECT_EQ(alpha(), 0) << "the root's group hides the whole interface";
    panel.Get<Group>()->SetAlpha(1);
    panel.Get<Canvas>()->SetDrawn(false);
    EXPECT_EQ(alpha(), 0);
    EXPECT_TRUE(panel.IsActive());
    EXPECT_TRUE(Pointer::NodesAt({180, 320}).empty()) << "what is not drawn takes no pointer";
}

TEST_F(RectTest, WhatDoesNotFitWrapsGivesWayOrScrolls)
{
    struct Case
    {
        const char *why, *xml;
        glm::vec2 upperLeft, size; // of "it", from the upper left corner of the screen
    };
    const Case cases[] = {
        {"a row wraps",
         R"(<row place="top" wrap="yes" spacing="10"> <box width="200" height="30"/> <box id="it" width="200" height="20"/> </row>)",
         {0, 40},
         {200, 20}},
        {"the highest priority goes first",
         R"(<row place="top"> <box width="150" priority="2"/> <box width="140" priority="1"/> <box id="it" width="100" height="20"/> </row>)",
         {140, 0},
         {100, 20}},
        {"across a row",
         R"(<row place="top" line-up="end"> <box width="10" height="50"/> <box id="it" width="10" height="20"/> </row>)",
         {10, 30},
         {10, 20}},
        {"a grid has the columns that fit",
         R"(<grid place="top" least-width="100" spacing="15" cell-height="40"> <box/> <box/> <box/> <box/> <box id="it" span="2"/> </grid>)",
         {125, 55},
         {235, 40}},
        {"none is too narrow for its cells",
         R"(<grid place="top" fit="yes" least-width="80" cell-height="40"> <box span="2"> <box width="200" place="top"/> </box> <box id="it"> <box width="120" place="top"/> </box> </grid>)",
         {240, 0},
         {120, 40}},
        {"packed columns end level",
         R"(<grid place="top" pack="yes" columns="2"> <box min-height="100"/> <box min-height="20"/> <box id="it" min-height="20"/> </grid>)",
         {180, 50},
         {180, 50}},
        {"and nothing moves over because of one more line",
         R"(<grid place="top" pack="yes" columns="2"> <box min-height="80"/> <box min-height="60"/> <box id="it" min-height="20"/> </grid>)",
         {0, 80},
         {180, 20}},
        {"a window grows with its content",
         R"(<column> <scroll id="it"> <box min-height="200"/> </scroll> <box height="40"/> </column>)",
         {0, 0},
         {360, 200}},
        {"and then scrolls",
         R"(<column> <scroll id="it"> <box min-height="900"/> </scroll> <box height="40"/> </column>)",
         {0, 0},
         {360, 600}},
        {"or at its most",
         R"(<column> <scroll id="it" max-height="300"> <box min-height="900"/> </scroll> </column>)",
         {0, 0},
         {360, 300}},
        {"an illustration gives way first",
         R"(<column> <box height="200" gives="yes"/> <scroll id="it"> <box min-height="600"/> </scroll> </column>)",
         {0, 40},
         {360, 600}},
    };
    for (const Case& each : cases)
    {
        const Bounds it = OnScreen(Find<Rect>(Build(std::string("<panel>") + each.xml + "</panel>"), "it"));
        EXPECT_EQ(glm::round(glm::vec2(it.low.x, 640 - it.high.y)), each.upperLeft) << each.why;
        EXPECT_EQ(glm::round(it.Size()), each.size) << each.why;
    }
}
