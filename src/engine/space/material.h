#pragma once

#include "engine/space/mesh.h"

#include <array>
#include <optional>

namespace space
{
/// Any picture that a layout could name, drawn ones included, at this many pixels.
struct Texture
{
    std::string picture; // none when empty
    int width = 256, height = 256;
    bool repeats = false;
    /// It lies over the surface like a print, and is neither dyed nor tinted. Otherwise it multiplies the vertex
    /// colour.
    bool isPrint = false;

    auto operator<=>(const Texture&) const = default;
};

/// How a surface looks: vertex colour, times texture, then dyed, times `color`, then lit.
struct Material
{
    enum class Blend {
        Solid,
        CutOut, // solid where alpha is a half or more, absent elsewhere
        Glass,  // by its alpha, after all that is solid; hides nothing that is drawn later
        Glow,   // adds its light
    };
    enum class Shading {
        Unlit,
        Plain, // lit at its vertices
        Fine,  // lit at every pixel, with a bright rim and `gloss`: for faces and close-ups
    };

    std::string name = {};
    Color color{1, 1, 1, 1};
    /// What the red, green and blue of a mask or of the vertex colours stand for: shirt, shorts and trim.
    std::optional<std::array<Color, 3>> dyes = {};
    Texture texture = {};
    Blend blend = Blend::Solid;
    Shading shading = Shading::Plain;
    float gloss = 0;
    bool twoSided = false;
    bool inHaze = true;
    /// Among the solid ones, and among the others, lower is drawn first. A sky is cheapest last.
    int order = 0;

    /// Vertices that take part (Vertex::Sway) are moved by `lift`, and to and fro by `sway`, in the mesh's own space.
    glm::vec3 lift{0, 0, 0}, sway{0, 0, 0};
    float swaysPerSecond = 1;

    bool operator==(const Material&) const = default;
};
}
