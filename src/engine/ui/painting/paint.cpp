/*
 * Reads a paint from text and works out its colour. A theme colour is kept as an index and looked
 * up at each Get, so the paint follows later changes of the theme.
 */
#include "engine/ui/painting/paint.h"

#include "engine/ui/layout/theme.h"

#include <charconv>
#include <stdexcept>

namespace engine
{
Paint Paint::Parse(std::string_view text, const Paint& ink)
{
    const std::string_view name = text.substr(0, text.find(' '));
    Paint paint;
    if (name.starts_with('#'))
        paint._color = Color::FromHex(name);
    else if (name == "ink")
        paint = ink;
    else if (name != "none")
        paint._named = Theme::IndexOf(name);

    if (name.size() < text.size())
    {
        const std::string_view share = text.substr(name.size() + 1);
        int percent = 0;
        const auto [end, error] = std::from_chars(share.data(), share.data() + share.size(), percent);
        if (error != std::errc() || std::string_view(end, share.data() + share.size()) != "%")
            throw std::runtime_error("\"" + std::string(text) + "\" should read like \"accent 20%\"");
        // Multiplied because ink may be faded already: "ink 20%" with an ink at 0.5 gives 0.1.
        paint._alpha *= static_cast<float>(percent) / 100;
    }
    return paint;
}

Color Paint::Get() const
{
    const Color color = _named < 0 ? _color : Theme::At(_named);
    return color.WithAlpha(color.a * _alpha);
}
}
