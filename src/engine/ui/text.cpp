#include "engine/ui/text.h"

#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"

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

Text::Text()
{
    static const Subscription s_languageChanged = Terms::LanguageChanged.Subscribe(ShowNewLanguage);
}

void Text::LanguageChanged()
{
    if (!_term.empty())
        _text = Terms::Get(_term);
    Measure();
}

void Text::SetText(std::string text)
{
    _term.clear();
    Show(std::move(text));
}

void Text::SetTerm(std::string key)
{
    _term = std::move(key);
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
