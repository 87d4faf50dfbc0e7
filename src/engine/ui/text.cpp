/*
 * Keeps a text, measures it and draws it in the middle of its rect. The setters end in Show, which
 * stores the words and makes Measure throw away the kept sizes; widths and lines are then worked
 * out when next asked for. The layout works in pixels, while sizes handed to the rect are divided
 * by the screen's scale. A change of language reaches the texts below both stage roots.
 */
#include "engine/ui/text.h"

#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"

#include <algorithm>
#include <cmath>

namespace engine
{
namespace
{
constexpr float kLineHeight = 1.35f;

// Another language has other words for the terms, and may show the same letters in another typeface.
void ShowNewLanguage()
{
    for (const Node* root : {&Stage::Root(), &Stage::Survivors()})
        for (Text* text : root->GetAllBelow<Text>())
            text->LanguageChanged();
}
}

// A static local subscribes once, with the first Text, for all of them.
Text::Text() { static const Subscription s_languageChanged = Terms::LanguageChanged.Subscribe(ShowNewLanguage); }

void Text::LanguageChanged()
{
    if (!_term.empty())
        _text = Words();
    // Needed even if the words are the same, which is why this doesn't go through Show: that would
    // return early.
    Measure();
}

void Text::SetText(std::string text)
{
    _term.clear();
    Show(std::move(text));
}

void Text::SetMarkedText(std::string_view marked)
{
    constexpr std::string_view kOpens = "<color=", kCloses = "</color>";
    std::string plain;
    std::vector<ColorRun> runs; // an inner one comes after the one around it
    std::vector<std::size_t> open;
    const auto count = [&] { return static_cast<std::uint32_t>(CharacterCount(plain)); };
    while (!marked.empty())
    {
        std::size_t length = 1;
        if (const std::size_t end = marked.starts_with(kOpens) ? marked.find('>') : marked.npos; end != marked.npos)
        {
            // Keeps the index of the run, so that a closing mark ends the innermost open one. A
            // run left open reaches to the end.
            open.push_back(runs.size());
            runs.push_back({count(), UINT32_MAX, Color::FromHex(marked.substr(kOpens.size(), end - kOpens.size()))});
            length = end + 1;
        }
        else if (marked.starts_with(kCloses) && !open.empty())
        {
            runs[open.back()].to = count();
            open.pop_back();
            length = kCloses.size();
        }
        else
        {
            // What is no complete mark stays as text, and a doubled < gives a single one. Runs
            // count characters of the plain text: a<color=#FF0000>bc</color>d becomes abcd with a
            // run from 1 to 3.
            plain += marked.front();
            length += marked.starts_with("<<");
        }
        marked.remove_prefix(length);
    }
    SetText(std::move(plain));
    // Must follow SetText, which clears the runs.
    _runs = std::move(runs);
}

std::string Text::Unmarked(std::string_view text)
{
    std::string safe;
    for (const char each : text)
        safe.append(each == '<' ? 2 : 1, each);
    return safe;
}

std::string Text::Colored(std::string_view text, Color color)
{
    return "<color=" + color.ToHex() + ">" + Unmarked(text) + "</color>";
}

void Text::SetOptional(bool optional)
{
    _optional = optional;
    GetRect().SetVacant(optional && _text.empty());
}

void Text::SetTerm(std::string key, std::vector<FormatValue> values)
{
    _term = std::move(key);
    _values = std::move(values);
    Show(Words());
}

// A faulty term spoils only itself.
std::string Text::Words() const
{
    std::string words = Terms::Get(_term);
    // Words is assigned only when formatting has succeeded; otherwise the term stays with its
    // places unfilled.
    if (!_values.empty())
        Guard(std::source_location::current(), [&] { words = FormatText(words, std::span(std::as_const(_values))); });
    return words;
}

void Text::Show(std::string text)
{
    // Cleared even when the text is the same, as its colours may differ. The layout doesn't depend
    // on them and can stay.
    _runs.clear();
    if (text == _text)
        return;
    _text = std::move(text);
    Measure();
    SetOptional(_optional);
}

void Text::SetStyle(const TextStyle& style)
{
    if (std::exchange(_style, style) != style)
        Measure();
}

void Text::Measure()
{
    // These values mark the lines and both widths as out of date.
    _linesScale = 0;
    _preferredWidth = _leastWidth = -1;
    GetRect().Changed();
}

TextStyle Text::StyleInPixels() const
{
    TextStyle style = _style;
    style.size *= Screen::Scale();
    return style;
}

// A long name or sum is set a little smaller where that saves it from being split or cut.
TextStyle Text::StyleToFit(float width) const
{
    constexpr float kLeastShare = 0.75f, kSmallestType = 11;
    if (LeastWidth() <= width)
        return StyleInPixels();
    const auto widthOf = _style.mostLines == 1 ? TextLayout::PreferredWidth : TextLayout::LongestWord;
    TextStyle style = _style;
    // Goes down in steps of 1 to three quarters of the size, but not below 11: a size of 20 is
    // tried down to 15, one of 12 only down to 11. If nothing fits, the full size is used after
    // all.
    for (float size = _style.size; size >= std::max(kLeastShare * _style.size, kSmallestType); --size)
    {
        style.size = size * Screen::Scale();
        if (widthOf(_text, style) <= width * Screen::Scale())
            return style;
    }
    return StyleInPixels();
}

const TextLayout& Text::Lines(float width) const
{
    // One layout is kept, for the last width and scale. Asking for another width replaces what an
    // earlier reference points to.
    if (_linesScale != Screen::Scale() || _linesWidth != width)
    {
        _linesScale = Screen::Scale();
        _linesWidth = width;
        _lines = TextLayout(_text, StyleToFit(width), std::max(width * Screen::Scale(), 1.0f));
    }
    return _lines;
}

float Text::PreferredWidth() const
{
    // Rounded up in whole pixels before scaling back, so the text isn't short of room: 100.3
    // pixels at a scale of 2 give 50.5.
    if (_preferredWidth < 0)
        _preferredWidth = std::ceil(TextLayout::PreferredWidth(_text, StyleInPixels())) / Screen::Scale();
    return _preferredWidth;
}

float Text::LeastWidth() const
{
    // A single line can't be broken, so it needs its whole width.
    if (_style.mostLines == 1)
        return PreferredWidth();
    if (_leastWidth < 0)
        _leastWidth = std::ceil(TextLayout::LongestWord(_text, StyleInPixels())) / Screen::Scale();
    return std::min(_leastWidth, PreferredWidth());
}

float Text::PreferredHeight(float forWidth) const
{
    // An empty text is still one line high, 27 for a size of 20.
    return _text.empty() ? kLineHeight * _style.size : Lines(forWidth).Size().y / Screen::Scale();
}

void Text::Draw(Painter& painter) const
{
    if (_text.empty() || _shownCharacters == 0)
        return;
    const Bounds bounds = GetRect().LocalBounds();
    const TextLayout& lines = Lines(bounds.Size().x);
    // Half the text's height above the middle, as y grows upwards: a text 40 high in a rect from 0
    // to 100 begins at 70.
    const float top = (bounds.low.y + bounds.high.y + lines.Size().y / Screen::Scale()) / 2;
    painter.Text(lines, {bounds.low.x, top}, _color.value_or(_paint.Get(painter.State()).Get()), _shownCharacters,
                 _runs);
}
}
