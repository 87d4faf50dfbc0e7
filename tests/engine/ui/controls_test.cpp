#include "engine/ui/clipboard.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/group.h"
#include "engine/ui/layout/actions.h"
#include "engine/ui/text.h"
#include "ui_test.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

static Key Letter(char letter) { return static_cast<Key>(letter); }

class ControlsTest : public UiTest
{
protected:
    // A screen that can do a few things and notes what it was asked for.
    Node& BuildScreen(const std::string& parts)
    {
        Actions& actions = Stage::Root().Add<Actions>();
        for (const char* name : {"Advance", "ShowTab", "SetSound", "SetVolume"})
            actions.Set(name, [this, name](int number) { asked.push_back(name + std::to_string(number)); });
        return Build("<panel><column gather=\"middle\" spacing=\"8\" padding=\"16\">" + parts + "</column></panel>");
    }
    std::vector<std::string> asked;
};

TEST_F(ControlsTest, ButtonsRunTheirActionWhenUsable)
{
    Node& screen = BuildScreen(R"xml(<button id="advance" text="Advance" on-click="Advance"/>
                                     <button id="tab" text="Squad" on-click="ShowTab(2)"/>)xml");
    Button& advance = Find<Button>(screen, "advance");
    Tap(advance);
    Tap(Find<Button>(screen, "tab"));
    EXPECT_THAT(asked, ElementsAre("Advance0", "ShowTab2"));

    asked.clear();
    advance.SetUsable(false);
    Tap(advance);
    advance.SetUsable(true);
    screen.Get<Group>()->SetUsable(false);
    Tap(advance);
    EXPECT_THAT(asked, ElementsAre()) << "shown, but not to be used";
    screen.Get<Group>()->SetUsable(true);

    Touch(TouchPhase::Began, MiddleOf(advance));
    EXPECT_EQ(advance.State(), ControlState::Pressed);
    Touch(TouchPhase::Moved, {180, 5});
    Touch(TouchPhase::Ended, {180, 5});
    EXPECT_THAT(asked, ElementsAre()) << "the thumb went elsewhere before it was lifted";

    Pointer::SetOn(false);
    Tap(advance);
    EXPECT_THAT(asked, ElementsAre()) << "input is locked";
    Pointer::SetOn(true);

    // Down and up between two frames is a press all the same.
    Input::ReportTouch(1, TouchPhase::Began, MiddleOf(advance));
    Input::ReportTouch(1, TouchPhase::Ended, MiddleOf(advance));
    Frame();
    Frame();
    EXPECT_THAT(asked, ElementsAre("Advance0"));

    // A listener may take away the very screen it is on.
    const Subscription closes = advance.Clicked.Subscribe([&] { screen.DestroyNow(); });
    Tap(advance);
    EXPECT_THAT(asked, ElementsAre("Advance0"));
}

TEST_F(ControlsTest, AMousePressesLikeAThumb)
{
    Node& screen = BuildScreen(R"(<button id="advance" text="Advance" on-click="Advance"/>)");
    Button& advance = Find<Button>(screen, "advance");
    Input::ReportMouse(MiddleOf(advance));
    Frame();
    EXPECT_EQ(advance.State(), ControlState::Hovered);
    Input::ReportMouseButton(MouseButton::Left, true);
    Frame();
    Input::ReportMouseButton(MouseButton::Left, false);
    Frame();
    EXPECT_THAT(asked, ElementsAre("Advance0"));
    EXPECT_EQ(advance.State(), ControlState::Hovered);
    Input::ReportMouseLeavesWindow();
    Frame();
    EXPECT_EQ(advance.State(), ControlState::Normal);
}

