#include "engine/ui/controls/dropdown.h"

#include "engine/scene/screen.h"
#include "engine/text/text_util.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/input.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/picture.h"

#include <algorithm>

namespace engine
{
namespace
{
constexpr std::string_view kList = R"(
<box id="Options">
  <scroll id="window" style="options"> <column id="rows"/> </scroll>
</box>)";
constexpr std::string_view kRow = R"(<toggle style="option"> <picture style="option-icon"/> </toggle>)";
constexpr float kGap = 4; // between the dropdown and its list
constexpr float kArrowSize = 20;
constexpr float kEdge = 8; // between the list and the edge of the screen

// Covers the screen below the open list: a press beside the list closes it.
class ListCloser : public Control
{
public:
    explicit ListCloser(Dropdown& dropdown) : _dropdown(dropdown) {}
    bool TakesKeys() const override { return false; }
    void PointerClicked(const PointerEvent&) override
    {
        if (_dropdown)
            _dropdown->Close();
    }

private:
    Ref<Dropdown> _dropdown;
};

Ref<Dropdown> s_open;

void ShowOption(Text& text, const Dropdown::Option& option)
{
    if (option.term.empty())
        text.SetText(option.text);
    else
        text.SetTerm(option.term);
}

Rect& TopOf(Rect& rect)
{
    Rect* top = &rect;
    while (Rect* parent = top->Parent())
        top = parent;
    return *top;
}

// Below the dropdown, or above it where there is more room.
void PlaceBeside(Rect& list, const Rect& dropdown, const Rect& screen)
{
    const Bounds own = dropdown.LocalBounds();
    const glm::mat3 toWorld = dropdown.ToWorld();
    const glm::vec2 low = screen.ToLocal(toWorld * glm::vec3(own.low, 1));
    const glm::vec2 high = screen.ToLocal(toWorld * glm::vec3(own.high, 1));
    const Bounds all = screen.LocalBounds();
    const float width = std::min(std::max(high.x - low.x, list.PreferredWidth()), all.Size().x - 2 * kEdge);
    const float left = std::min(low.x, all.high.x - kEdge - width);
    const float wishedHeight = list.PreferredHeight(width);
    const float below = low.y - all.low.y - kGap - kEdge;
    const float above = all.high.y - high.y - kGap - kEdge;
    const bool goesDown = below >= std::min(wishedHeight, above);
    list.SetHugs({.width = false, .height = false});
    list.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    list.SetPivot({0, goesDown ? 1 : 0});
    list.SetSize({width, std::min(wishedHeight, goesDown ? below : above)});
    list.SetLocalPosition({left, goesDown ? low.y - kGap : high.y + kGap});
}
}

void Dropdown::SetOptions(std::vector<std::string> texts)
{
    Clear();
    for (std::string& text : texts)
        AddOption({std::move(text), {}});
}

void Dropdown::AddOption(Option option)
{
    _options.push_back(std::move(option));
    SetIndexQuietly(_index);
}

void Dropdown::Clear()
{
    Close();
    _options.clear();
    SetIndexQuietly(0);
}

void Dropdown::SetIndex(int index) { Set(index, false); }
void Dropdown::SetIndexQuietly(int index) { Set(index, true); }

void Dropdown::Set(int index, bool quietly)
{
    index = std::clamp(index, -1, std::max(static_cast<int>(_options.size()) - 1, 0));
    const bool changed = index != _index;
    _index = index;
    ShowChoice();
    if (quietly || !changed)
        return;
    const Ref<Dropdown> self = this;
    Changed.Raise(index);
    if (self)
        GetAction().Run(GetNode(), index);
}

void Dropdown::ShowChoice()
{
    const bool chosen = _index >= 0 && _index < static_cast<int>(_options.size());
    if (_label)
        ShowOption(*_label, chosen ? _options[_index] : Option());
}

void Dropdown::Open()
{
    if (IsOpen() || !IsUsable() || _options.empty())
        return;
    Rect& screen = TopOf(GetRect());
    Node& list = Layout::BuildText(kList, screen.GetNode(), "the list of a dropdown");
    _list = list;
    list.Get<Rect>()->SetFloats(true);
    list.Get<Rect>()->Fill();
    Node& rows = *list.Find("rows");
    rows.SetOn(false); // so that the classes of a row find its words when they are created
    for (int i = -1; i < static_cast<int>(_options.size()); ++i)
        AddRow(rows, i);
    rows.SetOn(true);
    Rect& window = *list.Find("window")->Get<Rect>();
    PlaceBeside(window, GetRect(), screen);
    if (_index >= 0)
        window.Get<ScrollView>()->ScrollTo(*rows.Children()[_index + 1]->Get<Rect>());
    _whileOpen.push_back(Screen::Resized.Subscribe([this] { Close(); }));
    list.Add<ListCloser>(*this);
    s_open = this;
    Opened.Raise();
}

