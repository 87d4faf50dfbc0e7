#include "ui/loading_scene.h"

#include "calendar/game_controller.h"
#include "engine/core/enum_names.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"

void LoadingScene::Load(SceneID scene)
{
    if (const std::string name = engine::NameOf(scene); engine::Stage::Knows(name))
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
    co_await engine::Until([] {
        const GameController* game = GameController::Instance();
        return !game || !game->IsAdvancing();
    });
    s_unloadScene = SceneID::None;
    engine::Screen::KeepAwake(s_nextScene == SceneID::MatchDay);
    if (s_nextScene != SceneID::PostLogin)
        Load(s_nextScene);
}
