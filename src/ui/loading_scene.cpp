#include "ui/loading_scene.h"

#include "calendar/game_controller.h"
#include "engine/core/pending.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"

// Under these names the scenes are registered with the stage. Some ids are no scene.
static constexpr const char* kSceneNames[] = {
    "JXR - Startup",
    "JXR - User Creation",
    "Loading",
    "JXR - Game Hub",
    "JXR - Match Day",
    "JXR - Stadium",
    "",
    "Editor&Comps",
    "",
};

void LoadingScene::Load(SceneID scene)
{
    if (const std::string name = kSceneNames[static_cast<int>(scene)]; engine::Stage::Knows(name))
        engine::Stage::Load(name);
}

void LoadingScene::GoThroughLoading(SceneID nextScene)
{
    s_nextScene = nextScene;
    Load(SceneID::Loading);
}

void LoadingScene::FirstRun() { StartRoutine(ChangeScene()); }

engine::Routine LoadingScene::ChangeScene()
{
    co_await engine::Frames(2);
    PENDING("the message on the loading screen, which stays for 2.5 seconds");
    co_await engine::Until([] {
        const GameController* game = GameController::Instance();
        return !game || !game->IsAdvancing();
    });
    s_unloadScene = SceneID::None;
    engine::Screen::KeepAwake(s_nextScene == SceneID::MatchDay);
    if (s_nextScene != SceneID::PostLogin)
        Load(s_nextScene);
}
