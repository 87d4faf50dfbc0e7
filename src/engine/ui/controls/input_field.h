#pragma once

#include "engine/ui/controls/control.h"
#include "engine/ui/input.h"
#include "engine/ui/painting/paint.h"

namespace engine
{
/// A line that the user types into.
class InputField : public Control
{
public:
    Event<std::string> Changed;
    /// The user pressed Enter or went elsewhere.
    Event<std::string> Ended;
    /// Enter, after Ended.
    Event<> Entered;

    void SetText(std::string text);
    void SetTextQuietly(std::string text);
    const std::string& GetText() const { return _text; }
    /// 0 for any length.
    void SetMostCharacters(std::size_t count) { _mostCharacters = count; }
    /// Hides what is typed.
    void SetPassword(bool password) { _password = password; }
    void SetDigitsOnly(bool digitsOnly) { _digitsOnly = digitsOnly; }
    void SetEnterAction(Action action) { _enterAction = std::move(action); }
    /// A text that is only a proposal is selected by the first tap, so that typing replaces it.
    void Propose(std::string text);
    /// Ready for typing, with everything selected: the first letter replaces it.
    void Select();

    /// Seen while the field is empty.
    void SetHint(std::string hint) { _hint = std::move(hint); }
    void SetHintTerm(std::string term) { _hintTerm = std::move(term); }
    /// A picture before the text.
    void SetIcon(std::string icon) { _icon = std::move(icon); }
    void SetStyle(const TextStyle& style) { _style = style; }
    void SetPaint(ByState<Paint> paint) { _paint = std::move(paint); }
    void SetHintPaint(Paint paint) { _hintPaint = paint; }
    void SetCaretPaint(Paint paint) { _caretPaint = paint; }

    void Draw(Painter& painter) const override;
    void PointerClicked(const PointerEvent& event) override;
    void HearKeys() override;
    bool IsLit() const override { return HasFocus(); }

protected:
    void FocusGained() override;
    void FocusLost() override;

private:
    void Set(std::u32string characters, bool quietly);
    void Replace(std::size_t from, std::size_t count, std::u32string_view with);
    void Type(std::u32string_view characters);
    void Edit(Key key);
    void Enter();
    void GoToNextField();
    std::string Shown(std::size_t characters) const;
    float WidthUpTo(std::size_t characters) const;
    Bounds Room() const;
    float Shift() const;

    std::u32string _characters;
    std::string _text; // the same
    std::size_t _caret = 0;
    std::size_t _mostCharacters = 0;
    bool _password = false, _digitsOnly = false;
    bool _allSelected = false, _isProposal = false;
    std::string _hint, _hintTerm, _icon;
    Action _enterAction;
    TextStyle _style;
    ByState<Paint> _paint{Color{1, 1, 1, 1}};
    Paint _hintPaint, _caretPaint;
};
}
