#include "engine/ui/layout/layout_builder.h"

#include "engine/scene/screen.h"
#include "engine/text/terms.h"
#include "engine/ui/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/group.h"
#include "engine/ui/layout/actions.h"
#include "engine/ui/layout/layout_shape.h"
#include "engine/ui/layout/leeway.h"
#include "engine/ui/layout/template.h"
#include "engine/ui/picture.h"
#include "engine/ui/text.h"

#include <algorithm>
#include <fmt/format.h>
#include <typeinfo>

namespace engine
{
namespace
{
// Sits on an element whose attributes depend on the screen.
class FollowsScreen : public Component
{
public:
    void Follow(std::shared_ptr<const Description> element)
    {
        _element = std::move(element);
        _resized = Screen::Resized.Subscribe([this] { LayoutBuilder::Reshape(GetNode(), *_element); });
    }

private:
    std::shared_ptr<const Description> _element;
    Subscription _resized;
};

template <class C>
C& GetOrAdd(Node& node)
{
    C* there = node.Get<C>();
    return there ? *there : node.Add<C>();
}

void CollectIds(const Description& element, std::set<std::string>& ids)
{
    if (const std::string* id = element.values.Find("id"); id && !ids.insert(*id).second)
        element.Refuse(fmt::format("the id \"{}\" is taken already", *id));
    if (element.kind != "template") // copies of what is in it have ids of their own
        for (const Description& part : element.parts)
            CollectIds(part, ids);
}

void RefuseTwins(const Description& whole)
{
    std::set<std::string> ids;
    CollectIds(whole, ids);
}

std::string NameOf(const Description& element)
{
    const std::string* id = element.values.Find("id");
    return id ? *id : element.kind;
}
}

// For a column, a button or the like: the class that the layout names when it is one of those, or else a plain one.
template <class C>
void LayoutBuilder::AddOwn(Node& node)
{
    if (node.Get<C>())
        return;
    if (dynamic_cast<C*>(_named.get()))
        node.Add(std::move(_named));
    else
        node.Add<C>();
}

void LayoutBuilder::AddPanel(Node& node)
{
    AddOwn<Canvas>(node);
    AddOwn<Group>(node);
}

const LayoutBuilder::Kind* LayoutBuilder::FindKind(std::string_view name)
{
    using Builder = LayoutBuilder;
    static constexpr Kind kKinds[] = {
        {"panel", &Builder::AddPanel, &Builder::FillNothing},
        {"box", &Builder::AddNothing, &Builder::FillNothing},
        {"space", &Builder::AddNothing, &Builder::FillNothing},
        {"column", &Builder::AddOwn<Stack>, &Builder::FillNothing},
        {"row", &Builder::AddOwn<Stack>, &Builder::FillNothing},
        {"text", &Builder::AddOwn<Text>, &Builder::FillText},
        {"picture", &Builder::AddOwn<Picture>, &Builder::FillPicture},
        {"button", &Builder::AddOwn<Button>, &Builder::FillButton},
        {"toggle", &Builder::AddOwn<Toggle>, &Builder::FillToggle},
        {"slider", &Builder::AddOwn<Slider>, &Builder::FillSlider},
        {"dropdown", &Builder::AddOwn<Dropdown>, &Builder::FillDropdown},
        {"input", &Builder::AddOwn<InputField>, &Builder::FillInput},
        {"scroll", &Builder::AddOwn<ScrollView>, &Builder::FillScroll},
    };
    const auto kind =
        std::find_if(std::begin(kKinds), std::end(kKinds), [&](const Kind& each) { return each.name == name; });
    return kind == std::end(kKinds) ? nullptr : kind;
}

Node& LayoutBuilder::Build(Node& parent)
{
    RefuseTwins(*_whole);
    return parent.AddChild(NameOf(*_whole), [this](Node& node) {
        BuildInto(node, *_whole);
        RefuseUnknownActions();
    });
}

void LayoutBuilder::Rebuild(Node& node)
{
    RefuseTwins(*_whole);
    BuildInto(node, *_whole);
    RefuseUnknownActions();
}

void LayoutBuilder::Reshape(Node& node, const Description& element)
{
    LayoutValues values(element);
    ReshapeElement(node, values);
}

Node& LayoutBuilder::BuildElement(Node& parent, const Description& element)
{
    return parent.AddChild(NameOf(element), [&](Node& node) { BuildInto(node, element); });
}

void LayoutBuilder::BuildInto(Node& node, const Description& element)
{
    LayoutValues values(element);
    values.Find("id");
    const Kind* kind = FindKind(element.kind);
    const std::string className = values.Text("class", kind ? "" : element.kind);

    GetOrAdd<Rect>(node);
    ShapeBox(node, values);
    Component* named = className.empty() ? nullptr : MakeNamed(node, className, element);
    if (kind)
        (this->*kind->addComponents)(node);
    if (_named)
        node.Add(std::move(_named));
    if (values.Has("choice"))
        GetOrAdd<ToggleGroup>(node).SetMayBeEmpty(values.Word("choice", {"one", "one-or-none"}) == 1);
    if (values.Has("may"))
        GetOrAdd<Leeway>(node).words = values.Text("may");
    ShapeElement(node, values);

    BuildParts(node, element);
    if (kind)
        (this->*kind->fill)(node, values);
    node.SetOn(values.Bool("on", true));
    if (named)
        Bind(node, *named, values);
    values.RefuseUnread();
    if (values.DependsOnScreen())
        GetOrAdd<FollowsScreen>(node).Follow({_whole, &element});
}

// A class that the node carries already, from before its layout was changed, stays.
Component* LayoutBuilder::MakeNamed(const Node& node, const std::string& className, const Description& element)
{
    const Layout::Maker* make = Layout::FindClass(className);
    if (!make)
        element.Refuse(fmt::format("there is no class or element named \"{}\"", className));
    _named = (*make)();
    const Component& fresh = *_named;
    for (const auto& component : node.Components())
        if (const Component& there = *component; typeid(there) == typeid(fresh))
        {
            _named.reset();
            return component.get();
        }
    return _named.get();
}

void LayoutBuilder::Bind(Node& node, Component& component, LayoutValues& values)
{
    auto* bound = dynamic_cast<Bound*>(&component);
    if (!bound)
        return;
    Binder binder(node, values);
    bound->Bind(binder);
}

// Animations come last, since they name other parts.
void LayoutBuilder::BuildParts(Node& node, const Description& element)
{
    for (const Description& part : element.parts)
        if (part.kind == "template")
            BuildTemplate(node, part);
        else if (part.kind != "animation")
            BuildElement(node, part);
    if (Animator* animator = node.Get<Animator>())
        animator->ClearClips();
    for (const Description& part : element.parts)
        if (part.kind == "animation")
            BuildAnimation(node, part);
}

void LayoutBuilder::BuildTemplate(Node& parent, const Description& element)
{
    if (element.parts.size() != 1)
        element.Refuse("a template holds one element with everything else inside it");
    parent.AddChild(NameOf(element), [&](Node& node) {
        node.SetOn(false);
        node.Add<Template>(std::shared_ptr<const Description>(_whole, &element.parts[0]));
    });
}

void LayoutBuilder::BuildAnimation(Node& node, const Description& element)
{
    LayoutValues values(element);
    Animator::Clip clip{.trigger = values.Text("on", "Play"),
                        .motions = {},
                        .integer = values.Text("when"),
                        .value = values.Int("is", 0)};
    values.RefuseUnread();
    for (const Description& part : element.parts)
    {
        constexpr std::string_view kMotions[] = {"fade", "scale", "across", "up"};
        const auto what = std::find(std::begin(kMotions), std::end(kMotions), part.kind);
        if (what == std::end(kMotions))
            part.Refuse("an animation holds <fade>, <scale>, <across> and <up>");
        LayoutValues motion(part);
        const std::string target = motion.Text("target", node.Name());
        Node* moved = target == node.Name() ? &node : node.Find(target);
        if (!moved)
            part.Refuse(fmt::format("no element has the id \"{}\"", target));
        const bool isShift = what - std::begin(kMotions) >= 2;
        clip.motions.push_back({.target = moved,
                                .what = static_cast<Animator::What>(what - std::begin(kMotions)),
                                .from = motion.Real("from", 0),
                                .to = motion.Real("to", isShift ? 0 : 1),
                                .delay = motion.Real("delay", 0),
                                .seconds = motion.Real("seconds", 0.2f)});
        motion.RefuseUnread();
    }
    GetOrAdd<Animator>(node).AddClip(std::move(clip));
}

void LayoutBuilder::RefuseUnknownActions() const
{
    for (const Asked& asked : _asked)
        if (const std::string& name = asked.control->GetAction().name;
            !Actions::FindAbove(asked.control->GetNode(), name))
            asked.element->Refuse(fmt::format("nothing above <{}> can do \"{}\"", asked.element->kind, name));
}

void LayoutBuilder::FillText(Node& node, LayoutValues& values)
{
    Text& text = *node.Get<Text>();
    if (const std::string* term = values.Find("term"))
        text.SetTerm(*term);
    else if (const std::string* words = values.Find("text"))
        text.SetText(*words);
}

void LayoutBuilder::FillPicture(Node& node, LayoutValues& values)
{
    node.Get<Picture>()->SetImage(values.Text("image"));
}

void LayoutBuilder::FillControl(Control& control, LayoutValues& values)
{
    control.SetUsable(values.Bool("usable", true));
    const std::string* action = values.Find(control.GetNode().Get<Button>() ? "on-click" : "on-change");
    if (!action)
        return;
    try
    {
        control.SetAction(Action::Parse(*action));
    }
    catch (const std::exception& error)
    {
        values.Element().Refuse(error.what());
    }
    _asked.push_back({&control, &values.Element()});
}

// The words on a button, without an element of their own in the file.
void LayoutBuilder::AddLabel(Node& node, LayoutValues& values)
{
    const std::string style = values.Text("label-style", "label");
    const std::string* term = values.Find("term");
    const std::string* words = values.Find("text");
    if (!term && !words)
        return;
    auto label = std::make_shared<Description>();
    label->kind = "text";
    label->file = values.Element().file;
    label->line = values.Element().line;
    label->values["style"] = style;
    label->values["margin"] = "12 0";
    label->values[term ? "term" : "text"] = term ? *term : *words;
    LayoutBuilder(label).Build(node);
}

void LayoutBuilder::FillButton(Node& node, LayoutValues& values)
{
    AddLabel(node, values);
    FillControl(*node.Get<Button>(), values);
}

void LayoutBuilder::FillToggle(Node& node, LayoutValues& values)
{
    AddLabel(node, values);
    Toggle& toggle = *node.Get<Toggle>();
    FillControl(toggle, values);
    toggle.SetGroup(node.GetAbove<ToggleGroup>());
    toggle.SetOnQuietly(values.Bool("value", false));
}

void LayoutBuilder::FillSlider(Node& node, LayoutValues& values)
{
    Slider& slider = *node.Get<Slider>();
    FillControl(slider, values);
    slider.SetWhole(values.Bool("whole", false));
    slider.SetRange(values.Real("lowest", 0), values.Real("highest", 1));
    slider.SetValueQuietly(values.Real("value", slider.Lowest()));
}

void LayoutBuilder::FillDropdown(Node& node, LayoutValues& values)
{
    Dropdown& dropdown = *node.Get<Dropdown>();
    FillControl(dropdown, values);
    dropdown.SetLabel(node.GetBelow<Text>());
    dropdown.SetRow(node.GetBelow<Template>());
}

void LayoutBuilder::FillInput(Node& node, LayoutValues& values)
{
    InputField& input = *node.Get<InputField>();
    FillControl(input, values);
    input.SetPassword(values.Bool("password", false));
    input.SetMostCharacters(static_cast<std::size_t>(std::max(0, values.Int("most", 0))));
    input.SetTextQuietly(values.Text("text"));
    const std::string* term = values.Find("hint-term");
    input.SetHint(term ? Terms::Get(*term) : values.Text("hint"));
}

// The first element inside is what is scrolled. It hangs from the edge at which reading begins.
void LayoutBuilder::FillScroll(Node& node, LayoutValues& values)
{
    ScrollView& scroll = *node.Get<ScrollView>();
    const int way = values.Word("scrolls", {"down", "across", "both"});
    scroll.SetScrolls(way != 0, way != 1);
    const std::vector<Rect*>& parts = node.Get<Rect>()->Children();
    if (parts.empty())
        return;
    Rect& content = *parts.front();
    content.SetAnchors({0, way == 1 ? 0 : 1}, {way == 0 ? 1 : 0, 1});
    content.SetPivot({0, 1});
    content.SetOffsets({0, 0}, {0, 0});
    content.SetHugs(way != 0, way != 1);
    scroll.SetContent(&content);
}
}
