/*
 * Keeps elements in step with their layout while the screen, marks and styles change. Read gathers
 * the marks, lets LayoutValues judge the attributes by them and stores the resulting look, which
 * elements below inherit through FromAbove; an element must therefore be read before those beneath
 * it. Refresh reads and reshapes, and goes further down only when that look has changed. The
 * source must be set before any of this. The Find functions look up nodes by id, first within one
 * layout, then among the parts of widgets.
 */
#include "engine/ui/layout/styled.h"

#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/layout/layout_shape.h"

#include <algorithm>

namespace engine
{
Styled::Styled()
{
    // While a window is dragged larger, most sizes are of the same kind as the one before.
    const auto form = [] { return std::tuple(LayoutValues::ScreenForms(), Screen::SafeMargins(), Screen::Scale()); };
    // Being static, it is made with the first Styled and serves them all. Going from 1100 to 1300
    // pixels wide at scale 1 reshapes nothing as long as height and margins stay the same.
    static const Subscription s_resized = Screen::Resized.Subscribe([form, last = form()]() mutable {
        if (std::exchange(last, form()) != form())
            for (const Node* root : {&Stage::Root(), &Stage::Survivors()})
                RefreshForScreen(*root);
    });
}

void Styled::SetSource(std::shared_ptr<const Description> source, bool isRoot)
{
    _source = std::move(source);
    _isRoot = isRoot;
}

Inherited Styled::FromAbove() const
{
    // The search starts at the parent, or the element would inherit from itself.
    const Styled* above = GetNode().Parent() ? GetNode().Parent()->GetAbove<Styled>() : nullptr;
    return above ? above->_look : Inherited{.color = Paint::Parse("text")};
}

LayoutValues Styled::Read(bool isPressable)
{
    _isPressable = isPressable;
    Inherited look = FromAbove();
    // Written marks can only add to those from above. Marks by code come next and may also remove
    // one, and the control's own state has the last word on "on" and "disabled".
    const auto markAsWritten = [&](const Attributes& layer) {
        if (const std::string* marks = layer.Find("is"))
            for (const std::string_view mark : WordsOf(*marks))
                look.Mark(mark, true);
    };
    std::ranges::for_each(_source->beneath, markAsWritten);
    markAsWritten(_source->values);
    for (const auto& [mark, holds] : _marksByCode)
        look.Mark(mark, holds);
    if (const Control* control = Get<Control>())
    {
        look.Mark("on", control->IsLit());
        look.Mark("disabled", !control->IsSetUsable());
    }

    // The marks must be settled by now, since the constructor judges every condition. The result
    // refers to _source and _byCode, so neither may change while it is in use.
    LayoutValues values(*_source, std::move(look), _byCode, isPressable ? "pressable" : "");
    _look = values.Look();
    _dependsOnScreen = values.DependsOnScreen();
    return values;
}

void Styled::Refresh()
{
    const Inherited before = _look;
    LayoutValues values = Read(_isPressable);
    ReshapeElement(GetNode(), values);
    if (_look != before)
        RefreshBelow(GetNode());
}

void Styled::RefreshBelow(const Node& node)
{
    // By index, with the size read on each turn, so the loop keeps no iterator into the list while
    // children are refreshed.
    for (std::size_t i = 0; i < node.Children().size(); ++i)
    {
        const Node& child = *node.Children()[i];
        // The walk stops at the first styled node of a branch; its own Refresh goes on from there
        // if its look changed.
        if (Styled* styled = child.Get<Styled>())
            styled->Refresh();
        else
            RefreshBelow(child);
    }
}

void Styled::RefreshForScreen(const Node& node)
{
    for (std::size_t i = 0; i < node.Children().size(); ++i)
    {
        const Node& child = *node.Children()[i];
        if (Styled* styled = child.Get<Styled>(); styled && styled->_dependsOnScreen)
            styled->Refresh();
        // Goes on below in any case: an element that ignores the screen may hold one that doesn't.
        RefreshForScreen(child);
    }
}

void Styled::Set(const std::string& name, std::string_view value)
{
    const std::string* before = _byCode.Find(name);
    if (before ? *before == value : value.empty())
        return;
    // An emptied attribute stays in the map instead of being removed. Its entry still counts as
    // varying, so the reshaping knows that the layout's value may be due again.
    _byCode[name] = value;
    Refresh();
}

void Styled::Mark(std::string_view mark, bool holds)
{
    // Recorded even when nothing changes now: a mark that so far came from above then stays when
    // the one above goes.
    _marksByCode[std::string(mark)] = holds;
    if (HasMark(mark) != holds)
        Refresh();
}

void Styled::MakePressable()
{
    _isPressable = true;
    // Only creates the entry. An empty "style" names none, but its presence makes LayoutValues
    // treat most attributes as varying, so what the "pressable" style brings is applied.
    _byCode["style"];
    Refresh();
}

Node* Styled::FindOwn(Node& from, Node& at, std::string_view id)
{
    if (at.Name() == id)
    {
        const Styled* styled = at.Get<Styled>();
        bool isOwn = styled && styled->_source->values.Contains("id");
        // Walks up from the candidate, itself included, to `from`, itself excluded. A root on the
        // way means that the id belongs to another layout or to a copy of a template.
        for (const Node* above = &at; isOwn && above != &from; above = above->Parent())
            if (const Styled* each = above->Get<Styled>())
                isOwn = !each->_isRoot;
        if (isOwn)
            return &at;
    }
    for (const auto& child : at.Children())
        if (Node* found = FindOwn(from, *child, id))
            return found;
    return nullptr;
}

static Node* FindPartBelow(const Node& node, std::string_view id, int widget)
{
    for (const auto& child : node.Children())
    {
        const std::string& name = child->Name();
        // A part is named after its widget: "volume.label" answers to "label". The length is
        // compared first, so the index of the dot can't fall below 0.
        if (name.size() > id.size() && name.ends_with(id) && name[name.size() - id.size() - 1] == '.')
            if (const Styled* styled = child->Get<Styled>(); styled && styled->Source().partOf == widget)
                return child.get();
        if (Node* found = FindPartBelow(*child, id, widget))
            return found;
    }
    return nullptr;
}

Node* Styled::FindPart(Node& widget, std::string_view id)
{
    if (const Styled* styled = widget.Get<Styled>())
        for (const int use : styled->_source->widgets) // the outermost first
            if (Node* part = FindPartBelow(widget, id, use))
                return part;
    return nullptr;
}

Node* Styled::Find(Node& from, std::string_view id)
{
    // Starts with the children; whether `from` itself bears the name is asked only after its
    // parts.
    for (const auto& child : from.Children())
        if (Node* own = FindOwn(from, *child, id))
            return own;
    if (Node* part = FindPart(from, id))
        return part;
    if (Node* named = from.Name() == id ? &from : from.Find(id))
        return named;
    // A row inside a widget holds parts of that widget.
    for (const Node* above = from.Parent(); above; above = above->Parent())
        if (const Styled* styled = above->Get<Styled>())
            for (const int use : styled->_source->widgets)
                if (Node* part = FindPartBelow(from, id, use))
                    return part;
    return nullptr;
}
}
