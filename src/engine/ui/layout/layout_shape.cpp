#include "engine/ui/layout/layout_shape.h"

#include "engine/scene/screen.h"
#include "engine/ui/box.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/picture.h"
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
    glm::vec2 low, high;
};
constexpr glm::vec2 kMiddle{0.5f, 0.5f};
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
    Place place = FindPlace(values);
    const Insets margins = Margins(values, place);
    const Wish& wish = rect.GetWish();
    if (values.Has("at")) // a point of the parent, for markers on a pitch
        place.low = place.high = values.Pair("at", kMiddle);
    if (wish.width > 0 && place.low.x != place.high.x)
        place.low.x = place.high.x = 0.5f;
    if (wish.height > 0 && place.low.y != place.high.y)
        place.low.y = place.high.y = 0.5f;

    const bool hugsWidth = place.low.x == place.high.x, hugsHeight = place.low.y == place.high.y;
    rect.SetHugs(hugsWidth, hugsHeight);
    rect.SetAnchors(place.low, place.high);
    const auto pivot = [&](bool hugs, float at) { return hugs && !values.Has("at") ? at : 0.5f; };
    rect.SetPivot({pivot(hugsWidth, place.low.x), pivot(hugsHeight, place.low.y)});
    const auto offsets = [](bool hugs, float at, float low, float high) {
        return !hugs ? glm::vec2(low, -high) : glm::vec2(at == 0 ? low : at == 1 ? -high : 0);
    };
    const glm::vec2 across = offsets(hugsWidth, place.low.x, margins.left, margins.right);
    const glm::vec2 up = offsets(hugsHeight, place.low.y, margins.bottom, margins.top);
    rect.SetOffsets({across.x, up.x}, {across.y, up.y});
}

void ShapeRect(Rect& rect, LayoutValues& values)
{
    rect.SetWish({.width = values.Real("width", 0),
                  .height = values.Real("height", 0),
                  .minWidth = values.Real("min-width", 0),
                  .minHeight = values.Real("min-height", 0),
                  .maxWidth = values.Real("max-width", 0),
                  .grow = values.Real("grow", values.Element().kind == "space")});
    rect.SetLeftOut(!values.Bool("shown", true));
    rect.SetLetsPointerThrough(!values.Bool("touch", true));
    rect.SetFloats(values.Has("place") || values.Has("at"));
}

void ShapeStack(Stack& stack, LayoutValues& values)
{
    const bool isRow = values.Element().kind == "row";
    const int direction = values.Word("direction", {isRow ? "across" : "down", "down", "across"});
    stack.SetDirection(direction == 2 || (direction == 0 && isRow) ? Stack::Direction::Across : Stack::Direction::Down);
    stack.SetInsets(values.Sides("padding"));
    stack.SetSpacing(values.Real("spacing", 0));
    stack.SetGather(static_cast<Stack::Gather>(values.Word("gather", {"start", "middle", "end", "apart"})));
}

TextStyle ReadTextStyle(LayoutValues& values)
{
    return {.size = values.Real("size", 14),
            .bold = values.Bool("bold", false),
            .align = static_cast<TextAlign>(values.Word("align", {"left", "center", "right"})),
            .mostLines = values.Int("lines", 0)};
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
    input.SetPaint(values.ColorByState("color", Color{1, 1, 1, 1}));
    input.SetHintPaint(values.Color("hint-color", Color{0.5f, 0.5f, 0.5f, 1}));
    input.SetCaretPaint(values.Color("caret", Color{1, 1, 1, 1}));
}

Box::Look ReadBoxLook(LayoutValues& values, const std::string& prefix, const Box::Look& otherwise)
{
    Box::Look look;
    look.fill = values.Color(prefix + "fill", otherwise.fill);
    look.fillBelow = values.Color(prefix + "fill-below", values.Has(prefix + "fill") ? look.fill : otherwise.fillBelow);
    look.border = values.Color(prefix + "border", otherwise.border);
    look.borderWidth = values.Real(prefix + "border-width", otherwise.borderWidth);
    return look;
}
}

void ShapeBox(Node& node, LayoutValues& values)
{
    Box* box = node.Get<Box>();
    if (!box && !values.Has("fill") && !values.Has("border"))
        return;
    if (!box)
        box = &node.Add<Box>();
    const Box::Look normal = ReadBoxLook(values, "", {{}, {}, {}, 1});
    ByState<Box::Look> looks(normal);
    for (const auto& [prefix, state] : kStatePrefixes)
        looks.Set(state, ReadBoxLook(values, std::string(prefix), normal));
    box->SetLook(looks);
    box->SetRadius(values.Real("radius", 0));
    box->SetShadow(values.Color("shadow", {}), values.Real("shadow-blur", 16), values.Real("shadow-drop", 4));
}

static void ShapeWithoutHanging(Node& node, LayoutValues& values)
{
    ShapeRect(*node.Get<Rect>(), values);
    ShapeBox(node, values);
    if (auto* stack = node.Get<Stack>())
        ShapeStack(*stack, values);
    if (auto* text = node.Get<Text>())
    {
        text->SetStyle(ReadTextStyle(values));
        text->SetPaint(values.ColorByState("color", Color{1, 1, 1, 1}));
    }
    if (auto* picture = node.Get<Picture>())
    {
        picture->SetTint(values.ColorByState("tint", Color{1, 1, 1, 1}));
        picture->SetRatio(values.Real("ratio", 1));
    }
    if (auto* slider = node.Get<Slider>())
        ShapeSlider(*slider, values);
    if (auto* dropdown = node.Get<Dropdown>())
        dropdown->SetArrowColor(values.Color("arrow", Color{1, 1, 1, 1}));
    if (auto* input = node.Get<InputField>())
        ShapeInput(*input, values);
}

void ShapeElement(Node& node, LayoutValues& values)
{
    ShapeWithoutHanging(node, values);
    Hang(*node.Get<Rect>(), values);
}

void ReshapeElement(Node& node, LayoutValues& values)
{
    ShapeWithoutHanging(node, values);
    if (values.DependsOnScreen("place") || values.DependsOnScreen("at") || values.DependsOnScreen("margin"))
        Hang(*node.Get<Rect>(), values);
}
}
