/*
 * Holds the one theme in use: named colours, styles and the accent that may replace the written
 * one. A load works on a copy of the state, reads the text into it, works out the shown colours
 * and only then swaps it in and raises Changed. Colours are never removed, so an index from
 * IndexOf stays good across loads, while a pointer from Style does not. ShowAccent must follow
 * every change to the written colours or the accent, since readers see only the shown ones.
 */
#include "engine/ui/layout/theme.h"

#include "engine/ui/layout/description.h"
#include "engine/ui/layout/widgets.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <map>
#include <optional>

namespace engine
{
namespace
{
// The least contrast that Reads accepts, on the scale of Theme::Contrast from 1 to 21.
constexpr float kReadable = 4.5f;

struct NamedColor
{
    std::string name;
    Color written;
    Color shown; // the accent's may be another one
};

struct ThemeState
{
    std::vector<NamedColor> colors; // a colour keeps its index for as long as the game runs
    std::map<std::string, Description, std::less<>> styles;
    std::optional<Color> accent;
    Files::Path file;
    std::string text; // as the file had it
};

ThemeState& TheTheme()
{
    static ThemeState state;
    return state;
}

int Find(const std::vector<NamedColor>& colors, std::string_view name)
{
    const auto found = std::find_if(colors.begin(), colors.end(), [&](const auto& each) { return each.name == name; });
    return found == colors.end() ? -1 : static_cast<int>(found - colors.begin());
}

std::string Required(const Description& element, const std::string& value)
{
    if (const std::string* found = element.values.Find(value))
        return *found;
    element.Refuse(fmt::format("<{}> needs {}=\"...\"", element.kind, value));
}

void ReadInto(ThemeState& state, const Description& theme)
{
    // Styles start afresh, but colours stay, so that their indices do. One that the new text
    // leaves out keeps its last value.
    state.styles.clear();
    for (const Description& part : theme.parts)
    {
        std::string name = Required(part, "name");
        if (part.kind == "style")
        {
            Description style = part;
            // The name is the key from here on; left among the values it would pass to every
            // element that takes the style.
            style.values.Remove("name");
            state.styles.insert_or_assign(std::move(name), std::move(style));
        }
        else if (part.kind == "color")
        {
            const Color color = Color::FromHex(Required(part, "value"));
            if (const int known = Find(state.colors, name); known >= 0)
                state.colors[known].written = color;
            else
                state.colors.push_back({std::move(name), color, color});
        }
        else
            part.Refuse(fmt::format("a theme holds <color> and <style>, not <{}>", part.kind));
    }
    // ShowAccent looks up the first four of these without a check of its own.
    for (const char* needed : {"accent", "on-accent", "surface", "ground", "text"})
        if (Find(state.colors, needed) < 0)
            theme.Refuse(fmt::format("the theme needs a colour named {}", needed));
}

// The relative luminance of an sRGB colour: channels are made linear, then weighted. Alpha has no
// part in it.
float Luminance(Color color)
{
    const auto linear = [](float channel) {
        return channel <= 0.04045f ? channel / 12.92f : std::pow((channel + 0.055f) / 1.055f, 2.4f);
    };
    return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b);
}

// Share 0 leaves the colour as it is and 1 makes it white; a channel of 0.2 at share 0.5 becomes
// 0.6. The result is opaque.
Color Lighter(Color color, float share)
{
    return {color.r + (1 - color.r) * share, color.g + (1 - color.g) * share, color.b + (1 - color.b) * share, 1};
}

/// Also on its own tint, on which a tag has its words.
bool Reads(Color color, Color ground)
{
    constexpr float kTint = 0.14f;
    return Theme::Contrast(color, Blend(ground, color, kTint)) >= kReadable;
}

// A dark colour is first turned up, which keeps navy blue; white alone would make it grey. Claret would end as a hot
// pink, so it is turned up less, and its blue hardly at all.
Color ReadableOn(Color color, Color ground)
{
    constexpr float kTurnUp = 1.03f, kBlack = 0.05f, kDarkRed = 0.6f;
    const bool isClaret = color.r < kDarkRed && color.r > color.b && color.b > color.g;
    const float brightest = isClaret ? 0.8f : 1;
    // A claret of 0.5, 0.1, 0.2 has its blue lowered to 0.14, which takes it away from pink before
    // it is turned up.
    if (isClaret && !Reads(color, ground))
        color.b = 0.4f * color.b + 0.6f * color.g;
    const auto peak = [&] { return std::max({color.r, color.g, color.b}); };
    // Scaling all channels alike keeps the hue. Black has to be left out: 0 times anything stays
    // 0, and the loop would never end.
    while (peak() > kBlack && peak() * kTurnUp <= brightest && !Reads(color, ground))
        color = {color.r * kTurnUp, color.g * kTurnUp, color.b * kTurnUp, 1};

    float share = 0;
    // Adds white in steps of 2 percent, at most until the colour is white. The last step may pass
    // 1, hence the limit below.
    while (share < 1 && !Reads(Lighter(color, share), ground))
        share += 0.02f;
    return Lighter(color, std::min(share, 1.0f));
}

void ShowAccent(ThemeState& state)
{
    // Starts again from the written colours, so nothing of an earlier accent remains, also when
    // there is none now.
    for (NamedColor& color : state.colors)
        color.shown = color.written;
    if (!state.accent)
        return;
    const auto shown = [&](std::string_view name) -> Color& { return state.colors[Find(state.colors, name)].shown; };
    const Color accent = ReadableOn(state.accent->WithAlpha(1), shown("surface"));
    const Color dark = shown("ground"), light = shown("text");
    shown("accent") = accent;
    // Words on the accent take the ground or the text colour, whichever contrasts more; on a tie,
    // the text colour.
    shown("on-accent") = Theme::Contrast(dark, accent) > Theme::Contrast(light, accent) ? dark : light;
}

void ChangeAccent(std::optional<Color> accent)
{
    // The exchange stores the new accent and returns the old one; if they are equal, nobody is
    // told.
    if (std::exchange(TheTheme().accent, accent) == accent)
        return;
    ShowAccent(TheTheme());
    Theme::Changed.Raise();
}
}

