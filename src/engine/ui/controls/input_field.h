#pragma once

#include "engine/ui/controls/control.h"
#include "engine/ui/input.h"
#include "engine/ui/painting/paint.h"

namespace engine
{
/// A line that the user types into. Letters are selected by dragging, by a double click, and by the keys of a desktop.
class InputField : public Control, public TakesDrag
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
    void PointerPressed(const PointerEvent& event) override;
    void PointerClicked(const PointerEvent& event) override;
    bool WantsDrag(glm::vec2 direction) const override;
    void DragStarted(const PointerEvent& event) override;
    void DragMoved(const PointerEvent& event) override;
    void HearKeys() override;
    bool IsLit() const override { return HasFocus(); }

protected:
    void FocusGained() override;
    void FocusLost() override;

private:
    /// Caret and anchor are the ends of what is selected.
    struct Selection
    {
        std::size_t from, to;
        bool IsEmpty() const { return from == to; }
    };
    Selection Selected() const { return {std::min(_caret, _anchor), std::max(_caret, _anchor)}; }
    void Set(std::u32string characters, bool quietly);
    void Replace(Selection part, std::u32string_view with);
    void Type(std::string_view text, std::string_view composition = {});
    void KeepComposition();
    void Edit(Key key);
    void EditWithControl(Key key);
    void Erase(std::size_t upTo);
    void GoTo(std::size_t caret, bool selects);
    void Enter();
    void PlaceCaret(const PointerEvent& event);
    std::size_t CharacterAt(glm::vec2 position) const;
    std::size_t EndOfWord(std::size_t from, int way) const;
    std::string Shown(std::size_t characters) const;
    float WidthUpTo(std::size_t characters) const;
    Bounds Room() const;
    float Shift() const;

    std::u32string _characters;
    std::string _text; // the same
    std::size_t _caret = 0, _anchor = 0;
    std::size_t _composed = 0; // letters before the caret that an input method may still change
    double _placedAt = -1;     // seconds, when the caret was last placed by a pointer
    std::size_t _mostCharacters = 0;
    bool _password = false, _digitsOnly = false;
    bool _isProposal = false;
    std::string _hint, _hintTerm, _icon;
    Action _enterAction;
    TextStyle _style;
    ByState<Paint> _paint{Color{1, 1, 1, 1}};
    Paint _hintPaint, _caretPaint;
};
}
