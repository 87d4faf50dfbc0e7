#pragma once

#include "engine/space/object.h"
#include "engine/space/shapes.h"

namespace campus
{
using engine::Rgb;
using space::Color;
using space::Mesh;
using Spot = glm::vec2; // x and z
using Point = glm::vec3;
/// Convex, and clockwise on the map.
using Outline = std::vector<Spot>;

/// Each is one material, and so one draw call of a model.
enum class Finish { Matt, Club, Lit, Shadow, Glow, Count };

struct Coat
{
    Color color;
    Finish finish = Finish::Matt;

    Coat Times(float light) const { return {{color.r * light, color.g * light, color.b * light, color.a}, finish}; }
};

inline constexpr Coat kClub{Rgb(0xFFFFFF), Finish::Club}, kLamp{Rgb(0xFFF3CF), Finish::Lit}, kWhite{Rgb(0xF4F2EC)},
    kConcrete{Rgb(0xC3C6CB)}, kSteel{Rgb(0x8A94A3)}, kSlate{Rgb(0x4F5A6E)}, kDark{Rgb(0x2A3140)}, kGlass{Rgb(0x4A7396)},
    kBrick{Rgb(0xB5654A)}, kTimber{Rgb(0xC39560)}, kPaving{Rgb(0xCFC4B0)}, kTarmac{Rgb(0x515866)},
    kMeadow{Rgb(0x588F4C)}, kLawn{Rgb(0x68A455)}, kTurf{Rgb(0x47A04E)}, kEarth{Rgb(0x9A7650)}, kWater{Rgb(0x4DB4DE)},
    kRed{Rgb(0xDE4A3F)}, kYellow{Rgb(0xF7BC2F)}, kOrange{Rgb(0xF58634)};

/// What lies flat on the land, from the bottom up.
enum class Layer { Land, Lawn, Path, Court, Stripe, Line, Shadow };
inline float HeightOf(Layer layer) { return 0.03f * static_cast<float>(layer); }
inline Point Lifted(Spot spot, float height) { return {spot.x, height, spot.y}; }

Outline Rounded(Spot reach, float radius = 0, int stepsPerCorner = 4);
Mesh Cap(const Outline& outline, float height);
Mesh Walls(const Outline& outline, float from, float to);
Mesh Turned(std::initializer_list<glm::vec2> outline, int sides);

/// A model in the making.
struct Parts
{
    Mesh meshes[static_cast<int>(Finish::Count)];

    /// Hands its meshes over, and is empty afterwards.
    void HangBelow(space::Object& parent);
    /// The lowest and the highest corner of all that is solid.
    std::pair<Point, Point> Corners() const;
};

/// A place in a model, from which things are measured and at which they are put.
class Site
{
public:
    explicit Site(Parts& parts) : _parts(&parts) {}

    Site At(Spot spot, float heading = 0) const;
    Site Up(float height) const;
    Site Scaled(float factor) const;
    /// From 0 to below 1, and always the same for this place and `which`.
    float Chance(int which = 0) const;
    template <class T, std::size_t N>
    const T& AnyOf(const T (&choices)[N], int which = 0) const
    {
        return choices[static_cast<std::size_t>(Chance(which) * N)];
    }

    void Put(const Mesh& mesh, Coat coat, const space::Place& at = {}) const;
    /// The soft shadow that something of this shape throws on the land.
    void Shade(const Mesh& mesh, const space::Place& at = {}) const;
    /// Puts it there with its shadow.
    void Stand(const Mesh& mesh, Coat coat, const space::Place& at = {}) const;

    void Box(Spot reach, float from, float to, Coat coat) const;
    void Prism(const Outline& outline, float from, float to, Coat coat) const;
    void Rod(Point from, Point to, float thickness, Coat coat) const;
    void Floor(Spot reach, Layer layer, Coat coat, float radius = 0) const;
    void Stroke(Spot from, Spot to, float width, Layer layer, Coat coat) const;
    void Border(const Outline& outline, float width, Layer layer, Coat coat) const;
    /// Lamplight on the land.
    void Pool(float radius, float strength) const;

private:
    Parts* _parts;
    space::Place _place;
};
}
