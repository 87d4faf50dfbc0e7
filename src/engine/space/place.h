#pragma once
// Three dimensions, in metres: x to the right, y up, z ahead. The world is left-handed, like the pitch.

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

namespace space
{
inline constexpr glm::vec3 kRight{1, 0, 0}, kUp{0, 1, 0}, kAhead{0, 0, 1};

/// Where something is within what holds it: scaled, then turned, then moved.
struct Place
{
    glm::vec3 position{0, 0, 0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1, 1, 1};

    glm::mat4 Matrix() const;
    bool operator==(const Place&) const = default;
};

/// In degrees: roll first, then pitch, then heading. A heading of 90 looks along +x, a positive pitch looks down.
glm::quat Turned(float heading, float pitch = 0, float roll = 0);
/// Upright, with its z along `direction`. No turn at all for no direction.
glm::quat Looking(glm::vec3 direction);
/// Of length 1, or zero when it is too short to have a direction.
glm::vec3 Normalised(glm::vec3 vector);

inline glm::vec3 PointThrough(const glm::mat4& matrix, glm::vec3 point) { return matrix * glm::vec4(point, 1); }
inline glm::vec3 DirectionThrough(const glm::mat4& matrix, glm::vec3 way) { return matrix * glm::vec4(way, 0); }
}
