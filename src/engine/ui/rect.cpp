#include "engine/ui/rect.h"

#include "engine/ui/element.h"

#include <algorithm>
#include <glm/mat2x2.hpp>

namespace engine
{
namespace
{
// Counts whatever may change a size, so that sizes known since the last change needn't be looked into again.
std::uint64_t s_changes = 1;
std::vector<Ref<Rect>> s_resized;

// A page that has to scroll anyway lets a list on it have this much more of the window.
constexpr float kShareForInnerLists = 0.6f;

float Limit(float length, float least, float most)
{
    length = std::max(length, least);
    return most > 0 ? std::min(length, most) : length;
}
}

void Rect::Created()
{
    _hearsChanges = true;
    ChildrenChanged();
    ParentChanged();
}

void Rect::Destroyed()
{
    if (Rect* parent = Parent())
        parent->ChildrenChanged();
}

void Rect::ChildrenChanged()
{
    _gathered = false;
    Changed();
}

void Rect::ParentChanged()
{
    if (Rect* parent = Parent())
        parent->ChildrenChanged();
    else
        Place();
}

Rect* Rect::Parent() const
{
    const Node* above = GetNode().Parent();
    if (above != _parentNode || !_parent)
    {
        _parentNode = above;
        _parent = above ? above->Get<Rect>() : nullptr;
    }
    return _parent;
}

void Rect::SetAnchors(glm::vec2 low, glm::vec2 high)
{
    _anchorLow = low;
    _anchorHigh = high;
    ShapeChanged();
}

void Rect::SetPivot(glm::vec2 pivot) { _pivot = pivot; }

glm::vec2 Rect::Position() const
{
    Settle();
    return _position;
}

void Rect::SetPosition(glm::vec2 position)
{
    Settle();
    _position = position;
}

// Where the pivot would stand at position 0, from the parent's pivot.
glm::vec2 Rect::AnchorPoint() const
{
    const Rect* parent = Parent();
    return parent ? (_anchorLow + Span() * _pivot - parent->_pivot) * parent->_size : glm::vec2(0);
}

glm::vec2 Rect::LocalPosition() const
{
    Settle();
    return AnchorPoint() + _position;
}

void Rect::SetLocalPosition(glm::vec2 position)
{
    Settle();
    _position = position - AnchorPoint();
}

glm::vec2 Rect::WorldPosition() const { return glm::vec2(ToWorld()[2]); }
Bounds Rect::WorldBounds() const
{
    const Bounds own = LocalBounds();
    return {ToWorld() * glm::vec3(own.low, 1), ToWorld() * glm::vec3(own.high, 1)};
}

glm::vec2 Rect::ParentSize() const
{
    const Rect* parent = Parent();
    return parent ? parent->_size : glm::vec2(0);
}

glm::vec2 Rect::Size() const
{
    Settle();
    return _size;
}

glm::vec2 Rect::Extra() const { return Size() - Span() * ParentSize(); }

void Rect::SetSize(glm::vec2 size)
{
    SetWidth(size.x);
    SetHeight(size.y);
}

void Rect::SetWidth(float width)
{
    Settle();
    if (_hugsWidth || IsPlacedByParent())
        _wish.width = width;
    else
        _extra.x = width - Span().x * ParentSize().x;
    ShapeChanged();
}

void Rect::SetHeight(float height)
{
    Settle();
    if (_hugsHeight || IsPlacedByParent())
        _wish.height = height;
    else
        _extra.y = height - Span().y * ParentSize().y;
    ShapeChanged();
}

glm::vec2 Rect::OffsetLow() const { return Position() - _pivot * Extra(); }
glm::vec2 Rect::OffsetHigh() const { return Position() + (glm::vec2(1) - _pivot) * Extra(); }

void Rect::SetOffsets(glm::vec2 low, glm::vec2 high)
{
    _extra = high - low;
    _position = low + _pivot * _extra;
    ShapeChanged();
}

void Rect::Fill(glm::vec2 low, glm::vec2 high)
{
    SetHugs({.width = false, .height = false});
    SetAnchors({0, 0}, {1, 1});
    SetOffsets(low, -high);
}

void Rect::SetWish(const Wish& wish)
{
    _wish = wish;
    ShapeChanged();
}

void Rect::SetHugs(Hugs hugs)
{
    _hugsWidth = hugs.width;
    _hugsHeight = hugs.height;
    ShapeChanged();
}

void Rect::SetLeftOut(bool leftOut)
{
    _leftOut = leftOut;
    ShapeChanged();
}

void Rect::SetVacant(bool vacant)
{
    if (std::exchange(_vacant, vacant) != vacant)
        ShapeChanged();
}

void Rect::SetFloats(bool floats)
{
    _floats = floats;
    ShapeChanged();
}

bool Rect::IsPlacedByParent() const
{
    const Rect* parent = Parent();
    if (!parent || _floats)
        return false;
    parent->Gather();
    return parent->_arranger;
}

void Rect::PutAt(glm::vec2 upperLeft, glm::vec2 size)
{
    _anchorLow = _anchorHigh = {0, 1};
    _extra = size;
    _position = glm::vec2(upperLeft.x, -upperLeft.y - size.y) + _pivot * size;
    GiveSize(size);
}

void Rect::GiveSize(glm::vec2 size)
{
    if (size == _size)
        return;
    _size = size;
    _needsArranging = true;
    if (Resized.HasListeners())
        s_resized.push_back(this);
}

bool Rect::TellResized()
{
    const std::vector<Ref<Rect>> resized = std::exchange(s_resized, {});
    for (const Ref<Rect>& rect : resized)
        if (rect)
            rect->Resized.Raise();
    return !resized.empty();
}

// Sizes measured above rest on this one only if it has been measured since its last change.
void Rect::Changed()
{
    ++s_changes;
    _needsArranging = true;
    const bool wasMeasured = std::exchange(_wasMeasured, false);
    _preferred = _least = {};
    if (Rect* parent = wasMeasured ? Parent() : nullptr)
        parent->Changed();
}

void Rect::ShapeChanged()
{
    ++s_changes;
    if (Rect* parent = Parent())
        parent->Changed();
    else
        Place();
}

void Rect::Gather() const
{
    if (_gathered)
        return;
    _gathered = _hearsChanges;
    _children.clear();
    _elements.clear();
    _arranger = nullptr;
    _scrolls = false;
    for (const auto& component : GetNode().Components())
        if (auto* element = dynamic_cast<Element*>(component.get()))
        {
            _elements.push_back(element);
            _scrolls |= element->Scrolls();
            if (auto* arranger = dynamic_cast<Arranger*>(element))
                _arranger = arranger;
        }
    for (const auto& child : GetNode().Children())
        if (Rect* rect = child->Get<Rect>())
            _children.push_back(rect);
}

const std::vector<Rect*>& Rect::Children() const
{
    Gather();
    return _children;
}

const std::vector<Element*>& Rect::Elements() const
{
    Gather();
    return _elements;
}

void Rect::Settle() const
{
    if (_hearsChanges && _settledAt == s_changes)
        return;
    if (Rect* parent = Parent())
    {
        parent->Settle();
        if (parent->_needsArranging || !_hearsChanges)
            parent->ArrangeChildren();
    }
    _settledAt = s_changes;
}

void Rect::ArrangeChildren()
{
    _needsArranging = false;
    Gather();
    for (Rect* child : _children)
        if (!_arranger || child->_floats)
            child->Place();
    if (_arranger)
        _arranger->Arrange(_size);
}

void Rect::Place()
{
    const glm::vec2 parent = ParentSize();
    const float width = WidthIn(parent.x);
    const float height = _hugsHeight ? HuggingHeight(width) : Span().y * parent.y + _extra.y;
    GiveSize({width, height});
}

// What is scrolled fills its window, and is only higher when it can't help it.
float Rect::HuggingHeight(float width) const
{
    const Rect* parent = Parent();
    if (!parent || !parent->_scrolls || parent->_children.front() != this)
        return PreferredHeight(width);
    const float window = parent->_size.y, least = LeastHeight(width);
    return least <= window + 0.5f ? window : std::min(PreferredHeight(width), least + kShareForInnerLists * window);
}

float Rect::WidthIn(float parentWidth) const
{
    if (!_hugsWidth)
        return Limit(Span().x * parentWidth + _extra.x, 0, _wish.maxWidth);
    const bool mayStickOut = _wish.width > 0 || !Parent() || Parent()->_scrolls;
    return mayStickOut ? PreferredWidth() : std::min(PreferredWidth(), parentWidth);
}

float Rect::ContentWidth(bool least) const
{
    Measured& known = least ? _least : _preferred;
    if (known.width >= 0 && _hearsChanges)
        return known.width;
    float width = 0;
    for (const Element* element : Elements())
        width = std::max(width, least ? element->LeastWidth() : element->PreferredWidth());
    if (!_arranger && !_scrolls)
        for (const Rect* child : _children)
            width = std::max(width, child->ParentWidthToHoldIt(least));
    _wasMeasured = true;
    return known.width = width;
}

float Rect::ContentHeight(float forWidth, bool least) const
{
    Measured& known = least ? _least : _preferred;
    if (known.height >= 0 && known.heightFor == forWidth && _hearsChanges)
        return known.height;
    float height = 0;
    for (const Element* element : Elements())
        height = std::max(height, least ? element->LeastHeight(forWidth) : element->PreferredHeight(forWidth));
    if (!_arranger && !_scrolls)
        for (const Rect* child : _children)
            height = std::max(height, child->ParentHeightToHoldIt(forWidth, least));
    _wasMeasured = true;
    known.heightFor = forWidth;
    return known.height = height;
}

float Rect::PreferredWidth() const
{
    return _wish.width > 0 ? _wish.width : Limit(ContentWidth(false), _wish.minWidth, _wish.maxWidth);
}

float Rect::LeastWidth() const
{
    return _wish.width > 0 ? _wish.width : Limit(ContentWidth(true), _wish.minWidth, _wish.maxWidth);
}

float Rect::PreferredHeight(float forWidth) const
{
    return _wish.height > 0 ? _wish.height : Limit(ContentHeight(forWidth, false), _wish.minHeight, _wish.maxHeight);
}

float Rect::LeastHeight(float forWidth) const
{
    if (_wish.gives)
        return std::min(PreferredHeight(forWidth), _wish.minHeight);
    return _wish.height > 0 ? _wish.height : Limit(ContentHeight(forWidth, true), _wish.minHeight, _wish.maxHeight);
}

float Rect::ParentWidthToHoldIt(bool least) const
{
    if (!TakesSpace())
        return 0;
    const float width = least ? LeastWidth() : PreferredWidth();
    if (_hugsWidth)
        return width + std::abs(_position.x);
    return Span().x > 0 ? (width - _extra.x) / Span().x : _extra.x;
}

float Rect::ParentHeightToHoldIt(float parentWidth, bool least) const
{
    if (!TakesSpace())
        return 0;
    const float width = WidthIn(parentWidth);
    if (_hugsHeight)
        return PreferredHeight(width) + std::abs(_position.y);
    return Span().y > 0 ? ((least ? LeastHeight(width) : PreferredHeight(width)) - _extra.y) / Span().y : _extra.y;
}

Bounds Rect::LocalBounds() const
{
    const glm::vec2 size = Size();
    return {-_pivot * size, (glm::vec2(1) - _pivot) * size};
}

glm::mat3 Rect::ToParent() const
{
    const glm::vec2 at = LocalPosition() + _shift;
    return {{_scale.x, 0, 0}, {0, _scale.y, 0}, glm::vec3(at, 1)};
}

glm::mat3 Rect::ToWorld() const
{
    const Rect* parent = Parent();
    return parent ? parent->ToWorld() * ToParent() : ToParent();
}

glm::vec2 Rect::ToLocal(glm::vec2 screenPoint) const { return glm::inverse(ToWorld()) * glm::vec3(screenPoint, 1); }

bool Rect::IsShown() const
{
    if (!TakesSpace() || _dropped)
        return false;
    return std::all_of(Elements().begin(), Elements().end(),
                       [](const Element* element) { return !element->IsEnabled() || element->Shows(); });
}

bool Rect::IsSeen() const
{
    const Rect* parent = Parent();
    return GetNode().IsActive() && IsShown() && (!parent || parent->IsSeen());
}

void Rect::Arrange()
{
    if (!IsShown())
        return;
    if (_needsArranging)
        ArrangeChildren();
    for (Rect* child : _children)
        child->Arrange();
}
}
