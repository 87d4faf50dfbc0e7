#pragma once

#include "engine/scene/node.h"
#include "show/start.h"

/// The scene between two others. It stays until its message was long enough on the screen and no day is running.
class LoadingScene : public engine::Component
{
public:
    static inline SceneID s_nextScene = SceneID::Startup; // PostLogin: whoever chose it loads what follows
    static inline SceneID s_unloadScene = SceneID::None;

    static void GoThroughLoading(SceneID nextScene);

protected:
    void FirstRun() override;

private:
    engine::Routine MoveOn();
};