TEST_F(ControlsTest, APressCountsWhereItWasHoweverSlowTheFrame)
{
    Node& screen = BuildScreen(R"(<button id="advance" text="Advance" on-click="Advance"/>)");
    Button& advance = Find<Button>(screen, "advance");
    const glm::vec2 on = MiddleOf(advance), off = {1, 1};
    for (const bool isDown : {true, false})
    {
        Input::ReportMouse(on);
        Input::ReportMouseButton(MouseButton::Left, isDown);
        Input::ReportMouse(off);
        Frame();
    }
    EXPECT_THAT(asked, ElementsAre("Advance0"));
    Input::BeginFrame();
    Input::ReportTouch(1, TouchPhase::Began, on);
    Input::ReportTouch(1, TouchPhase::Moved, off);
    EXPECT_EQ(Input::Touches().front().position, on);
    Input::BeginFrame();
    EXPECT_EQ(Input::Touches().front().position, off);
}

TEST_F(ControlsTest, QuietChangesRaiseNothing)
{
    Node& screen = BuildScreen(R"(<toggle id="sound" text="Sound" on-change="SetSound"/>
                                  <slider id="volume" lowest="10" highest="20" on-change="SetVolume"/>
                                  <dropdown id="speed"><text/></dropdown>
                                  <input id="name"/>)");
    std::vector<std::string> heard;
    const auto note = [&](const auto& value) { heard.push_back(testing::PrintToString(value)); };
    Toggle& sound = Find<Toggle>(screen, "sound");
    Slider& volume = Find<Slider>(screen, "volume");
    Dropdown& speed = Find<Dropdown>(screen, "speed");
    InputField& name = Find<InputField>(screen, "name");
    speed.SetOptions({"slow", "fast"});
    const Subscription listeners[] = {sound.Changed.Subscribe(note), volume.Changed.Subscribe(note),
                                      speed.Changed.Subscribe(note), name.Changed.Subscribe(note)};

    sound.SetOnQuietly(true);
    EXPECT_EQ(volume.SetValueQuietly(99), 20) << "clamped, and told so";
    speed.SetIndexQuietly(1);
    name.SetTextQuietly("Ana");
    EXPECT_THAT(heard, ElementsAre());
    EXPECT_THAT(asked, ElementsAre());

    sound.SetOn(false);
    volume.SetValue(12.5f);
    speed.SetIndex(0);
    name.SetText("Bo");
    EXPECT_THAT(heard, ElementsAre("false", "12.5", "0", "\"Bo\"")) << "switching off counts too";
    EXPECT_THAT(asked, ElementsAre("SetSound0", "SetVolume12"));
    sound.SetOn(false);
    volume.SetValue(12.5f);
    EXPECT_EQ(heard.size(), 4) << "what stays as it is is no change";
}

TEST_F(ControlsTest, OneToggleOfAGroupIsOn)
{
    Node& screen = BuildScreen(R"(<row choice="one"><toggle id="a" grow="1"/><toggle id="b" grow="1"/></row>)");
    Toggle& a = Find<Toggle>(screen, "a");
    Toggle& b = Find<Toggle>(screen, "b");
    Tap(a);
    Tap(b);
    EXPECT_FALSE(a.IsOn());
    Tap(b);
    EXPECT_TRUE(b.IsOn()) << "one always stays on";
}

TEST_F(ControlsTest, SlidersFollowTheThumbAcross)
{
    Node& screen = BuildScreen(R"(<slider id="volume" lowest="0" highest="10" whole="yes"/>)");
    Slider& volume = Find<Slider>(screen, "volume");
    const Bounds bounds = OnScreen(RectOf(volume));
    Drag({bounds.low.x + 11, bounds.low.y + 24}, {bounds.high.x + 100, bounds.low.y + 40});
    EXPECT_EQ(volume.Value(), 10);
    Tap(volume);
    EXPECT_EQ(volume.Value(), 5);
    Drag(MiddleOf(volume), MiddleOf(volume) + glm::vec2(3, 60));
    EXPECT_EQ(volume.Value(), 5) << "who scrolls the page past it leaves it alone";
}

