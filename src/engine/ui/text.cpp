#include "engine/ui/text.h"

#include "engine/scene/screen.h"
#include "engine/text/terms.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace engine
{
namespace
{
constexpr float kLineHeight = 1.35f;

// Texts that show a term; the language can change under them.
std::set<Text*>& TermTexts()
{
    static std::set<Text*> texts;
    return texts;
}

void AskTermsAgain()
{
    for (Text* text : std::set<Text*>(TermTexts()))
        text->SetTerm(text->Term());
}
}

Text::~Text()
{
    if (!_term.empty())
        TermTexts().erase(this);
}

void Text::SetText(std::string text)
{
    if (!_term.empty())
        TermTexts().erase(this);
    _term.clear();
    Show(std::move(text));
}

void Text::SetTerm(std::string key)
{
    static const Subscription s_languageChanged = Terms::LanguageChanged.Subscribe(AskTermsAgain);
    _term = std::move(key);
    TermTexts().insert(this);
    Show(Terms::Get(_term));
}

void Text::Show(std::string text)
{
    if (text == _text)
        return;
    _text = std::move(text);
    Measure();
}

void Text::SetStyle(const TextStyle& style)
{
    _style = style;
    Measure();
}

void Text::Measure()
{
    _linesScale = 0;
    _preferredWidth = -1;
    GetRect().Changed();
}

TextStyle Text::StyleInPixels() const
{
    TextStyle style = _style;
    style.size *= Screen::Scale();
    return style;
}

const TextLayout& Text::Lines(float width) const
{
    if (_linesScale != Screen::Scale() || _linesWidth != width)
    {
        _linesScale = Screen::Scale();
        _linesWidth = width;
        _lines = TextLayout(_text, StyleInPixels(), std::max(width * Screen::Scale(), 1.0f));
    }
    return _lines;
}

int Text::FittingCharacters() const
{
    const glm::vec2 size = GetRect().Size();
    TextStyle style = StyleInPixels();
    style.mostLines = std::max(1, static_cast<int>(size.y / (kLineHeight * _style.size)));
    return TextLayout(_text, style, std::max(size.x * Screen::Scale(), 1.0f)).CharacterCount();
}

float Text::PreferredWidth() const
{
    if (_preferredWidth < 0)
        _preferredWidth = std::ceil(TextLayout::PreferredWidth(_text, StyleInPixels())) / Screen::Scale();
    return _preferredWidth;
}

float Text::PreferredHeight(float forWidth) const
{
    return _text.empty() ? kLineHeight * _style.size : Lines(forWidth).Size().y / Screen::Scale();
}

void Text::Draw(Painter& painter) const
{
    if (_text.empty() || _shownCharacters == 0)
        return;
    const Bounds bounds = GetRect().LocalBounds();
    const TextLayout& lines = Lines(bounds.Size().x);
    const float top = (bounds.low.y + bounds.high.y + lines.Size().y / Screen::Scale()) / 2;
    painter.Text(lines, {bounds.low.x, top}, _paint.Get(painter.State()).Get(), _shownCharacters);
}
}
