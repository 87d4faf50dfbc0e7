#include "engine/ui/controls/input_field.h"

#include "engine/scene/screen.h"
#include "engine/text/text_util.h"
#include "engine/ui/canvas.h"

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
    _allSelected = false;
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
    _allSelected = !_characters.empty();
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
    if (_allSelected)
        bar(0, WidthUpTo(_characters.size()), caret.WithAlpha(kSelection));
    painter.Text(line, {left, middle + half},
                 _characters.empty() ? _hintPaint.Get() : _paint.Get(painter.State()).Get());
    if (HasFocus() && !_allSelected)
        bar(WidthUpTo(_caret), WidthUpTo(_caret) + kCaretWidth, caret);
    painter.EndClip();
}

void InputField::PointerClicked(const PointerEvent& event)
{
    if (!IsUsable() || event.isRightButton)
        return;
    if (std::exchange(_isProposal, false))
        return Select();
    TakeFocus();
    _allSelected = false;
    const float x = GetRect().ToLocal(event.position).x - Room().low.x + Shift();
    _caret = 0;
    while (_caret < _characters.size() && (WidthUpTo(_caret) + WidthUpTo(_caret + 1)) / 2 < x)
        ++_caret;
}

void InputField::HearKeys()
{
    for (const Key key : std::vector(Input::Presses().begin(), Input::Presses().end()))
        if (HasFocus())
            Edit(key);
    std::u32string typed = ToCharacters(Input::TypedText());
    std::erase_if(typed, [&](char32_t each) { return each < ' ' || (_digitsOnly && (each < '0' || each > '9')); });
    if (HasFocus() && !typed.empty())
        Type(typed);
}

void InputField::Enter()
{
    const Ref<InputField> self = this;
    Input::Consume(Key::Enter);
    DropFocus();
    if (self)
        Entered.Raise();
    if (self)
        _enterAction.Run(GetNode());
}

// The fields of one canvas, in the order of their layout and round again.
void InputField::GoToNextField()
{
    const Canvas* canvas = GetNode().GetAbove<Canvas>();
    if (!canvas)
        return;
    std::vector<InputField*> fields = canvas->GetNode().GetAllBelow<InputField>();
    std::rotate(fields.begin(), std::find(fields.begin(), fields.end(), this) + 1, fields.end());
    const auto next = std::find_if(fields.begin(), fields.end(), [](const InputField* field) {
        return field->IsUsable() && field->GetRect().IsSeen();
    });
    if (next != fields.end())
        (*next)->Select();
}

void InputField::Replace(std::size_t from, std::size_t count, std::u32string_view with)
{
    std::u32string characters = _characters;
    characters.replace(from, count, with);
    _caret = from + with.size();
    Set(std::move(characters), false);
}

void InputField::Type(std::u32string_view characters)
{
    if (_allSelected)
        return Replace(0, _characters.size(), characters);
    if (_mostCharacters > 0)
        characters = characters.substr(0, _mostCharacters - std::min(_mostCharacters, _characters.size()));
    Replace(_caret, 0, characters);
}

void InputField::Edit(Key key)
{
    const bool erases = key == Key::Backspace || key == Key::Delete;
    if (erases && _allSelected)
        return Replace(0, _characters.size(), {});
    switch (key)
    {
    case Key::Backspace:
        if (_caret > 0)
            Replace(_caret - 1, 1, {});
        return;
    case Key::Delete:
        if (_caret < _characters.size())
            Replace(_caret, 1, {});
        return;
    case Key::Left:
        _caret -= _caret > 0;
        break;
    case Key::Right:
        _caret += _caret < _characters.size();
        break;
    case Key::Home:
        _caret = 0;
        break;
    case Key::End:
        _caret = _characters.size();
        break;
    case Key::Enter:
        return Enter();
    case Key::Tab:
        return GoToNextField();
    case Key::Escape:
        Input::Consume(key);
        return DropFocus();
    default:
        return;
    }
    _allSelected = false;
}

void InputField::FocusGained()
{
    Input::SetTyping(true);
    _caret = _characters.size();
}

void InputField::FocusLost()
{
    Input::SetTyping(false);
    _allSelected = _isProposal = false;
    const Ref<InputField> self = this;
    Ended.Raise(std::string(_text));
    if (self)
        GetAction().Run(GetNode());
}
}
