#pragma once

#include "engine/ui/controls/control.h"
#include "engine/ui/layout/template.h"
#include "engine/ui/text.h"

namespace engine
{
class Toggle;

/// One of several texts. Pressed, it opens a list of them that lies over everything else.
class Dropdown : public Control
{
public:
    struct Option
    {
        std::string text;
        std::string icon = {};
        std::string term = {}; // instead of a text, in whatever language is spoken
    };

    Event<int> Changed;

    void SetOptions(std::vector<std::string> texts);
    void AddOption(Option option);
    void Clear();
    const std::vector<Option>& Options() const { return _options; }
    /// -1 is no choice; anything else is clamped to the options there are.
    void SetIndex(int index);
    void SetIndexQuietly(int index);
    int Index() const { return _index; }

    void Open();
    void Close();
    bool IsOpen() const { return _list; }
    /// The list that lies over everything else; none while all are closed.
    static Node* OpenOptions();
    /// Of the open one: the back key closes it, and letters lead to the options that begin with them.
    static void HearKeysOfOpenOne();
    /// While the list is open: the hidden template row first, then one for each option. None otherwise.
    std::vector<Toggle*> Rows() const;
    /// Raised when the list has opened and its rows can be changed.
    Event<> Opened;

    void SetLabel(Text* label) { _label = label; }
    /// Rows are copies of it: the first text in it shows the option, the first picture its icon.
    void SetRow(Template* row) { _row = row; }

    void SetArrowColor(Paint arrow) { _arrow = arrow; }

    void Draw(Painter& painter) const override;
    void PointerClicked(const PointerEvent& event) override;
    void HearKeys() override;
    bool IsLit() const override { return IsOpen(); }

protected:
    void Disabled() override;

private:
    void Set(int index, bool quietly);
    void ShowChoice();
    void AddRow(Node& rows, int index);
    void GoTo(int index);
    void GoToLetter(char letter);

    std::vector<Option> _options;
    int _index = 0;
    Paint _arrow;
    Ref<Text> _label;
    Ref<Template> _row;
    Ref<Node> _list; // over everything, while it is open
    std::vector<Subscription> _whileOpen;
};
}
