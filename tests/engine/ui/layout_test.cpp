/*
 * Builds small pages from XML and checks what the interface makes of them: bound pointers,
 * rectangles, drawn texts, colours and error messages. Build puts a page on the stage, Tap and
 * Frame drive it, and a Frame comes before each look at the drawn entries, which would otherwise
 * be those of an earlier state. The theme's accent, the language and the shipped folder are
 * reached through static calls and outlive a test, so the tests that change them put them back at
 * their end or as soon as the page is built.
 */
#include "engine/core/log.h"
#include "engine/text/terms.h"
#include "engine/ui/animator.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/group.h"
#include "engine/ui/layout/template.h"
#include "engine/ui/layout/widgets.h"
#include "engine/ui/picture.h"
#include "engine/ui/stack.h"
#include "engine/ui/text.h"
#include "test_folders.h"
#include "ui_test.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::HasSubstr;

namespace
{
// Belongs to one copy of the row template; its pointer must lead to the text inside that same
// copy.
struct ClubRow : Component, Bound
{
    void Bind(Binder& layout) override { layout.Get("name", name); }
    Text* name = nullptr;
};

// Stands for a page's own class: Bind fills the pointers and registers the click action, Created
// then uses them, and the tests read the results from the fields.
struct ClubScreen : Component, Bound
{
    void Bind(Binder& layout) override
    {
        // Get is for elements the class can't do without: a page lacking this id is refused. It is
        // asked for first, and the test of wrong files expects this id in the message.
        layout.Get("clubName", name);
        layout.Get("row", row);
        layout.GetIfThere("badge", badge);
        // The name is what on-click in the XML refers to; a button naming an action that nothing
        // above it registers is refused.
        layout.On("Advance", [this] { ++advanced; });
        group = layout.Values().Text("group");
        ++timesBound;
    }
    // Follows the pointer without a check, so it relies on Bind having run before.
    void Created() override { nameWhenCreated = name->GetText(); }

    Text* name = nullptr;
    Template* row = nullptr;
    // Stays null if the page has no such element, as in kScreen.
    Node* badge = nullptr;
    std::string group, nameWhenCreated;
    int advanced = 0, timesBound = 0;
};
}

class LayoutTest : public UiTest
{
protected:
    // GoogleTest makes a new fixture for each test, so the same names are registered again each
    // time.
    LayoutTest()
    {
        Layout::AddClass<ClubScreen>("ClubScreen");
        Layout::AddClass<ClubRow>("ClubRow");
    }
    // Settings with the prefix "wide." take the place of the plain ones on a wide screen: padding
    // 16 becomes 32, the column runs across and the hint disappears. The row is a template, so
    // none shows until code copies it.
    static constexpr const char* kScreen = R"(
<panel class="ClubScreen" group="MainNavPanel">
  <column id="all" padding="16" wide.padding="32" spacing="12" wide.direction="across">
    <text id="clubName" text="Corvallen" style="title"/>
    <button id="advance" text="Advance" style="primary" on-click="Advance"/>
    <column id="rows"/>
    <text id="hint" text="Turn it" wide.shown="no"/>
  </column>
  <template id="row"> <row class="ClubRow" height="48"> <text id="name"/> </row> </template>
</panel>)";
};

TEST_F(LayoutTest, GivesAClassItsElementsBeforeItIsCreated)
{
    ClubScreen& screen = *Build(kScreen).Get<ClubScreen>();
    EXPECT_EQ(screen.nameWhenCreated, "Corvallen");
    EXPECT_EQ(screen.group, "MainNavPanel");
    EXPECT_EQ(screen.badge, nullptr);
    Tap(Find<Button>(screen.GetNode(), "advance"));
    EXPECT_EQ(screen.advanced, 1);

    Node& rows = *screen.GetNode().Find("rows");
    // Copying binds a new ClubRow to the elements of its own copy. If both shared one text, the
    // second SetText below would overwrite "Ayr".
    ClubRow& first = screen.row->Copy<ClubRow>(rows);
    ClubRow& second = screen.row->Copy<ClubRow>(rows);
    first.name->SetText("Ayr");
    second.name->SetText("Bilbao");
    EXPECT_EQ(first.name->GetText(), "Ayr") << "each copy points into itself";
    // Two rows of 48 without spacing make the surrounding column 96 high.
    EXPECT_EQ(RectOf(second).Parent()->Height(), 96);
}

