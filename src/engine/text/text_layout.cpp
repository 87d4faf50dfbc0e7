#include "engine/text/text_layout.h"

#include "engine/text/shaping.h"
#include "engine/text/text_util.h"

#include <algorithm>
#include <linebreak.h>
#include <unicode/uchar.h>

namespace engine
{
namespace
{
constexpr float kLineHeight = 1.35f;
constexpr float kBaseline = 1.04f; // centres capitals and figures in their line
constexpr float kSlack = 0.01f;    // a text always fits the width that was measured for it
constexpr char32_t kEllipsis = U'…';

/// After which characters a line may or must end.
std::string FindBreaks(const std::u32string& text)
{
    static const bool ready = (init_linebreak(), true);
    static_cast<void>(ready);
    std::string breaks(text.size(), LINEBREAK_NOBREAK);
    const std::string language = Terms::Language().substr(0, 2);
    // Debian 12's library ends the program at the two letters of a flag, and at U+FFFF. For it they are plain letters.
    std::u32string known = text;
    const auto isFatal = [](char32_t character) {
        return (character >= 0x1F1E6 && character <= 0x1F1FF) || character == 0xFFFF;
    };
    std::ranges::replace_if(known, isFatal, U'A');
    set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(known.data()), known.size(), language.c_str(), breaks.data());

    // A minus stays with its sum: "-£200".
    for (std::size_t i = 0; i + 1 < text.size(); ++i)
        if (text[i] == '-' && (i == 0 || text[i - 1] == ' '))
            breaks[i] = LINEBREAK_NOBREAK;

    // Korean lines end between words: not within "3경기" or "Abbott도". In Chinese "3场" stays together, and a label as
    // short as "治疗".
    const auto isHan = [](char32_t character) { return character >= 0x4E00 && character < 0xA000; };
    constexpr std::size_t kShortLabel = 3;
    const bool isShortLabel = text.size() <= kShortLabel && std::ranges::all_of(text, isHan);
    const auto isSyllable = [&](std::size_t i) { return text[i] >= 0xAC00 && text[i] < 0xD7A4; };
    const auto isFigure = [&](std::size_t i) { return text[i] >= '0' && text[i] <= '9'; };
    for (std::size_t i = 0; i + 1 < text.size(); ++i)
        if (isShortLabel ||
            (isSyllable(i + 1) && (u_isalnum(text[i]) || std::u32string_view(U"%)’”").find(text[i]) != text.npos)) ||
            (isSyllable(i) && u_isalnum(text[i + 1])) || (isFigure(i) && isHan(text[i + 1])))
            breaks[i] = LINEBREAK_NOBREAK;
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
    LineBreaker(const std::u32string& text, std::vector<ShapedGlyph>& glyphs, float width)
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

    /// Makes a line the last one: it takes what fits beside an ellipsis, be it a part of a word. Tells how many
    /// characters are left.
    std::size_t CutAfter(std::size_t line, ShapedGlyph ellipsis)
    {
        _lines.resize(line + 1);
        Line& last = _lines.back();
        float x = ellipsis.advance;
        std::size_t to = last.from;
        while (BreakAfter(to) != LINEBREAK_MUSTBREAK && !IsTooWide(x + _glyphs[to].advance))
            x += _glyphs[to++].advance;
        to = TrimBlanks(last.from, to);
        ellipsis.character = _glyphs[to].character;
        _glyphs.erase(_glyphs.begin() + to, _glyphs.end());
        _glyphs.push_back(ellipsis);
        last.to = to + 1;
        return ellipsis.character;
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
    bool IsBlankAt(std::size_t glyph) const { return IsBlankCharacter(_text[_glyphs[glyph].character]); }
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
    std::vector<ShapedGlyph>& _glyphs;
    float _width;
    std::string _breaks;
    std::vector<Line> _lines;
    std::size_t _from = 0;
};
}

TextLayout::TextLayout(std::string_view text, const TextStyle& style, float width) : _style(style)
{
    const std::u32string characters = ToCharacters(text);
    std::vector<ShapedGlyph> glyphs = Shape(characters, style);
    LineBreaker breaker(characters, glyphs, width);

    std::size_t shown = characters.size();
    const std::size_t mostLines = std::max(style.mostLines, 0);
    if (mostLines > 0 && breaker.Lines().size() > mostLines)
        shown = breaker.CutAfter(mostLines - 1, Shape(std::u32string(1, kEllipsis), style)[0]);
    _characterCount = static_cast<int>(shown);

    const std::vector<Line>& lines = breaker.Lines();
    _lineCount = static_cast<int>(lines.size());
    _size.y = _lineCount * kLineHeight * style.size;
    for (const Line& line : lines)
        _size.x = std::max(_size.x, breaker.WidthOf(line.from, line.to));
    if (width > 0)
        _size.x = std::min(_size.x, width);

    const float share = style.align == TextAlign::Left ? 0 : style.align == TextAlign::Center ? 0.5f : 1;
    std::vector<Glyph> placed;
    placed.reserve(glyphs.size());
    for (std::size_t i = 0; i < lines.size(); ++i)
    {
        const float room = (width > 0 ? width : _size.x) - breaker.WidthOf(lines[i].from, lines[i].to);
        glm::vec2 pen{share * std::max(room, 0.0f), (static_cast<float>(i) * kLineHeight + kBaseline) * style.size};
        for (std::size_t at = lines[i].from; at < lines[i].to; ++at)
        {
            const ShapedGlyph& glyph = glyphs[at];
            placed.push_back({glyph.face, glyph.index, pen + glyph.offset, glyph.character});
            pen.x += glyph.advance;
        }
    }
    _glyphs = std::make_shared<const std::vector<Glyph>>(std::move(placed));
}

const std::vector<TextLayout::Glyph>& TextLayout::Glyphs() const
{
    static const std::vector<Glyph> none;
    return _glyphs ? *_glyphs : none;
}

bool TextLayout::operator==(const TextLayout& other) const
{
    return _style == other._style && (_glyphs == other._glyphs || Glyphs() == other.Glyphs());
}

float TextLayout::LongestWord(std::string_view text, const TextStyle& style)
{
    const std::u32string characters = ToCharacters(text);
    const std::string breaks = FindBreaks(characters);
    float longest = 0, word = 0;
    for (const ShapedGlyph& glyph : Shape(characters, style))
    {
        if (glyph.character > 0 && breaks[glyph.character - 1] <= LINEBREAK_ALLOWBREAK)
            word = 0;
        word += glyph.advance;
        if (!IsBlankCharacter(characters[glyph.character]))
            longest = std::max(longest, word);
    }
    return longest;
}

float TextLayout::PreferredWidth(std::string_view text, const TextStyle& style)
{
    return TextLayout(text, style).Size().x;
}
}
