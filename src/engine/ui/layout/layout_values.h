#pragma once

#include "engine/ui/layout/description.h"
#include "engine/ui/paint.h"
#include "engine/ui/painter.h"
#include "engine/ui/stack.h"

#include <optional>
#include <set>

namespace engine
{
/// The attributes of an element of a layout: what its styles give, then its own, each as it holds for the screen as it
/// is now. Notes which have been asked for, so that a misspelt one can be refused.
class LayoutValues
{
public:
    explicit LayoutValues(const Description& element);

    bool Has(std::string_view name) const { return _values.Contains(std::string(name)); }
    const std::string* Find(std::string_view name);
    std::string Text(std::string_view name, std::string_view otherwise = {});
    float Real(std::string_view name, float otherwise);
    int Int(std::string_view name, int otherwise);
    bool Bool(std::string_view name, bool otherwise);
    Paint Color(std::string_view name, const Paint& otherwise);
    /// "12" for all sides, "16 8" for the sides and for top and bottom, "left top right bottom".
    Insets Sides(std::string_view name);
    glm::vec2 Pair(std::string_view name, glm::vec2 otherwise);
    /// Which of the words stands there, 0 when none does.
    int Word(std::string_view name, std::initializer_list<std::string_view> words);
    /// With "pressed.fill" and the like beside "fill".
    ByState<Paint> ColorByState(std::string_view name, const Paint& otherwise);

    /// Some of them, or this one, are others on other screens.
    bool DependsOnScreen() const { return !_varying.empty(); }
    bool DependsOnScreen(std::string_view name) const { return _varying.contains(name); }
    void RefuseUnread() const;
    const Description& Element() const { return _element; }

private:
    void Take(const Description& from, int depth);
    std::vector<float> Numbers(std::string_view name);
    [[noreturn]] void Refuse(std::string_view name, std::string_view wanted) const;

    const Description& _element;
    OrderedMap<std::string, std::string> _values;
    std::set<std::string, std::less<>> _read;
    std::set<std::string, std::less<>> _varying;
};

/// "hovered", "pressed", "on" and "disabled", as they stand before an attribute: "pressed.fill".
struct StatePrefix
{
    std::string_view prefix;
    ControlState state;
};
inline constexpr StatePrefix kStatePrefixes[] = {
    {"hovered.", ControlState::Hovered},
    {"pressed.", ControlState::Pressed},
    {"on.", ControlState::On},
    {"disabled.", ControlState::Disabled},
};
}
