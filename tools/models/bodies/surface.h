#pragma once
// Tailoring: a garment is cut from the surface of a body and lifted off it, so it bends exactly as the body does.

#include "tools/models/bodies/bones.h"

#include <functional>
#include <glm/vec2.hpp>
#include <utility>

namespace bodies
{
/// How much each bone moves a point.
struct Weights : std::array<float, kBones>
{
    Weights() { fill(0); }
    Weights(int bone) : Weights() { (*this)[bone] = 1; }
    /// With `share` handed over to other bones.
    Weights Towards(const Weights& other, float share) const;
};

struct Point
{
    glm::vec3 at{0};
    Weights weights{};
    float arm = -0.1f; // metres down the sleeve from its seam; negative on the trunk
    glm::vec3 normal{0};
    glm::vec2 uv{-1, -1}; // negative where the cloth is plain
    float shade = 1;

    void Add(const Point& other, float share);
    static Point Nothing() { return {.arm = 0, .uv{0, 0}, .shade = 0}; }
};

/// A number for each point. As a region, it is where the number is negative.
using Field = std::function<float(const Point&)>;
/// Convex, seen from the front.
using Outline = std::vector<glm::vec2>;

struct Surface
{
    std::vector<Point> points;
    std::vector<std::array<int, 3>> triangles;

    Surface Where(const Field& region) const;
    Surface Outside(const Field& region) const;
    Surface Between(const Field& field, float least, float most) const;
    /// What the outline covers on the front, or with `facing` -1 on the back.
    Surface Patch(const Outline& outline, float facing = 1) const;

    Surface Lifted(const Field& height) const;
    Surface Lifted(float height) const;
    /// With its edges turned in, which gives cloth a thickness.
    Surface Hemmed(float depth) const;
    Surface With(const std::function<void(Point&)>& change) const;
    void Add(const Surface& other);
};

inline float X(const Point& point) { return point.at.x; }
inline float Y(const Point& point) { return point.at.y; }
inline float Z(const Point& point) { return point.at.z; }
inline float DownTheArm(const Point& point) { return point.arm; }
inline Field Above(float height)
{
    return [=](const Point& point) { return height - point.at.y; };
}
/// 0 at `from` and 1 at `to`, gently.
float Ease(float from, float to, float value);
Outline OnSide(float side, Outline outline);
Outline Disc(glm::vec2 middle, float radius);
Outline Oblong(glm::vec2 least, glm::vec2 most);
}
