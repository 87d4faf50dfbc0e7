#include "app/tools/sight.h"

#include "engine/scene/screen.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/group.h"
#include "engine/ui/layout/leeway.h"
#include "engine/ui/layout/styled.h"
#include "ui/panels/catalogue.h"

#include <glm/common.hpp>

using engine::Bounds;
using engine::DrawList;

namespace
{
using Kind = Sight::Kind;
constexpr int kPageSurface = -1;
constexpr float kVeilAlpha = 0.4f; // what lies behind so much colour isn't meant to be read

Bounds WholeScreen() { return {{0, 0}, glm::vec2(engine::Screen::Width(), engine::Screen::Height())}; }

Bounds Placed(const glm::mat3& transform, const Bounds& bounds)
{
    const glm::vec2 one = transform * glm::vec3(bounds.low, 1), other = transform * glm::vec3(bounds.high, 1);
    return {glm::min(one, other), glm::max(one, other)};
}

template <class C>
bool Carries(const engine::Node& node)
{
    return std::ranges::any_of(node.Components(), [](const auto& component) {
        return component->IsEnabled() && dynamic_cast<const C*>(component.get());
    });
}

Kind KindOf(const engine::Node& node)
{
    using namespace engine;
    if (Carries<TakesPress>(node))
        return Carries<Toggle>(node)       ? Kind::Toggle
               : Carries<Slider>(node)     ? Kind::Slider
               : Carries<Dropdown>(node)   ? Kind::Dropdown
               : Carries<InputField>(node) ? Kind::Field
                                           : Kind::Button;
    if (Carries<TakesDrag>(node))
        return Carries<ScrollView>(node) ? Kind::Scroll : Kind::Draggable;
    return Carries<Text>(node) ? Kind::Text : Kind::Plain;
}

/// Lines are higher than their letters.
Bounds LettersOf(const DrawList::Text& text)
{
    const float air = 0.25f * text.layout.Style().size;
    const float left =
        std::ranges::min(text.layout.Glyphs(), {}, [](const auto& each) { return each.position.x; }).position.x;
    const glm::vec2 size = text.layout.Size();
    return {text.topLeft + glm::vec2(left, air - size.y), text.topLeft + glm::vec2(left + size.x, -air)};
}

std::string Quoted(const std::string& words)
{
    std::string quoted = "\"";
    for (const char letter : words)
        quoted += letter == '\n' ? "\\n" : std::string(1, letter);
    return quoted + "\"";
}

std::string ValueOf(const Sight::Thing& thing)
{
    const engine::Node& node = *thing.node;
    if (thing.kind == Kind::Toggle)
        return node.Get<engine::Toggle>()->IsOn() ? " = yes" : " = no";
    if (const auto* slider = node.Get<engine::Slider>())
        return fmt::format(" = {:g} ({:g} to {:g})", slider->Value(), slider->Lowest(), slider->Highest());
    return {};
}
}

Sight::Sight()
{
    for (const engine::Canvas* canvas : engine::Canvas::Shown())
        Walk(canvas->GetRect(), -1, canvas->GetRect().ToWorld(), engine::Painter(_drawn));
    for (int i = 0; i < std::ssize(things); ++i)
    {
        Thing& thing = things[i];
        thing.hidden = IsHidden(i);
        if (thing.kind >= Kind::Scroll)
            thing.reachAt = FindReach(i);
        if (thing.kind == Kind::Text && thing.control >= 0 && !thing.words.empty())
            things[thing.control].words += (things[thing.control].words.empty() ? "" : " | ") + thing.words;
    }
}

