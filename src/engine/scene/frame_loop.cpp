/*
 * Holds the components whose first run, step or late step is due, the destructions that wait for
 * their time, and destroyed objects that can't be freed yet. Join enters a component in its
 * phases, and FirstRuns, Steps and LateSteps walk them. DestroyDue ends what is due; the objects
 * come back through Keep and stay in memory until FreeDestroyed. All of it shares one State
 * without a lock, so the calls must not come from several threads at once.
 */
#include "engine/scene/frame_loop.h"

#include <algorithm>

namespace engine
{
namespace
{
struct DueDestruction
{
    double time;
    Ref<Node> node;
    Ref<Component> component;
};
}

// One list for each phase of the frame. Components may come and go while it is walked: who leaves is skipped, who comes
// has his turn in the next frame.
struct FrameLoop::Phase
{
    // Set in a component's `_phases` while it is in this list, which prevents double entries; each
    // phase therefore needs a bit of its own.
    std::uint8_t bit;
    std::vector<Component*> members = {};

    void Add(Component& component)
    {
        if (component._phases & bit)
            return;
        component._phases |= bit;
        members.push_back(&component);
    }
    void Remove(const Component& component)
    {
        // The bit guarantees that find succeeds. The slot is emptied rather than erased, so that
        // the indices of a walk in progress stay right.
        if (component._phases & bit)
            *std::find(members.begin(), members.end(), &component) = nullptr;
    }
    void Tidy()
    {
        std::erase_if(members, [this](Component* component) {
            // Clearing the bit lets Join add the component again later. One that stops and
            // restarts before this point just keeps its place.
            if (component && !component->_running)
                component->_phases &= static_cast<std::uint8_t>(~bit);
            return !component || !component->_running;
        });
    }
    void Call(const char* name, Component::Hook hook)
    {
        Tidy();
        // The count is fixed before the walk, so newcomers wait; the index is used because adding
        // them may move the vector's storage.
        const std::size_t count = members.size();
        for (std::size_t i = 0; i < count; ++i)
            if (Component* component = members[i]; component && component->_running && component->_hasRun)
                component->RunHook(name, hook);
    }
};

struct FrameLoop::State
{
    Phase firstRuns{1};
    Phase steps{2};
    Phase lateSteps{4};
    std::vector<DueDestruction> due;
    std::vector<std::unique_ptr<Node>> destroyedNodes;
    std::vector<std::unique_ptr<Component>> destroyedComponents;
};

// Never destroyed: what still lives when the program ends is dropped without further hooks.
FrameLoop::State& FrameLoop::The()
{
    static State& state = *new State;
    return state;
}

void FrameLoop::Join(Component& component)
{
    if (!component._hasRun)
        The().firstRuns.Add(component);
    if (component._steps)
        The().steps.Add(component);
    if (component._lateSteps)
        The().lateSteps.Add(component);
}

void FrameLoop::Leave(const Component& component)
{
    The().firstRuns.Remove(component);
    The().steps.Remove(component);
    The().lateSteps.Remove(component);
}

// What a first run brings to life has its own first run in the same frame.
void FrameLoop::FirstRuns()
{
    Phase& phase = The().firstRuns;
    // The size is read anew each time, so that components added by a hook are reached too.
    for (std::size_t i = 0; i < phase.members.size(); ++i)
    {
        Component* component = phase.members[i];
        if (!component)
            continue;
        // Bit and slot are cleared before the hook. A component that isn't running keeps `_hasRun`
        // false, and Join can enter it again when it starts.
        component->_phases &= static_cast<std::uint8_t>(~phase.bit);
        phase.members[i] = nullptr;
        if (component->_running && !std::exchange(component->_hasRun, true))
            component->RunHook("FirstRun", &Component::FirstRun);
    }
    phase.members.clear();
}

void FrameLoop::Steps() { The().steps.Call("Step", &Component::Step); }
void FrameLoop::LateSteps() { The().lateSteps.Call("LateStep", &Component::LateStep); }

void FrameLoop::DestroyAt(double time, Ref<Node> node, Ref<Component> component)
{
    The().due.push_back({time, std::move(node), std::move(component)});
}

// What is destroyed may in turn ask for something to be destroyed now.
void FrameLoop::DestroyDue(double time)
{
    auto& due = The().due;
    for (std::size_t i = 0; i < due.size(); ++i)
    {
        if (due[i].time > time)
            continue;
        // Taken out first, because DestroyNow may add to `due` and move its storage. The emptied
        // slots are erased after the loop.
        const DueDestruction destruction = std::exchange(due[i], {});
        if (destruction.node)
            destruction.node->DestroyNow();
        if (destruction.component)
            destruction.component->DestroyNow();
    }
    std::erase_if(due, [](const DueDestruction& one) { return !one.node && !one.component; });
}

void FrameLoop::DestroyNothing() { The().due.clear(); }

void FrameLoop::Keep(std::unique_ptr<Node> node) { The().destroyedNodes.push_back(std::move(node)); }
void FrameLoop::Keep(std::unique_ptr<Component> component)
{
    The().destroyedComponents.push_back(std::move(component));
}

void FrameLoop::FreeDestroyed()
{
    State& state = The();
    while (!state.destroyedNodes.empty() || !state.destroyedComponents.empty())
    {
        // The list is swapped out before it is cleared: a destructor may call Keep, which then
        // fills a fresh list, and the loop goes round again.
        std::exchange(state.destroyedComponents, {}).clear();
        std::exchange(state.destroyedNodes, {}).clear();
    }
}
}
