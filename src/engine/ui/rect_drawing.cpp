/*
 * Draws a tree of rects and finds what lies under a point. Both walks go from parent to child,
 * carrying the transform or the point along, and both pass over a lifted rect with whatever is
 * below it. DrawLifted paints those rects separately, from their world transforms.
 */
#include "engine/ui/element.h"
#include "engine/ui/painting/painter.h"
#include "engine/ui/rect.h"

#include <algorithm>

namespace engine
{
static std::vector<Ref<Rect>> s_lifted;

void Rect::SetLifted(bool lifted)
{
    // Taken out before it is added, a rect that is lifted again moves to the end and is drawn over
    // the others.
    std::erase_if(s_lifted, [this](const Ref<Rect>& each) { return !each || each == this; });
    if (lifted)
        s_lifted.push_back(this);
    _lifted = lifted;
}

void Rect::Draw(Painter painter) const
{
    if (!IsShown() || _lifted)
        return;
    // The painter is a copy, so the new transform reaches the children but not the siblings.
    painter._toScreen = painter._toScreen * ToParent();
    // Children may stick out of a rect that doesn't arrange them, so being out of sight rules out
    // only a leaf or an arranged rect with some height.
    const bool holdsItsChildren = _children.empty() || (_arranger && _size.y > 0);
    if (!holdsItsChildren || painter.Sees(LocalBounds()))
        DrawWithChildren(painter);
}

void Rect::DrawLifted(DrawList& list)
{
    for (const Ref<Rect>& rect : s_lifted)
        if (rect && rect->IsSeen())
        {
            Painter painter(list);
            painter._toScreen = rect->ToWorld();
            rect->DrawWithChildren(painter);
        }
}

void Rect::DrawWithChildren(Painter& painter) const
{
    bool clips = false;
    float radius = 0;
    for (const Element* element : _elements)
        if (element->IsEnabled())
        {
            element->Prepare(painter);
            clips |= element->Clips();
            radius = std::max(radius, element->ClipRadius());
        }
    for (const Element* element : _elements)
        if (element->IsEnabled())
            element->Draw(painter);
    // The rect's own elements are drawn before the clip begins; the children and DrawOver come
    // within it.
    if (clips)
        painter.BeginClip(LocalBounds(), radius);
    for (const Rect* child : _children)
        child->Draw(painter);
    for (const Element* element : _elements)
        if (element->IsEnabled())
            element->DrawOver(painter);
    if (clips)
        painter.EndClip();
}

void Rect::FindAt(glm::vec2 pointInParent, std::vector<Node*>& found) const
{
    if (!IsShown() || _lifted)
        return;
    const glm::mat3 toParent = ToParent();
    // A rect scaled to nothing has no inverse.
    if (glm::determinant(toParent) == 0)
        return;
    const glm::vec2 point = glm::inverse(toParent) * glm::vec3(pointInParent, 1);
    const bool inside = LocalBounds().Contains(point);
    const auto stops = [](const Element* element) { return element->IsEnabled() && element->StopsPointer(); };
    // A parent goes into the list before its children, in the order of drawing.
    if (inside && !_letsPointerThrough && std::any_of(_elements.begin(), _elements.end(), stops))
        found.push_back(&GetNode());
    if (!inside && std::any_of(_elements.begin(), _elements.end(), std::mem_fn(&Element::Clips)))
        return;
    for (const Rect* child : _children)
        child->FindAt(point, found);
}
}