TEST_F(ControlsTest, AnOpenDropdownLetsSingleOptionsBeSwitchedOff)
{
    Node& screen = BuildScreen(R"(<dropdown id="speed"><text id="choice"/></dropdown>)");
    Dropdown& speed = Find<Dropdown>(screen, "speed");
    speed.SetOptions({"slow", "normal", "fast"});
    EXPECT_EQ(Find<Text>(screen, "choice").GetText(), "slow");
    EXPECT_TRUE(speed.Rows().empty());

    Tap(speed);
    const std::vector<Toggle*> rows = speed.Rows();
    ASSERT_EQ(rows.size(), 4) << "a hidden template row, then one for each option";
    EXPECT_FALSE(rows[0]->GetNode().IsOn());
    rows[2]->SetUsable(false);
    Tap(*rows[2]);
    EXPECT_TRUE(speed.IsOpen());
    Tap(*rows[3]);
    EXPECT_FALSE(speed.IsOpen());
    EXPECT_EQ(speed.Index(), 2);
    EXPECT_EQ(Find<Text>(screen, "choice").GetText(), "fast");

    Tap(speed);
    Input::ReportKey(Key::Escape, true);
    Pointer::Deliver();
    EXPECT_FALSE(speed.IsOpen());
    EXPECT_FALSE(Input::WasPressed(Key::Escape)) << "the back key closed the list and nothing else";
    Frame();
    Tap(speed);
    Tap({5, 5});
    EXPECT_FALSE(speed.IsOpen());
    EXPECT_EQ(speed.Index(), 2);
}

TEST_F(ControlsTest, InputFieldsTakeWhatIsTyped)
{
    Node& screen = BuildScreen(R"(<input id="name" most="6"/><button id="other" text="OK"/>)");
    InputField& name = Find<InputField>(screen, "name");
    std::vector<std::string> ended;
    const Subscription listener = name.Ended.Subscribe([&](const std::string& text) { ended.push_back(text); });
    const auto type = [&](std::string_view text, std::initializer_list<Key> keys = {}) {
        Input::ReportText(text);
        for (const Key key : keys)
            Input::ReportKey(key, true);
        Frame();
        for (const Key key : keys)
            Input::ReportKey(key, false);
    };
    type("lost");
    Tap(name);
    EXPECT_TRUE(Input::IsTyping());
    type("Zoë");
    type("", {Key::Left});
    type("", {Key::Backspace});
    type("\u4e2d");
    EXPECT_EQ(name.GetText(), "Z\u4e2d\u00eb") << "letters, not bytes";
    type("much too long");
    EXPECT_EQ(name.GetText(), "Z\u4e2dmuc\u00eb");
    Tap(Find<Button>(screen, "other"));
    EXPECT_FALSE(Input::IsTyping());
    name.Select();
    type("Ana");
    type("", {Key::Enter});
    EXPECT_THAT(ended, ElementsAre("Z\u4e2dmuc\u00eb", "Ana"));
}

TEST_F(ControlsTest, TheRowsOfADropdownHaveTheirWordsWhenTheyAreCreated)
{
    static std::vector<std::string> found;
    struct OptionRow : Component
    {
        void Created() override { found.push_back(GetNode().GetBelow<Text>()->GetText()); }
    };
    Layout::AddClass<OptionRow>("OptionRow");
    Node& screen = BuildScreen(R"(
        <dropdown id="taker"> <option text="Ana"/> <option text="Bo"/> <template> <toggle class="OptionRow"/> </template> </dropdown>)");
    Tap(Find<Dropdown>(screen, "taker"));
    EXPECT_THAT(std::exchange(found, {}), ElementsAre("Ana", "Bo"));
}