TEST_F(LayoutTest, AdaptsToTheScreen)
{
    Node& screen = Build(kScreen);
    struct Case
    {
        int width, height;
        float scale, inset;
        bool isColumn;
    };
    // Inset is in units, not pixels: 1080 by 1920 at scale 3 is 360 by 640 units, so it counts as
    // narrow and its padding is 16 * 3 = 48 pixels. The last case repeats the first to prove that
    // the same page also finds its way back from wide to narrow.
    const Case cases[] = {{360, 640, 1, 16, true},
                          {800, 360, 1, 32, false},
                          {1280, 800, 1, 32, false},
                          {1080, 1920, 3, 16, true},
                          {360, 640, 1, 16, true}};
    for (const Case& each : cases)
    {
        Screen::SetSize(each.width, each.height, each.scale);
        Frame();
        const Bounds name = OnScreen(Find<Rect>(screen, "clubName"));
        const Bounds advance = OnScreen(Find<Rect>(screen, "advance"));
        EXPECT_EQ(name.low.x, each.inset * each.scale) << each.width;
        // Y grows upwards, so in a column the button's upper edge lies below the name's lower
        // edge; side by side they overlap in height and this is false.
        EXPECT_EQ(advance.high.y < name.low.y, each.isColumn) << each.width;
        EXPECT_GE(advance.Size().y, 48 * each.scale) << "large enough for a thumb";
        const Bounds all{{0, 0}, {each.width, each.height}};
        EXPECT_TRUE(all.Contains(advance.low) && all.Contains(advance.high)) << each.width;
        // Looks for the hint among what was really drawn. "Turn it" has 7 characters, but so has
        // "Advance", so the length alone would also find the button's label; the size below 16
        // units tells them apart.
        const bool hintShown = std::any_of(drawn.Entries().begin(), drawn.Entries().end(), [](const auto& entry) {
            const auto* text = std::get_if<DrawList::Text>(&entry.what);
            return text && text->layout.CharacterCount() == 7 && text->layout.Style().size < 16 * Screen::Scale();
        });
        EXPECT_EQ(hintShown, each.isColumn) << each.width;
    }
}

// Safe margins are in pixels, the element's own margin in units. At scale 2 the margin of 4 is 8
// pixels: left 88 + 8 = 96, bottom 42 + 8 = 50, right 1280 - 88 - 8 = 1184, top 720 - 0 - 8 = 712.
TEST_F(LayoutTest, KeepsClearOfTheScreensEdges)
{
    Screen::SetSize(1280, 720, 2);
    Screen::SetSafeMargins({88, 0, 88, 42});
    Node& panel = Build(R"(<panel style="screen"><column id="all" place="safe" margin="4"/></panel>)");
    const Bounds all = OnScreen(Find<Rect>(panel, "all"));
    EXPECT_EQ(all.low, glm::vec2(96, 50));
    EXPECT_EQ(all.high, glm::vec2(1184, 712));
}

TEST_F(LayoutTest, RefusesAWrongFileWithItsPlaceAndReason)
{
    struct Case
    {
        const char* xml;
        const char* message;
    };
    // The line breaks inside the XML matter: they put the mistake on the line that the message has
    // to name. Messages are compared in part, so the rest of their wording may change.
    const Case cases[] = {
        {"<panel>\n<column>\n</panel>", "test.xml:3: "},
        {"<panel>\n<text txet=\"Hello\"/>\n</panel>", "test.xml:2: <text> knows no txet=\"Hello\""},
        {"<panel>\n\n<column padding=\"wide\"/></panel>", "test.xml:3: padding=\"wide\" should be a number"},
        {"<panel><column padding=\"1 2 3\"/></panel>", "one, two or four numbers"},
        {"<panel><text color=\"mauve\"/></panel>", "no colour named \"mauve\""},
        {"<panel><text style=\"loud\"/></panel>", "no style \"loud\""},
        {"<panel><widget/></panel>", "no class or element named \"widget\""},
        {"<panel><text id=\"a\"/><text id=\"a\"/></panel>", "the id \"a\" is taken already"},
        {"<panel><text>Hello</text></panel>", "texts belong into text="},
        {"<panel><button on-click=\"Explode\"/></panel>", "nothing above <button> can do \"Explode\""},
        {"<panel><button on-click=\"Show(two)\"/></panel>", "should read like"},
        {"<panel class=\"ClubScreen\">\n</panel>", "test.xml:1: ClubScreen needs an element with the id \"clubName\""},
        {"<panel class=\"ClubScreen\"><row id=\"clubName\"/></panel>", "what has that id is no Text"},
    };
    for (const Case& each : cases)
    {
        try
        {
            Build(each.xml);
            // Reached only if Build didn't throw; without it a wrongly accepted page would pass
            // unnoticed.
            ADD_FAILURE() << "accepted: " << each.xml;
        }
        catch (const LayoutError& error)
        {
            EXPECT_THAT(error.what(), HasSubstr(each.message));
        }
        // A refused page must take its half-built nodes with it, or they would also be there for
        // the next case.
        EXPECT_TRUE(Stage::Root().Children().empty()) << "nothing stays behind";
    }
}

