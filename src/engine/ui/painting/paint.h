#pragma once

#include "engine/ui/painting/draw_list.h"

namespace engine
{
/// A colour of its own, or one that the theme names and that follows the theme.
class Paint
{
public:
    Paint(Color color = {0, 0, 0, 0}) : _color(color) {}
    /// "accent", "accent 20%" or "#RRGGBB"; "ink" stands for the paint given as such. Throws for a name that the theme
    /// doesn't know.
    static Paint Parse(std::string_view text, const Paint& ink = {});

    Color Get() const;
    bool operator==(const Paint&) const = default;

private:
    Color _color;    // without a name
    int _named = -1; // index of the theme's colour
    float _alpha = 1;
};
}
