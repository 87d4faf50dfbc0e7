/*
 * Puts the attributes of an element onto its rect, box and components. ShapeElement does this in
 * full for a new element. ReshapeElement does it again later, touching size, position and
 * scrolling only when an attribute that matters to them varies, and keeping words and images that
 * code has set. In both, ShapeRect runs before Hang, which reads the wished size to choose
 * anchors. ShapeScrolling is separate because it needs the children to be there.
 */
#include "engine/ui/layout/layout_shape.h"

#include "engine/scene/screen.h"
#include "engine/ui/box.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/grid.h"
#include "engine/ui/layout/styled.h"
#include "engine/ui/picture.h"
#include "engine/ui/stack.h"
#include "engine/ui/text.h"

#include <fmt/format.h>

namespace engine
{
namespace
{
// Where an element hangs in a parent that isn't a column or row. Between two equal anchors it is as large as what it
// holds, or as it asks.
struct Place
{
    std::string_view name;
    // Parts of the parent's size, counted from its bottom left corner, so y = 1 is the top.
    glm::vec2 low, high;
};
constexpr float kThumb = 48; // no control is smaller
constexpr glm::vec2 kMiddle{0.5f, 0.5f};
// A side stretches along its edge and a corner is a single point. "safe" has the anchors of "fill"
// and differs only in what Margins adds.
const Place kPlaces[] = {
    {"fill", {0, 0}, {1, 1}},        {"safe", {0, 0}, {1, 1}},         {"center", kMiddle, kMiddle},
    {"top", {0, 1}, {1, 1}},         {"bottom", {0, 0}, {1, 0}},       {"left", {0, 0}, {0, 1}},
    {"right", {1, 0}, {1, 1}},       {"top-left", {0, 1}, {0, 1}},     {"top-right", {1, 1}, {1, 1}},
    {"bottom-left", {0, 0}, {0, 0}}, {"bottom-right", {1, 0}, {1, 0}},
};

const Place& FindPlace(LayoutValues& values)
{
    const std::string name = values.Text("place", "fill");
    for (const Place& place : kPlaces)
        if (place.name == name)
            return place;
    values.Element().Refuse(fmt::format("place=\"{}\" should be fill, safe, center, a side or a corner", name));
}

Insets Margins(LayoutValues& values, const Place& place)
{
    Insets margins = values.Sides("margin");
    if (place.name == "safe")
    {
        // The safe margins come in the screen's units and are divided by its scale. With margin 8,
        // a safe margin of 60 and a scale of 3, the result is 8 + 20 = 28.
        const Screen::Margins safe = Screen::SafeMargins();
        margins.left += safe.left / Screen::Scale();
        margins.top += safe.top / Screen::Scale();
        margins.right += safe.right / Screen::Scale();
        margins.bottom += safe.bottom / Screen::Scale();
    }
    return margins;
}

void Hang(Rect& rect, LayoutValues& values)
{
    if (!rect.Parent())
        return; // its canvas covers the screen
    // ShapeScrolling has hung the content already, and a later reshape must not undo that. During
    // the first build the content isn't known yet, so it is hung here and then again by
    // ShapeScrolling.
    if (const auto* scroll = rect.Parent()->Get<ScrollView>(); scroll && scroll->Content() == &rect)
        return;
    Place place = FindPlace(values);
    const Insets margins = Margins(values, place);
    const Wish& wish = rect.GetWish();
    if (values.Has("at")) // a point of the parent, for markers on a pitch
        place.low = place.high = values.Pair("at", kMiddle);
    // A wished size can't go with stretching, so that direction shrinks to its middle. With
    // place="top" and width="200", x goes from 0..1 to 0.5 and y stays 1: 200 wide, centered at
    // the top.
    if (wish.width > 0 && place.low.x != place.high.x)
        place.low.x = place.high.x = 0.5f;
    if (wish.height > 0 && place.low.y != place.high.y)
        place.low.y = place.high.y = 0.5f;

    // Comparing floats exactly is fine here, as equal anchors come from the same constant or the
    // same assignment.
    const bool hugsWidth = place.low.x == place.high.x, hugsHeight = place.low.y == place.high.y;
    rect.SetHugs({.width = hugsWidth, .height = hugsHeight});
    rect.SetAnchors(place.low, place.high);
    // Where the element hugs, its pivot is at the anchor, so at the right edge (1) its own right
    // side touches the edge and it stays inside the parent. With "at" it is centered on the point.
    const auto pivot = [&](bool hugs, float at) { return hugs && !values.Has("at") ? at : 0.5f; };
    rect.SetPivot({pivot(hugsWidth, place.low.x), pivot(hugsHeight, place.low.y)});
    // Gives the offsets of the low and the high edge. With margins 10 and 20, a stretched
    // direction gets (10, -20), one that hugs at 0 gets (10, 10) and one at 1 gets (-20, -20).
    // Anywhere between, margins have no effect.
    const auto offsets = [](bool hugs, float at, float low, float high) {
        return !hugs ? glm::vec2(low, -high) : glm::vec2(at == 0 ? low : at == 1 ? -high : 0);
    };
    const glm::vec2 across = offsets(hugsWidth, place.low.x, margins.left, margins.right);
    const glm::vec2 up = offsets(hugsHeight, place.low.y, margins.bottom, margins.top);
    rect.SetOffsets({across.x, up.x}, {across.y, up.y});
}

void ShapeRect(Rect& rect, LayoutValues& values)
{
    // A control with min-width="30" still gets 48. Control has to be on the node already, which is
    // why BuildInto adds components before it shapes.
    const float least = rect.Get<Control>() ? kThumb : 0;
    // "grow" falls back to a comparison that becomes 1 for <space> and 0 for other elements, so a
    // space takes up room without being told.
    rect.SetWish({.width = values.Real("width", 0),
                  .height = values.Real("height", 0),
                  .minWidth = std::max(least, values.Real("min-width", 0)),
                  .minHeight = std::max(least, values.Real("min-height", 0)),
                  .maxWidth = values.Real("max-width", 0),
                  .grow = values.Real("grow", values.Element().kind == "space"),
                  .maxHeight = values.Real("max-height", 0),
                  .hugs = values.Bool("hug", false),
                  .gives = values.Bool("gives", false),
                  .priority = values.Int("priority", 0),
                  .span = values.Int("span", 1)});
    rect.SetLeftOut(!values.Bool("shown", true));
    rect.SetLetsPointerThrough(!values.Bool("touch", true));
    rect.SetFloats(values.Has("place") || values.Has("at"));
}

void ShapeStack(Stack& stack, LayoutValues& values)
{
    // "direction" wins over the kind of element, and it lets elements that are neither column nor
    // row have a Stack.
    const bool isRow =
        values.Has("direction") ? values.Word("direction", {"down", "across"}) == 1 : values.Element().kind == "row";
    const float spacing = values.Real("spacing", 0);
    // The words for gather, line-up and wrap are cast to their enums by position, so the lists and
    // the enums must stay in the same order. Without line-spacing, lines are as far apart as
    // items: spacing="12" gives 12 for both.
    stack.SetRules({.direction = isRow ? Stack::Direction::Across : Stack::Direction::Down,
                    .insets = values.Sides("padding"),
                    .spacing = spacing,
                    .lineSpacing = values.Real("line-spacing", spacing),
                    .gather = static_cast<Stack::Gather>(values.Word("gather", {"start", "middle", "end", "apart"})),
                    .lineUp = static_cast<Stack::LineUp>(values.Word("line-up", {"fill", "start", "middle", "end"})),
                    .wrap = static_cast<Stack::Wrap>(values.Word("wrap", {"no", "yes", "tight"})),
                    .fair = values.Bool("fair", false),
                    .reversed = values.Bool("reverse", false),
                    .divider = values.Color("divider", {}),
                    .dividerInset = values.Real("divider-inset", 0)});
    values.Find("direction");
}

void ShapeGrid(Grid& grid, LayoutValues& values)
{
    grid.SetRules({.insets = values.Sides("padding"),
                   .spacing = values.Real("spacing", 0),
                   .columns = values.Int("columns", 0),
                   .leastWidth = values.Real("least-width", 0),
                   .cellHeight = values.Real("cell-height", 0),
                   .packs = values.Bool("pack", false),
                   .fits = values.Bool("fit", false)});
}

// Size, weight and alignment come from the inherited look, while the number of lines is the
// element's own.
TextStyle ReadTextStyle(LayoutValues& values)
{
    const Inherited& look = values.Look();
    return {.size = look.size, .bold = look.bold, .align = look.align, .mostLines = values.Int("lines", 0)};
}

// Words and images that code has put there stay, unless the layout has others for other occasions.
void ShapeText(Text& text, LayoutValues& values, bool isNew)
{
    text.SetStyle(ReadTextStyle(values));
    text.SetPaint(values.Look().color);
    text.SetOptional(values.Bool("optional", false));
    // When both are to be put in, the term wins over the plain text.
    const std::string *term = values.Find("term"), *words = values.Find("text");
    if (term && (isNew || values.Varies("term")))
        text.SetTerm(*term);
    else if (words && (isNew || values.Varies("text")))
        text.SetText(*words);
}

void ShapePicture(Picture& picture, LayoutValues& values, bool isNew)
{
    // With tint="ink" the color to fall back on is the inherited text color, otherwise white.
    const std::string* tint = values.Find("tint");
    picture.SetTint(
        values.ColorByState("tint", tint && *tint == "ink" ? values.Look().color : Paint(Color{1, 1, 1, 1})));
    picture.SetRatio(values.Real("ratio", picture.UsualRatio()));
    picture.SetCovers(values.Bool("cover", false));
    picture.SetRadius(values.Real("radius", 0));
    picture.SetOptional(values.Bool("optional", false));
    if (isNew || values.Varies("image"))
        picture.SetImage(values.Text("image"));
}

void ShapeSlider(Slider& slider, LayoutValues& values)
{
    slider.SetFillColor(values.Color("bar", Color{1, 1, 1, 1}));
    slider.SetTrackColor(values.Color("track", Color{0.5f, 0.5f, 0.5f, 1}));
    slider.SetKnobColor(values.Color("knob", Color{1, 1, 1, 1}));
}

void ShapeInput(InputField& input, LayoutValues& values)
{
    input.SetStyle(ReadTextStyle(values));
    input.SetPaint(values.Look().color);
    input.SetHintPaint(values.Color("hint-color", Color{0.5f, 0.5f, 0.5f, 1}));
    input.SetCaretPaint(values.Color("caret", Color{1, 1, 1, 1}));
}

Box::Look ReadBoxLook(LayoutValues& values, ControlState state, const Box::Look& otherwise)
{
    Box::Look look;
    look.fill = values.Color("fill", otherwise.fill, state);
    // A state with a fill of its own falls back on that fill here, not on the normal fill-below.
    // So if only the fill turns blue when pressed, the box is plain blue and doesn't run into the
    // normal lower color.
    look.fillBelow = values.Color("fill-below", values.Find("fill", state) ? look.fill : otherwise.fillBelow, state);
    look.border = values.Color("border", otherwise.border, state);
    look.borderWidth = otherwise.borderWidth;
    look.veil = values.Color("veil", otherwise.veil, state);
    return look;
}

// Only the first match in the chain is shaped, so a node is expected to have one of these at most.
// Stack and Control are asked for separately, because they can be there beside another, as when a
// picture has a direction or an on-click.
void ShapeComponents(Node& node, LayoutValues& values, bool isNew)
{
    if (auto* text = node.Get<Text>())
        ShapeText(*text, values, isNew);
    else if (auto* picture = node.Get<Picture>())
        ShapePicture(*picture, values, isNew);
    else if (auto* grid = node.Get<Grid>())
        ShapeGrid(*grid, values);
    else if (auto* slider = node.Get<Slider>())
        ShapeSlider(*slider, values);
    else if (auto* dropdown = node.Get<Dropdown>())
        dropdown->SetArrowColor(values.Color("arrow", Color{1, 1, 1, 1}));
    else if (auto* input = node.Get<InputField>())
        ShapeInput(*input, values);
    else if (auto* scroll = node.Get<ScrollView>())
    {
        scroll->SetBar(values.Color("bar", {}));
        scroll->SetRigid(values.Bool("rigid", false));
        scroll->SetFade(values.Color("fade", {}));
    }
    if (auto* stack = node.Get<Stack>())
        ShapeStack(*stack, values);
    if (auto* control = node.Get<Control>())
    {
        control->SetStandsOut(values.Bool("stands-out", false));
        control->SetDeliberate(values.Bool("deliberate", false));
    }
    // Goes by index and asks for the size each time, so the loop still holds if Shape adds a
    // component to the node.
    for (std::size_t i = 0; i < node.Components().size(); ++i)
        if (auto* shaped = dynamic_cast<Shaped*>(node.Components()[i].get()))
            shaped->Shape(values);
}
}

// The first element inside is what is scrolled. It hangs from the edge at which reading begins.
void ShapeScrolling(Node& node, LayoutValues& values)
{
    ScrollView& scroll = *node.Get<ScrollView>();
    // The position in the list: 0 is down, 1 across, 2 both. Across is therefore scrolled unless
    // it is 0, and down unless it is 1.
    const int way = values.Word("scrolls", {"down", "across", "both"});
    scroll.SetScrolls(way != 0, way != 1);
    const std::vector<Rect*>& parts = node.Get<Rect>()->Children();
    if (parts.empty())
        return;
    Rect& content = *parts.front();
    // Down gives (0,1) to (1,1), the full width hung from the top. Across gives (0,0) to (0,1),
    // the full height hung from the left. Both gives the top left corner alone. The content hugs
    // in the directions that scroll, so it can be larger than the view.
    content.SetAnchors({0, way == 1 ? 0 : 1}, {way == 0 ? 1 : 0, 1});
    content.SetPivot({0, 1});
    content.SetOffsets({0, 0}, {0, 0});
    content.SetHugs({.width = way != 0, .height = way != 1});
    scroll.SetContent(&content);
}

void ShapeBox(Node& node, LayoutValues& values)
{
    // Only these four call for a box. A radius, bleed or shadow alone makes none and isn't read
    // here.
    constexpr std::string_view kNeedBox[] = {"fill", "border", "veil", "clip"};
    Box* box = node.Get<Box>();
    if (!box && std::ranges::none_of(kNeedBox, [&](std::string_view name) { return values.Mentions(name); }))
        return;
    if (!box)
        box = &node.Add<Box>();
    const Box::Look normal =
        ReadBoxLook(values, ControlState::Normal,
                    {.fill = {}, .fillBelow = {}, .border = {}, .borderWidth = values.Real("border-width", 1)});
    // Each state starts out with the normal look. Those that the layout mentions get their own, in
    // which whatever is left out is again as in the normal one.
    ByState<Box::Look> looks(normal);
    for (const StatePrefix& each : kStatePrefixes)
        if (values.Mentions(each.state))
            looks.Set(each.state, ReadBoxLook(values, each.state, normal));
    box->SetLook(looks);
    box->SetRadius(values.Real("radius", 0));
    box->SetBleed(values.Sides("bleed"));
    box->SetClips(values.Bool("clip", false));
    box->SetShadow(values.Color("shadow", {}), values.Real("shadow-blur", 16), values.Real("shadow-drop", 4));
}

void ShapeElement(Node& node, LayoutValues& values)
{
    ShapeRect(*node.Get<Rect>(), values);
    ShapeComponents(node, values, true);
    Hang(*node.Get<Rect>(), values);
}

// Works on an element that is in use. When nothing about its place or size varies, Hang isn't
// called and the anchors and offsets stay as they are, even if code has moved them. Box and
// components are shaped each time, with isNew false so that texts and images are replaced only if
// they vary.
void ReshapeElement(Node& node, LayoutValues& values)
{
    constexpr std::string_view kHang[] = {"place", "at", "margin", "width", "height"};
    constexpr std::string_view kWishes[] = {"min-width", "min-height", "max-width", "max-height", "grow", "hug",
                                            "gives",     "priority",   "span",      "shown",      "touch"};
    const auto varies = [&](std::string_view name) { return values.Varies(name); };
    // Width and height are here too, because Hang chooses other anchors for a wished size;
    // ShapeRect must then have stored the new wish first.
    const bool hangs = std::ranges::any_of(kHang, varies);
    if (hangs || std::ranges::any_of(kWishes, varies))
        ShapeRect(*node.Get<Rect>(), values);
    ShapeBox(node, values);
    ShapeComponents(node, values, false);
    if (values.Varies("scrolls") && node.Get<ScrollView>())
        ShapeScrolling(node, values);
    if (hangs)
        Hang(*node.Get<Rect>(), values);
}
}