TEST_F(LayoutTest, ShowsASavedFileWhileTheGameRuns)
{
    const TemporaryFolder folder;
    const Files::Path shipped = Files::ShippedFolder();
    const Files::Path file = folder.Path() / "screens" / "club.xml";
    Files::CreateFolder(file.parent_path());
    Files::UseShippedFolder(folder.Path());
    Files::Replace(file, std::string_view(kScreen));
    Node& panel = Layout::Build("club", Stage::Root());
    // The shipped folder is given back right after building, yet the Refresh calls below must
    // still notice changes to the temporary file. So a panel has to remember the file it came
    // from.
    Files::UseShippedFolder(shipped);
    ClubScreen& screen = *panel.Get<ClubScreen>();

    std::string text = kScreen;
    // 9 is the length of "Corvallen"; the new word may have another length.
    text.replace(text.find("Corvallen"), 9, "Changed");
    Files::Replace(file, text);
    Layout::Refresh();
    EXPECT_EQ(panel.Get<ClubScreen>(), &screen) << "others know the panel: it stays";
    // The component stayed but its elements were built anew, so the pointer is right only if Bind
    // ran again.
    EXPECT_EQ(screen.name->GetText(), "Changed");
    Tap(Find<Button>(panel, "advance"));
    // One tap counts once: binding again must replace the old action, not add a second.
    EXPECT_EQ(screen.advanced, 1);

    const std::int64_t errors = Log::ErrorCount();
    // Lacks the elements ClubScreen needs, so the refresh fails and has to leave the present page
    // alone.
    Files::Replace(file, std::string_view("<panel class=\"ClubScreen\"/>"));
    Layout::Refresh();
    EXPECT_EQ(Log::ErrorCount(), errors + 1);
    // The file hasn't changed since it failed, so it must not be reported a second time.
    Layout::Refresh();
    EXPECT_EQ(Log::ErrorCount(), errors + 1) << "said once";
    EXPECT_EQ(screen.name->GetText(), "Changed") << "what was on the screen stays";
}

TEST_F(LayoutTest, BuildsAPageWhoseFileAnUpdateHasTaken)
{
    const TemporaryFolder folder;
    const Files::Path shipped = Files::ShippedFolder();
    Files::UseShippedFolder(folder.Path());
    Files::CreateFolder(folder.Path() / "screens");
    Files::Replace(folder.Path() / "screens/club.xml", std::string_view(kScreen));
    // Has to come between writing and deleting: it takes the pages into memory, from where Build
    // can still serve them once the folder is gone.
    Layout::ReadAll();
    Files::DeleteFolder(folder.Path() / "screens");
    EXPECT_NO_THROW(Layout::Build("club", Stage::Root()));
    Files::UseShippedFolder(shipped);
}

// A text with term= looks its words up again when the language changes, while SetText stores the
// plain string "£" and knows nothing of where it came from.
TEST_F(LayoutTest, FixedTextsFollowTheLanguageAndOthersStay)
{
    const std::string before = Terms::Language();
    Terms::SetLanguage("en-GB");
    Node& panel = Build(R"(<panel><text id="fixed" term="CurrencySymbol"/><text id="shown"/></panel>)");
    Find<Text>(panel, "shown").SetText(Terms::Get("CurrencySymbol"));
    Terms::SetLanguage("de-DE");
    EXPECT_EQ(Find<Text>(panel, "fixed").GetText(), "€");
    EXPECT_EQ(Find<Text>(panel, "shown").GetText(), "£");
    Terms::SetLanguage(before);
}

