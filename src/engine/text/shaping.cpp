#include "engine/text/shaping.h"

#include "engine/text/fonts.h"

#include <algorithm>
#include <hb.h>
#include <span>
#include <unicode/uchar.h>
#include <unordered_map>

namespace engine
{
namespace
{
constexpr float kGapAfterInitial = 0.2f; // in heights of the text; no line ends there

bool IsEastAsian(char32_t character) { return character >= 0x2E80 && character < 0x1F000; }
/// Quotation marks, dashes and dots, which look different beside Chinese letters.
bool IsSharedMark(char32_t character) { return character >= 0x2010 && character <= 0x2027; }
/// Accents and joiners, which belong to the letter before them.
bool BelongsToLetterBefore(char32_t character)
{
    return (character >= 0x300 && character < 0x370) || character == 0x200D ||
           (character >= 0xFE00 && character < 0xFE10);
}

std::uint16_t FaceFor(char32_t character, std::span<const std::uint16_t> order)
{
    for (const std::uint16_t face : order)
        if (Fonts::HasCharacter(face, character))
            return face;
    return order.front();
}

/// The face of every character: the first in order that has it.
std::vector<std::uint16_t> ChooseFaces(std::u32string_view text, bool bold)
{
    const auto order = Fonts::FallbackOrder(bold);
    std::vector<std::uint16_t> faces(text.size(), order.front());
    for (std::size_t i = 0; i < text.size(); ++i)
    {
        const bool asianAfter = i + 1 < text.size() && IsEastAsian(text[i + 1]);
        if (i > 0 && BelongsToLetterBefore(text[i]))
            faces[i] = faces[i - 1];
        else if (IsSharedMark(text[i]) && (asianAfter || (i > 0 && faces[i - 1] != order.front())))
            faces[i] = order[1];
        else if (text[i] >= 0x7F)
            faces[i] = FaceFor(text[i], order);
    }
    return faces;
}

hb_buffer_t* EmptyBuffer()
{
    static hb_buffer_t* const buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    return buffer;
}

/// Shapes the characters from `from` to `to`, which share a face.
void ShapeRun(std::u32string_view text, std::size_t from, std::size_t to, std::uint16_t face, bool equalDigits,
              std::vector<ShapedGlyph>& glyphs)
{
    hb_buffer_t* buffer = EmptyBuffer();
    const auto* characters = reinterpret_cast<const std::uint32_t*>(text.data());
    hb_buffer_add_codepoints(buffer, characters, static_cast<int>(text.size()), static_cast<unsigned>(from),
                             static_cast<int>(to - from));
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string("en", -1)); // not the device's: each face has its own forms
    hb_buffer_guess_segment_properties(buffer);

    const hb_feature_t tabular{HB_TAG('t', 'n', 'u', 'm'), 1, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    const Fonts::Face& font = Fonts::Get(face);
    hb_shape(font.shaper, buffer, &tabular, equalDigits ? 1 : 0);

    const float scale = 1 / font.unitsPerEm;
    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({face,
                          infos[i].codepoint,
                          infos[i].cluster,
                          scale * places[i].x_advance,
                          {scale * places[i].x_offset, -scale * places[i].y_offset}});
}

/// Whether the full stop at `at` parts an initial from a surname, as in "J.Stubbs": people are stored without a blank.
bool EndsInitial(std::u32string_view text, std::size_t at)
{
    const auto isLetter = [&](std::size_t i) { return i < text.size() && u_isalpha(static_cast<UChar32>(text[i])); };
    return text[at] == '.' && at > 0 && u_isupper(static_cast<UChar32>(text[at - 1])) && !isLetter(at - 2) &&
           isLetter(at + 1) && at + 2 < text.size() && text[at + 2] != '.';
}

/// At size 1, so that one result serves every size.
std::vector<ShapedGlyph> ShapeAnew(const std::u32string& text, bool bold, bool equalDigits)
{
    std::u32string visible = text;
    std::ranges::replace_if(visible, IsBlankCharacter, U' '); // tabs and line ends have no look of their own
    const std::vector<std::uint16_t> faces = ChooseFaces(visible, bold);
    std::vector<ShapedGlyph> glyphs;
    glyphs.reserve(text.size());
    for (std::size_t from = 0, to = 0; from < text.size(); from = to)
    {
        while (to < text.size() && faces[to] == faces[from])
            ++to;
        ShapeRun(visible, from, to, faces[from], equalDigits, glyphs);
    }
    for (ShapedGlyph& glyph : glyphs)
        if (text[glyph.character] == '\n' || text[glyph.character] == '\r')
            glyph.advance = 0;
        else if (EndsInitial(text, glyph.character))
            glyph.advance += kGapAfterInitial;
    return glyphs;
}

/// Shaping is the dear part of a layout, and a screen measures the same texts again and again.
const std::vector<ShapedGlyph>& ShapeOnce(const std::u32string& text, bool bold, bool equalDigits)
{
    constexpr std::size_t kMostTexts = 8000;
    static std::unordered_map<std::u32string, std::vector<ShapedGlyph>> known;
    const char32_t look = Fonts::FallbackOrder(bold)[1] * 2u + equalDigits; // the second face differs in every order
    const std::u32string key = text + look;
    if (const auto found = known.find(key); found != known.end())
        return found->second;
    if (known.size() >= kMostTexts)
        known.clear();
    return known.emplace(key, ShapeAnew(text, bold, equalDigits)).first->second;
}
}

std::vector<ShapedGlyph> Shape(const std::u32string& text, const TextStyle& style)
{
    std::vector<ShapedGlyph> glyphs = ShapeOnce(text, style.bold, style.equalDigits);
    for (ShapedGlyph& glyph : glyphs)
    {
        glyph.advance *= style.size;
        glyph.offset *= style.size;
    }
    return glyphs;
}
}
