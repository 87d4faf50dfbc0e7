/*
 * Splits a text between its own box and a second one, at a space where it can. FirstRun finds the
 * second box, and Step splits again from _whole whenever the text or the size has changed.
 */
#include "ui/kit/pages/text_overflow.h"

#include "engine/scene/screen.h"
#include "engine/text/text_layout.h"
#include "engine/text/text_util.h"
#include "ui/kit/view.h"

/// How many characters find room in the element as it is.
static int FittingCharacters(const engine::Text& text)
{
    const engine::Rect& box = text.GetRect();
    engine::TextStyle style = text.GetStyle();
    style.size *= engine::Screen::Scale();
    const float lineHeight = engine::TextLayout("x", style).Size().y / engine::Screen::Scale();
    // The half unit forgives rounding: 59.6 high with lines of 20 gives 3 lines, not 2.
    style.mostLines = std::max(1, static_cast<int>((box.Height() + 0.5f) / lineHeight));
    return engine::TextLayout(text.GetText(), style, std::max(box.Width() * engine::Screen::Scale(), 1.0f))
        .CharacterCount();
}

/// The nearest element of that name, which may come later in the file.
void TextOverflow::FirstRun()
{
    engine::Node* above = GetNode().Parent();
    while (above->Parent() && !View(*above).Has(_overflowId))
        above = above->Parent();
    _overflowBox = View(*above)[_overflowId].As<engine::Text>();
}

void TextOverflow::Step()
{
    engine::Text& text = *Get<engine::Text>();
    const glm::vec2 size = text.GetRect().Size();
    if (!_overflowBox || (text.GetText() == _kept && size == _lastSize))
        return;
    // A text other than _kept was set from outside. The kept part alone must not replace the
    // whole.
    if (text.GetText() != _kept)
        _whole = text.GetText();
    // FittingCharacters measures what the element holds, so the whole text goes back in first.
    text.SetText(_whole);
    const std::u32string characters = engine::ToCharacters(_whole);
    std::size_t split = FittingCharacters(text);
    if (split == 0)
        split = characters.size();
    // "one two three" with room for 9 is cut at 7, and the space goes to the second box.
    if (split < characters.size())
        if (const std::size_t space = characters.rfind(U' ', split); space != 0 && space != characters.npos)
            split = space;
    text.SetText(_kept = engine::Characters(_whole, 0, split));
    _overflowBox->SetText(engine::Characters(_whole, split));
    _lastSize = size;
}
