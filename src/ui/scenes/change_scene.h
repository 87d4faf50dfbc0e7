#pragma once

#include "engine/scene/node.h"
#include "show/start.h"

/// The scenes of the game. Each is the interface with the catalogue's screens for it, and little else.
class ChangeScene : public engine::Component
{
public:
    /// Makes them known to the stage, and answers the cues that ask for one.
    static void RegisterScenes();
    /// Empty for an id that is no scene.
    static std::string NameOf(SceneID scene);
    /// When the frame is over.
    static void GoToScene(SceneID scene);
    static void GoToScene(const std::string& sceneName);

protected:
    /// A scene that finds no game behind it goes back to the start.
    void FirstRun() override;
};
