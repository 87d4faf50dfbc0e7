/*
 * Gathers one element's attributes from styles, its description and what code has set into a
 * single list, where a later entry beats an earlier one. Dotted conditions are judged on the way
 * in, against the screen and the marks in _look; an attribute that doesn't hold stays listed
 * without a value. The typed readers go through Find, which notes what was asked for, so
 * RefuseUnread belongs after the last of them. Entries point into the descriptions, the theme's
 * styles and the code's attributes, so the object must be used up before any of these change.
 */
#include "engine/ui/layout/layout_values.h"

#include "engine/scene/screen.h"
#include "engine/text/text_util.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/layout/theme.h"

#include <algorithm>
#include <charconv>
#include <fmt/ranges.h>

namespace engine
{
namespace
{
constexpr float kWideFrom = 740, kLowBelow = 480;       // units
constexpr float kLargeWidth = 1024, kLargeHeight = 590; // the navigation has all its places from this height on
// Styles may name further styles, and one that leads back to itself would never end. Eight levels
// are taken, the ninth is refused.
constexpr int kMostStylesInARow = 8;

struct ScreenForm
{
    std::string_view name;
    bool (*holds)(float width, float height);
};
// Narrow and wide exclude each other, as do large and small; low is judged by itself. 800 by 600
// units is wide and small.
constexpr ScreenForm kScreenForms[] = {
    {"narrow", [](float width, float) { return width < kWideFrom; }},
    {"wide", [](float width, float) { return width >= kWideFrom; }},
    {"low", [](float, float height) { return height < kLowBelow; }},
    {"large", [](float width, float height) { return width >= kLargeWidth && height >= kLargeHeight; }},
    {"small", [](float width, float height) { return width < kLargeWidth || height < kLargeHeight; }},
};

bool HoldsNow(const ScreenForm& form)
{
    // At a scale of 2, 1480 pixels are 740 units, just enough for "wide".
    const auto units = [](int pixels) { return static_cast<float>(pixels) / Screen::Scale(); };
    return form.holds(units(Screen::Width()), units(Screen::Height()));
}

// These follow a control's state as it is drawn; anything else shapes the element anew.
bool IsColor(std::string_view name)
{
    // For these names "pressed.NAME" is kept as an entry for that state. For any other name the
    // prefix is judged as a condition, where "on" and "disabled" pass as marks and "hovered" and
    // "pressed" are refused.
    constexpr std::string_view kColors[] = {"fill", "fill-below", "border", "veil", "color", "tint"};
    return std::ranges::find(kColors, name) != std::end(kColors);
}

Inherited FromNowhere() { return {.color = Paint::Parse("text")}; }
}

// The words are views into the text, which must outlive them. Leading and repeated blanks give no
// empty words.
std::vector<std::string_view> WordsOf(std::string_view text)
{
    std::vector<std::string_view> words;
    for (std::size_t from = 0; (from = text.find_first_not_of(' ', from)) != text.npos; from += words.back().size())
        words.push_back(text.substr(from, text.find(' ', from) - from));
    return words;
}

bool Inherited::HasMark(std::string_view mark) const { return std::ranges::find(marks, mark) != marks.end(); }

void Inherited::Mark(std::string_view mark, bool holds)
{
    if (!holds)
        std::erase(marks, mark);
    else if (!HasMark(mark))
        marks.emplace_back(mark);
}

// One bit for each row of the table, the first row highest. 800 by 600 units gives 01001, which is
// 9; two sizes with the same number satisfy the same conditions.
int LayoutValues::ScreenForms()
{
    int forms = 0;
    for (const ScreenForm& form : kScreenForms)
        forms = forms * 2 + HoldsNow(form);
    return forms;
}

LayoutValues::LayoutValues(const Description& element) : LayoutValues(element, FromNowhere(), {}, {}) {}

// The marks must be complete in `above`, since every Take below judges conditions by them. The
// order of the calls is the order of precedence, weakest first.
LayoutValues::LayoutValues(const Description& element, Inherited above, const Attributes& byCode,
                           std::string_view firstStyle)
    : _element(element), _look(std::move(above)), _isStyledByCode(byCode.Contains("style"))
{
    _entries.reserve(32);
    TakeStyles(firstStyle, {});
    if (const Description* usual = Theme::Style(element.kind))
        Take(usual->values, {.depth = 1});
    for (const Attributes& layer : element.beneath)
        Take(layer, {});
    Take(element.values, {});
    // Depth 1 keeps these out of RefuseUnread, as if they came from a style. They count as varying
    // because code can change them at any time.
    Take(byCode, {.depth = 1, .varies = true});
    ReadLook();
}

// Styles first, then what is written here, and what is written for certain occasions last.
void LayoutValues::Take(const Attributes& from, Taking how)
{
    for (const auto& attribute : from)
        if (attribute.first == "style" || attribute.first.ends_with(".style"))
            TakeOne(attribute, how);
    // Conditional attributes go in last, so they win wherever they were written: with
    // wide.width="400" before width="300", a wide screen gets 400 and a narrow one 300.
    for (const bool conditional : {false, true})
        for (const auto& attribute : from)
            if (const std::string& name = attribute.first;
                (name.find('.') != name.npos) == conditional && name != "style" && !name.ends_with(".style"))
                TakeOne(attribute, how);
}

void LayoutValues::TakeStyles(std::string_view names, Taking how)
{
    ++how.depth;
    for (const std::string_view name : WordsOf(names))
    {
        const Description* style = Theme::Style(name);
        if (!style)
            _element.Refuse(fmt::format("the theme has no style \"{}\"", name));
        if (how.depth > kMostStylesInARow)
            _element.Refuse(fmt::format("the style \"{}\" rests on itself", name));
        Take(style->values, how);
    }
}

// Strips the conditions from the left: "wide.pressed.fill" becomes the name "fill" for the pressed
// state, with a value only while the screen is wide.
void LayoutValues::TakeOne(const Attributes::Entry& attribute, Taking how)
{
    std::string_view name = attribute.first;
    ControlState state = ControlState::Normal;
    for (std::size_t dot; (dot = name.find('.')) != name.npos;)
    {
        const std::string_view condition = name.substr(0, dot);
        name.remove_prefix(dot + 1);
        // A state counts only directly before the colour. In "pressed.wide.fill" the rest is still
        // "wide.fill", so "pressed" is judged as a condition and refused.
        const auto ofColor = std::ranges::find(kStatePrefixes, condition, &StatePrefix::prefix);
        if (ofColor != std::end(kStatePrefixes) && IsColor(name))
            state = ofColor->state;
        else
            how.holds &= Holds(condition), how.varies = true;
    }
    if (name == "style")
        return TakeStyles(attribute.second, how);
    // Becomes an entry named "shown", which is "yes" as soon as one of the words holds. The two
    // strings are static because entries keep pointers.
    if (name == "only")
    {
        static const std::string kShown[] = {"no", "yes"};
        const bool shown =
            std::ranges::count_if(WordsOf(attribute.second), [&](std::string_view each) { return Holds(each); });
        return _entries.push_back(
            {.name = "shown", .state = state, .value = how.holds ? &kShown[shown] : nullptr, .varies = true});
    }
    if (name == "place" && attribute.second == "safe")
        how.varies = _dependsOnScreen = true;
    // An empty value counts as none, so an earlier entry shows through again. That is how code
    // takes an attribute back.
    const bool holds = how.holds && !attribute.second.empty();
    _entries.push_back({name, state, holds ? &attribute.second : nullptr,
                        how.depth == 0 ? attribute.first : std::string_view(), how.varies, name == "is"});
}

bool LayoutValues::Holds(std::string_view condition)
{
    if (const auto form = std::ranges::find(kScreenForms, condition, &ScreenForm::name); form != std::end(kScreenForms))
    {
        // Noted even when the condition fails, as another size may make it hold.
        _dependsOnScreen = true;
        return HoldsNow(*form);
    }
    if (condition.starts_with("is-"))
        condition.remove_prefix(3);
    else if (condition != "on" && condition != "disabled")
        _element.Refuse(fmt::format(
            "\"{}.\" is no kind of screen, no is-MARK, and no state that this attribute can follow", condition));
    return _look.HasMark(condition);
}

void LayoutValues::ReadLook()
{
    // Colour comes first: its own value is parsed against the colour from above, while colours
    // read later are parsed against the result.
    _look.color = ColorByState("color", _look.color);
    _look.size = Real("size", _look.size);
    _look.bold = Bool("bold", _look.bold);
    // Word gives 0 for a missing attribute, which would overwrite the alignment from above. The
    // words must stand in the order of the TextAlign values.
    if (Find("align"))
        _look.align = static_cast<TextAlign>(Word("align", {"left", "center", "right"}));
}

bool LayoutValues::Has(std::string_view name) const
{
    return std::ranges::any_of(_entries, [&](const Entry& entry) {
        return entry.value && entry.name == name && entry.state == ControlState::Normal;
    });
}

bool LayoutValues::Mentions(std::string_view name) const
{
    return std::ranges::find(_entries, name, &Entry::name) != _entries.end();
}

bool LayoutValues::Mentions(ControlState state) const
{
    return std::ranges::find(_entries, state, &Entry::state) != _entries.end();
}

bool LayoutValues::Varies(std::string_view name) const
{
    // Once code has set a style, even an empty one, a former style may have given nearly anything,
    // so nearly everything counts as varying. Content, place and size do so only when an entry
    // says so.
    const bool isContent = name == "term" || name == "text" || name == "image";
    return (_isStyledByCode && !isContent && name != "place" && name != "at" && name != "margin" && name != "width" &&
            name != "height") ||
           std::ranges::any_of(_entries, [&](const Entry& entry) { return entry.varies && entry.name == name; });
}

// The last entry with a value wins; one that doesn't hold at present hides nothing. Overridden
// entries are marked as read too, or they would be refused as unknown.
const std::string* LayoutValues::Find(std::string_view name, ControlState state)
{
    const std::string* value = nullptr;
    for (Entry& entry : _entries)
        if (entry.name.size() == name.size() && entry.state == state && entry.name == name)
        {
            entry.isRead = true;
            value = entry.value ? entry.value : value;
        }
    return value;
}

// The attribute must have a value in the normal state, as it is quoted in the message.
void LayoutValues::Refuse(std::string_view name, std::string_view wanted)
{
    _element.Refuse(fmt::format("{}=\"{}\" should be {}", name, *Find(name), wanted));
}

std::string LayoutValues::Text(std::string_view name, std::string_view otherwise)
{
    const std::string* value = Find(name);
    return value ? *value : std::string(otherwise);
}

// How many there are; only the first four are kept.
std::size_t LayoutValues::Numbers(std::string_view name, float (&numbers)[4])
{
    const std::string* value = Find(name);
    if (!value)
        return 0;
    std::size_t count = 0;
    // The step skips the blank after a number but never passes the end. From the fifth number on,
    // all go into the last slot while the count rises, so callers can refuse them.
    for (const char *at = value->data(), *end = at + value->size(); at != end; at += at != end)
    {
        if (*at == ' ')
            continue;
        const auto [stopped, error] = std::from_chars(at, end, numbers[std::min<std::size_t>(count++, 3)]);
        if (error != std::errc() || (stopped != end && *stopped != ' '))
            Refuse(name, "a number, or several with blanks between them");
        at = stopped;
    }
    return count;
}

float LayoutValues::Real(std::string_view name, float otherwise)
{
    // The default sits in the slot beforehand and stays there when no number is found.
    float numbers[4] = {otherwise};
    if (Numbers(name, numbers) > 1)
        Refuse(name, "one number");
    return numbers[0];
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

Paint LayoutValues::Color(std::string_view name, const Paint& otherwise, ControlState state)
{
    const std::string* value = Find(name, state);
    if (!value)
        return otherwise;
    try
    {
        return Paint::Parse(*value, _look.color.Get());
    }
    catch (const std::exception& error)
    {
        _element.Refuse(error.what());
    }
}

Insets LayoutValues::Sides(std::string_view name)
{
    float sides[4] = {};
    // Without the attribute all sides are 0. "16 8" gives 16 left and right, 8 top and bottom;
    // three numbers are refused.
    switch (Numbers(name, sides))
    {
    case 0:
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
    float pair[4] = {otherwise.x, otherwise.y};
    if (const std::size_t count = Numbers(name, pair); count != 0 && count != 2)
        Refuse(name, "two numbers");
    return {pair[0], pair[1]};
}

// A missing attribute gives the same answer as the first word, so the first word must be the
// default.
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

ByState<Paint> LayoutValues::ColorByState(std::string_view name, const ByState<Paint>& otherwise)
{
    // "ink" takes `otherwise` whole, with its colours for the other states; parsing it would yield
    // a single paint. Prefixed entries such as "pressed.tint" then replace single states.
    const std::string* own = Find(name);
    ByState<Paint> colors = own && *own != "ink" ? Color(name, {}) : otherwise;
    if (Mentions(name))
        for (const StatePrefix& each : kStatePrefixes)
            if (Find(name, each.state))
                colors.Set(each.state, Color(name, {}, each.state));
    return colors;
}

Action LayoutValues::ActionOf(std::string_view name)
{
    try
    {
        return Action::Parse(Text(name));
    }
    catch (const std::exception& error)
    {
        _element.Refuse(error.what());
    }
}

// Styles may hold what only some kinds of element use; what stands on the element itself is meant for it.
void LayoutValues::RefuseUnread() const
{
    // Conditional attributes are checked even while they don't hold, so a misspelt one shows up on
    // every screen; having no value, it is quoted as "...".
    for (const Entry& entry : _entries)
        if (!entry.written.empty() && !entry.isRead && (entry.value || entry.varies))
            _element.Refuse(fmt::format("<{}> knows no {}=\"{}\"", _element.kind, entry.written,
                                        entry.value ? *entry.value : "..."));
}
}
