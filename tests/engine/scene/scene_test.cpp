#include "engine/scene/stage.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace
{
std::vector<std::string> s_diary;

/// Writes down every hook that it hears.
class Diarist : public Component
{
public:
    explicit Diarist(std::string name, std::function<void(const std::string&)> act = {})
        : _name(std::move(name)), _act(std::move(act))
    {
    }

protected:
    void Created() override { Note("created"); }
    void Enabled() override { Note("enabled"); }
    void FirstRun() override { Note("first run"); }
    void Step() override { Note("step"); }
    void LateStep() override { Note("late step"); }
    void Disabled() override { Note("disabled"); }
    void Destroyed() override { Note("destroyed"); }

private:
    void Note(const std::string& hook)
    {
        s_diary.push_back(_name + " " + hook);
        if (_act)
            _act(hook);
    }

    std::string _name;
    std::function<void(const std::string&)> _act;
};

class Scene : public testing::Test
{
protected:
    Scene() { s_diary.clear(); }
    ~Scene() override { Stage::Clear(); }

    static std::vector<std::string> Diary() { return std::exchange(s_diary, {}); }
};
}

TEST_F(Scene, HooksComeInOrderThroughoutALife)
{
    Node& node = Stage::Root().AddChild("panel", [](Node& panel) {
        panel.Add<Diarist>("a");
        panel.AddChild("row").Add<Diarist>("b");
        EXPECT_TRUE(s_diary.empty()) << "no hook before everything is in place";
    });
    EXPECT_THAT(Diary(), ElementsAre("a created", "b created", "a enabled", "b enabled"));

    Stage::Frame(0.1, [] { s_diary.push_back("drawing"); });
    EXPECT_THAT(Diary(),
                ElementsAre("a first run", "b first run", "a step", "b step", "a late step", "b late step", "drawing"));

    node.Destroy();
    EXPECT_TRUE(Diary().empty());
    const Ref<Node> remembered = node;
    Stage::Frame(0.1);
    EXPECT_THAT(Diary(), ElementsAre("a step", "b step", "a late step", "b late step", "a disabled", "b disabled",
                                     "a destroyed", "b destroyed"));
    EXPECT_EQ(remembered.Get(), nullptr);
    EXPECT_TRUE(Stage::Root().Children().empty());
}

TEST_F(Scene, ObjectsAndComponentsAreSwitchedOffAndOn)
{
    Node& panel = Stage::Root().AddChild("panel");
    Node& row = panel.AddChild("row", [](Node& node) {
        node.SetOn(false);
        node.Add<Diarist>("a");
    });
    Stage::Frame(0.1);
    EXPECT_TRUE(Diary().empty()) << "nothing happens before it is first switched on";

    panel.SetOn(false);
    row.SetOn(true);
    EXPECT_TRUE(row.IsOn() && !row.IsActive() && Diary().empty());
    panel.SetOn(true);
    EXPECT_THAT(Diary(), ElementsAre("a created", "a enabled"));
    Stage::Frame(0.1);
    EXPECT_THAT(Diary(), ElementsAre("a first run", "a step", "a late step"));

    row.Get<Diarist>()->SetEnabled(false);
    Stage::Frame(0.1);
    EXPECT_THAT(Diary(), ElementsAre("a disabled"));
    panel.SetOn(false);
    panel.SetOn(true);
    row.Get<Diarist>()->SetEnabled(true);
    Stage::Frame(0.1);
    EXPECT_THAT(Diary(), ElementsAre("a enabled", "a step", "a late step")) << "the first run comes once";
}