TEST_F(LayoutTest, PlaysThePanelsAnimationAnewOnItsTrigger)
{
    Node& panel = Build(R"(
        <panel>
          <text id="title" text="Matchday" place="top"/>
          <animation on="Play"> <fade target="title" seconds="0.2"/> <up target="title" from="-40" seconds="0.2"/>
          </animation>
        </panel>)");
    Animator& animator = *panel.Get<Animator>();
    const Node& title = *panel.Find("title");
    const float place = title.Get<Rect>()->WorldPosition().y;
    const auto play = [&] {
        // A trigger is taken up by the next frame, which shows the animation's start: alpha 0 and
        // 40 below its place, although 0.1 seconds were passed.
        animator.SetTrigger("Play");
        Frame(0.1);
    };
    play();
    EXPECT_EQ(title.Get<Group>()->Alpha(), 0);
    EXPECT_EQ(title.Get<Rect>()->WorldPosition().y, place - 40);
    Frame(0.1);
    // Half of the 0.2 seconds are over. An even fade would be at exactly 0.5, so this also asks
    // for one that starts fast.
    EXPECT_GT(title.Get<Group>()->Alpha(), 0.5f);
    play();
    EXPECT_EQ(title.Get<Group>()->Alpha(), 0) << "from the beginning";
    // 0.4 seconds are more than the animation lasts; it must stop exactly at its end values, not
    // run past them.
    for (int i = 0; i < 4; ++i)
        Frame(0.1);
    EXPECT_EQ(title.Get<Group>()->Alpha(), 1);
    EXPECT_EQ(title.Get<Rect>()->WorldPosition().y, place);
    EXPECT_FALSE(animator.IsPlaying());
}

TEST_F(LayoutTest, TheAccentIsTheClubsColourAndAlwaysReadable)
{
    const Color surface = Theme::Get("surface"), usual = Theme::Get("accent");
    for (const char* club : {"#C8102E", "#000000", "#172132", "#FFFFFF", "#00529F", "#5C1A2E"})
    {
        Theme::SetAccent(Color::FromHex(club));
        const Color accent = Theme::Get("accent");
        // A tag writes in the accent on a ground of 14 % accent over the surface, which is harder
        // to read than on the bare surface.
        EXPECT_GE(Theme::Contrast(accent, Blend(surface, accent, 0.14f)), 4.5f) << club << ", in a tag";
        EXPECT_GE(Theme::Contrast(Theme::Get("accent"), Theme::Get("on-accent")), 4.5f) << club;
    }
    Theme::SetAccent(Color::FromHex("#0B2A6B"));
    // The given navy has only (107 - 11) / 255, about 0.38, between blue and red. Mixing in white
    // would shrink that, so the colour must be lightened in a way that keeps it strong.
    EXPECT_GT(Theme::Get("accent").b - Theme::Get("accent").r, 0.5f) << "navy stays blue";
    Theme::SetAccent(Color::FromHex("#5C1A2E"));
    // The given claret has (46 - 26) / 255, about 0.08, between blue and green, so lightening may
    // hardly widen it.
    EXPECT_LT(Theme::Get("accent").b - Theme::Get("accent").g, 0.1f) << "claret doesn't turn pink";
    Theme::SetAccent(Color::FromHex("#FFCC00"));
    EXPECT_EQ(Theme::Get("accent").ToHex(), "#FFCC00") << "what reads well is left as it is";
    Theme::ResetAccent();
    EXPECT_EQ(Theme::Get("accent"), usual);
}

