/*
 * Turns a tree of descriptions into nodes with components, one BuildInto for each element.
 * BuildInto makes the classes an element names, adds the components of its kind, shapes them,
 * builds the parts inside, fills the controls and last binds the classes, so children are finished
 * before their parent is filled and bound. Classes wait in _made until a kind or the end of that
 * step puts them on the node. Actions are gathered in _asked during the whole build and checked
 * once the tree stands.
 */
#include "engine/ui/layout/layout_builder.h"

#include "engine/ui/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/grid.h"
#include "engine/ui/group.h"
#include "engine/ui/layout/actions.h"
#include "engine/ui/layout/layout_shape.h"
#include "engine/ui/layout/leeway.h"
#include "engine/ui/layout/template.h"
#include "engine/ui/picture.h"
#include "engine/ui/stack.h"
#include "engine/ui/text.h"

#include <algorithm>
#include <fmt/format.h>
#include <typeinfo>

namespace engine
{
namespace
{
template <class C>
C& GetOrAdd(Node& node)
{
    C* there = node.Get<C>();
    return there ? *there : node.Add<C>();
}

// Only ids written in the layout itself must be unique. An element from a widget's file has a
// partOf other than 0 and is passed over, so one widget can be used many times.
void CollectIds(const Description& element, std::set<std::string>& ids)
{
    if (const std::string* id = element.values.Find("id"); id && !element.partOf && !ids.insert(*id).second)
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
    return id ? *id : element.widgetName.empty() ? element.kind : element.widgetName;
}
}

// For a column, a button or the like: the class that the layout names when it is one of those, or else a plain one.
template <class C>
void LayoutBuilder::AddOwn(Node& node)
{
    if (node.Get<C>())
        return;
    // Taking a class out leaves an empty pointer in _made. The cast of an empty pointer finds
    // nothing, so the slot is skipped here, and BuildInto skips it too.
    const auto named = std::ranges::find_if(_made, [](const auto& made) { return dynamic_cast<C*>(made.get()); });
    if (named != _made.end())
        node.Add(std::move(*named));
    else
        node.Add<C>();
}

void LayoutBuilder::AddPanel(Node& node)
{
    AddOwn<Canvas>(node);
    AddOwn<Group>(node);
}

// Gives null for a name that isn't in the table. BuildInto then takes the name for that of a
// class, so a misspelt element is refused in AddNamed.
const LayoutBuilder::Kind* LayoutBuilder::FindKind(std::string_view name)
{
    using Builder = LayoutBuilder;
    static constexpr Kind kKinds[] = {
        {"panel", &Builder::AddPanel, &Builder::FillNothing},
        {"box", &Builder::AddNothing, &Builder::FillNothing},
        {"space", &Builder::AddNothing, &Builder::FillNothing},
        {"column", &Builder::AddOwn<Stack>, &Builder::FillNothing},
        {"row", &Builder::AddOwn<Stack>, &Builder::FillNothing},
        {"grid", &Builder::AddOwn<Grid>, &Builder::FillNothing},
        {"text", &Builder::AddOwn<Text>, &Builder::FillNothing},
        {"picture", &Builder::AddOwn<Picture>, &Builder::FillNothing},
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
    // The actions are checked inside the callback, so that an unknown one fails while the child is
    // still being added, just like an error in BuildInto.
    return parent.AddChild(NameOf(*_whole), [this](Node& node) {
        BuildInto(node, *_whole);
        RefuseUnknownActions();
    });
}

// Changes a node that is in use, so a throw halfway leaves it half done. Layout's refresh
// therefore tries the same description on a separate node first.
void LayoutBuilder::Rebuild(Node& node)
{
    RefuseTwins(*_whole);
    BuildInto(node, *_whole);
    RefuseUnknownActions();
}

Node& LayoutBuilder::BuildElement(Node& parent, const Description& element)
{
    return parent.AddChild(NameOf(element), [&](Node& node) { BuildInto(node, element); });
}

void LayoutBuilder::BuildInto(Node& node, const Description& element)
{
    GetOrAdd<Rect>(node);
    Styled& styled = GetOrAdd<Styled>(node);
    styled.SetSource({_whole, &element}, &element == _whole.get());
    const Kind* kind = FindKind(element.kind);
    const auto asksForClick = [](const Attributes& layer) { return layer.Contains("on-click"); };
    // An element with on-click, its own or from the file of a widget that it is the root of,
    // becomes a button as well. A <button> is left out because its kind adds and fills one anyway.
    const bool isPressable = element.kind != "button" &&
                             (asksForClick(element.values) || std::ranges::any_of(element.beneath, asksForClick));
    LayoutValues values = styled.Read(isPressable);
    // The results aren't needed: asking for the two counts as reading them, or RefuseUnread would
    // refuse them at the end.
    values.Find("id");
    values.Find("class");

    ShapeBox(node, values);
    // The order here is the order of binding: the class that the element is named after, then
    // those of the widgets from the innermost out, then the one from the element's own attributes.
    std::vector<Named> named;
    if (!kind)
        AddNamed(node, element.kind, element, false, named);
    for (const Attributes& layer : element.beneath)
        if (const std::string* className = layer.Find("class"))
            AddNamed(node, *className, element, true, named);
    if (const std::string* className = element.values.Find("class"))
        AddNamed(node, *className, element, false, named);
    if (kind)
        (this->*kind->addComponents)(node);
    if (isPressable)
        AddOwn<Button>(node);
    if (values.Has("direction"))
        AddOwn<Stack>(node);
    // Puts on what no AddOwn has taken. _made has to be empty before BuildParts, because each
    // child uses it for its own classes.
    for (auto& made : std::exchange(_made, {}))
        if (made)
            node.Add(std::move(made));
    // Word gives the place of the word in the list, so 1 stands for "one-or-none". The group must
    // be there before the parts, since toggles look for it above them.
    if (values.Has("choice"))
        GetOrAdd<ToggleGroup>(node).SetMayBeEmpty(values.Word("choice", {"one", "one-or-none"}) == 1);
    if (values.Has("may"))
        GetOrAdd<Leeway>(node).words = values.Text("may");
    ShapeElement(node, values);

    // Comes before the fill, because a dropdown looks for its text and template below it and a
    // scroll view for its first child.
    BuildParts(node, element);
    if (kind)
        (this->*kind->fill)(node, values);
    if (isPressable)
        FillButton(node, values);
    node.SetOn(values.Bool("on", true));
    for (const Named& each : named)
        if (auto* bound = dynamic_cast<Bound*>(each.component))
        {
            Binder binder(node, values, each.forWidget);
            bound->Bind(binder);
        }
    // Stays last: an attribute counts as unknown when nobody has asked for it, and the binders
    // above are given the values too.
    values.RefuseUnread();
}

// A class that the node carries already, from before its layout was changed, stays.
void LayoutBuilder::AddNamed(Node& node, const std::string& className, const Description& element, bool forWidget,
                             std::vector<Named>& named)
{
    const Layout::Maker* make = Layout::FindClass(className);
    if (!make)
        element.Refuse(fmt::format("there is no class or element named \"{}\"", className));
    // One is made just to learn its type. If the node carries a component of exactly that type,
    // the new one is dropped and the old one is bound again; a base or derived class doesn't
    // count.
    std::unique_ptr<Component> made = (*make)();
    const Component& fresh = *made;
    for (const auto& component : node.Components())
        if (const Component& there = *component; typeid(there) == typeid(fresh))
            return named.push_back({component.get(), forWidget});
    named.push_back({made.get(), forWidget});
    _made.push_back(std::move(made));
}

// Animations come last, since they name other parts.
void LayoutBuilder::BuildParts(Node& node, const Description& element)
{
    // Options are left to FillDropdown. Outside a dropdown an <option> is built like any other
    // element.
    for (const Description& part : element.parts)
        if (part.kind == "template")
            BuildTemplate(node, part);
        else if (part.kind != "animation" && !(part.kind == "option" && element.kind == "dropdown"))
            BuildElement(node, part);
    // After a rebuild the Animator is still there, and its clips point to children that have been
    // destroyed.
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
        // This pointer shows the one part inside but shares ownership of the whole description, so
        // the part lives as long as the template needs it.
        node.Add<Template>(std::shared_ptr<const Description>(_whole, &element.parts[0]));
    });
}

