/*
 * Keeps a tree of nodes with their components and runs the components' hooks in a fixed order. A
 * change of place or switch first updates the cached `_active` flags from the top down; then
 * CatchUp creates the components that are due and lets them follow the new activity. Those that
 * start running join the FrameLoop for their first run and steps. Destruction runs the last hooks
 * while the tree is still whole, then hands the object to FrameLoop::Keep.
 */
#include "engine/scene/node.h"

#include "engine/core/class_name.h"
#include "engine/core/guard.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <stdexcept>
#include <typeinfo>

namespace engine
{
Node::Node(std::string name) : _name(std::move(name)) {}
Node::~Node() { End(); }

void Node::SetTag(std::string tag) { _tag = std::move(tag); }

Node& Node::AddChild(std::string name, const std::function<void(Node& child)>& build)
{
    Node& child = *_children.emplace_back(std::make_unique<Node>(std::move(name)));
    child._parent = this;
    child._active = _active;
    // A child added below an ended node is born ended and so never becomes active.
    child._ended = _ended;
    // Hooks wait while this is set. In nested builds only the outermost one calls FinishBuilding,
    // which covers the whole subtree.
    child._building = _building || build;
    if (build)
    {
        try
        {
            build(child);
        }
        catch (...)
        {
            // The returned owner is dropped at once, which deletes the half-built child.
            Take(child);
            throw;
        }
        if (!_building)
            child.FinishBuilding();
    }
    TellChildrenChanged();
    return child;
}

// Hands the child over to the caller, or gives null when it isn't a child of this node. The
// child's `_parent` stays as it was; DestroyNow still uses it afterwards.
std::unique_ptr<Node> Node::Take(Node& child)
{
    const auto place =
        std::find_if(_children.begin(), _children.end(), [&](const auto& each) { return each.get() == &child; });
    if (place == _children.end())
        return nullptr;
    auto taken = std::move(*place);
    _children.erase(place);
    return taken;
}

void Node::MoveTo(Node& parent)
{
    if (!_parent)
        throw std::logic_error("The root of a tree can't be moved below another object: " + _name);
    // Begins with the new parent itself, so moving a node below itself is caught as well. Such a
    // loop would have no owner outside it.
    for (const Node* above = &parent; above; above = above->_parent)
        if (above == this)
            throw std::logic_error("An object can't be moved below itself: " + _name);
    if (&parent == _parent || _ended)
        return;

    Node& before = *_parent;
    parent._children.push_back(before.Take(*this));
    _parent = &parent;
    UpdateActive();
    // A node that leaves a subtree under construction is out of reach of that subtree's
    // FinishBuilding, so it is finished here.
    if (_building && !parent._building)
        FinishBuilding();
    else
        CatchUp();
    // Walked by index, since a hook may add components and move the vector's storage.
    for (std::size_t i = 0; i < _components.size(); ++i)
        _components[i]->RunHookWhenCreated("ParentChanged", &Component::ParentChanged);
    before.TellChildrenChanged();
    parent.TellChildrenChanged();
}

void Node::SetPlace(std::size_t amongSiblings)
{
    if (!_parent)
        return;
    auto& siblings = _parent->_children;
    const auto from =
        std::find_if(siblings.begin(), siblings.end(), [&](const auto& each) { return each.get() == this; });
    // A place beyond the end means the last one. The siblings between shift by one: in A B C D,
    // moving B to 3 gives A C D B.
    const auto to = siblings.begin() + static_cast<std::ptrdiff_t>(std::min(amongSiblings, siblings.size() - 1));
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    _parent->TellChildrenChanged();
}

void Node::SetOn(bool on)
{
    if (on == _on)
        return;
    _on = on;
    UpdateActive();
    CatchUp();
    if (_parent)
        _parent->TellChildrenChanged();
}

void Node::UpdateActive()
{
    const bool active = _on && !_ended && (!_parent || _parent->_active);
    // The nodes below depend on this flag and their own state, so when it stays the same nothing
    // below can change. No hooks run here; the callers see to them afterwards.
    if (active == _active)
        return;
    _active = active;
    for (const auto& child : _children)
        child->UpdateActive();
}

void Node::AllBelow(std::vector<Node*>& nodes)
{
    nodes.push_back(this);
    for (const auto& child : _children)
        child->AllBelow(nodes);
}

// Runs the hooks that are due in this subtree: all are created before the first is enabled. Hooks may change the tree,
// so the walk goes over a list made beforehand, and each component looks at its own state anew.
void Node::CatchUp()
{
    if (_building)
        return;
    // The plain pointers outlast the walk even if a hook destroys a component, because DestroyNow
    // passes it to FrameLoop::Keep instead of freeing it.
    std::vector<Component*> components;
    Collect(components);
    for (Component* component : components)
        component->CreateWhenDue();
    for (Component* component : components)
        component->FollowActivity();
}

void Node::FinishBuilding()
{
    std::vector<Node*> nodes;
    AllBelow(nodes);
    // Cleared in the whole subtree before the first hook, so that what hooks add anywhere in it
    // takes effect at once.
    for (Node* node : nodes)
        node->_building = false;
    CatchUp();
}

// Doesn't wait for the frame. Setting `_hasRun` makes FrameLoop::FirstRuns pass over these
// components later.
void Node::RunFirstRuns()
{
    for (Component* component : GetAllBelow<Component>())
        if (component->_running && !std::exchange(component->_hasRun, true))
            component->RunHook("FirstRun", &Component::FirstRun);
}

void Node::TellChildrenChanged()
{
    if (_building || _ended)
        return;
    for (std::size_t i = 0; i < _components.size(); ++i)
        _components[i]->RunHookWhenCreated("ChildrenChanged", &Component::ChildrenChanged);
}

Component& Node::Add(std::unique_ptr<Component> component)
{
    Component& added = *_components.emplace_back(std::move(component));
    added._node = this;
    // During a build the component is only stored; FinishBuilding runs its hooks.
    if (!_building)
    {
        added.CreateWhenDue();
        added.FollowActivity();
        TellChildrenChanged();
    }
    return added;
}

// Even with 0 seconds nothing ends here, but at the next DestroyDue.
void Node::Destroy(double afterSeconds) { FrameLoop::DestroyAt(Time::RealSeconds() + afterSeconds, this, nullptr); }

void Node::DestroyNow()
{
    if (_ended)
        return;
    End();
    // A node without a parent is ended but not freed here, as its owner is elsewhere.
    if (!_parent)
        return;
    if (auto self = _parent->Take(*this))
        FrameLoop::Keep(std::move(self));
    _parent->TellChildrenChanged();
}

// The hooks still find the whole tree in its place; afterwards nobody finds anything of it.
void Node::End()
{
    if (_ended)
        return;
    std::vector<Node*> nodes;
    AllBelow(nodes);
    std::vector<Component*> components;
    Collect(components);
    // All are marked before any hook runs, so a hook that destroys a node of this subtree finds it
    // ended already. Then every running component is disabled before the first one hears
    // Destroyed.
    for (Node* node : nodes)
        node->_ended = true;
    UpdateActive();
    for (Component* component : components)
        component->FollowActivity();
    for (Component* component : components)
        component->End();
    for (Node* node : nodes)
        node->Forget();
}

void Node::Survive()
{
    Node& survivors = Stage::Survivors();
    // A node already somewhere below the survivors keeps its place instead of being lifted to the
    // top.
    for (const Node* above = this; above; above = above->_parent)
        if (above == &survivors)
            return;
    MoveTo(survivors);
}

// Searches depth first: everything below one child comes before the next child. The node itself
// isn't compared.
Node* Node::Find(std::string_view name) const
{
    for (const auto& child : _children)
    {
        if (child->_name == name)
            return child.get();
        if (Node* found = child->Find(name))
            return found;
    }
    return nullptr;
}

Component::~Component()
{
    // A bit that is still set means that a phase may hold a pointer to this component.
    if (_phases)
        FrameLoop::Leave(*this);
}

// Catches and logs whatever a hook throws, so the other components still get theirs. The caller
// isn't told: a component whose Created threw counts as created.
void Component::RunHook(const char* name, Hook hook) noexcept
{
    try
    {
        (this->*hook)();
    }
    catch (...)
    {
        LogCaught(fmt::format("{} of {} on \"{}\"", name, ClassName(typeid(*this)), _node->Name()));
    }
}

void Component::RunHookWhenCreated(const char* name, Hook hook)
{
    if (_life == Life::Created)
        RunHook(name, hook);
}

void Component::CreateWhenDue()
{
    if (_life != Life::New || !_node->IsActive())
        return;
    // While Created runs, this state keeps the other hooks away. If the hook destroys its own
    // component, the state is Ended afterwards and must stay so.
    _life = Life::BeingCreated;
    RunHook("Created", &Component::Created);
    if (_life == Life::BeingCreated)
        _life = Life::Created;
}

void Component::FollowActivity()
{
    const bool run = _life == Life::Created && IsActive();
    if (run != _running)
    {
        // Set before the hook, so that a hook which leads back here doesn't run twice for one
        // change.
        _running = run;
        if (run)
            FrameLoop::Join(*this);
        run ? RunHook("Enabled", &Component::Enabled) : RunHook("Disabled", &Component::Disabled);
    }
    // Routines stop when the node becomes inactive, but go on when just the component is switched
    // off.
    if (!_node->IsActive())
        StopRoutines();
}

void Component::SetEnabled(bool enabled)
{
    _enabled = enabled;
    // Before Node::Add there is no node yet; the wish is stored and followed later.
    if (_node && !_node->_building)
        FollowActivity();
}

void Component::Destroy(double afterSeconds)
{
    FrameLoop::DestroyAt(Time::RealSeconds() + afterSeconds, nullptr, this);
}

void Component::DestroyNow()
{
    if (_life == Life::Ended)
        return;
    // Lets Disabled run before Destroyed.
    SetEnabled(false);
    End();
    auto& components = _node->_components;
    // Looked up after the hooks, since these may have changed the list.
    const auto place =
        std::find_if(components.begin(), components.end(), [this](const auto& each) { return each.get() == this; });
    if (place == components.end())
        return;
    FrameLoop::Keep(std::move(*place));
    components.erase(place);
    _node->TellChildrenChanged();
}

// Who was never created, or ends himself while he is, hears nothing more.
void Component::End()
{
    // Marked as ended before the hook, so that a second call, even from within Destroyed, does
    // nothing.
    const Life before = std::exchange(_life, Life::Ended);
    if (before == Life::Created)
        RunHook("Destroyed", &Component::Destroyed);
    if (before != Life::Ended)
    {
        StopRoutines();
        Forget();
    }
}
}
