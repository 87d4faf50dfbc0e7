#include "engine/ui/controls/input_field.h"

#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/text/text_util.h"
#include "engine/ui/canvas.h"
#include "engine/ui/clipboard.h"

#include <algorithm>

namespace engine
{
namespace
{
constexpr std::string_view kHidden = "\u2022";
constexpr float kCaretWidth = 2;
constexpr float kMargin = 12;
constexpr float kIconSize = 20, kIconRoom = 30;
constexpr float kSelection = 0.35f; // how much of the caret's colour lies behind selected letters
}

void InputField::SetText(std::string text) { Set(ToCharacters(text), false); }
void InputField::SetTextQuietly(std::string text) { Set(ToCharacters(text), true); }

void InputField::Set(std::u32string characters, bool quietly)
{
    if (_mostCharacters > 0 && characters.size() > _mostCharacters)
        characters.resize(_mostCharacters);
    _caret = std::min(_caret, characters.size());
    _anchor = _caret - std::min(_composed, _caret);
    const bool changed = characters != _characters;
    _characters = std::move(characters);
    _text = ToText(_characters);
    if (changed && !quietly)
        Changed.Raise(std::string(_text));
}

void InputField::Propose(std::string text)
{
    SetTextQuietly(std::move(text));
    _isProposal = true;
}

void InputField::Select()
{
    TakeFocus();
    GoTo(0, false);
    GoTo(_characters.size(), true);
}

std::string InputField::Shown(std::size_t characters) const
{
    if (!_password)
        return ToText(std::u32string_view(_characters).substr(0, characters));
    std::string hidden;
    for (std::size_t i = 0; i < std::min(characters, _characters.size()); ++i)
        hidden += kHidden;
    return hidden;
}

float InputField::WidthUpTo(std::size_t characters) const
{
    return TextLayout::PreferredWidth(Shown(characters), _style);
}

Bounds InputField::Room() const
{
    const Bounds bounds = GetRect().LocalBounds();
    return {{bounds.low.x + kMargin + (_icon.empty() ? 0 : kIconRoom), bounds.low.y},
            {bounds.high.x - kMargin, bounds.high.y}};
}

// A text longer than the field moves to the left until the caret is in sight.
float InputField::Shift() const
{
    return HasFocus() ? std::max(0.0f, WidthUpTo(_caret) + kCaretWidth - Room().Size().x) : 0;
}

void InputField::Draw(Painter& painter) const
{
    const Bounds room = Room();
    const float middle = (room.low.y + room.high.y) / 2;
    TextStyle style = _style;
    style.size *= Screen::Scale();
    const std::string& hint = _hintTerm.empty() ? _hint : Terms::Get(_hintTerm);
    const TextLayout line(_characters.empty() ? hint : Shown(_characters.size()), style);
    const float half = line.Size().y / Screen::Scale() / 2;
    const float left = room.low.x - Shift();
    const auto bar = [&](float from, float to, Color color) {
        painter.Box({{left + from, middle - half}, {left + to, middle + half}}, {.top = color, .bottom = color});
    };

    if (!_icon.empty())
        painter.Picture(Bounds::Around({room.low.x - kIconRoom + kIconSize / 2, middle}, glm::vec2(kIconSize)), _icon,
                        _hintPaint.Get());
    painter.BeginClip(room);
    const Color caret = _caretPaint.Get();
    const Selection selected = Selected();
    if (HasFocus() && !selected.IsEmpty())
        bar(WidthUpTo(selected.from), WidthUpTo(selected.to), caret.WithAlpha(kSelection));
    painter.Text(line, {left, middle + half},
                 _characters.empty() ? _hintPaint.Get() : _paint.Get(painter.State()).Get());
    if (HasFocus() && selected.IsEmpty())
        bar(WidthUpTo(_caret), WidthUpTo(_caret) + kCaretWidth, caret);
    painter.EndClip();
}

void InputField::PointerPressed(const PointerEvent& event)
{
    Control::PointerPressed(event);
    if (event.isMouse)
        PlaceCaret(event);
}

/// A finger may only be passing.
void InputField::PointerClicked(const PointerEvent& event)
{
    if (!event.isMouse)
        PlaceCaret(event);
}

/// The first of two clicks leads to a letter, the second selects its word.
void InputField::PlaceCaret(const PointerEvent& event)
{
    constexpr double kSecondsOfDoubleClick = 0.4;
    if (!IsUsable() || event.isRightButton)
        return;
    const bool isSecond = Time::RealSeconds() - _placedAt < kSecondsOfDoubleClick && _placedAt >= 0;
    _placedAt = isSecond ? -1 : Time::RealSeconds();
    if (std::exchange(_isProposal, false))
        return Select();
    TakeFocus();
    const std::size_t at = CharacterAt(event.position);
    GoTo(isSecond ? EndOfWord(at, -1) : at, !isSecond && Input::IsHeld(Key::Shift));
    if (isSecond)
        GoTo(EndOfWord(_caret, 1), true);
}

std::size_t InputField::CharacterAt(glm::vec2 position) const
{
    const float x = GetRect().ToLocal(position).x - Room().low.x + Shift();
    std::size_t at = 0;
    while (at < _characters.size() && (WidthUpTo(at) + WidthUpTo(at + 1)) / 2 < x)
        ++at;
    return at;
}

/// Past the letters of a word, and past the blanks before it.
std::size_t InputField::EndOfWord(std::size_t from, int way) const
{
    const auto next = [&](bool blanks) {
        while (way < 0 ? from > 0 : from < _characters.size())
        {
            if ((_characters[way < 0 ? from - 1 : from] == ' ') != blanks)
                return;
            from += static_cast<std::size_t>(way);
        }
    };
    if (way < 0 ? from > 0 && _characters[from - 1] == ' ' : from < _characters.size() && _characters[from] == ' ')
        next(true);
    next(false);
    return from;
}

bool InputField::WantsDrag(glm::vec2 direction) const
{
    return HasFocus() && std::abs(direction.x) >= std::abs(direction.y);
}

void InputField::DragStarted(const PointerEvent& event) { GoTo(CharacterAt(event.pressedAt), false); }
void InputField::DragMoved(const PointerEvent& event) { GoTo(CharacterAt(event.position), true); }

void InputField::HearKeys()
{
    Type(Input::TypedText(), Input::Composition());
    for (const Key key : std::vector(Input::Presses().begin(), Input::Presses().end()))
        if (HasFocus())
            Input::IsHeld(Key::Control) ? EditWithControl(key) : Edit(key);
}

/// Where nobody waits for Enter, and there is nothing more to fill in, it goes on to the button that stands out.
void InputField::Enter()
{
    const Ref<InputField> self = this;
    const Canvas* canvas = GetNode().GetAbove<Canvas>();
    if (!_enterAction.name.empty() || !canvas || canvas->GetNode().GetAllBelow<InputField>().size() > 1)
        Input::Consume(Key::Enter);
    DropFocus();
    if (self)
        Entered.Raise();
    if (self)
        _enterAction.Run(GetNode());
}

void InputField::Replace(Selection part, std::u32string_view with)
{
    std::u32string characters = _characters;
    characters.replace(part.from, part.to - part.from, with);
    _caret = part.from + with.size();
    Set(std::move(characters), false);
}

/// What is still being composed stands in the text from its first letter on. It is selected: its next step replaces it.
void InputField::Type(std::string_view text, std::string_view composition)
{
    const auto fitting = [this](std::string_view letters) {
        std::u32string characters = ToCharacters(letters);
        std::erase_if(characters,
                      [this](char32_t each) { return each < ' ' || (_digitsOnly && (each < '0' || each > '9')); });
        return characters;
    };
    std::u32string characters = fitting(text);
    const std::size_t typed = characters.size();
    characters += fitting(composition);
    const Selection selected = Selected();
    const std::size_t stays = _characters.size() - (selected.to - selected.from);
    if (_mostCharacters > 0)
        characters.resize(std::min(characters.size(), _mostCharacters - std::min(_mostCharacters, stays)));
    if (characters.empty() && _composed == 0)
        return;
    _composed = characters.size() - std::min(typed, characters.size());
    Replace(selected, characters);
}

void InputField::KeepComposition()
{
    _composed = 0;
    Input::KeepComposition();
}

void InputField::GoTo(std::size_t caret, bool selects)
{
    KeepComposition();
    _caret = caret;
    if (!selects)
        _anchor = caret;
}

void InputField::Erase(std::size_t upTo)
{
    if (Selected().IsEmpty())
        GoTo(upTo, true);
    if (!Selected().IsEmpty())
        Replace(Selected(), {});
}

void InputField::Edit(Key key)
{
    const bool selects = Input::IsHeld(Key::Shift);
    const Selection selected = Selected();
    const bool leavesSelection = !selects && !selected.IsEmpty();
    const std::size_t before = _caret - (_caret > 0), after = _caret + (_caret < _characters.size());
    switch (key)
    {
    case Key::Backspace:
        return Erase(before);
    case Key::Delete:
        return Erase(after);
    case Key::Left:
        return GoTo(leavesSelection ? selected.from : before, selects);
    case Key::Right:
        return GoTo(leavesSelection ? selected.to : after, selects);
    case Key::Home:
        return GoTo(0, selects);
    case Key::End:
        return GoTo(_characters.size(), selects);
    case Key::Enter:
        return Enter();
    case Key::Escape:
        Input::Consume(key);
        return DropFocus();
    default:
        return;
    }
}

void InputField::EditWithControl(Key key)
{
    const Selection selected = Selected();
    const bool copies = !_password && !selected.IsEmpty();
    const auto letter = [key](char wanted) { return key == static_cast<Key>(wanted); };
    if (letter('A'))
        Select();
    else if (letter('V'))
        Type(Clipboard::Paste());
    else if ((letter('C') || letter('X')) && copies)
    {
        Clipboard::Copy(ToText(std::u32string_view(_characters).substr(selected.from, selected.to - selected.from)));
        if (letter('X'))
            Replace(selected, {});
    }
    else if (key == Key::Left || key == Key::Right)
        GoTo(EndOfWord(_caret, key == Key::Left ? -1 : 1), Input::IsHeld(Key::Shift));
    else if (key == Key::Backspace || key == Key::Delete)
        Erase(EndOfWord(_caret, key == Key::Backspace ? -1 : 1));
    else
        Edit(key);
}

void InputField::FocusGained()
{
    Input::SetTyping(true);
    _caret = _anchor = _characters.size();
}

void InputField::FocusLost()
{
    KeepComposition();
    Input::SetTyping(false);
    _isProposal = false;
    const Ref<InputField> self = this;
    Ended.Raise(std::string(_text));
    if (self)
        GetAction().Run(GetNode());
}
}
