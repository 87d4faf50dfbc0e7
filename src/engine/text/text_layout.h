#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
enum class TextAlign { Left, Center, Right };

struct TextStyle
{
    float size = 14; // in pixels, the height of a line is 1.35 times that
    bool bold = false;
    bool equalDigits = true;
    TextAlign align = TextAlign::Left;
    int mostLines = 0; // 0 for as many as it takes; what is cut ends in an ellipsis
    bool operator==(const TextStyle&) const = default;
};

/// A text that has been shaped, broken into lines and measured. Needs no display.
class TextLayout
{
public:
    struct Glyph
    {
        std::uint16_t face;      // index into Fonts
        std::uint32_t index;     // in that face
        glm::vec2 position;      // of its origin on the baseline, from the top left corner, y downwards
        std::uint32_t character; // which character of the text it shows, counted in characters
        bool operator==(const Glyph&) const = default;
    };

    TextLayout() = default;
    /// `width` 0 means one line as long as it takes, but for the breaks in the text itself.
    TextLayout(std::string_view text, const TextStyle& style, float width = 0);

    glm::vec2 Size() const { return _size; }
    int LineCount() const { return _lineCount; }
    /// How many characters of the text are shown; fewer than it has when mostLines cut it.
    int CharacterCount() const { return _characterCount; }
    const TextStyle& Style() const { return _style; }
    const std::vector<Glyph>& Glyphs() const;
    bool operator==(const TextLayout& other) const;

    static float PreferredWidth(std::string_view text, const TextStyle& style);
    /// The least width at which no word has to be split.
    static float LongestWord(std::string_view text, const TextStyle& style);

private:
    TextStyle _style;
    glm::vec2 _size{0, 0};
    int _lineCount = 0;
    int _characterCount = 0;
    std::shared_ptr<const std::vector<Glyph>> _glyphs; // shared: every frame takes a copy of every layout
};
}
