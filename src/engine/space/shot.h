#pragma once

#include "engine/space/object.h"

namespace space
{
struct Camera
{
    glm::vec3 position{0, 0, 0};
    glm::quat rotation{1, 0, 0, 0};
    float fieldOfView = 33; // degrees from bottom to top
    float nearest = 0.5f, farthest = 1000;

    void LookAt(glm::vec3 point) { rotation = Looking(point - position); }
    /// From the world to the picture, whose edges are at -1 and 1. `ratio` is its width over its height.
    glm::mat4 Projection(float ratio) const;
    /// Where a point is in the picture, x to the right and y up; none when it is behind the camera.
    std::optional<glm::vec2> InPicture(glm::vec3 point, float ratio) const;
    bool operator==(const Camera&) const = default;
};

/// One sun, a soft light from above and one from below, and haze in the distance.
struct Light
{
    glm::vec3 toSun{0.4f, 0.8f, -0.45f};
    Color sun{0.55f, 0.52f, 0.45f};
    Color above{0.62f, 0.65f, 0.72f}, below{0.42f, 0.42f, 0.38f};
    Color rim{0.25f, 0.27f, 0.32f}; // at the edges of what is finely shaded
    Color haze{0, 0, 0, 0};         // its alpha is how thick it gets at most
    float hazeFrom = 100, hazeTo = 500;
    bool operator==(const Light&) const = default;
};

/// How edges are smoothed; the dearest comes last.
enum class Smoothing { None, Filtered, Sampled };

/// One picture of a world as it is at this moment: plain data, which stays whole whatever becomes of that world.
struct Shot
{
    struct Item
    {
        SharedMesh mesh;
        Material material;
        glm::mat4 toWorld;
        std::vector<glm::mat4> joints; // from the mesh to the world, for each of its joints
        SharedInstances instances;
        bool operator==(const Item&) const = default;
    };

    Camera camera = {};
    Light light = {};
    Color background{0, 0, 0, 0}; // where it is clear, the screen shows through
    Smoothing smoothing = Smoothing::Sampled;
    float resolution = 1; // the share of the screen's pixels, each way, that are really drawn
    float seconds = 0;    // for what sways. A shot that equals the last one isn't drawn again.
    std::vector<Item> items = {};

    /// All that is on, at and below this object.
    void Add(const Object& object);
    bool operator==(const Shot&) const = default;
};

/// Whether three dimensions can be shown at all.
class Driver
{
public:
    static bool Works() { return s_works; }
    /// Says so in the log, once.
    static void Refuse(std::string_view why);
    /// False while a script plays and nobody takes pictures: what only serves the eye needn't be made then.
    static bool IsWatched() { return s_isWatched; }
    static void SetWatched(bool isWatched) { s_isWatched = isWatched; }
    /// For tests.
    static void Trust() { s_works = true; }

private:
    static inline bool s_works = true, s_isWatched = true;
};
}
