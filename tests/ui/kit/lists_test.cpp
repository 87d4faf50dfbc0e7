#include "kit_test.h"

#include "engine/core/log.h"
#include "engine/ui/controls/button.h"
#include "ui/kit/lists/picker.h"
#include "ui/kit/lists/scroll_list.h"

#include <set>

using namespace engine;
using testing::ElementsAre;

class KitLists : public KitTest
{
};

TEST_F(KitLists, ALongListHasFewRowsAndNoneIsEverBlank)
{
    const View list = Show(
        R"(<list id="list" grow="0" height="500" padding="0"> <text height="100"/> <empty text="Nobody"/> </list>)")
        ["list"];
    int filled = 0;
    const auto show = [&](int count) {
        list.Repeat(count, [&](View row, int index) { row.Text(index), ++filled; });
        Frame();
    };
    auto& rows = list.As<ManagedScrollList>();
    show(25'000);
    EXPECT_EQ(rows.Count(), 9);
    EXPECT_THAT(Words(list), ElementsAre("0", "1", "2", "3", "4"));

    rows.SetVerticalPosition(0);
    Frame();
    EXPECT_THAT(Words(list), ElementsAre("24995", "24996", "24997", "24998", "24999")) << "after any jump";
    list.ScrollTo(1000);
    filled = 0;
    Input::ReportMouse(Middle(list));
    Input::ReportWheel(-100.0f / 60);
    Frame();
    EXPECT_EQ(filled, 1) << "one row changes ends";
    show(2000);
    EXPECT_THAT(Words(list), ElementsAre("999", "1000", "1001", "1002", "1003")) << "it keeps its place";

    show(3);
    EXPECT_THAT(Words(list), ElementsAre("0", "1", "2"));
    show(0);
    EXPECT_THAT(Words(list), ElementsAre("Nobody"));
    EXPECT_EQ(rows.Content()->Children().size(), 9 + 1) << "the rows are kept";
}

TEST_F(KitLists, RowsOfAnyHeightFollowOneAnotherAlsoWhenTheWindowIsTurned)
{
    const View list = Show(R"(<list id="list"> <list-row/> </list>)")["list"];
    std::vector<std::string> texts(200, "short");
    for (std::size_t i = 0; i < texts.size(); i += 3)
        for (int word = 0; word < 30; ++word)
            texts[i] += " longer";
    std::set<const Rect*> rows;
    list.Rows(texts, [&](View row, const std::string& text) { rows.insert(&row.Text(text).As<Rect>()); });
    for (const auto& [width, height] : {std::pair(360, 640), {1280, 800}, {800, 360}})
    {
        Screen::SetSize(width, height);
        Drag({100, 50}, {100, 300});
        Wait(0.5);
        std::map<float, float> bottomsByTop;
        for (const Rect* row : rows)
        {
            bottomsByTop[OnScreen(*row).high.y] = OnScreen(*row).low.y;
            EXPECT_GE(row->Height(), row->PreferredHeight(row->Width()));
        }
        float reached = bottomsByTop.begin()->second;
        EXPECT_LE(reached, 0);
        for (const auto& [top, bottom] : bottomsByTop)
            EXPECT_NEAR(std::exchange(reached, top), bottom, 0.01);
        EXPECT_GE(reached, height);
    }
}

TEST_F(KitLists, ATableDropsColumnsInAllItsRowsAlike)
{
    const View table = Show(R"(
        <table id="table">
          <cell id="club" text="Club" grow="1" width="150"/>
          <cell id="won" text="Won" width="100" priority="1"/>
          <cell id="lost" text="Lost" width="100" priority="2"/>
          <cell id="wage" text="Wage" width="50" only="is-money"/>
        </table>)")["table"];
    table.Repeat(2, [](View row, int index) {
        for (const char* cell : {"club", "won", "lost", "wage"})
            row[cell].Text(cell + std::to_string(index));
    });
    Frame();
    EXPECT_THAT(Words(table), ElementsAre("Club", "Won", "club0", "won0", "club1", "won1"));
    Screen::SetSize(800, 360);
    table.Mode("money").Repeat(1, [](View, int) {});
    Frame();
    EXPECT_THAT(Words(table), ElementsAre("Club", "Won", "Lost", "Wage", "club0", "won0", "lost0", "wage0"));
    EXPECT_EQ(OnScreen(table["wage"].As<Rect>()).low.x, OnScreen(table["wage-heading"].As<Rect>()).low.x);
}

TEST_F(KitLists, AStripIsRecycledSideways)
{
    const View strip =
        Show(R"(<list id="strip" scrolls="across" grow="0" padding="0"> <text width="120"/> </list>)")["strip"];
    strip.Repeat(500, [](View cell, int index) { cell.Text(index); }).ScrollTo(499);
    Frame();
    EXPECT_THAT(Words(strip), testing::UnorderedElementsAre("497", "498", "499"));
}

TEST_F(KitLists, APlainListClosesUpAndRefusesStrangers)
{
    const View screen = Show(R"(
        <scroll-list id="list" padding="10" spacing="5"> <text id="a" text="a" height="40"/> <text text="b" height="60"/> </scroll-list>
        <text id="c" text="c"/>)");
    auto& list = screen["list"].As<ScrollList>();
    Frame();
    EXPECT_EQ(OnScreen(*list.GetItem(1)->Get<Rect>()).high.y, 640 - 55);
    const std::int64_t errors = Log::ErrorCount();
    list.RemoveItem(screen["c"].GetNode());
    list.AddItem(Stage::Root().AddChild("no element"));
    EXPECT_EQ(Log::ErrorCount(), errors + 2);

    list.InsertItem(1, screen["c"].GetNode());
    Frame();
    EXPECT_THAT(Words(screen), ElementsAre("a", "c", "b"));
    list.RemoveItem(0);
    Frame();
    EXPECT_EQ(OnScreen(screen["c"].As<Rect>()).high.y, 640 - 10);
    list.ClearList(false);
    EXPECT_EQ(list.Count(), 0);
    list.AddItem(screen["c"].GetNode());
    Frame();
    EXPECT_THAT(Words(screen), ElementsAre("c"));
}

TEST_F(KitLists, APickerMarksTheRowThatIsChosen)
{
    const View list = Show(R"(
        <list id="list" made-of="Picker" grow="0" height="150" padding="0">
          <button height="50" is-chosen.height="70"/>
        </list>)")["list"];
    auto& picker = list.As<Picker>();
    picker.SetTexts({"0", "1", "2", "3", "4", "5", "6", "7"});
    Frame();
    Tap(picker.GetNode().GetAllBelow<Button>()[1]->GetRect());
    EXPECT_EQ(picker.SelectedIndex(), 1);
    picker.Select(6);
    Wait(0.1);
    for (const Button* row : picker.GetNode().GetAllBelow<Button>())
        EXPECT_EQ(row->GetRect().Height(), View(*row).GetNode().GetBelow<Text>()->GetText() == "6" ? 70 : 50);
}
