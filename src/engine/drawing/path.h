#pragma once

#include <glm/vec2.hpp>
#include <string_view>
#include <vector>

namespace engine
{
/// Moves, turns and scales points. y grows downwards, as in SVG.
struct Placing
{
    glm::vec2 x{1, 0}, y{0, 1}, origin{0, 0};

    static Placing Moved(float right, float down) { return {.origin = {right, down}}; }
    static Placing Scaled(glm::vec2 scale, glm::vec2 about = {0, 0});
    /// A part that was drawn around 0 0, at this point and size.
    static Placing At(float right, float down, float scale) { return {{scale, 0}, {0, scale}, {right, down}}; }
    /// SVG's translate, scale, rotate and matrix.
    static Placing Parse(std::string_view transform);

    glm::vec2 operator()(glm::vec2 point) const { return origin + x * point.x + y * point.y; }
    /// First `inner`, then this.
    Placing operator*(const Placing& inner) const;
    Placing Inverse() const;
    /// How much longer lengths become, on average.
    float Scale() const;
};

struct Polyline
{
    std::vector<glm::vec2> points;
    bool closed = false;
};

/// An outline of straight and curved pieces.
class Path
{
public:
    /// SVG's path data; throws when it can't be read.
    static Path Parse(std::string_view data);
    static Path Polygon(const std::vector<glm::vec2>& corners);
    static Path Ellipse(glm::vec2 middle, glm::vec2 radii);
    static Path Rectangle(glm::vec2 corner, glm::vec2 size, float radius = 0);

    /// In straight pieces so short that no corner shows, if the placing leads to pixels.
    std::vector<Polyline> Flatten(const Placing& placing) const;

private:
    struct Piece
    {
        glm::vec2 first, second, end; // a cubic curve
        bool straight;
    };
    struct Contour
    {
        glm::vec2 start;
        std::vector<Piece> pieces;
        bool closed = false;
    };

    glm::vec2 Pen() const;
    void MoveTo(glm::vec2 point) { _contours.push_back({point, {}}); }
    void Add(const Piece& piece);
    void LineTo(glm::vec2 point) { Add({point, point, point, true}); }
    void ArcTo(glm::vec2 radii, glm::vec2 end, bool large = false, bool clockwise = true);

    std::vector<Contour> _contours;
};

/// The numbers of an SVG attribute: "0 6", "10,2.5".
std::vector<float> NumbersIn(std::string_view text);
/// The stretches of a dashed line. With a dash of no length they are dots.
std::vector<Polyline> Dashes(const std::vector<Polyline>& lines, float dash, float gap);
}