Event<> Theme::Changed;

void Theme::Load(const Files::Path& file)
{
    // Stored before the text is parsed, so when that fails, Refresh doesn't try again until a file
    // has changed.
    TheTheme().file = file;
    TheTheme().text = Files::ReadText(file);
    // A copy is passed because LoadText replaces the state in which this text lies.
    LoadText(std::string(TheTheme().text), file.string());
    Widgets::Load(file.parent_path() / "widgets");
}

bool Theme::Refresh()
{
    // A copy again, since Load overwrites the stored path while it still uses its argument.
    const Files::Path file = TheTheme().file;
    if (file.empty() || (Files::ReadText(file) == TheTheme().text && !Widgets::WereSaved()))
        return false;
    Load(file);
    return true;
}

void Theme::LoadText(std::string_view text, const std::string& name)
{
    // If parsing or reading throws, the theme in use is untouched. The copy also carries over the
    // accent and the order of the colours.
    ThemeState loaded = TheTheme();
    ReadInto(loaded, *Description::Parse(text, name));
    ShowAccent(loaded);
    TheTheme() = std::move(loaded);
    Changed.Raise();
}

void Theme::SetAccent(Color accent) { ChangeAccent(accent); }
void Theme::ResetAccent() { ChangeAccent({}); }

Color Theme::Get(std::string_view name) { return At(IndexOf(name)); }

int Theme::IndexOf(std::string_view name)
{
    const int index = Find(TheTheme().colors, name);
    if (index < 0)
        throw std::runtime_error(fmt::format("The theme has no colour named \"{}\"", name));
    return index;
}

Color Theme::At(int index) { return TheTheme().colors[index].shown; }

float Theme::Contrast(Color one, Color other)
{
    // The order of the arguments doesn't matter. Black and white give 1.05 / 0.05 = 21, equal
    // colours 1.
    const auto [darker, lighter] = std::minmax({Luminance(one), Luminance(other)});
    return (lighter + 0.05f) / (darker + 0.05f);
}

// Null when there is none, which is normal for a kind of element; LayoutValues refuses it only for
// a style asked for by name.
const Description* Theme::Style(std::string_view name)
{
    const auto& styles = TheTheme().styles;
    const auto found = styles.find(name);
    return found == styles.end() ? nullptr : &found->second;
}
}
