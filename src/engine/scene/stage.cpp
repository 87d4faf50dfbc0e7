#include "engine/scene/stage.h"

#include "engine/core/guard.h"
#include "engine/scene/frame_loop.h"

#include <map>
#include <stdexcept>

namespace engine
{
namespace
{
struct Scene
{
    std::function<void(Node& root)> build;
    std::source_location place;
};

struct StageState
{
    std::map<std::string, Scene> scenes;
    std::unique_ptr<Node> root = std::make_unique<Node>("");
    std::unique_ptr<Node> survivors = std::make_unique<Node>("Survivors");
    std::string active;
    std::optional<std::string> next;
    bool inFrame = false;
    double seconds = 0;
    double scale = 1;
    double total = 0;
    double sinceFixedStep = 0;
};

// Never destroyed: what still lives when the program ends is dropped without further hooks.
StageState& TheStage()
{
    static StageState& state = *new StageState;
    return state;
}

void CollectByTag(Node& node, std::string_view tag, std::vector<Node*>& found)
{
    if (node.Tag() == tag)
        found.push_back(&node);
    for (const auto& child : node.Children())
        CollectByTag(*child, tag, found);
}
}

double Time::FrameSeconds() { return TheStage().seconds * TheStage().scale; }
double Time::UnscaledFrameSeconds() { return TheStage().seconds; }
void Time::SetScale(double scale) { TheStage().scale = scale; }
double Time::Scale() { return TheStage().scale; }
double Time::RealSeconds() { return TheStage().total; }

Event<std::string> Stage::SceneLoaded;

void Stage::Register(const std::string& scene, std::function<void(Node& root)> build, std::source_location place)
{
    TheStage().scenes[scene] = {std::move(build), place};
}

bool Stage::Knows(const std::string& scene) { return TheStage().scenes.contains(scene); }

void Stage::Load(const std::string& scene)
{
    if (!Knows(scene))
        throw std::invalid_argument("There is no scene named \"" + scene + "\"");
    TheStage().next = scene;
}

const std::string& Stage::ActiveScene() { return TheStage().active; }
Node& Stage::Root() { return *TheStage().root; }
Node& Stage::Survivors() { return *TheStage().survivors; }

void Stage::ChangeScene()
{
    StageState& state = TheStage();
    if (!state.next)
        return;
    state.active = *std::exchange(state.next, std::nullopt);
    state.root->DestroyNow();
    FrameLoop::FreeDestroyed();
    state.root = std::make_unique<Node>(state.active);
    state.root->_building = true;
    const Scene scene = state.scenes.at(state.active);
    Guard(scene.place, [&] { scene.build(*state.root); });
    state.root->FinishBuilding();
    SceneLoaded.Raise(state.active);
}

void Stage::Frame(double seconds, const std::function<void()>& draw)
{
    StageState& state = TheStage();
    if (state.inFrame)
        throw std::logic_error("A frame can't run inside another one");
    state.inFrame = true;
    state.seconds = seconds;
    state.total += seconds;

    RoutineClock::BeginFrame(Time::FrameSeconds());
    FrameLoop::FirstRuns();
    for (state.sinceFixedStep += Time::FrameSeconds(); state.sinceFixedStep >= Time::kFixedSeconds;
         state.sinceFixedStep -= Time::kFixedSeconds)
        FixedStep.Raise();
    FrameLoop::Steps();
    RoutineClock::ResumeWaiting();
    FrameLoop::FirstRuns(); // what the frame made is drawn ready
    FrameLoop::LateSteps();
    if (draw)
        Guard(std::source_location::current(), draw);
    RoutineClock::EndFrame();

    FrameLoop::DestroyDue(state.total);
    ChangeScene();
    FrameLoop::FreeDestroyed();
    state.inFrame = false;
}

std::vector<Node*> Stage::FindByTag(std::string_view tag)
{
    std::vector<Node*> found;
    CollectByTag(Survivors(), tag, found);
    CollectByTag(Root(), tag, found);
    return found;
}

void Stage::DestroyByTag(std::string_view tag)
{
    for (Node* node : FindByTag(tag))
        node->Destroy();
}

void Stage::Clear()
{
    StageState& state = TheStage();
    state.next.reset();
    state.active.clear();
    for (auto* root : {&state.root, &state.survivors})
    {
        (*root)->DestroyNow();
        FrameLoop::Keep(std::exchange(*root, std::make_unique<Node>((*root)->Name())));
    }
    FrameLoop::DestroyNothing();
    if (!state.inFrame)
        FrameLoop::FreeDestroyed();
    state.scale = 1;
}
}
