#include "engine/ui/layout/layout_values.h"

#include "engine/scene/screen.h"
#include "engine/text/text_util.h"
#include "engine/ui/layout/theme.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>
#include <sstream>

namespace engine
{
namespace
{
constexpr float kWideFrom = 600; // units
constexpr float kLowBelow = 480;
constexpr int kMostStylesInARow = 8;

struct ScreenForm
{
    std::string_view prefix;
    bool (*holds)(float width, float height);
};
constexpr ScreenForm kScreenForms[] = {
    {"narrow.", [](float width, float) { return width < kWideFrom; }},
    {"wide.", [](float width, float) { return width >= kWideFrom; }},
    {"low.", [](float, float height) { return height < kLowBelow; }},
};

const ScreenForm* FormOf(std::string_view name)
{
    const auto found = std::find_if(std::begin(kScreenForms), std::end(kScreenForms),
                                    [&](const ScreenForm& form) { return name.starts_with(form.prefix); });
    return found == std::end(kScreenForms) ? nullptr : found;
}

bool Holds(const ScreenForm& form)
{
    const auto units = [](int pixels) { return static_cast<float>(pixels) / Screen::Scale(); };
    return form.holds(units(Screen::Width()), units(Screen::Height()));
}
}

LayoutValues::LayoutValues(const Description& element) : _element(element)
{
    if (const Description* usual = Theme::Style(element.kind))
        Take(*usual, 0);
    Take(element, 0);
}

// Styles first, then what is written here, and what is written for a screen like this one last.
void LayoutValues::Take(const Description& from, int depth)
{
    if (const std::string* styles = from.values.Find("style"))
    {
        std::istringstream names(*styles);
        for (std::string name; names >> name;)
        {
            const Description* style = Theme::Style(name);
            if (!style)
                from.Refuse(fmt::format("the theme has no style \"{}\"", name));
            if (depth >= kMostStylesInARow)
                from.Refuse(fmt::format("the style \"{}\" rests on itself", name));
            Take(*style, depth + 1);
        }
    }
    for (const auto& [name, value] : from.values)
        if (!FormOf(name) && name != "style")
            _values[name] = value;
    for (const auto& [name, value] : from.values)
        if (const ScreenForm* form = FormOf(name))
        {
            const std::string plain = name.substr(form->prefix.size());
            _varying.insert(plain);
            if (Holds(*form))
                _values[plain] = value;
        }
    if (const std::string* place = from.values.Find("place"); place && *place == "safe")
        _varying.insert("place");
}

const std::string* LayoutValues::Find(std::string_view name)
{
    const std::string* value = _values.Find(std::string(name));
    if (value)
        _read.emplace(name);
    return value;
}

void LayoutValues::Refuse(std::string_view name, std::string_view wanted) const
{
    _element.Refuse(fmt::format("{}=\"{}\" should be {}", name, *_values.Find(std::string(name)), wanted));
}

std::string LayoutValues::Text(std::string_view name, std::string_view otherwise)
{
    const std::string* value = Find(name);
    return value ? *value : std::string(otherwise);
}

std::vector<float> LayoutValues::Numbers(std::string_view name)
{
    std::vector<float> numbers;
    const std::string* value = Find(name);
    if (!value)
        return numbers;
    const char* at = value->data();
    const char* const end = at + value->size();
    for (;;)
    {
        while (at != end && *at == ' ')
            ++at;
        if (at == end)
            break;
        float number = 0;
        const auto [stopped, error] = std::from_chars(at, end, number);
        if (error != std::errc() || (stopped != end && *stopped != ' '))
            Refuse(name, "a number, or several with blanks between them");
        numbers.push_back(number);
        at = stopped;
    }
    if (numbers.empty())
        Refuse(name, "a number");
    return numbers;
}

float LayoutValues::Real(std::string_view name, float otherwise)
{
    const std::vector<float> numbers = Numbers(name);
    if (numbers.size() > 1)
        Refuse(name, "one number");
    return numbers.empty() ? otherwise : numbers[0];
}

int LayoutValues::Int(std::string_view name, int otherwise)
{
    const std::string* value = Find(name);
    if (!value)
        return otherwise;
    if (const auto number = ParseWhole(*value))
        return *number;
    Refuse(name, "a whole number");
}

bool LayoutValues::Bool(std::string_view name, bool otherwise)
{
    const std::string* value = Find(name);
    if (!value)
        return otherwise;
    if (*value != "yes" && *value != "no")
        Refuse(name, "yes or no");
    return *value == "yes";
}

Paint LayoutValues::Color(std::string_view name, const Paint& otherwise)
{
    const std::string* value = Find(name);
    if (!value)
        return otherwise;
    try
    {
        return Paint::Parse(*value);
    }
    catch (const std::exception& error)
    {
        _element.Refuse(error.what());
    }
}

Insets LayoutValues::Sides(std::string_view name)
{
    const std::vector<float> sides = Numbers(name);
    switch (sides.size())
    {
    case 0:
        return {};
    case 1:
        return {sides[0], sides[0], sides[0], sides[0]};
    case 2:
        return {sides[0], sides[1], sides[0], sides[1]};
    case 4:
        return {sides[0], sides[1], sides[2], sides[3]};
    default:
        Refuse(name, "one, two or four numbers");
    }
}

glm::vec2 LayoutValues::Pair(std::string_view name, glm::vec2 otherwise)
{
    const std::vector<float> pair = Numbers(name);
    if (pair.empty())
        return otherwise;
    if (pair.size() != 2)
        Refuse(name, "two numbers");
    return {pair[0], pair[1]};
}

int LayoutValues::Word(std::string_view name, std::initializer_list<std::string_view> words)
{
    const std::string* value = Find(name);
    if (!value)
        return 0;
    const auto found = std::find(words.begin(), words.end(), *value);
    if (found == words.end())
        Refuse(name, fmt::format("one of: {}", fmt::join(words, ", ")));
    return static_cast<int>(found - words.begin());
}

ByState<Paint> LayoutValues::ColorByState(std::string_view name, const Paint& otherwise)
{
    ByState<Paint> colors(Color(name, otherwise));
    for (const auto& [prefix, state] : kStatePrefixes)
        if (const std::string full = std::string(prefix) + std::string(name); Has(full))
            colors.Set(state, Color(full, otherwise));
    return colors;
}

// Styles may hold what only some kinds of element use; what stands on the element itself is meant for it.
void LayoutValues::RefuseUnread() const
{
    for (const auto& [name, value] : _element.values)
    {
        const ScreenForm* form = FormOf(name);
        const std::string plain = form ? name.substr(form->prefix.size()) : name;
        if (plain != "style" && !_read.contains(plain) && !_varying.contains(plain))
            _element.Refuse(fmt::format("<{}> knows no {}=\"{}\"", _element.kind, name, value));
    }
}
}
