#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_view.h"
#include "ui_test.h"

using namespace engine;

class ScrollViewTest : public UiTest
{
protected:
    // 20 rows of 50 in a window that shows 400.
    ScrollView& List()
    {
        std::string rows;
        for (int i = 0; i < 20; ++i)
            rows += "<button id=\"row" + std::to_string(i) + "\" height=\"50\"/>";
        Node& panel = Build("<panel><scroll id=\"list\" place=\"top\" height=\"400\" width=\"300\"><column>" + rows +
                            "</column></scroll></panel>");
        Frame();
        return Find<ScrollView>(panel, "list");
    }
    static float Position(const ScrollView& list) { return list.Content()->Position().y; }
};

TEST_F(ScrollViewTest, AThumbMovesTheContentAndItsEdgesSpringBack)
{
    ScrollView& list = List();
    int rowsPressed = 0, moved = 0;
    std::vector<Subscription> clicks;
    for (Button* row : list.GetNode().GetAllBelow<Button>())
        clicks.push_back(row->Clicked.Subscribe([&] { ++rowsPressed; }));
    const Subscription notice = list.Moved.Subscribe([&](glm::vec2) { ++moved; });
    EXPECT_EQ(list.VerticalPosition(), 1);

    Touch(TouchPhase::Began, {180, 500});
    Touch(TouchPhase::Moved, {180, 540});
    Touch(TouchPhase::Moved, {180, 600});
    EXPECT_EQ(Position(list), 100);
    EXPECT_EQ(moved, 2);
    for (int i = 0; i < 30; ++i)
        Touch(TouchPhase::Moved, {180, 600}); // it rests before it is lifted
    Touch(TouchPhase::Ended, {180, 600});
    Frame();
    EXPECT_NEAR(Position(list), 100, 1);
    EXPECT_EQ(rowsPressed, 0) << "who scrolls doesn't press";

    Drag({180, 300}, {180, 620}, 3);
    const float lifted = Position(list);
    Frame();
    EXPECT_GT(Position(list), lifted) << "it glides on";
    Tap({180, 400});
    const float stopped = Position(list);
    Frame();
    EXPECT_EQ(Position(list), stopped) << "a tap holds it";
    EXPECT_EQ(rowsPressed, 0) << "and does nothing else";
    Drag({180, 300}, {180, 620}, 3);
    for (int i = 0; i < 300; ++i)
        Frame();
    EXPECT_NEAR(list.VerticalPosition(), 0, 0.001) << "as far as its end";

    Tap({180, 400});
    EXPECT_EQ(rowsPressed, 1);

    list.SetVerticalPosition(1);
    Touch(TouchPhase::Began, {180, 600});
    Touch(TouchPhase::Moved, {180, 400});
    EXPECT_LT(Position(list), 0) << "elastic under the finger";
    EXPECT_GT(Position(list), -200);
    Touch(TouchPhase::Ended, {180, 400});
    for (int i = 0; i < 120; ++i)
        Frame();
    EXPECT_NEAR(Position(list), 0, 0.01);
}

TEST_F(ScrollViewTest, ATapIsHeardWhileAListOnlyCreeps)
{
    ScrollView& list = List();
    int pressed = 0;
    const Subscription listener = Control::AnyUsed.Subscribe([&](const Control*) { ++pressed; });
    Drag({180, 300}, {180, 340}, 4);
    Frame(1);
    const float before = Position(list);
    Frame();
    EXPECT_GT(Position(list), before);
    Tap({180, 400});
    EXPECT_EQ(pressed, 1);
}

TEST_F(ScrollViewTest, TellsWhatKeepsTheContentInTheWindow)
{
    ScrollView& list = List();
    EXPECT_EQ(list.ClampingOffset({0, 100}), glm::vec2(0, 0));
    EXPECT_EQ(list.ClampingOffset({0, -30}), glm::vec2(0, 30));
    EXPECT_EQ(list.ClampingOffset({0, 650}), glm::vec2(0, -50));
}

TEST_F(ScrollViewTest, DrawsAndTouchesOnlyWhatTheWindowShows)
{
    ScrollView& list = List();
    EXPECT_TRUE(Pointer::NodesAt({180, 200}).empty()) << "rows go on there, below the window";
    int boxes = 0;
    for (const DrawList::Entry& entry : drawn.Entries())
        boxes += std::holds_alternative<DrawList::Box>(entry.what);
    EXPECT_LE(boxes, 9 + 1) << "the rows in sight, and the bar";
    Input::ReportMouse({180, 500});
    Input::ReportWheel(-2);
    Frame();
    EXPECT_EQ(Position(list), 120);
}

TEST_F(ScrollViewTest, TheWheelCountsDuringADrag)
{
    ScrollView& list = List();
    Input::ReportMouse({180, 500});
    Input::ReportMouseButton(MouseButton::Left, true);
    Frame();
    Input::ReportMouse({180, 520});
    Input::ReportWheel(-1);
    Frame();
    EXPECT_EQ(Position(list), 20 + 60);
    Input::ReportMouse({180, 530});
    Frame();
    EXPECT_EQ(Position(list), 30 + 60);
    Input::ReportMouseButton(MouseButton::Left, false);
    Frame();
}

TEST_F(ScrollViewTest, AMouseDragsTheBarAndAListAtItsEndLeavesTheWheelToThePage)
{
    Node& panel = Build(R"(
        <panel> <scroll id="page"> <column>
          <scroll id="list" height="400"> <button min-height="4000"/> </scroll> <box height="400"/>
        </column> </scroll> </panel>)");
    ScrollView &page = Find<ScrollView>(panel, "page"), &list = Find<ScrollView>(panel, "list");
    Input::ReportMouse({355, 625});
    Input::ReportMouseButton(MouseButton::Left, true);
    Frame();
    Input::ReportMouse({300, 100});
    Frame();
    Input::ReportMouseButton(MouseButton::Left, false);
    Frame();
    EXPECT_NEAR(list.VerticalPosition(), 0, 0.001);
    EXPECT_EQ(page.VerticalPosition(), 1);

    Input::ReportMouse({180, 500});
    Input::ReportWheel(-1);
    Frame();
    EXPECT_EQ(Position(page), 60);
}

// A page that rounding errors move trembles by a pixel, and is drawn for ever.
TEST_F(ScrollViewTest, WhatFitsItsWindowStandsStill)
{
    Node& panel = Build(R"(<panel><scroll id="list" at="0.5 0.41" width="300" height="100.3">
                             <column><box height="50"/></column></scroll></panel>)");
    const ScrollView& list = Find<ScrollView>(panel, "list");
    Frame();
    Frame();
    const float settled = Position(list);
    Frame();
    EXPECT_EQ(Position(list), settled);
}
