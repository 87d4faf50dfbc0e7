#pragma once

#include "engine/scene/node.h"

/// The scenes between which the game moves.
enum class SceneID { Startup, UserCreation, Loading, Hub, MatchDay, Stadium, PostLogin, EditorAndComps, None };

/// The scene between two others. It stays until its message was long enough on the screen and no day is running.
class LoadingScene : public engine::Component
{
public:
    static inline SceneID s_nextScene = SceneID::Startup; // PostLogin: whoever chose it loads what follows
    static inline SceneID s_unloadScene = SceneID::None;

    /// Nothing happens in a run without screens.
    static void Load(SceneID scene);
    static void GoThroughLoading(SceneID nextScene);

protected:
    void FirstRun() override;

private:
    engine::Routine ChangeScene();
};
