#pragma once

#include <cstdint>
#include <span>
#include <vector>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine
{
/// The game's typefaces, by the index that TextLayout::Glyph::face holds. Each is opened when it is first needed; when
/// its file is missing, an error names the package that brings it.
class Fonts
{
public:
    static constexpr std::uint16_t kFaceCount = 6;

    /// How strongly a glyph covers each pixel, 0 to 255, top row first. Empty for a blank.
    struct Coverage
    {
        int width = 0, height = 0;
        int left = 0; // columns from the glyph's origin to the first one here, to the right
        int top = 0;  // rows from the baseline up to the upper edge of the first one here
        std::vector<std::uint8_t> pixels;
    };
    /// `size` is TextStyle::size times the scale it is shown at; `shift` moves the glyph right by a part of a pixel.
    static Coverage Draw(std::uint16_t face, std::uint32_t glyph, float size, float shift = 0);

    struct Face
    {
        FT_FaceRec_* outlines;
        hb_font_t* shaper; // measures in font units
        float unitsPerEm;
    };
    static const Face& Get(std::uint16_t face);
    static bool HasCharacter(std::uint16_t face, char32_t character);

    /// The faces to look for a character in, best first: the language decides between Chinese and Korean forms.
    static std::span<const std::uint16_t> FallbackOrder(bool bold);
};
}
