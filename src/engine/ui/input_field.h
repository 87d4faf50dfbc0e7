#pragma once

#include "engine/ui/control.h"
#include "engine/ui/input.h"
#include "engine/ui/text.h"

namespace engine
{

/// A line that the user types into.
class InputField : public Control
{
public:
    Event<std::string> Changed;
    /// The user pressed Enter or went elsewhere.
    Event<std::string> Ended;

    void SetText(std::string text);
    void SetTextQuietly(std::string text);
    const std::string& GetText() const { return _text; }
    /// 0 for any length.
    void SetMostCharacters(int count) { _mostCharacters = count; }
    /// Hides what is typed.
    void SetPassword(bool password);
    /// Ready for typing, with everything selected: the first letter replaces it.
    void Select();

    void SetLabel(Text* label);
    /// Seen while the field is empty.
    void SetHint(Text* hint);

    void Draw(Painter& painter) const override;
    void PointerClicked(const PointerEvent& event) override;

protected:
    void Step() override;
    void FocusGained() override;
    void FocusLost() override;

private:
    void Type(std::string_view text);
    void Edit(Key key);
    void Set(std::string text, bool quietly);
    void Show();

    std::string _text;
    int _caret = 0; // in characters
    int _mostCharacters = 0;
    bool _password = false;
    bool _allSelected = false;
    Ref<Text> _label;
    Ref<Text> _hint;
};
}
