#pragma once

#include "engine/core/ref.h"
#include "engine/core/routine.h"

#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
class Component;

/// One object of a scene: a name, a place in the tree, and components that give it behaviour.
/// Parents own their children; who remembers a node across frames holds a Ref.
class Node final : public Tracked
{
public:
    explicit Node(std::string name);
    Node(const Node&) = delete;
    ~Node();

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    void SetTag(std::string tag);
    const std::string& Tag() const { return _tag; }

    Node* Parent() const { return _parent; }
    const std::vector<std::unique_ptr<Node>>& Children() const { return _children; }
    const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }
    /// The new child is the last one. It can be used at once: the created and enabled hooks of all that `build` gives
    /// it have run when AddChild returns, and none before `build` is through. If `build` throws, nothing stays behind.
    Node& AddChild(std::string name, const std::function<void(Node& child)>& build = {});
    /// The last child of another node, with all that is below it.
    void MoveTo(Node& parent);
    void SetPlace(std::size_t amongSiblings);

    /// Off hides and stops the whole subtree. A node is active only while all its parents are on too.
    void SetOn(bool on);
    bool IsOn() const { return _on; }
    bool IsActive() const { return _active; }

    /// The first runs that are due at and below this node, now instead of later in the frame.
    void RunFirstRuns();

    /// At the end of this frame, or later, in real seconds.
    void Destroy(double afterSeconds = 0);
    /// The hooks run and every Ref reads as none when this returns. The memory is freed when the frame is over, so a
    /// component may destroy its own node.
    void DestroyNow();
    /// Keeps this node, and what is below it, through scene changes.
    void Survive();

    template <std::derived_from<Component> C, class... Args>
    C& Add(Args&&... args);
    /// For one that was made and set up before, with Component::Make.
    Component& Add(std::unique_ptr<Component> component);
    template <class C>
    C* Get() const;
    /// The nearest at this node or above it.
    template <class C>
    C* GetAbove() const;
    /// All at this node or below it, in the order of the tree, inactive ones included.
    template <class C>
    std::vector<C*> GetAllBelow() const;
    template <class C>
    C* GetBelow() const;

    /// The first below this node with exactly this name.
    Node* Find(std::string_view name) const;

private:
    friend class Component;
    friend class Stage;
    std::unique_ptr<Node> Take(Node& child);
    void AllBelow(std::vector<Node*>& nodes);
    void UpdateActive();
    void CatchUp();
    void FinishBuilding();
    void TellChildrenChanged();
    void End();
    template <class C>
    void Collect(std::vector<C*>& all) const;

    std::string _name;
    std::string _tag;
    Node* _parent = nullptr;
    std::vector<std::unique_ptr<Node>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    bool _on = true;
    bool _active = true;
    bool _building = false; // no hook runs yet
    bool _ended = false;
};

/// Behaviour of a node. The hooks come in this order: Created, Enabled, FirstRun; then Step and LateStep in every
/// frame; at last Disabled and Destroyed. For a node that starts switched off, all of them wait until it is first
/// switched on. An error in a hook is logged and ends only that hook.
///
/// Its routines end for good when its node is switched off or destroyed; while the node is off, none can be started.
class Component : public Tracked, public RoutineOwner
{
public:
    Component() = default;
    Component(const Component&) = delete;
    ~Component() override;

    /// A component that belongs to no node yet.
    template <class C, class... Args>
    static std::unique_ptr<C> Make(Args&&... args);

    Node& GetNode() const { return *_node; }
    void SetEnabled(bool enabled);
    bool IsEnabled() const { return _enabled; }
    bool IsActive() const { return _enabled && _node && _node->IsActive() && _life != Life::Ended; }
    /// The component alone; as with Node.
    void Destroy(double afterSeconds = 0);
    void DestroyNow();

