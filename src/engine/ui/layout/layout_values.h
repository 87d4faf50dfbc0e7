#pragma once

#include "engine/ui/layout/description.h"
#include "engine/ui/painting/paint.h"
#include "engine/ui/painting/painter.h"
#include "engine/ui/rect.h"

namespace engine
{
struct Action;

/// What an element hands down to those below it.
struct Inherited
{
    ByState<Paint> color;
    float size = 14;
    bool bold = false;
    TextAlign align = TextAlign::Left;
    std::vector<std::string> marks = {}; // "unread" lets is-unread.bold hold

    bool HasMark(std::string_view mark) const;
    void Mark(std::string_view mark, bool holds);
    bool operator==(const Inherited&) const = default;
};

/// The attributes of an element of a layout: what its styles give, then its own, each as it holds for the screen and
/// the marks as they are now. Notes which have been asked for, so that a misspelt one can be refused.
class LayoutValues
{
public:
    explicit LayoutValues(const Description& element);
    /// `byCode` counts most, `firstStyle` least.
    LayoutValues(const Description& element, Inherited above, const Attributes& byCode, std::string_view firstStyle);

    bool Has(std::string_view name) const;
    /// In any state, or for other screens.
    bool Mentions(std::string_view name) const;
    bool Mentions(ControlState state) const;
    const std::string* Find(std::string_view name, ControlState state = ControlState::Normal);
    std::string Text(std::string_view name, std::string_view otherwise = {});
    float Real(std::string_view name, float otherwise);
    int Int(std::string_view name, int otherwise);
    bool Bool(std::string_view name, bool otherwise);
    Paint Color(std::string_view name, const Paint& otherwise, ControlState state = ControlState::Normal);
    /// "12" for all sides, "16 8" for the sides and for top and bottom, "left top right bottom".
    Insets Sides(std::string_view name);
    glm::vec2 Pair(std::string_view name, glm::vec2 otherwise);
    /// Which of the words stands there, 0 when none does.
    int Word(std::string_view name, std::initializer_list<std::string_view> words);
    /// With "pressed.tint" and the like beside "tint".
    ByState<Paint> ColorByState(std::string_view name, const ByState<Paint>& otherwise);
    /// Without a name when there is none.
    Action ActionOf(std::string_view name);

    /// Colour, type and marks: its own where it has them, else those from above.
    const Inherited& Look() const { return _look; }
    bool DependsOnScreen() const { return _dependsOnScreen; }
    /// It may have been another when the element was last shaped.
    bool Varies(std::string_view name) const;
    void RefuseUnread() const;
    const Description& Element() const { return _element; }

    /// Differs from one kind of screen to the next.
    static int ScreenForms();

private:
    struct Entry
    {
        std::string_view name;
        ControlState state;
        const std::string* value;      // none when it doesn't hold at present
        std::string_view written = {}; // its full name, when it stands on the element and not in a style
        bool varies = false, isRead = false;
    };
    struct Taking
    {
        int depth = 0;
        bool holds = true, varies = false;
    };
    void Take(const Attributes& from, Taking how);
    void TakeStyles(std::string_view names, Taking how);
    void TakeOne(const Attributes::Entry& attribute, Taking how);
    bool Holds(std::string_view condition);
    void ReadLook();
    std::size_t Numbers(std::string_view name, float (&numbers)[4]);
    [[noreturn]] void Refuse(std::string_view name, std::string_view wanted);

    const Description& _element;
    std::vector<Entry> _entries; // the last of a name counts
    Inherited _look;
    bool _dependsOnScreen = false, _isStyledByCode = false;
};

/// "hovered", "pressed", "on" and "disabled", as they stand before a colour: "pressed.fill".
struct StatePrefix
{
    std::string_view prefix;
    ControlState state;
};
inline constexpr StatePrefix kStatePrefixes[] = {
    {"hovered", ControlState::Hovered},
    {"pressed", ControlState::Pressed},
    {"on", ControlState::On},
    {"disabled", ControlState::Disabled},
};

/// The words of a text that has blanks between them.
std::vector<std::string_view> WordsOf(std::string_view text);
}
