#include "ui/scenes/loading_scene.h"

#include "calendar/game_controller.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "show/notices.h"
#include "ui/scenes/change_scene.h"

void LoadingScene::GoThroughLoading(SceneID nextScene)
{
    for (const SceneID left : {SceneID::MatchDay, SceneID::Stadium, SceneID::EditorAndComps})
        if (engine::Stage::ActiveScene() == ChangeScene::NameOf(left))
            s_unloadScene = left;
    s_nextScene = nextScene;
    ChangeScene::GoToScene(SceneID::Loading);
}

void LoadingScene::FirstRun()
{
    StartRoutine(MoveOn());
    Show::LoadingMessage(s_unloadScene, s_nextScene);
}

engine::Routine LoadingScene::MoveOn()
{
    co_await engine::Frames(2);
    co_await engine::Until([] {
        const GameController* game = GameController::Instance();
        return !Show::IsLoadingMessageUnread() && (!game || !game->IsAdvancing());
    });
    s_unloadScene = SceneID::None;
    engine::Screen::KeepAwake(s_nextScene == SceneID::MatchDay);
    if (s_nextScene != SceneID::PostLogin)
        ChangeScene::GoToScene(s_nextScene);
}
