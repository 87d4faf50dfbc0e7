#pragma once
// What the reader and the writer of models agree on.

#include "engine/space/place.h"

#include <cmath>

namespace space::gltf
{
// Each of these is its own way back.
inline glm::vec3 Mirrored(glm::vec3 point) { return {-point.x, point.y, point.z}; }
inline glm::quat Mirrored(glm::quat turn) { return {turn.w, turn.x, -turn.y, -turn.z}; }
inline glm::mat4 Mirrored(const glm::mat4& matrix)
{
    const glm::mat4 mirror = Place{.scale = {-1, 1, 1}}.Matrix();
    return mirror * matrix * mirror;
}

// The game's colours are as the eye sees them, those of glTF as the light adds up.
inline float ToLinear(float seen)
{
    return seen <= 0.04045f ? seen / 12.92f : std::pow((seen + 0.055f) / 1.055f, 2.4f);
}
inline float ToSeen(float linear)
{
    return linear <= 0.0031308f ? linear * 12.92f : 1.055f * std::pow(linear, 1 / 2.4f) - 0.055f;
}

inline constexpr const char* kSwayAttribute = "_SWAY";
}