TEST_F(ControlsTest, ASecondClickCountsOnlyForWhatTheFirstWasMeantFor)
{
    Node& screen =
        BuildScreen(R"xml(<button id="advance" on-click="Advance"/><button id="next" on-click="ShowTab(1)"/>)xml");
    Button& advance = Find<Button>(screen, "advance");
    const glm::vec2 at = MiddleOf(advance) - glm::vec2(0, 14);
    Tap(at);
    Tap(at);
    EXPECT_THAT(std::exchange(asked, {}), ElementsAre("Advance0", "Advance0")) << "a stepper may be pressed quickly";

    Pointer::IgnoreSecondClick(); // as a dialogue says whose buttons have new answers
    Tap(at);
    EXPECT_THAT(asked, ElementsAre());
    Frame(0.5);
    Tap(at);
    advance.GetRect().SetLeftOut(true); // "next" takes its place
    Frame();
    ASSERT_TRUE(OnScreen(RectOf(Find<Button>(screen, "next"))).Contains(at));
    Tap(at);
    EXPECT_THAT(asked, ElementsAre("Advance0"));
    Frame(0.5);
    Tap(at);
    EXPECT_THAT(std::exchange(asked, {}), ElementsAre("Advance0", "ShowTab1"));

    Frame(0.5);
    Pointer::IgnoreSecondClick(); // a screen has come by itself under a finger that was about to press
    Frame(0.2);
    Tap(at);
    EXPECT_THAT(asked, ElementsAre());
    Frame(0.3);
    Tap(at);
    EXPECT_THAT(std::exchange(asked, {}), ElementsAre("ShowTab1"));

    Pointer::IgnoreHastyClick(); // a choice lies where he has pressed time and again
    Frame(0.9);
    Tap(at);
    EXPECT_THAT(asked, ElementsAre());
    Frame(0.2);
    Tap(at);
    EXPECT_THAT(std::exchange(asked, {}), ElementsAre("ShowTab1"));

    for (const bool canBeTakenBack : {true, false})
    {
        Find<Button>(screen, "next").SetDeliberate(!canBeTakenBack);
        Pointer::IgnoreClickFromBefore(); // a screen has come that has this button
        Frame(0.5);
        Tap(at);
        EXPECT_EQ(std::exchange(asked, {}).size(), canBeTakenBack);
    }
}

TEST_F(ControlsTest, LettersAndKeysAreHeardInTheOrderInWhichTheyCame)
{
    Node& screen = BuildScreen(R"(<input id="first"/> <input id="last"/>)");
    Find<InputField>(screen, "first").TakeFocus();
    const auto strike = [](std::initializer_list<Key> keys) {
        for (const Key key : keys)
            Input::ReportKey(key, true);
        for (const Key key : keys)
            Input::ReportKey(key, false);
    };
    Input::ReportText("Minn");
    strike({Key::Backspace});
    strike({Key::Tab});
    Input::ReportText("Kim");
    strike({Key::Control, Letter('A')});
    Input::ReportText("Le");
    Input::ReportKey(Letter('A'), true);
    Input::ReportText("a");
    Clipboard::Copy("nder");
    strike({Key::Control, Letter('V')});
    strike({Key::Enter});
    Input::ReportText("lost");
    for (int frame = 0; frame < 8; ++frame)
        Frame();
    EXPECT_EQ(Find<InputField>(screen, "first").GetText(), "Min");
    EXPECT_EQ(Find<InputField>(screen, "last").GetText(), "Leander");
}

TEST_F(ControlsTest, WhatAnInputMethodComposesStaysInTheFieldWhereItBegan)
{
    Node& screen = BuildScreen(R"(<input id="first" most="3"/> <input id="last"/>)");
    InputField& first = Find<InputField>(screen, "first");
    InputField& last = Find<InputField>(screen, "last");
    const auto compose = [&](std::initializer_list<const char*> steps) {
        for (const char* step : steps)
        {
            Input::ReportComposition(step);
            Frame();
        }
    };
    const auto commit = [&](const char* text) { // as input methods do it: the composition goes, its text comes
        Input::ReportComposition("");
        Input::ReportText(text);
        Frame();
    };
    first.SetText("old");
    first.Select();
    compose({"ㄱ", "기", "김"});
    EXPECT_EQ(first.GetText(), "김") << "it replaces what was selected, and each step the one before";

    Tap(last);
    EXPECT_TRUE(Input::TakeNewBeginning());
    commit("김");
    EXPECT_EQ(first.GetText() + "," + last.GetText(), "김,") << "it comes once more when the method begins anew";

    compose({"你", "你好"});
    commit("nihao");
    EXPECT_EQ(last.GetText(), "nihao") << "what the method says in the end";
    compose({"나"});
    Input::ReportKey(Key::Space, true); // let pass, and heard before the text that it ends
    Input::ReportText(" ");
    commit("나");
    EXPECT_EQ(last.GetText(), "nihao나 ");
    EXPECT_FALSE(Input::TakeNewBeginning());
    compose({"ㄴ", ""});
    EXPECT_EQ(last.GetText(), "nihao나 ") << "given up";

    Tap(first);
    compose({"수현", "수현아"});
    EXPECT_EQ(first.GetText(), "김수현");
    Input::ReportKey(Key::Tab, true);
    commit("수현아");
    Frame();
    EXPECT_EQ(first.GetText() + "," + last.GetText(), "김수현,nihao나 ") << "no longer than the field lets it be";
}

