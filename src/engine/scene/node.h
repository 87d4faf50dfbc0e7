#pragma once

#include "engine/core/ref.h"
#include "engine/core/routine.h"

#include <concepts>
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
    /// The new child can be used at once: what it carries has been created and enabled when Add returns.
    Node& AddChild(std::string name);
    void MoveTo(Node& parent);
    void SetPlace(std::size_t amongSiblings);

    /// Off hides and stops the whole subtree. A node is active only while all its parents are on too.
    void SetOn(bool on);
    bool IsOn() const { return _on; }
    bool IsActive() const;

    /// At the end of this frame, or later, in real seconds.
    void Destroy(double afterSeconds = 0);
    void DestroyNow();
    /// Keeps this node, and what is below it, through scene changes.
    void Survive();

    template <std::derived_from<Component> C, class... Args>
    C& Add(Args&&... args)
    {
        auto component = std::make_unique<C>(std::forward<Args>(args)...);
        C& added = *component;
        Attach(std::move(component));
        return added;
    }
    /// For one that was made and set up before: its hooks run now.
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
    void Attach(std::unique_ptr<Component> component);
    void ActivityChanged();

    std::string _name;
    std::string _tag;
    Node* _parent = nullptr;
    std::vector<std::unique_ptr<Node>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    bool _on = true;
};

/// Behaviour of a node. The hooks come in this order: Created, Enabled, FirstRun; then Step and LateStep in every
/// frame; at last Disabled and Destroyed. An error in a hook is logged and ends only that hook.
class Component : public Tracked, public RoutineOwner
{
public:
    Component() = default;
    Component(const Component&) = delete;
    ~Component() override;

    Node& GetNode() const { return *_node; }
    void SetEnabled(bool enabled);
    bool IsEnabled() const { return _enabled; }
    bool IsActive() const { return _enabled && _node && _node->IsActive(); }
    void Destroy();

    template <class C>
    C* Get() const { return _node->Get<C>(); }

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
    friend class Stage;
    Node* _node = nullptr;
    bool _enabled = true;
    bool _running = false; // Enabled has run and Disabled has not
    bool _hasRun = false;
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
            Destroy();
            return;
        }
        s_instance = static_cast<Self*>(this);
        CreatedOnce();
    }
    virtual void CreatedOnce() {}

private:
    static inline Ref<Self> s_instance;
};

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
std::vector<C*> Node::GetAllBelow() const
{
    std::vector<C*> all;
    for (const auto& component : _components)
        if (auto* found = dynamic_cast<C*>(component.get()))
            all.push_back(found);
    for (const auto& child : _children)
        for (C* found : child->GetAllBelow<C>())
            all.push_back(found);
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
