#include "app/tools/checks/wanderer.h"
#include "app/tools/exhibition.h"
#include "driven_test.h"
#include "engine/text/terms.h"
#include "engine/ui/controls/control.h"
#include "ui/panels/ui_manager.h"
#include "world/user/rud_user.h"

using testing::HasSubstr;

namespace
{
/// Does what no screen should.
class Trap : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override
    {
        BasePanel::Bind(layout);
        layout.On("Next", [] { PanelManager::Open<Trap>("Trap"); });
        layout.On("Fail", [] { throw std::runtime_error("a planted error"); });
        layout.On("Lock", [] { UIManager::Instance()->LockInput(); });
        m_allowBackOnEsc = false;
    }
};

class Tools : public DrivenTest
{
protected:
    ScreenLine<Trap> Plant(const std::string& name, const std::string& elements, Layer layer = Layer::Main)
    {
        return area.Screen<Trap>(name, layer, kWorkshop)
            .From("none")
            .LaidOutAs(R"(<panel class="Trap" style="screen">)" + elements + "</panel>");
    }
};
}

TEST_F(Tools, TheInspectorFindsEachKindOfFlawAndOnlyThat)
{
    const std::pair<const char*, const char*> planted[] = {
        {R"(<text place="top-left" width="60" lines="1" text="Harrowmere Town"/>)", "is cut off"},
        {R"(<text place="center" width="80" height="20" text="One two three four five six"/>)", "is cut off"},
        {R"(<text place="center" width="50" text="Harrowmere"/>)", "broken inside a word"},
        {R"(<text place="center" text="Home"/> <text place="center" text="Away"/>)", "overlaps"},
        {R"(<button place="center" width="90"/> <button place="center" width="60" height="90"/>)", "overlaps"},
        {R"(<box place="center" width="40" height="40" fill="surface"> <text at="0.9 0.5" width="40" text="Wide"/> </box>)",
         "sticks out"},
        {R"(<text at="1 0.5" text="Far away"/>)", "leaves the screen"},
        {R"(<button place="center" width="48" height="30" min-height="30"/>)", "too small"},
        {R"(<text place="center" term="NoSuchTerm"/>)", "missing term"},
        {R"(<text place="center" text="Sold for {0, number, integer}"/>)", "place for a value"},
        {R"(<box fill="raised"> <text place="center" color="line" text="Faint"/> </box>)", "too faint"},
        {R"(<text place="center" width="72" text="Harrowmere"/>)", ""}, // it is set smaller
        {R"(<text place="top-left" width="60" lines="1" may="cut" text="Harrowmere Town"/>)", ""},
        {R"(<text place="center" text="Home"/> <box fill="surface"> <text place="center" text="Away"/> </box>)", ""},
        {R"(<scroll> <column> <box height="900"/> <button text="Far below" usable="no"/> </column> </scroll>)", ""},
    };
    for (int number = 0; const auto& [elements, flaw] : planted)
    {
        SCOPED_TRACE(elements);
        const std::string name = fmt::format("Planted{}", number++);
        Plant(name, elements);
        const std::string said = Play("screen " + name);
        EXPECT_THAT(said, HasSubstr(flaw));
        EXPECT_EQ(std::ranges::count(said, '\n'), *flaw ? 2 : 1) << said;
    }
    EXPECT_THAT(Refusal("flawless"), HasSubstr("there was a flaw"));
}

TEST_F(Tools, AScreenThatFitsOnlyEnglishFailsTheInspection)
{
    Plant("Tight", R"(<text place="center" width="60" lines="1" term="WorkRateVeryHigh"/>)");
    Plant("Roomy", R"(<text place="center" term="WorkRateVeryHigh"/>)");
    testing::internal::CaptureStdout();
    const bool roomy = Exhibition::Inspect(Exhibit::Named("Roomy"), {}, true);
    const bool tight = Exhibition::Inspect(Exhibit::Named("Tight"), {}, true);
    EXPECT_THAT(testing::internal::GetCapturedStdout(), HasSubstr("(Tight at 360x640, long)"));
    EXPECT_TRUE(roomy);
    EXPECT_FALSE(tight);
}

TEST_F(Tools, AScriptSeesAndWorksEveryControl)
{
    Plant("Form", R"(<column padding="16" spacing="8"> <text id="head" text="Your details"/> <input id="name"/>
        <toggle id="sound" text="Sound"/> <slider id="years" lowest="1" highest="5" whole="yes"/>
        <button text="Sign" usable="no"/> <button text="Break" on-click="Fail"/> </column>)");
    Play("screen Form\ntap #name\ntype Anna\nkey backspace\ntap sound\nslide #years 1\nremember name #name");
    EXPECT_EQ(Play("look"), "screen Form\ntext \"Your details\"\nfield #name \"Ann\"\ntoggle #sound \"Sound\" = yes\n"
                            "slider #years = 5 (1 to 5)\nbutton #button \"Sign\" off\nbutton #Fail \"Break\"\nok\n");
    Play("see $name\nmiss Anna\npush #nothing until details");
    const std::pair<const char*, const char*> refusals[] = {
        {"tap Sign", "is off"},       {"tap #head", "nothing that can be pressed"},
        {"tap #nothing", "isn't on"}, {"see Their details", "isn't on"},
        {"miss #head", "is on"},      {"type x", "no field"},
        {"wait soon", "a number"},    {"career king", "no career"},
        {"do magic", "no step"},      {"tap Break", "a planted error"},
    };
    for (const auto& [line, why] : refusals)
        EXPECT_THAT(Refusal(line), HasSubstr(why));
}

TEST_F(Tools, TheWandererFindsWhatIsWrongAndLeavesAScriptThatRepeatsIt)
{
    const std::pair<const char*, const char*> traps[] = {
        {R"(<button place="center" on-click="Fail"/>)", "a planted error"},
        {R"(<button place="center" on-click="Lock"/>)", "locked for 10 seconds"},
        {R"(<toggle place="center"/>)", "no way out of Trap"},
        {R"(<text place="center" text="{0}"/>)", "flaw"},
    };
    const auto file = device.Path().string() + ".road";
    for (const auto& [elements, finding] : traps)
    {
        SCOPED_TRACE(elements);
        engine::Stage::Clear();
        Catalogue::Gather();
        Plant("Way", R"(<column> <input/> <slider/> <button on-click="Next"/> </column>)");
        Plant("Trap", elements, Layer::PopUp);
        EXPECT_THAT(Wanderer(script, 7, file).Wander({"screen Way"}, 1000), HasSubstr(finding));

        const std::string found = Sight().Describe();
        std::istringstream lines(engine::Files::ReadText(file));
        for (std::string line; std::getline(lines, line) && !line.starts_with('#');)
            script.Answer(line);
        EXPECT_EQ(Sight().Describe(), found);
    }
    engine::Files::Delete(file);
}

TEST_F(Tools, ACareerIsWhatItsWordsSay)
{
    Play("career director\nsee 2026-10-22\nmiss 2026-10-23\nskip 2\nsee 2026-10-24");
    EXPECT_TRUE(MyClub() && User().userRole == UserRole::Director);
    Play("career jobless 2026-10-23\nsee 2026-10-23\nmiss 2026-10-24");
    EXPECT_EQ(MyClub(), nullptr);
}

TEST_F(Tools, TheTitleHasNoFlawInAnyScript)
{
    Play("screen TitleScreen");
    for (const char* language : {"de-DE", "ru", "zh-CN", "ko", "en-GB"})
    {
        engine::Terms::SetLanguage(language);
        Play("size 800x360\nflawless\nsize 1280x800\nflawless\nsize 360x640\nflawless");
    }
}
