#pragma once

#include "engine/scene/node.h"

#include <memory>

namespace engine
{
/// What a frame has to do with the components of all nodes. Only the scene folder uses it.
class FrameLoop
{
public:
    /// The component has begun to run: its first run and its steps are due.
    static void Join(Component& component);
    static void Leave(const Component& component);

    static void FirstRuns();
    static void Steps();
    static void LateSteps();

    static void DestroyAt(double time, Ref<Node> node, Ref<Component> component);
    static void DestroyDue(double time);
    static void DestroyNothing();

    /// Keeps what was destroyed in memory, since its own code may still be running.
    static void Keep(std::unique_ptr<Node> node);
    static void Keep(std::unique_ptr<Component> component);
    static void FreeDestroyed();

private:
    struct Phase;
    struct State;
    static State& The();
};
}