// Each element draws itself once more, for us: so we see its colours as they are in its present state.
void Sight::Walk(const engine::Rect& rect, int parent, const glm::mat3& toScreen, engine::Painter painter)
{
    if (!rect.IsShown() || glm::determinant(toScreen) == 0)
        return;
    const int self = static_cast<int>(things.size());
    things.push_back(Below(parent, rect, Placed(toScreen, rect.LocalBounds())));
    if (things.back().stopsPointer)
        _stoppers.push_back(self);
    if (const auto* panel = rect.Get<BasePanel>(); panel && panel->IsShown())
        screens.push_back(rect.GetNode().Name());

    auto elements = rect.Elements() | std::views::filter(&engine::Element::IsEnabled);
    for (const engine::Element* element : elements)
        element->Prepare(painter);
    for (const engine::Element* element : elements)
        element->Draw(painter);
    TakeDrawn(self, toScreen);
    for (const engine::Rect* child : rect.Children())
        Walk(*child, self, child->ToWorld(), painter);
    things[self].end = static_cast<int>(things.size());
}

static bool Clips(const engine::Node& node)
{
    return std::ranges::any_of(node.Get<engine::Rect>()->Elements(), &engine::Element::Clips);
}

Sight::Thing Sight::Below(int parent, const engine::Rect& rect, const Bounds& bounds) const
{
    engine::Node& node = rect.GetNode();
    const int self = static_cast<int>(things.size());
    Thing thing{.node = &node, .kind = KindOf(node), .bounds = bounds, .parent = parent};
    if (parent >= 0)
    {
        const Thing& above = (*this)[parent];
        thing.screen = above.screen;
        thing.leeway = above.leeway;
        thing.surface = above.surface;
        thing.control = above.control;
        thing.scroll = above.kind == Kind::Scroll ? parent : above.scroll;
        thing.clip = Clips(*above.node) ? parent : above.clip;
    }
    thing.seen = Shared(bounds, thing.clip < 0 ? WholeScreen() : (*this)[thing.clip].seen);
    thing.stopsPointer = !rect.LetsPointerThrough() && std::ranges::any_of(rect.Elements(), [](const auto* element) {
        return element->IsEnabled() && element->StopsPointer();
    });
    if (thing.screen.empty() && Carries<BasePanel>(node))
    {
        thing.screen = node.Name();
        const auto row = std::ranges::find(Catalogue::Rows(), node.Name(), &ScreenRow::name);
        thing.surface = row != Catalogue::Rows().end() && row->layer <= Layer::Shell ? kPageSurface : self;
    }
    if (const auto* leeway = node.Get<engine::Leeway>())
        thing.leeway += " " + leeway->words;
    if (rect.IsLifted())
        thing.leeway += " cut overlap faint";
    if (thing.IsControl())
    {
        const auto* control = node.Get<engine::Control>();
        thing.control = self;
        thing.usable = control ? control->IsUsable() : engine::Group::LetsUse(node);
    }
    if (thing.kind == Kind::Text)
        thing.words = node.Get<engine::Text>()->GetText();
    else if (thing.kind == Kind::Field)
        thing.words = node.Get<engine::InputField>()->GetText();
    return thing;
}

void Sight::TakeDrawn(int thing, const glm::mat3& toScreen)
{
    const Thing& owner = (*this)[thing];
    for (const DrawList::Entry& entry : _drawn.Entries())
    {
        const glm::mat3 transform = toScreen * entry.transform;
        if (const auto* box = std::get_if<DrawList::Box>(&entry.what))
        {
            const auto &top = box->look.top, &bottom = box->look.bottom;
            const engine::Color mean{(top.r + bottom.r) / 2, (top.g + bottom.g) / 2, (top.b + bottom.b) / 2,
                                     (top.a + bottom.a) / 2 * entry.alpha};
            coats.push_back({thing, Placed(transform, box->bounds), mean});
            const bool isLarge = glm::all(glm::greaterThan(owner.seen.Size() * 2.0f, WholeScreen().Size()));
            if (mean.a >= kVeilAlpha && owner.stopsPointer && (owner.control < 0 || isLarge))
                _veils.push_back({thing, Shared(coats.back().bounds, owner.seen), mean});
        }
        else if (const auto* text = std::get_if<DrawList::Text>(&entry.what))
        {
            if (!text->layout.Glyphs().empty() && text->color.a * entry.alpha > 0)
                inks.push_back({thing, Placed(transform, LettersOf(*text)),
                                text->color.WithAlpha(text->color.a * entry.alpha), text->layout, coats.size()});
        }
        else if (const auto* picture = std::get_if<DrawList::Picture>(&entry.what))
            coats.push_back({thing, Placed(transform, picture->bounds), std::nullopt});
    }
    _drawn.Clear();
}