TEST_F(Scene, HooksMayCreateMoveAndDestroyAnythingWhileTheTreeIsWalked)
{
    const std::function<void(Node & parent, Node & other)> deeds[] = {
        [](Node& parent, Node&) { parent.DestroyNow(); },
        [](Node& parent, Node&) { parent.SetOn(!parent.IsOn()); },
        [](Node& parent, Node&) { parent.Children().front()->DestroyNow(); },
        [](Node& parent, Node&) { parent.Children().back()->Destroy(); },
        [](Node& parent, Node&) { parent.AddChild("new").Add<Diarist>("new"); },
        [](Node& parent, Node& other) { parent.Children().front()->MoveTo(other); },
        [](Node& parent, Node&) {
            if (Diarist* first = parent.GetBelow<Diarist>())
                first->DestroyNow();
        },
    };
    const char* const hooks[] = {"created", "enabled", "first run", "step", "late step", "disabled", "destroyed"};
    for (const std::string when : hooks)
        for (const auto& deed : deeds)
        {
            Node& parent = Stage::Root().AddChild("parent");
            Node& other = Stage::Root().AddChild("other");
            const Ref<Node> parentRef = parent;
            int left = 3;
            const auto act = [&](const std::string& hook) {
                if (hook == when && parentRef && !parent.Children().empty() && left-- > 0)
                    deed(parent, other);
            };
            parent.AddChild("group", [&](Node& group) {
                for (const char* name : {"a", "b", "c"})
                    group.AddChild(name).Add<Diarist>(name, act);
                group.Add<Diarist>("group", act);
            });
            for (int frame = 0; frame < 3; ++frame)
                Stage::Frame(0.1);
            if (parentRef)
                parent.Destroy();
            Stage::Frame(0.1);
            Stage::Clear();
        }
    for (const std::string name : {"a", "b", "c", "group"})
    {
        const auto count = [&](const char* hook) { return std::count(s_diary.begin(), s_diary.end(), name + hook); };
        EXPECT_EQ(count(" enabled"), count(" disabled"));
        EXPECT_LE(count(" destroyed"), count(" created"));
    }
}

TEST_F(Scene, AnErrorInAHookIsLoggedWithItsPlaceAndEndsOnlyThatHook)
{
    std::vector<std::string> errors;
    Log::SetTap([&](Log::Level, std::string_view line) { errors.emplace_back(line); });
    Stage::Root().AddChild("badge").Add<Diarist>("a", [](const std::string& hook) {
        if (hook == "step")
            throw std::runtime_error("No club");
    });
    Stage::Frame(0.1);
    Log::SetTap({});
    EXPECT_THAT(errors, ElementsAre(testing::AllOf(testing::StartsWith("No club at Step of"),
                                                   testing::HasSubstr("Diarist"), testing::HasSubstr("\"badge\""))));
    EXPECT_EQ(s_diary.back(), "a late step");
}

namespace
{
class Jukebox : public Single<Jukebox>
{
public:
    using Component::StartRoutine;
    int created = 0;
    int ended = 0;

protected:
    void CreatedOnce() override { ++created; }
    void Disabled() override { ++ended; }
    void Destroyed() override { ++ended; }
};
}

TEST_F(Scene, OneOfAKindStaysOne)
{
    EXPECT_EQ(Jukebox::Instance(), nullptr);
    Node& node = Stage::Root().AddChild("sound");
    Jukebox& first = node.Add<Jukebox>();
    Jukebox& second = Stage::Root().AddChild("sound").Add<Jukebox>();
    EXPECT_EQ(Jukebox::Instance(), &first);
    EXPECT_TRUE(second.created == 0 && second.ended == 0 && !second.IsActive());
    EXPECT_EQ(Stage::Root().GetAllBelow<Jukebox>().size(), 1u);
    node.DestroyNow();
    EXPECT_EQ(Jukebox::Instance(), nullptr);
}

TEST_F(Scene, RoutinesEndForGoodWhenTheirObjectIsSwitchedOffOrDestroyed)
{
    static int steps;
    steps = 0;
    const auto count = []() -> Routine {
        for (;;)
        {
            ++steps;
            co_await NextFrame();
        }
    };
    Node& node = Stage::Root().AddChild("sound");
    Jukebox& jukebox = node.Add<Jukebox>();
    const RoutineHandle first = jukebox.StartRoutine(count());
    EXPECT_EQ(steps, 1) << "the first part runs at once";
    Stage::Frame(0.1);
    EXPECT_EQ(steps, 2);

    jukebox.SetEnabled(false);
    Stage::Frame(0.1);
    EXPECT_EQ(steps, 3) << "a disabled component keeps its routines";

    Stage::Root().SetOn(false);
    EXPECT_FALSE(first.IsRunning());
    EXPECT_FALSE(jukebox.StartRoutine(count()).IsRunning());
    Stage::Root().SetOn(true);
    Stage::Frame(0.1);
    EXPECT_EQ(steps, 3);

    const RoutineHandle second = jukebox.StartRoutine(count());
    node.DestroyNow();
    EXPECT_FALSE(second.IsRunning());
    EXPECT_EQ(RoutineClock::RunningCount(), 0u);
}

