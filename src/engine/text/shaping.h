#pragma once

#include "engine/text/text_layout.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

namespace engine
{
/// A glyph in the endless line that a text is before it is broken.
struct ShapedGlyph
{
    std::uint16_t face;
    std::uint32_t index;
    std::uint32_t character; // which character of the text it shows
    float advance;
    glm::vec2 offset;
};

/// Turns characters into glyphs of the faces that have them, in the order of the text.
std::vector<ShapedGlyph> Shape(const std::u32string& text, const TextStyle& style);

/// A space, a tab, a line's end: nothing to see.
constexpr bool IsBlankCharacter(char32_t character)
{
    return character <= ' ' || character == 0x2028 || character == 0x2029;
}
}
