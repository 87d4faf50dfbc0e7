#pragma once

#include "engine/drawing/sheet.h"

#include <istream>

/// A colour to draw with. In the name of a drawn picture it is one word.
using Ink = engine::Color;

inline constexpr Ink kPaper = engine::Rgb(0xF3F6FB), kCharcoal = engine::Rgb(0x1B2233);
/// For those who have no club, and for keepers.
inline constexpr Ink kPlainGrey{0.5f, 0.5f, 0.5f, 1}, kPlainWhite{1, 1, 1, 1};

/// A club's colour may say that it is see-through. Cloth and paint are not.
inline Ink Solid(Ink ink) { return ink.WithAlpha(1); }
inline std::string WordFor(Ink ink) { return Solid(ink).ToHex(); }

inline Ink ReadInk(std::istream& words)
{
    std::string word;
    words >> word;
    return Ink::FromHex(word);
}

inline int ReadWhole(std::istream& words)
{
    int number = 0;
    words >> number;
    return number;
}

inline float Lightness(Ink ink) { return 0.3f * ink.r + 0.59f * ink.g + 0.11f * ink.b; }
inline Ink Shaded(Ink ink, float share) { return Blend(ink, engine::Rgb(0x120D18), share); }

/// The wanted colour, unless it would be lost on that ground.
inline Ink SeenOn(Ink ground, Ink wanted, float leastDifference)
{
    if (std::abs(Lightness(wanted) - Lightness(ground)) >= leastDifference)
        return wanted;
    return Lightness(ground) > 0.6f ? kCharcoal : kPaper;
}