TEST_F(LayoutTest, WidgetsTakeSettingsAndChildrenAndKeepTheirPartsToThemselves)
{
    const TemporaryFolder folder;
    // The file's name becomes the element's name. Attributes of the widget element are its
    // settings with their defaults, and a $ puts a setting in. Buttons go to the slot that takes
    // them, other children to the plain one.
    Files::Replace(folder.Path() / "note.xml", std::string_view(R"(
        <widget title="Untitled" icon="">
          <column padding="8" wide.padding="20">
            <picture if="icon" image="icons/$icon"/> <slot/> <text id="title" text="$title"/> <slot takes="button"/>
          </column>
        </widget>)"));
    // Contains itself. Loading accepts it; using it must end in an error instead of endless
    // building.
    Files::Replace(folder.Path() / "loop.xml", std::string_view("<widget><column><loop/></column></widget>"));
    Widgets::Load(folder.Path());
    Screen::SetSize(800, 600);
    Node& panel = Build(R"(
        <panel>
          <note id="outer" title="Outer" icon="star" padding="4">
            <button id="last"/> <note id="inner"/> <text id="title" text="Mine"/>
          </note>
        </panel>)");
    Node &outer = *panel.Find("outer"), &inner = *panel.Find("inner");
    const auto words = [](Node* node) { return node->Get<Text>()->GetText(); };
    // A search from the page passes over the widgets' inner parts, so their own "title" texts
    // don't clash with the one written here.
    EXPECT_EQ(words(Styled::Find(panel, "title")), "Mine");
    EXPECT_EQ(words(Styled::FindPart(outer, "title")), "Outer");
    EXPECT_EQ(words(Styled::Find(inner, "title")), "Untitled");
    // Written first in the page, but the slot for buttons comes after the title.
    EXPECT_EQ(outer.Children().back()->Name(), "last");
    // The one picture is the outer note's; the inner sets no icon and so builds none.
    EXPECT_EQ(outer.GetAllBelow<Picture>().size(), 1);
    // At this width the widget's own padding would be 20, as the inner note shows; the 4 given
    // where it is used beats both 8 and 20.
    EXPECT_EQ(outer.Get<Stack>()->GetRules().insets.left, 4) << "the use counts more than the widget, on any screen";
    EXPECT_EQ(inner.Get<Stack>()->GetRules().insets.left, 20);
    EXPECT_THROW(Build("<panel><note titel=\"x\"/></panel>"), LayoutError);
    EXPECT_THROW(Build("<panel><loop/></panel>"), LayoutError);
}

TEST_F(LayoutTest, MarksStatesAndStylesFromCodeOutliveATurnOfTheScreen)
{
    // The prefix "is-unread." applies while the row is marked unread, "on." while the toggle is
    // on. Bold is set on the row and the toggle but read from the texts inside, so it has to be
    // passed down.
    Node& panel = Build(R"(
        <panel> <column>
          <row id="mail" wide.spacing="4" is-unread.bold="yes"> <text id="subject"/> <box id="dot" only="is-unread"/> </row>
          <toggle id="chip" bold="no" on.bold="yes"> <text id="label"/> </toggle>
        </column> </panel>)");
    const Text &subject = Find<Text>(panel, "subject"), &label = Find<Text>(panel, "label");
    Styled& mail = Find<Styled>(panel, "mail");
    EXPECT_FALSE(subject.GetStyle().bold || label.GetStyle().bold || Find<Rect>(panel, "dot").IsShown());
    mail.Mark("unread", true);
    mail.Set("style", "bad");
    Tap(Find<Rect>(panel, "chip"));
    // Turning to a wide screen works the settings out anew; the mark, the style from code and the
    // toggle's state must all be applied again.
    Screen::SetSize(800, 360);
    EXPECT_TRUE(subject.GetStyle().bold && label.GetStyle().bold && Find<Rect>(panel, "dot").IsShown());
    EXPECT_EQ(subject.GetColor(), Theme::Get("bad"));
    mail.Set("style", "");
    mail.Mark("unread", false);
    EXPECT_EQ(subject.GetColor(), Theme::Get("text"));
    EXPECT_FALSE(Find<Rect>(panel, "dot").IsShown());
}

TEST_F(LayoutTest, ANameThatIsALittleTooLongIsSetSmallerRatherThanCut)
{
    Text& name = Find<Text>(Build(R"(
        <panel> <column place="top-left" width="90"> <text id="name" size="14" lines="1"/> </column> </panel>)"),
                            "name");
    const auto drawnAs = [this] { return std::get<DrawList::Text>(drawn.Entries().back().what).layout; };
    std::string words;
    // Stops at the first text wider than 90, so it is too long by less than one letter, whatever
    // the font's measures.
    while (name.PreferredWidth() <= 90)
        name.SetText(words += 'n');
    Frame();
    EXPECT_EQ(drawnAs().CharacterCount(), static_cast<int>(words.size()));
    EXPECT_LT(drawnAs().Style().size, 14);
    // Twice as long is too much to make up by shrinking, so the text keeps size 14 and loses
    // characters instead.
    name.SetText(words + words);
    Frame();
    EXPECT_LT(drawnAs().CharacterCount(), static_cast<int>(2 * words.size()));
    EXPECT_EQ(drawnAs().Style().size, 14);
}

TEST_F(LayoutTest, ColoursInATextCountCharactersAndNamesAreNeverMarks)
{
    Text& text = Find<Text>(Build(R"(<panel><text id="line"/></panel>)"), "line");
    // Looks like a colour mark on purpose: as part of a name it must be shown letter by letter.
    const std::string name = "<color=#00000000>x<";
    text.SetMarkedText("Zoë " + Text::Colored(name, {1, 0, 0, 1}) + "!");
    Frame();
    EXPECT_EQ(text.GetText(), "Zoë " + name + "!");
    // "Zoë " is 4 characters but 5 bytes in UTF-8, and the name has 19, so the run goes from 4 to
    // 23. Counting bytes would shift it by one.
    EXPECT_THAT(std::get<DrawList::Text>(drawn.Entries().back().what).runs,
                testing::ElementsAre(ColorRun{4, 23, {1, 0, 0, 1}}));
    text.SetText(name);
    Frame();
    EXPECT_TRUE(std::get<DrawList::Text>(drawn.Entries().back().what).runs.empty());
}