// Row -1 is the hidden one that the list begins with.
void Dropdown::AddRow(Node& rows, int index)
{
    Node& row = _row ? _row->Copy(rows) : Layout::BuildText(kRow, rows, "a row of a dropdown");
    if (index < 0)
        return row.SetOn(false);
    if (Text* text = row.GetBelow<Text>())
        ShowOption(*text, _options[index]);
    if (Picture* icon = row.GetBelow<Picture>(); icon && !_options[index].icon.empty())
        icon->SetImage(_options[index].icon);
    Toggle* toggle = row.GetBelow<Toggle>();
    if (!toggle)
        throw std::runtime_error("The row of the dropdown \"" + GetNode().Name() + "\" holds no toggle");
    toggle->SetOnQuietly(index == _index);
    _whileOpen.push_back(toggle->Changed.Subscribe([this, index](bool) {
        Close();
        SetIndex(index);
    }));
}

void Dropdown::Close()
{
    const bool hadFocus = _list && Control::Focused() && Control::Focused()->GetNode().GetAbove<ListCloser>();
    if (Node* list = std::exchange(_list, nullptr))
        list->DestroyNow();
    _whileOpen.clear();
    if (hadFocus && IsUsable() && GetRect().IsSeen())
        TakeFocusByKey();
}

Node* Dropdown::OpenOptions() { return s_open && s_open->IsOpen() ? s_open->_list.Get() : nullptr; }

void Dropdown::HearKeys()
{
    for (const Key key : {Key::Enter, Key::Space, Key::Down, Key::Up})
        if (Input::WasPressed(key) && !IsOpen())
        {
            Input::Consume(key);
            Open();
            GoTo(std::max(_index, 0));
        }
}

void Dropdown::GoTo(int index)
{
    if (!IsOpen())
        return;
    Toggle& row = *Rows().at(index + 1);
    row.TakeFocusByKey();
    row.GetNode().GetAbove<ScrollView>()->ScrollTo(row.GetRect());
}

/// The next after the one that has the focus, round and round.
void Dropdown::GoToLetter(char letter)
{
    const std::vector<Toggle*> rows = Rows();
    const int count = static_cast<int>(_options.size());
    const auto focused = std::ranges::find(rows, Control::Focused());
    const int at = focused == rows.end() ? -1 : static_cast<int>(focused - rows.begin()) - 1;
    for (int step = 1; step <= count; ++step)
    {
        const int index = (at + step) % count;
        const Text* words = rows[index + 1]->GetNode().GetBelow<Text>();
        if (words && UpperCase(FirstCharacter(words->GetText())) == std::string(1, letter))
            return GoTo(index);
    }
}

void Dropdown::HearKeysOfOpenOne()
{
    if (!OpenOptions())
        return;
    if (Input::WasPressed(Key::Escape))
    {
        Input::Consume(Key::Escape);
        return s_open->Close();
    }
    for (const Key key : std::vector(Input::Presses().begin(), Input::Presses().end()))
        if (key >= Key::Digit0 && key <= Key::Z)
            s_open->GoToLetter(static_cast<char>(key));
}

std::vector<Toggle*> Dropdown::Rows() const { return _list ? _list->GetAllBelow<Toggle>() : std::vector<Toggle*>(); }

void Dropdown::Draw(Painter& painter) const
{
    const Bounds own = GetRect().LocalBounds();
    const glm::vec2 middle(own.high.x - kArrowSize, (own.low.y + own.high.y) / 2);
    painter.Picture({middle - kArrowSize / 2, middle + kArrowSize / 2}, "icons/down", _arrow.Get());
}

void Dropdown::PointerClicked(const PointerEvent& event)
{
    if (event.isRightButton || !IsUsable())
        return;
    AnyUsed.Raise(this);
    Open();
}

void Dropdown::Disabled()
{
    Control::Disabled();
    Close();
}
}
