/*
 * Builds matrices and rotations for places, with angles in degrees outside and radians inside.
 */
#include "engine/space/place.h"

#include <cmath>

namespace space
{
glm::mat4 Place::Matrix() const
{
    const glm::mat3 turn = glm::mat3_cast(rotation);
    return {glm::vec4(turn[0] * scale.x, 0), glm::vec4(turn[1] * scale.y, 0), glm::vec4(turn[2] * scale.z, 0),
            glm::vec4(position, 1)};
}

glm::quat Turned(float heading, float pitch, float roll)
{
    return glm::angleAxis(glm::radians(heading), kUp) * glm::angleAxis(glm::radians(pitch), kRight) *
           glm::angleAxis(glm::radians(roll), kAhead);
}

glm::quat Looking(glm::vec3 direction)
{
    // Along +x this gives atan2(1, 0), a heading of 90; straight down gives a pitch of 90. A zero
    // direction stays zero, and both angles with it.
    direction = Normalised(direction);
    return Turned(glm::degrees(std::atan2(direction.x, direction.z)),
                  glm::degrees(std::atan2(-direction.y, std::hypot(direction.x, direction.z))));
}

glm::vec3 Normalised(glm::vec3 vector)
{
    constexpr float kShortest = 0.00001f;
    const float length = glm::length(vector);
    return length > kShortest ? vector / length : glm::vec3(0);
}
}
