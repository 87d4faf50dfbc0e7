/*
 * Takes a picture's worth of data out of a tree of objects and maps points from the world into the
 * picture. Shot::Add copies what is needed, with all transforms worked out, so that later changes
 * to the objects don't reach it.
 */
#include "engine/space/shot.h"

#include "engine/core/log.h"

#include <glm/gtc/matrix_transform.hpp>
#include <utility>

namespace space
{
glm::mat4 Camera::Projection(float ratio) const
{
    return glm::perspectiveLH_NO(glm::radians(fieldOfView), ratio, nearest, farthest) *
           glm::translate(glm::mat4_cast(glm::inverse(rotation)), -position);
}

std::optional<glm::vec2> Camera::InPicture(glm::vec3 point, float ratio) const
{
    const glm::vec4 seen = Projection(ratio) * glm::vec4(point, 1);
    // w is the distance ahead of the camera; at 0 or below, dividing by it would be impossible or
    // flip the point into view.
    return seen.w > 0 ? std::optional(glm::vec2(seen) / seen.w) : std::nullopt;
}

static void Collect(const Object& object, const glm::mat4& above, std::vector<Shot::Item>& items)
{
    if (!object.on)
        return;
    const glm::mat4 toWorld = above * object.place.Matrix();
    if (object.mesh && !object.mesh->triangles.empty() && !(object.instances && object.instances->empty()))
    {
        Shot::Item& item = items.emplace_back(
            Shot::Item{object.mesh, object.material ? *object.material : Material(), toWorld, {}, object.instances});
        // While the joints aren't bound, the item's list stays empty.
        if (object.Joints().size() == object.mesh->joints.size())
            for (std::size_t i = 0; i < object.Joints().size(); ++i)
                item.joints.push_back(object.Joints()[i]->ToWorld() * object.mesh->joints[i].fromRest);
    }
    for (const auto& child : object.Children())
        Collect(*child, toWorld, items);
}

void Shot::Add(const Object& object)
{
    // Starts from the parent's matrix, as Collect multiplies in the object's own place.
    Collect(object, object.Parent() ? object.Parent()->ToWorld() : glm::mat4(1), items);
}

void Driver::Refuse(std::string_view why)
{
    if (std::exchange(s_works, false))
        engine::Log::Warning("The game goes on without three dimensions. {}", why);
}
}
