#pragma once

#include "engine/drawing/easel.h"
#include "presentation/inks.h"

#include <glm/vec3.hpp>

/// A plot of land seen from above one corner. x runs down to the right, y down to the left and z upwards; 0 is the
/// middle of the plot. What is drawn later covers what was drawn before, so things are drawn from the back.
class Diorama
{
public:
    using Spot = glm::vec2;
    using Point = glm::vec3;

    static constexpr float kRatio = 1.6f; // of the picture
    static constexpr Ink kConcrete = engine::Rgb(0xC9D2E0), kPaving = engine::Rgb(0x55627A),
                         kLawn = engine::Rgb(0x2C6B4B), kGlass = engine::Rgb(0x8FD0F5), kLamp = engine::Rgb(0xFFF4C2);

    /// Lays the plot, which reaches so far to either side, and looks at all of it.
    Diorama(engine::Easel& easel, Spot reach);

    /// In exactly this colour, from whichever side it is seen.
    void Patch(const std::vector<Point>& corners, Ink ink);
    /// Lit by the way it faces, and left out when that is away. Its outside is the one further from `inside`.
    void Face(const std::vector<Point>& corners, Point inside, Ink ink);
    void Line(Point from, Point to, float width, Ink ink);
    void Dot(Point at, float radius, Ink ink);
    void Floor(Spot from, Spot to, Ink ink, float height = 0);
    void Disc(Spot middle, Spot radii, Ink ink);
    void Box(Point from, Point to, Ink ink);

    void Pitch(Spot middle, Spot reach);
    /// With a band of windows on each storey, and a stripe of this colour under the roof. Gives its height.
    float Building(Spot from, Spot to, int storeys, Ink stripe);
    void Tree(Spot at);
    void Floodlight(Spot at, float height);
    void Crane(Spot at, float height);

private:
    engine::Easel& _easel;
};
