#pragma once

#include "engine/space/material.h"

#include <functional>
#include <stdexcept>
#include <string_view>

namespace space
{
/// A model is missing, can't be read, or lacks a part that is needed. It stays so until the game is installed anew.
struct DamagedModel : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

/// One of many copies of a mesh that are drawn in one go, in its object's space.
struct Instance
{
    glm::vec3 position{0, 0, 0};
    float heading = 0; // degrees
    glm::vec3 scale{1, 1, 1};
    float lag = 0; // of its sway, in swings
    glm::vec2 uvShift{0, 0};
    /// Multiplies the first dye, or all of a material without dyes. Its alpha always counts for the whole.
    glm::u8vec4 color{255, 255, 255, 255};
    /// Multiplies the second dye.
    glm::u8vec4 secondColor{255, 255, 255, 255};
};
using SharedInstances = std::shared_ptr<const std::vector<Instance>>;

/// A named place in a tree, which may show a mesh: a stand, a joint, a marker. Parents own their children.
class Object
{
public:
    explicit Object(std::string name = {}) : name(std::move(name)) {}
    Object(const Object&) = delete;

    std::string name;
    Place place;
    bool on = true; // off hides all that is below it too
    SharedMesh mesh;
    std::shared_ptr<Material> material; // often shared, so that a change shows on every seat; plain white without one
    SharedInstances instances;          // with these the mesh is shown once for each

    Object* Parent() const { return _parent; }
    const std::vector<std::unique_ptr<Object>>& Children() const { return _children; }
    Object& Add(std::unique_ptr<Object> child);
    Object& Add(std::string name, const Place& place = {});
    Object& Add(std::string name, Mesh mesh, std::shared_ptr<Material> material = {});
    /// Hands it over; drop the result to destroy it.
    std::unique_ptr<Object> Take(const Object& child);

    /// With all below it. Meshes and materials are shared; joints within the copy move the copy.
    std::unique_ptr<Object> Clone() const;
    /// From now on its material is its own, to be changed without touching anybody else's.
    Material& OwnMaterial();

    // Itself first, then depth first in the order of the children.
    Object* Find(std::string_view name);
    /// Throws when there is none: the model is damaged.
    Object& Get(std::string_view name);
    void ForEach(const std::function<void(Object&)>& visit);

    glm::mat4 ToWorld() const;
    glm::vec3 WorldPosition() const { return ToWorld()[3]; }

    /// Finds the joints of its mesh in `skeleton`, which must outlive it; its own place then no longer counts. Again
    /// after the mesh was replaced. Throws when a joint is missing.
    void BindTo(Object& skeleton);
    const std::vector<const Object*>& Joints() const { return _joints; }

private:
    Object* FindFirst(const std::function<bool(const Object&)>& fits);

    Object* _parent = nullptr;
    std::vector<std::unique_ptr<Object>> _children;
    std::vector<const Object*> _joints;
};
}
