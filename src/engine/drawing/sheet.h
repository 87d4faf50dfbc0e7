#pragma once

#include "engine/drawing/path.h"
#include "engine/ui/painting/draw_list.h"

#include <map>
#include <memory>
#include <optional>

namespace pugi
{
class xml_node;
}

namespace engine
{
/// An SVG file whose parts, each with an id, are put together while the game runs. docs/pictures_and_sounds.md says
/// how much of SVG it may use.
class Sheet
{
public:
    /// A plain colour, or the id of a gradient. A gradient of one stop is a swatch, which code can give another colour.
    struct Ink
    {
        Color color{0, 0, 0, 0};
        std::string gradient;
    };
    struct Gradient
    {
        std::vector<std::pair<float, Color>> stops;
        glm::vec2 from{0, 0}, to{0, 0};
        float radius = 0; // around `from`; 0 for one that runs straight

        Color At(glm::vec2 point) const;
    };
    /// What it doesn't say itself, it takes from the part that holds or uses it.
    struct Part
    {
        Path path;
        Placing placing;
        std::optional<Ink> fill, stroke;
        std::optional<float> strokeWidth;
        std::vector<float> dashes;
        float opacity = 1;
        bool evenOdd = false;
        std::string uses, clippedBy;
        std::vector<const Part*> parts;
    };

    /// `drawings/NAME.svg` of the shipped data, read once. Throws when it is missing or can't be read.
    static const Sheet& Get(std::string_view name);
    explicit Sheet(std::string_view svg);
    Sheet(const Sheet&) = delete;

    bool Has(std::string_view id) const { return _named.contains(id); }
    /// Both throw for an id that isn't there.
    const Part& GetPart(std::string_view id) const;
    const Gradient& GetGradient(std::string_view id) const;

private:
    const Part* Read(const pugi::xml_node& element);
    void ReadGradient(const pugi::xml_node& element);

    std::vector<std::unique_ptr<Part>> _parts;
    std::map<std::string, const Part*, std::less<>> _named;
    std::map<std::string, Gradient, std::less<>> _gradients;
};
}
