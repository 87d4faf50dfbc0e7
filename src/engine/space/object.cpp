/*
 * Keeps a tree in which parents own their children and children point back without owning. Add and
 * Take change both sides together, which ToWorld relies on when it climbs to the root. Names are
 * looked up through FindFirst, so of several equal names the first in depth-first order wins.
 */
#include "engine/space/object.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

namespace space
{
Object& Object::Add(std::unique_ptr<Object> child)
{
    child->_parent = this;
    return *_children.emplace_back(std::move(child));
}

Object& Object::Add(std::string childName, const Place& childPlace)
{
    Object& child = Add(std::make_unique<Object>(std::move(childName)));
    child.place = childPlace;
    return child;
}

Object& Object::Add(std::string childName, Mesh childMesh, std::shared_ptr<Material> childMaterial)
{
    Object& child = Add(std::move(childName));
    child.mesh = Share(std::move(childMesh));
    child.material = std::move(childMaterial);
    return child;
}

std::unique_ptr<Object> Object::Take(const Object& child)
{
    const auto found = std::ranges::find(_children, &child, &std::unique_ptr<Object>::get);
    if (found == _children.end())
        return nullptr;
    // Moved out before the erase, which would otherwise destroy the child along with its slot.
    std::unique_ptr<Object> taken = std::move(*found);
    _children.erase(found);
    taken->_parent = nullptr;
    return taken;
}

// Works in two passes, since a joint may be copied later than the mesh it moves. The first copies
// the tree and notes which copy belongs to which original; the second redirects the joints. A
// joint outside the cloned tree isn't in the map and stays the original's.
std::unique_ptr<Object> Object::Clone() const
{
    std::unordered_map<const Object*, const Object*> copies;
    const auto copyOf = [&](const Object& original, const auto& self) -> std::unique_ptr<Object> {
        auto copy = std::make_unique<Object>(original.name);
        copy->place = original.place;
        copy->on = original.on;
        copy->mesh = original.mesh;
        copy->material = original.material;
        copy->instances = original.instances;
        copy->_joints = original._joints;
        for (const auto& child : original._children)
            copy->Add(self(*child, self));
        copies[&original] = copy.get();
        return copy;
    };
    std::unique_ptr<Object> clone = copyOf(*this, copyOf);
    clone->ForEach([&](Object& object) {
        for (const Object*& joint : object._joints)
            if (const auto copy = copies.find(joint); copy != copies.end())
                joint = copy->second;
    });
    return clone;
}

Material& Object::OwnMaterial()
{
    // The count is 0 without a material and above 1 when it is shared; both lead to a new one.
    if (material.use_count() != 1)
        material = std::make_shared<Material>(material ? *material : Material());
    return *material;
}

Object* Object::FindFirst(const std::function<bool(const Object&)>& fits)
{
    if (fits(*this))
        return this;
    for (const auto& child : _children)
        if (Object* found = child->FindFirst(fits))
            return found;
    return nullptr;
}

Object* Object::Find(std::string_view wanted)
{
    return FindFirst([&](const Object& object) { return object.name == wanted; });
}

Object& Object::Get(std::string_view wanted)
{
    if (Object* found = Find(wanted))
        return *found;
    throw DamagedModel("The model \"" + name + "\" has no \"" + std::string(wanted) + "\"");
}

// `visit` may add children to the object it is given, and they are visited too. It mustn't change
// the children of an object further up, whose loop is still running.
void Object::ForEach(const std::function<void(Object&)>& visit)
{
    visit(*this);
    for (const auto& child : _children)
        child->ForEach(visit);
}

glm::mat4 Object::ToWorld() const { return _parent ? _parent->ToWorld() * place.Matrix() : place.Matrix(); }

void Object::BindTo(Object& skeleton)
{
    // Gathered apart, so that a missing joint throws before the old binding is lost. Without a
    // mesh the binding becomes empty.
    std::vector<const Object*> found;
    if (mesh)
        for (const Mesh::Joint& joint : mesh->joints)
            found.push_back(&skeleton.Get(joint.name));
    _joints = std::move(found);
}
}
