#pragma once
// Heads are sculpted in the units of the portraits, from the middle of the skull: x to his right, y up, z ahead.

#include "engine/drawing/easel.h"

#include <array>
#include <glm/glm.hpp>
#include <numbers>

namespace heads
{
using glm::vec2, glm::vec3;

inline constexpr float kPi = std::numbers::pi_v<float>;

/// From a point of a drawing to a point of the head, and back: the same sum.
inline vec2 Flipped(vec2 point) { return vec2(50, 44) - point; }
inline vec2 Towards(float angle) { return {std::cos(angle), std::sin(angle)}; }

/// Where a part of a drawing is solid. What is drawn in the colour of skin takes away.
class Tracing
{
public:
    Tracing(const engine::Sheet& sheet, const std::vector<std::string>& parts);

    bool Covers(vec2 point) const;
    /// How far the part reaches from a point in one direction; 0 when it isn't met.
    float Reach(vec2 from, vec2 direction) const;

private:
    static constexpr int kPixelsAUnit = 4, kSize = 100 * kPixelsAUnit;
    engine::Easel _easel{kSize, kSize};
};

/// A length for every angle around the middle of the face.
class Outline
{
public:
    Outline() = default;
    explicit Outline(const Tracing& tracing);

    float At(float angle) const;
    /// Each round evens it out a little more.
    Outline& Soften(int rounds);
    Outline& Change(const std::function<float(float angle, float length)>& change);

private:
    static constexpr int kAngles = 120;
    std::array<float, kAngles> _lengths{};
};

/// Calls `visit` for every shape within a part of a drawing, with the placing that it has there.
void ForEachShape(const engine::Sheet& sheet, const engine::Sheet::Part& part,
                  const std::function<void(const engine::Sheet::Part&, const engine::Placing&)>& visit,
                  engine::Placing placing = {});
}
