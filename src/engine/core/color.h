#pragma once

#include <string>
#include <string_view>

namespace engine
{
struct Color
{
    float r = 0, g = 0, b = 0, a = 1;

    /// "#RRGGBB", "RRGGBB" or with two digits more for alpha. Unreadable text gives mid grey.
    static Color FromHex(std::string_view text);
    /// Six digits, such as C8102E.
    static bool IsHex(std::string_view text);
    std::string ToHex() const;
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    bool operator==(const Color&) const = default;
};

constexpr Color Rgb(unsigned digits)
{
    return {(digits >> 16 & 255) / 255.0f, (digits >> 8 & 255) / 255.0f, (digits & 255) / 255.0f, 1};
}

/// `share` of the way from one colour to another.
constexpr Color Blend(Color from, Color to, float share)
{
    return {from.r + (to.r - from.r) * share, from.g + (to.g - from.g) * share, from.b + (to.b - from.b) * share,
            from.a + (to.a - from.a) * share};
}
}