void LayoutBuilder::BuildAnimation(Node& node, const Description& element)
{
    LayoutValues values(element);
    Animator::Clip clip{.trigger = values.Text("on", "Play"), .motions = {}};
    values.RefuseUnread();
    for (const Description& part : element.parts)
    {
        // The position in this list is cast to Animator::What below, so both must keep the same
        // order.
        constexpr std::string_view kMotions[] = {"fade", "scale", "across", "up"};
        const auto what = std::find(std::begin(kMotions), std::end(kMotions), part.kind);
        if (what == std::end(kMotions))
            part.Refuse("an animation holds <fade>, <scale>, <across> and <up>");
        LayoutValues motion(part);
        const std::string target = motion.Text("target", node.Name());
        Node* moved = Styled::Find(node, target);
        if (!moved)
            part.Refuse(fmt::format("no element has the id \"{}\"", target));
        // "across" and "up" are at 2 and 3 and end at 0 unless told otherwise, the others at 1. So
        // <up from="-40"/> goes from -40 to 0, and a bare <fade/> from 0 to 1, both in 0.2
        // seconds.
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

// Runs only when all nodes are built, as the one that knows an action can be any node above the
// control. The pointers in _asked need the controls and the description to be alive still.
void LayoutBuilder::RefuseUnknownActions() const
{
    for (const Asked& asked : _asked)
        if (!Actions::FindAbove(asked.control->GetNode(), asked.action))
            asked.element->Refuse(fmt::format("nothing above <{}> can do \"{}\"", asked.element->kind, asked.action));
}

Action LayoutBuilder::ReadAction(const Control& control, LayoutValues& values, std::string_view name)
{
    Action action = values.ActionOf(name);
    // An empty name means that the layout asks for no action, so there is nothing to check later.
    if (!action.name.empty())
        _asked.push_back({&control, &values.Element(), action.name});
    return action;
}

void LayoutBuilder::FillControl(Control& control, LayoutValues& values)
{
    control.SetUsable(values.Bool("usable", true));
    control.SetAction(ReadAction(control, values, dynamic_cast<Button*>(&control) ? "on-click" : "on-change"));
}

void LayoutBuilder::FillButton(Node& node, LayoutValues& values)
{
    Button& button = *node.Get<Button>();
    FillControl(button, values);
    button.SetRepeats(values.Bool("repeats", false));
}

void LayoutBuilder::FillToggle(Node& node, LayoutValues& values)
{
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
    // The range has to be set first, since its lower end is the value when none is given:
    // lowest="5" alone starts at 5.
    slider.SetValueQuietly(values.Real("value", slider.Lowest()));
}

void LayoutBuilder::FillDropdown(Node& node, LayoutValues& values)
{
    Dropdown& dropdown = *node.Get<Dropdown>();
    FillControl(dropdown, values);
    dropdown.SetLabel(node.GetBelow<Text>());
    dropdown.SetRow(node.GetBelow<Template>());
    // On a rebuild the dropdown still has its old options, which would otherwise stand beside the
    // new ones.
    dropdown.Clear();
    for (const Description& part : values.Element().parts)
        if (part.kind == "option")
        {
            LayoutValues option(part);
            const std::string icon = option.Text("icon");
            // "flag" becomes "icons/flag", while no icon stays empty and doesn't turn into the
            // bare folder.
            dropdown.AddOption({option.Text("text"), icon.empty() ? icon : "icons/" + icon, option.Text("term")});
            option.RefuseUnread();
        }
}

void LayoutBuilder::FillInput(Node& node, LayoutValues& values)
{
    InputField& input = *node.Get<InputField>();
    FillControl(input, values);
    input.SetPassword(values.Bool("password", false));
    // Raised to 0 before the cast, because -1 would turn into a huge unsigned number.
    input.SetMostCharacters(static_cast<std::size_t>(std::max(0, values.Int("most", 0))));
    input.SetTextQuietly(values.Text("text"));
    input.SetHint(values.Text("hint"));
    input.SetHintTerm(values.Text("hint-term"));
    input.SetDigitsOnly(values.Bool("digits", false));
    input.SetIcon(values.Has("icon") ? "icons/" + values.Text("icon") : "");
    input.SetEnterAction(ReadAction(input, values, "on-enter"));
}

void LayoutBuilder::FillScroll(Node& node, LayoutValues& values) { ShapeScrolling(node, values); }
}