TEST_F(Scene, ASceneReplacesTheOneBeforeAndSurvivorsStay)
{
    Stage::Register("Loading", [](Node& root) { root.AddChild("bar").Add<Diarist>("bar"); });
    Stage::Register("Hub", [](Node& root) { root.AddChild("badge").Add<Diarist>("badge"); });
    const Subscription heard = Stage::SceneLoaded.Subscribe([](const std::string& scene) {
        s_diary.push_back(scene + " loaded");
        EXPECT_EQ(Stage::ActiveScene(), scene);
    });

    Stage::Load("Loading");
    Stage::Frame(0.1);
    EXPECT_THAT(Diary(), ElementsAre("bar created", "bar enabled", "Loading loaded"));
    Node& music = Stage::Root().AddChild("music");
    music.Add<Diarist>("music");
    music.SetTag("DestroyOnRestart");
    music.Survive();
    Stage::Load("Hub");
    EXPECT_EQ(Stage::ActiveScene(), "Loading");
    Stage::Frame(0.1);
    EXPECT_THAT(Diary(), ElementsAre("music created", "music enabled", "bar first run", "music first run", "bar step",
                                     "music step", "bar late step", "music late step", "bar disabled", "bar destroyed",
                                     "badge created", "badge enabled", "Hub loaded"));

    EXPECT_EQ(Stage::Root().Find("bar"), nullptr);
    EXPECT_EQ(Stage::Find<Diarist>(), music.Get<Diarist>());
    Stage::DestroyByTag("DestroyOnRestart");
    Stage::Frame(0.1);
    EXPECT_TRUE(Stage::FindByTag("DestroyOnRestart").empty());
    EXPECT_THROW(Stage::Load("Nowhere"), std::invalid_argument);
}

TEST_F(Scene, DelayedDestructionCountsRealSeconds)
{
    Time::SetScale(4);
    const Ref<Node> node = Stage::Root().AddChild("whistle");
    node->Destroy(1);
    Stage::Frame(0.5);
    EXPECT_EQ(Time::FrameSeconds(), 2);
    EXPECT_EQ(Time::UnscaledFrameSeconds(), 0.5);
    EXPECT_TRUE(node);
    Stage::Frame(0.5);
    EXPECT_FALSE(node);
}

TEST_F(Scene, ChildrenKeepTheirOrderAndAreFoundInIt)
{
    Node& list = Stage::Root().AddChild("list");
    for (const char* name : {"a", "b", "c"})
        list.AddChild(name).Add<Diarist>(name);
    const auto order = [&] {
        std::string names;
        for (const auto& child : list.Children())
            names += child->Name();
        return names;
    };
    list.Find("a")->SetPlace(2);
    EXPECT_EQ(order(), "bca");
    list.Find("a")->SetPlace(0);
    EXPECT_EQ(order(), "abc");
    list.Find("b")->SetPlace(9);
    EXPECT_EQ(order(), "acb");

    list.Find("a")->MoveTo(*list.Find("c"));
    EXPECT_EQ(order(), "cb");
    EXPECT_EQ(list.Find("a")->GetAbove<Diarist>(), list.Find("a")->Get<Diarist>());
    EXPECT_EQ(list.GetBelow<Diarist>(), list.Find("c")->Get<Diarist>());
    EXPECT_EQ(list.GetAllBelow<Diarist>().size(), 3u);
    EXPECT_THROW(list.MoveTo(*list.Find("a")), std::logic_error);

    EXPECT_THROW(list.AddChild("d",
                               [](Node& row) {
                                   row.AddChild("half").Add<Diarist>("half");
                                   throw std::runtime_error("No such picture");
                               }),
                 std::runtime_error);
    EXPECT_EQ(order(), "cb");
    EXPECT_THAT(s_diary, testing::Not(testing::Contains(testing::HasSubstr("half"))));
}

TEST_F(Scene, FixedStepsKeepTheirRateHoweverLongTheFrames)
{
    int steps = 0;
    const Subscription counter = Stage::FixedStep.Subscribe([&] { ++steps; });
    for (const double seconds : {0.005, 0.005, 0.5, 0.015, 0.475})
        Stage::Frame(seconds);
    EXPECT_NEAR(steps, 1 / Time::kFixedSeconds, 1);
}