TEST_F(ControlsTest, KeysReachAllThatAMouseDoes)
{
    Node& screen = BuildScreen(R"xml(
        <button id="leave" is="way-out"/> <button id="tab" on-click="ShowTab(1)"/> <button id="off" usable="no"/>
        <slider id="volume" lowest="0" highest="10" whole="yes"/>
        <dropdown id="country"> <text/> <option text="Austria"/> <option text="Brazil"/> <option text="Chile"/> </dropdown>
        <scroll id="list" height="120"> <column> <button/> <button/> <button/> <button/> <button/> <button id="last" on-click="ShowTab(2)"/> </column> </scroll>
        <button id="go" style="primary" on-click="Advance"/>)xml");
    Frame();
    const auto strike = [&](Key key) {
        Input::ReportKey(key, true);
        Frame();
        Input::ReportKey(key, false);
    };
    strike(Key::Enter);
    EXPECT_THAT(std::exchange(asked, {}), ElementsAre("Advance0")) << "what stands out";

    strike(Key::Tab);
    strike(Key::Space);
    EXPECT_THAT(std::exchange(asked, {}), ElementsAre("ShowTab1"));
    Find<Button>(screen, "tab").SetUsable(false); // as a stepper's button is at its limit
    strike(Key::Down);
    strike(Key::Right);
    EXPECT_EQ(Find<Slider>(screen, "volume").Value(), 1) << "what is off is passed over";

    Dropdown& country = Find<Dropdown>(screen, "country");
    strike(Key::Down);
    strike(Key::Down);
    strike(Letter('C'));
    strike(Key::Up);
    strike(Key::Enter);
    EXPECT_EQ(country.Index(), 1);
    EXPECT_TRUE(country.HasFocus()) << "the list has given it back";

    ScrollView& list = Find<ScrollView>(screen, "list");
    strike(Key::Tab);
    for (int i = 0; i < 5; ++i)
        strike(Key::Down);
    EXPECT_TRUE(Find<Button>(screen, "last").HasFocus());
    EXPECT_NEAR(list.VerticalPosition(), 0, 0.01) << "the last row is in sight";
    list.SetVerticalPosition(1); // as a screen does that shows something else now
    strike(Key::Enter);
    EXPECT_NEAR(list.VerticalPosition(), 0, 0.01) << "it is brought back";
    EXPECT_THAT(asked, ElementsAre()) << "before anything is pressed";
    strike(Key::Enter);
    EXPECT_THAT(asked, ElementsAre("ShowTab2"));
    strike(Key::Home);
    EXPECT_NEAR(list.VerticalPosition(), 1, 0.01);
    strike(Key::PageDown);
    EXPECT_LT(list.VerticalPosition(), 1);
}

