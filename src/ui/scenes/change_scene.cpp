#include "ui/scenes/change_scene.h"

#include "engine/scene/stage.h"
#include "match/day/match_day_controller.h"
#include "ui/panels/catalogue.h"
#include "ui/scenes/loading_scene.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/restart.h"

using engine::Stage;

namespace
{
template <class... C>
void AddToScene(engine::Node& root)
{
    (root.Add<C>(), ...);
}

void BringDataManager(engine::Node&)
{
    if (!DataManager::Instance())
        Stage::Survivors().AddChild("DataManager").Add<DataManager>();
}

struct SceneRow
{
    SceneID id;
    const char* name;
    void (*furnish)(engine::Node& root);
};

constexpr SceneRow kScenes[] = {
    {SceneID::Startup, "JXR - Startup", BringDataManager},
    {SceneID::UserCreation, kUserCreationScene, AddToScene<ChangeScene>},
    {SceneID::Loading, "Loading", AddToScene<LoadingScene>},
    {SceneID::Hub, "JXR - Game Hub", AddToScene<ChangeScene>},
    {SceneID::MatchDay, "JXR - Match Day", AddToScene<ChangeScene, MatchDay_Controller>},
    {SceneID::Stadium, "JXR - Stadium", AddToScene<ChangeScene>},
    {SceneID::EditorAndComps, "Editor&Comps", AddToScene<ChangeScene>},
    {SceneID::Restart, "Restart", AddToScene<Restart>},
    {kWorkshop, "Workshop", [](engine::Node&) {}},
};

/// A game that runs without a screen stays without one.
void AnswerWhereScenesStand(Cue<void(SceneID)>& cue, void (*go)(SceneID))
{
    cue.Answer([go](SceneID scene) {
        if (PanelManager::Instance())
            go(scene);
    });
}
}

void ChangeScene::RegisterScenes()
{
    for (const SceneRow& scene : kScenes)
        Stage::Register(scene.name, [&scene](engine::Node& root) {
            scene.furnish(root);
            PanelManager::Make(root, scene.id);
        });
    AnswerWhereScenesStand(Show::Scene, GoToScene);
    AnswerWhereScenesStand(Show::SceneAfterLoading, LoadingScene::GoThroughLoading);
}

std::string ChangeScene::NameOf(SceneID scene)
{
    const SceneRow* found = std::ranges::find(kScenes, scene, &SceneRow::id);
    return found == std::end(kScenes) ? "" : found->name;
}

void ChangeScene::GoToScene(SceneID scene) { GoToScene(NameOf(scene)); }
void ChangeScene::GoToScene(const std::string& sceneName) { Stage::Load(sceneName); }

void ChangeScene::FirstRun()
{
    if (!DataManager::Instance())
        GoToScene(SceneID::Startup);
}