    template <class C>
    C* Get() const
    {
        return _node->Get<C>();
    }

protected:
    virtual void Created() {}
    virtual void Enabled() {}
    virtual void FirstRun() {}
    virtual void Step() {}
    virtual void LateStep() {}
    virtual void Disabled() {}
    virtual void Destroyed() {}

    /// Children or components of the node were added, taken away, put in another order, or switched on or off.
    virtual void ChildrenChanged() {}
    /// The node was hung below another one.
    virtual void ParentChanged() {}

private:
    friend class Node;
    friend class FrameLoop;
    enum class Life : std::uint8_t { New, BeingCreated, Created, Ended };
    using Hook = void (Component::*)();
    template <class C>
    struct OwnSteps;

    bool MayStartRoutines() const final { return !_node || _node->IsActive(); }
    void RunHook(const char* name, Hook hook) noexcept;
    void RunHookWhenCreated(const char* name, Hook hook);
    void CreateWhenDue();
    void FollowActivity();
    void End();

    Node* _node = nullptr;
    Life _life = Life::New;
    bool _enabled = true;
    bool _running = false; // Enabled has run and Disabled has not
    bool _hasRun = false;
    bool _steps = true; // the class has a Step of its own
    bool _lateSteps = true;
    std::uint8_t _phases = 0; // the lists of the frame loop that hold this component
};

/// A component of which there is one: a second one destroys itself when it is created, and gets no further hook.
template <class Self>
class Single : public Component
{
public:
    /// None when there is none.
    static Self* Instance() { return s_instance; }

protected:
    void Created() final
    {
        if (s_instance)
        {
            DestroyNow();
            return;
        }
        s_instance = static_cast<Self*>(this);
        CreatedOnce();
    }
    virtual void CreatedOnce() {}

private:
    static inline Ref<Self> s_instance;
};

/// Whether a class has steps of its own: the frame loop calls no others. A step that can't be looked at because it is
/// private is one.
template <class C>
struct Component::OwnSteps : C
{
    static constexpr bool HasStep()
    {
        if constexpr (requires { &OwnSteps::Step; })
            return !std::is_same_v<decltype(&OwnSteps::Step), Hook>;
        else
            return true;
    }
    static constexpr bool HasLateStep()
    {
        if constexpr (requires { &OwnSteps::LateStep; })
            return !std::is_same_v<decltype(&OwnSteps::LateStep), Hook>;
        else
            return true;
    }
};

template <class C, class... Args>
std::unique_ptr<C> Component::Make(Args&&... args)
{
    auto made = std::make_unique<C>(std::forward<Args>(args)...);
    if constexpr (!std::is_final_v<C>)
    {
        Component& component = *made;
        component._steps = OwnSteps<C>::HasStep();
        component._lateSteps = OwnSteps<C>::HasLateStep();
    }
    return made;
}

template <std::derived_from<Component> C, class... Args>
C& Node::Add(Args&&... args)
{
    auto component = Component::Make<C>(std::forward<Args>(args)...);
    C& added = *component;
    Add(std::unique_ptr<Component>(std::move(component)));
    return added;
}

template <class C>
C* Node::Get() const
{
    for (const auto& component : _components)
        if (auto* found = dynamic_cast<C*>(component.get()))
            return found;
    return nullptr;
}

template <class C>
C* Node::GetAbove() const
{
    for (const Node* node = this; node; node = node->_parent)
        if (C* found = node->Get<C>())
            return found;
    return nullptr;
}

template <class C>
void Node::Collect(std::vector<C*>& all) const
{
    for (const auto& component : _components)
        if (auto* found = dynamic_cast<C*>(component.get()))
            all.push_back(found);
    for (const auto& child : _children)
        child->Collect(all);
}

template <class C>
std::vector<C*> Node::GetAllBelow() const
{
    std::vector<C*> all;
    Collect(all);
    return all;
}

template <class C>
C* Node::GetBelow() const
{
    if (C* found = Get<C>())
        return found;
    for (const auto& child : _children)
        if (C* found = child->GetBelow<C>())
            return found;
    return nullptr;
}
}