TEST_F(ControlsTest, ArrowsLeadStraightAheadIntoAPageAndItsListsAndOutAgain)
{
    Node& screen = BuildScreen(R"xml(
        <button id="back"/>
        <row height="400" spacing="8">
            <column gather="apart"> <button id="home"/> <button id="more"/> </column>
            <scroll grow="1"> <column>
                <button id="above"/>
                <scroll height="96"> <column> <button id="first"/> <button id="second"/> <button id="third"/> </column> </scroll>
                <button id="below"/>
                <box height="500"/>
            </column> </scroll>
        </row>
        <button id="go"/>)xml");
    Frame();
    const auto leadsTo = [&](Key key, std::initializer_list<const char*> ids) {
        for (const char* id : ids)
        {
            Input::ReportKey(key, true);
            Frame();
            Input::ReportKey(key, false);
            EXPECT_TRUE(Find<Button>(screen, id).HasFocus()) << id;
        }
    };
    Find<Button>(screen, "more").TakeFocus();
    leadsTo(Key::Up, {"home"});
    leadsTo(Key::Right, {"above"});
    leadsTo(Key::Down, {"first", "second", "third", "below"});
    leadsTo(Key::Up, {"third"});
    leadsTo(Key::Down, {"below", "below", "below", "below", "below", "below", "below"}); // the page scrolls on
    leadsTo(Key::Down, {"go"});
}

TEST_F(ControlsTest, EnterReachesNothingThatCannotBeTakenBack)
{
    const auto pressedByEnter = [&](const std::string& buttons) {
        BuildScreen(buttons);
        Frame();
        Input::ReportKey(Key::Enter, true);
        Frame();
        Input::ReportKey(Key::Enter, false);
        return std::exchange(asked, {});
    };
    const std::string okay = R"xml(<button on-click="Advance"> <text text="OK"/> </button>)xml",
                      release =
                          R"xml(<button style="danger" on-click="ShowTab(1)"> <text text="Release"/> </button>)xml";
    EXPECT_THAT(pressedByEnter(okay), ElementsAre("Advance0"));
    EXPECT_THAT(pressedByEnter(release), ElementsAre()) << "although it is the only one";
    EXPECT_THAT(pressedByEnter(okay + release), ElementsAre());
    EXPECT_THAT(
        pressedByEnter(R"xml(<button style="primary danger" on-click="ShowTab(1)"> <text text="Sell"/> </button>)xml"),
        ElementsAre());
    EXPECT_THAT(pressedByEnter(okay + R"(<button usable="no"> <text text="Sign him"/> </button>)"), ElementsAre())
        << "what is left while another is off";
}

TEST_F(ControlsTest, TypedTextIsSelectedCutAndPasted)
{
    Node& screen = BuildScreen(R"(<input id="name"/>)");
    InputField& name = Find<InputField>(screen, "name");
    name.SetText("Robin van Dijk");
    Frame();
    const auto strike = [&](std::initializer_list<Key> keys) {
        for (const Key key : keys)
            Input::ReportKey(key, true);
        Frame();
        for (const Key key : keys)
            Input::ReportKey(key, false);
    };
    const auto type = [&](std::string_view text) {
        Input::ReportText(text);
        Frame();
    };
    const glm::vec2 left(OnScreen(RectOf(name)).low.x + 16, MiddleOf(name).y);
    Tap(left);
    Tap(left);
    type("Sam");
    EXPECT_EQ(name.GetText(), "Sam van Dijk") << "a double click selects a word";

    strike({Key::End});
    for (int i = 0; i < 4; ++i)
        strike({Key::Shift, Key::Left});
    strike({Key::Control, Letter('X')});
    strike({Key::Home});
    strike({Key::Control, Letter('V')});
    EXPECT_EQ(name.GetText(), "DijkSam van ");

    strike({Key::Control, Letter('A')});
    type("Bo");
    EXPECT_EQ(name.GetText(), "Bo");
    Frame(0.5);
    Drag(left, {355, left.y});
    strike({Key::Delete});
    EXPECT_EQ(name.GetText(), "");
}

TEST_F(ControlsTest, EnterEndsTypingAndPressesAButtonThatHasTheFocus)
{
    Node& screen =
        BuildScreen(R"xml(<input id="name" on-enter="ShowTab(1)"/> <button id="go" on-click="Advance"/>)xml");
    for (Control* control : {&Find<Control>(screen, "name"), &Find<Control>(screen, "go")})
    {
        control->TakeFocus();
        Input::ReportKey(Key::Enter, true);
        Frame();
        Input::ReportKey(Key::Enter, false);
    }
    EXPECT_THAT(asked, ElementsAre("ShowTab1", "Advance0"));
}
