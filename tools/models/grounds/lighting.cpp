/*
 * Works out how much sun, sky or floodlight reaches a point and multiplies it into vertex colours.
 * Each View is a depth map of the solid mesh from one direction, filled in its constructor and
 * only read afterwards. By day On combines the sun's view with eight views of the sky; by night it
 * uses the sky views and a formula for the lamps. PaintInto needs the true normals, so it must run
 * before Stripped overwrites them.
 */
#include "tools/models/grounds/lighting.h"

#include <cmath>

namespace grounds
{
namespace
{
constexpr int kCells = 256;
constexpr float kCell = 1.0f;      // metres
constexpr float kOwnShadow = 0.9f; // what is nearer than this casts none: steps and seats don't darken one another

vec3 Channels(Color color) { return {color.r, color.g, color.b}; }
}

// The initialisers rely on the order of the members: direction, then _across, then _up. A light
// straight overhead would make the first cross product zero. Cells start at -1000, far behind
// everything, so an uncovered cell hides nothing.
Lighting::View::View(vec3 towardsLight, const Mesh& solid)
    : direction(glm::normalize(towardsLight)), _across(glm::normalize(glm::cross(kUp, direction))),
      _up(glm::cross(direction, _across)), _nearest(kCells * kCells, -1000.0f)
{
    std::vector<vec3> points;
    for (const space::Vertex& vertex : solid.vertices)
        points.push_back(InCells(vertex.position));
    for (std::size_t first = 0; first < solid.triangles.size(); first += 3)
        Cover(points[solid.triangles[first]], points[solid.triangles[first + 1]], points[solid.triangles[first + 2]]);
}

vec3 Lighting::View::InCells(vec3 place) const
{
    return {glm::dot(place, _across) / kCell + kCells / 2, glm::dot(place, _up) / kCell + kCells / 2,
            glm::dot(place, direction)};
}

void Lighting::View::Cover(vec3 a, vec3 b, vec3 c)
{
    // Twice the signed area; dividing by it below cancels the sign, so either winding works. A
    // triangle seen edge on covers no cell and would divide by almost zero.
    const float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
    if (std::abs(area) < 0.01f)
        return;
    const int left = std::max(static_cast<int>(std::min({a.x, b.x, c.x})) + 1, 0);
    const int right = std::min(static_cast<int>(std::max({a.x, b.x, c.x})), kCells - 1);
    const int low = std::max(static_cast<int>(std::min({a.y, b.y, c.y})) + 1, 0);
    const int high = std::min(static_cast<int>(std::max({a.y, b.y, c.y})), kCells - 1);
    for (int y = low; y <= high; ++y)
        for (int x = left; x <= right; ++x)
        {
            const float ofB = ((x - a.x) * (c.y - a.y) - (y - a.y) * (c.x - a.x)) / area;
            const float ofC = ((b.x - a.x) * (y - a.y) - (b.y - a.y) * (x - a.x)) / area;
            if (float& nearest = _nearest[y * kCells + x]; ofB >= 0 && ofC >= 0 && ofB + ofC <= 1)
                nearest = std::max(nearest, a.z + ofB * (b.z - a.z) + ofC * (c.z - a.z));
        }
}

float Lighting::View::Sees(vec3 place) const
{
    const vec3 at = InCells(place);
    const int left = static_cast<int>(at.x) - 1, low = static_cast<int>(at.y) - 1;
    // Beyond the edge of the map nothing is recorded, so the place counts as fully lit.
    if (left < 0 || low < 0 || left + 3 >= kCells || low + 3 >= kCells)
        return 1;
    float seen = 0;
    for (int y = low; y < low + 4; ++y)
        for (int x = left; x < left + 4; ++x)
        {
            const float aside = std::abs(x - at.x), above = std::abs(y - at.y);
            // The slack grows with the distance from the place, or a slope would shadow itself.
            // The weights of the 4 by 4 cells add up to 1: at x = 10.25 the factors are 0.75,
            // 1.75, 1.25 and 0.25, which make 4, and 4 * 4 / 16 is 1.
            if (_nearest[y * kCells + x] < at.z + kOwnShadow + (aside + above) * kCell)
                seen += (2 - aside) * (2 - above) / 16;
        }
    return seen;
}

Lighting::Lighting(GroundScene scene, const Mesh& solid) : _scene(scene), _sun(scene.Light().toSun, solid)
{
    for (int way = 0; way < 8; ++way)
        _sky.emplace_back(space::Turned(45.0f * way, way % 2 == 0 ? -24 : -58) * space::kAhead, solid);
}

float Lighting::OpenSky(vec3 place, vec3 normal) const
{
    // These starting values prevent a division by zero: a normal straight down faces none of the
    // eight views and gets 0.5.
    float seen = 0.05f, all = 0.1f;
    for (const View& view : _sky)
        if (const float facing = glm::dot(normal, view.direction); facing > 0)
        {
            seen += facing * view.Sees(place);
            all += facing;
        }
    return seen / all;
}

vec3 Lighting::On(vec3 place, vec3 normal) const
{
    const vec3 clear = place + normal * 0.4f;
    const float open = OpenSky(clear, normal);
    if (!_scene.night)
    {
        constexpr vec3 kFromBelow{0.66f, 0.66f, 0.66f};
        const space::Light light = _scene.Light();
        const vec3 sky = glm::mix(kFromBelow, Channels(light.above), 0.5f + 0.5f * normal.y);
        const float facing = std::max(glm::dot(normal, _sun.direction) + 0.1f, 0.0f);
        return sky * (0.74f + 0.36f * open) + Channels(light.sun) * (0.85f * facing * _sun.Sees(clear));
    }

    // Floodlight comes from above the pitch, lies in four pools, and dies away behind the front of the stands.
    constexpr vec3 kMoonlight{0.23f, 0.27f, 0.4f}, kFloodlight{0.86f, 0.8f, 0.62f};
    // The floodlight is halved where `behind` is 1: at a depth of 9 in stadium 0, of 21 in stadium
    // 3.
    const float behind = std::max(Frontage::DepthOf(place) + 8, 0.0f) / (17 + 4 * _scene.stadium);
    const vec3 toLamps = glm::normalize(vec3(place.x * 0.2f, 26, place.z * 0.2f) - place);
    const float facing = std::clamp(glm::dot(normal, toLamps) * 1.3f + 0.35f, normal.y < -0.5f ? 0.4f : 0.0f,
                                    1.0f); // the grass lights the roofs from below
    const vec2 fromPool = vec2(std::abs(place.x) - 15, std::abs(place.z) - 27) / 24.0f;
    const float pool = 0.82f + 0.2f * std::exp(-glm::dot(fromPool, fromPool));
    return kMoonlight * (0.8f + 0.3f * normal.y) +
           kFloodlight * (facing * pool * (0.82f + 0.18f * open) / (1 + behind * behind));
}

void Lighting::PaintInto(Mesh& mesh, bool isDyed) const
{
    for (space::Vertex& vertex : mesh.vertices)
    {
        const vec3 light = On(vertex.position, vertex.normal);
        // The result replaces the colour it was worked out from, so painting a mesh twice would
        // apply the light twice.
        const vec3 lit = Channels(space::Unpacked(vertex.color)) * (isDyed ? vec3(light.g) : light);
        vertex.color = space::Packed({lit.r, lit.g, lit.b});
    }
}
}