int Sight::StopperAt(glm::vec2 point) const
{
    for (const int stopper : _stoppers | std::views::reverse)
        if ((*this)[stopper].IsInView() && (*this)[stopper].seen.Contains(point))
            return stopper;
    return -1;
}

bool Sight::IsHidden(int index) const
{
    const Thing& thing = (*this)[index];
    if (!thing.IsInView())
        return thing.parent >= 0 && (*this)[thing.parent].hidden;
    if (const int top = StopperAt(Middle(thing.seen)); top >= thing.end && (*this)[top].surface != thing.surface)
        return true;
    return std::ranges::any_of(_veils, [&](const Coat& veil) {
        return veil.thing >= thing.end && veil.bounds.Contains(thing.seen.low) && veil.bounds.Contains(thing.seen.high);
    });
}

// A card that can be pressed may have a button of its own in its middle.
std::optional<glm::vec2> Sight::FindReach(int index) const
{
    constexpr glm::vec2 kTries[] = {{0.5f, 0.5f}, {0.25f, 0.5f}, {0.75f, 0.5f}, {0.5f, 0.9f},
                                    {0.5f, 0.1f}, {0.04f, 0.5f}, {0.96f, 0.5f}};
    const Thing& thing = (*this)[index];
    if (thing.IsInView())
        for (const glm::vec2 share : kTries)
        {
            const glm::vec2 point = thing.seen.low + thing.seen.Size() * share;
            const int top = StopperAt(point);
            if (Holds(index, top) && (!thing.IsControl() || (*this)[top].control == index))
                return point;
        }
    return std::nullopt;
}

Bounds Sight::Shared(const Bounds& one, const Bounds& other)
{
    return {glm::max(one.low, other.low), glm::min(one.high, other.high)};
}

std::string Sight::IdOf(const Thing& thing)
{
    const auto* control = thing.IsControl() ? thing.node->Get<engine::Control>() : nullptr;
    const auto* styled = control ? thing.node->Get<engine::Styled>() : nullptr;
    if (!styled || styled->Source().values.Contains("id"))
        return thing.node->Name();
    if (!control->GetAction().name.empty())
        return control->GetAction().name;
    return thing.kind == Kind::Button ? "button" : thing.node->Name();
}

std::string Sight::AddressOf(const Thing& thing) const
{
    const std::string id = IdOf(thing);
    const auto before = std::count_if(
        things.data(), &thing, [&](const Thing& other) { return other.hidden == thing.hidden && IdOf(other) == id; });
    return before == 0 ? "#" + id : fmt::format("#{}:{}", id, before + 1);
}

std::string Sight::Describe() const
{
    constexpr const char* kKindNames[] = {"",       "text",   "scroll",   "draggable", "button",
                                          "toggle", "slider", "dropdown", "field"};
    std::string lines;
    for (const Thing& thing : things)
    {
        const char* kind = kKindNames[static_cast<int>(thing.kind)];
        if (const auto* panel = thing.node->Get<BasePanel>(); panel && panel->IsShown())
            lines += fmt::format("screen {}\n", thing.node->Name());
        if (!thing.IsInView() || thing.kind == Kind::Plain)
            continue;
        if (thing.kind != Kind::Text)
            lines += fmt::format("{} {}{}{}{}{}\n", kind, AddressOf(thing),
                                 thing.IsControl() && thing.kind != Kind::Slider ? " " + Quoted(thing.words) : "",
                                 ValueOf(thing), thing.usable ? "" : " off", thing.IsCovered() ? " covered" : "");
        else if (thing.control < 0 && !thing.hidden && !thing.words.empty())
            lines += fmt::format("{} {}\n", kind, Quoted(thing.words));
    }
    return lines;
}
