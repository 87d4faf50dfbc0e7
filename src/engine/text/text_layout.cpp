#include "engine/text/text_layout.h"

#include "engine/text/fonts.h"
#include "engine/text/text_util.h"

#include <algorithm>
#include <hb.h>
#include <linebreak.h>

namespace engine
{
namespace
{
constexpr float kLineHeight = 1.35f;
constexpr float kBaseline = 1.04f; // centres capitals and figures in their line
constexpr float kSlack = 0.01f;    // a text always fits the width that was measured for it
constexpr char32_t kEllipsis = U'…';

/// A glyph with its place in the endless line that the text is before it is broken.
struct Shaped
{
    std::uint16_t face;
    std::uint32_t index;
    std::uint32_t character;
    float advance;
    glm::vec2 offset;
};

bool IsBlank(char32_t character) { return character <= ' ' || character == 0x2028 || character == 0x2029; }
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
void ShapeRun(std::u32string_view text, std::size_t from, std::size_t to, std::uint16_t face, const TextStyle& style,
              std::vector<Shaped>& glyphs)
{
    hb_buffer_t* buffer = EmptyBuffer();
    const auto* characters = reinterpret_cast<const std::uint32_t*>(text.data());
    hb_buffer_add_codepoints(buffer, characters, static_cast<int>(text.size()), static_cast<unsigned>(from),
                             static_cast<int>(to - from));
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(buffer);

    const hb_feature_t equalDigits{HB_TAG('t', 'n', 'u', 'm'), 1, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    const Fonts::Face& font = Fonts::Get(face);
    hb_shape(font.shaper, buffer, &equalDigits, style.equalDigits ? 1 : 0);

    const float scale = style.size / font.unitsPerEm;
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

std::vector<Shaped> Shape(const std::u32string& text, const TextStyle& style)
{
    std::u32string visible = text;
    std::ranges::replace_if(visible, IsBlank, U' '); // tabs and line ends have no look of their own
    const std::vector<std::uint16_t> faces = ChooseFaces(visible, style.bold);
    std::vector<Shaped> glyphs;
    glyphs.reserve(text.size());
    for (std::size_t from = 0, to = 0; from < text.size(); from = to)
    {
        while (to < text.size() && faces[to] == faces[from])
            ++to;
        ShapeRun(visible, from, to, faces[from], style, glyphs);
    }
    for (Shaped& glyph : glyphs)
        if (text[glyph.character] == '\n' || text[glyph.character] == '\r')
            glyph.advance = 0;
    return glyphs;
}

/// After which characters a line may or must end.
std::string FindBreaks(const std::u32string& text)
{
    static const bool ready = (init_linebreak(), true);
    static_cast<void>(ready);
    std::string breaks(text.size(), LINEBREAK_NOBREAK);
    const std::string language = Terms::Language().substr(0, 2);
    set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(text.data()), text.size(), language.c_str(), breaks.data());

    const auto isSyllable = [&](std::size_t i) { return text[i] >= 0xAC00 && text[i] < 0xD7A4; };
    for (std::size_t i = 0; i + 1 < text.size(); ++i)
        if (isSyllable(i) && isSyllable(i + 1))
            breaks[i] = LINEBREAK_NOBREAK; // Korean lines end between words
    return breaks;
}

/// Glyphs `from` to `to`, without the blanks at which the line was broken.
struct Line
{
    std::size_t from, to;
};

class LineBreaker
{
public:
    LineBreaker(const std::u32string& text, const std::vector<Shaped>& glyphs, float width)
        : _text(text), _glyphs(glyphs), _width(width), _breaks(FindBreaks(text))
    {
        float x = 0;
        std::size_t lastChance = 0;
        for (std::size_t i = 0; i < glyphs.size(); ++i)
        {
            if (IsTooWide(x + glyphs[i].advance) && !IsBlankAt(i) && i > _from)
            {
                BreakLine(lastChance > _from ? lastChance : i); // a word wider than the line is split
                x = WidthOf(_from, i);
            }
            x += glyphs[i].advance;
            const char chance = BreakAfter(i);
            if (chance == LINEBREAK_ALLOWBREAK)
                lastChance = i + 1;
            else if (chance == LINEBREAK_MUSTBREAK && i + 1 < glyphs.size())
                EndParagraph(i + 1), x = 0;
        }
        EndParagraph(glyphs.size());
    }

    const std::vector<Line>& Lines() const { return _lines; }

    /// Makes a line the last one: it takes what fits beside an ellipsis, be it a part of a word.
    void CutAfter(std::size_t line, float ellipsisWidth)
    {
        _lines.resize(line + 1);
        Line& last = _lines.back();
        float x = ellipsisWidth;
        std::size_t to = last.from;
        while (to < _glyphs.size() && BreakAfter(to) != LINEBREAK_MUSTBREAK && !IsTooWide(x + _glyphs[to].advance))
            x += _glyphs[to++].advance;
        last.to = TrimBlanks(last.from, to);
    }

    float WidthOf(std::size_t from, std::size_t to) const
    {
        float width = 0;
        for (std::size_t i = from; i < to; ++i)
            width += _glyphs[i].advance;
        return width;
    }

private:
    bool IsTooWide(float width) const { return _width > 0 && width > _width + kSlack; }
    bool IsBlankAt(std::size_t glyph) const { return IsBlank(_text[_glyphs[glyph].character]); }
    std::size_t TrimBlanks(std::size_t from, std::size_t to) const
    {
        while (to > from && IsBlankAt(to - 1))
            --to;
        return to;
    }
    /// One glyph may show several characters and one character may take several glyphs.
    char BreakAfter(std::size_t glyph) const
    {
        const std::size_t next = glyph + 1 < _glyphs.size() ? _glyphs[glyph + 1].character : _text.size();
        return next == _glyphs[glyph].character ? LINEBREAK_NOBREAK : _breaks[next - 1];
    }
    void EndParagraph(std::size_t to)
    {
        _lines.push_back({_from, to});
        _from = to;
    }
    void BreakLine(std::size_t to)
    {
        _lines.push_back({_from, TrimBlanks(_from, to)});
        _from = to;
    }

    const std::u32string& _text;
    const std::vector<Shaped>& _glyphs;
    float _width;
    std::string _breaks;
    std::vector<Line> _lines;
    std::size_t _from = 0;
};
}

TextLayout::TextLayout(std::string_view text, const TextStyle& style, float width) : _style(style)
{
    const std::u32string characters = ToCharacters(text);
    const std::vector<Shaped> glyphs = Shape(characters, style);
    LineBreaker breaker(characters, glyphs, width);
    _characterCount = static_cast<int>(characters.size());

    std::vector<Shaped> ellipsis;
    const std::size_t mostLines = style.mostLines > 0 ? style.mostLines : breaker.Lines().size();
    if (breaker.Lines().size() > mostLines)
    {
        ellipsis = Shape(std::u32string(1, kEllipsis), style);
        breaker.CutAfter(mostLines - 1, ellipsis[0].advance);
        ellipsis[0].character = glyphs[breaker.Lines().back().to].character;
        _characterCount = static_cast<int>(ellipsis[0].character);
    }

    const std::vector<Line>& lines = breaker.Lines();
    std::vector<float> widths;
    for (const Line& line : lines)
        widths.push_back(breaker.WidthOf(line.from, line.to));
    if (!ellipsis.empty())
        widths.back() += ellipsis[0].advance;

    _lineCount = static_cast<int>(lines.size());
    _size = {*std::ranges::max_element(widths), _lineCount * kLineHeight * style.size};
    if (width > 0)
        _size.x = std::min(_size.x, width);

    _glyphs.reserve(glyphs.size() + ellipsis.size());
    const float share = style.align == TextAlign::Left ? 0 : style.align == TextAlign::Center ? 0.5f : 1;
    glm::vec2 pen;
    const auto place = [&](const Shaped& glyph) {
        _glyphs.push_back({glyph.face, glyph.index, pen + glyph.offset, glyph.character});
        pen.x += glyph.advance;
    };
    for (std::size_t i = 0; i < lines.size(); ++i)
    {
        const float room = std::max(0.0f, (width > 0 ? width : _size.x) - widths[i]);
        pen = {share * room, (static_cast<float>(i) * kLineHeight + kBaseline) * style.size};
        std::for_each(glyphs.begin() + lines[i].from, glyphs.begin() + lines[i].to, place);
    }
    std::ranges::for_each(ellipsis, place);
}

float TextLayout::PreferredWidth(std::string_view text, const TextStyle& style)
{
    return TextLayout(text, style).Size().x;
}
}
