#pragma once

#include "engine/core/event.h"
#include "engine/scene/node.h"
#include "engine/ui/painting/draw_list.h"

#include <glm/mat3x3.hpp>
#include <glm/vec3.hpp>

namespace engine
{
class Arranger;
class Element;
class Painter;

struct Insets
{
    float left = 0, top = 0, right = 0, bottom = 0;
};

/// What an element asks of the column or row it stands in. 0 leaves it to the element's own contents.
struct Wish
{
    float width = 0, height = 0;
    float minWidth = 0, minHeight = 0;
    float maxWidth = 0;
    float grow = 0; // share of the space that is left over
    float maxHeight = 0;
    bool hugs = false;  // isn't stretched across its column or row
    bool gives = false; // its height shrinks to minHeight before anything scrolls
    int priority = 0;   // in a row that is too short the highest is dropped first, 0 never
    int span = 1;       // columns of a grid
};

/// Where an element stands: a rectangle hung from two anchor corners of its parent's. Sizes are in units of the layout;
/// x grows to the right, y upwards. A size or position that is read is always as it is after layout.
class Rect : public Component
{
public:
    /// Two corners as fractions of the parent, also outside 0 to 1.
    void SetAnchors(glm::vec2 low, glm::vec2 high);
    /// The point of the rectangle that positions and scale refer to, as a fraction of it.
    void SetPivot(glm::vec2 pivot);

    /// Of the pivot, from the anchors.
    void SetPosition(glm::vec2 position);
    glm::vec2 Position() const;
    /// Of the pivot, from the parent's pivot.
    void SetLocalPosition(glm::vec2 position);
    glm::vec2 LocalPosition() const;
    /// On the screen, in pixels, like touches.
    glm::vec2 WorldPosition() const;
    Bounds WorldBounds() const;

    /// The anchors stay. In a column or row this is what the element asks for.
    void SetSize(glm::vec2 size);
    void SetWidth(float width);
    void SetHeight(float height);
    glm::vec2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    /// From each anchor corner to the corner of the rectangle that hangs from it.
    void SetOffsets(glm::vec2 low, glm::vec2 high);
    glm::vec2 OffsetLow() const;
    glm::vec2 OffsetHigh() const;
    /// Covers the parent, less the given margins.
    void Fill(glm::vec2 low = {0, 0}, glm::vec2 high = {0, 0});

    /// Drawn that far away from its place, which it keeps: for movements.
    void SetShift(glm::vec2 shift) { _shift = shift; }
    glm::vec2 Shift() const { return _shift; }
    void SetScale(glm::vec3 scale) { _scale = scale; }
    void SetScale(float scale) { _scale = glm::vec3(scale); }
    glm::vec3 Scale() const { return _scale; }

    void SetWish(const Wish& wish);
    const Wish& GetWish() const { return _wish; }
    struct Hugs
    {
        bool width = false, height = false;
    };
    /// The height, or the width, always follows from what the element holds, even outside columns and rows.
    void SetHugs(Hugs hugs);
    /// Left out, an element takes no space and is not drawn, whether its node is on or off.
    void SetLeftOut(bool leftOut);
    /// The same for an element that has nothing to show at present.
    void SetVacant(bool vacant);
    /// For whoever arranges it: there is no room for it.
    void SetDropped(bool dropped) { _dropped = dropped; }
    /// Drawn over everything and outside all clips, and never found under a pointer: it is being dragged.
    void SetLifted(bool lifted);
    bool IsLifted() const { return _lifted; }
    /// Nothing hides the element itself.
    bool IsShown() const;
    /// Nor anything above it.
    bool IsSeen() const;
    /// In a column or row, keeps its own anchors instead of a place in the line.
    void SetFloats(bool floats);
    /// Whether a column or row has to find a place for it.
    bool StandsInLine() const { return !_floats && TakesSpace(); }
    /// Its place in the line: the upper left corner, counted from the parent's to the right and downwards.
    void PutAt(glm::vec2 upperLeft, glm::vec2 size);
    /// What the element would like to measure, by its wish and by what it holds.
    float PreferredWidth() const;
    float PreferredHeight(float forWidth) const;
    float LeastWidth() const;
    float LeastHeight(float forWidth) const;
    /// What the element holds has changed: lay it out again, and whoever depends on its size.
    void Changed();

    /// Pointers reach what lies behind, though not past its children.
    void SetLetsPointerThrough(bool through) { _letsPointerThrough = through; }
    bool LetsPointerThrough() const { return _letsPointerThrough; }

    /// The corners, counted from the pivot: the space in which elements draw and in which children have their
    /// positions.
    Bounds LocalBounds() const;
    glm::mat3 ToWorld() const;
    glm::vec2 ToLocal(glm::vec2 screenPoint) const;

    Rect* Parent() const;
    const std::vector<Rect*>& Children() const;
    const std::vector<Element*>& Elements() const;

    /// The size is another one than when it was last laid out.
    Event<> Resized;

    /// Lays out whatever changed here or below, as far as it is shown.
    void Arrange();
    void Draw(Painter painter) const;
    static void DrawLifted(DrawList& list);
    /// Tells those who listen for new sizes; they may change the layout again. False when nobody had to be told.
    static bool TellResized();
    /// Appends what is shown at a point and stops pointers, back to front.
    void FindAt(glm::vec2 pointInParent, std::vector<Node*>& found) const;

protected:
    void Created() override;
    void ChildrenChanged() override;
    void ParentChanged() override;
    void Destroyed() override;

private:
    void Settle() const;
    void ArrangeChildren();
    void Place();
    void ShapeChanged();
    void GiveSize(glm::vec2 size);
    void Gather() const;
    void DrawWithChildren(Painter& painter) const;
    bool TakesSpace() const { return !_leftOut && !_vacant && GetNode().IsOn(); }
    float ContentWidth(bool least) const;
    float ContentHeight(float forWidth, bool least) const;
    float HuggingHeight(float width) const;
    bool IsPlacedByParent() const;
    glm::vec2 Span() const { return _anchorHigh - _anchorLow; }
    glm::vec2 Extra() const;
    float WidthIn(float parentWidth) const;
    float ParentWidthToHoldIt(bool least) const;
    float ParentHeightToHoldIt(float parentWidth, bool least) const;
    glm::vec2 ParentSize() const;
    glm::vec2 AnchorPoint() const;
    glm::mat3 ToParent() const;

    glm::vec2 _anchorLow{0.5f, 0.5f}, _anchorHigh{0.5f, 0.5f}, _pivot{0.5f, 0.5f};
    glm::vec2 _position{0, 0};
    glm::vec2 _extra{0, 0}; // how much larger it is than the rectangle between the anchors
    glm::vec2 _shift{0, 0};
    glm::vec3 _scale{1, 1, 1};

    Wish _wish;
    bool _hugsWidth = false, _hugsHeight = false;
    bool _leftOut = false, _floats = false, _letsPointerThrough = false;
    bool _vacant = false, _dropped = false, _lifted = false;

    // Found anew after the node's children or components have changed.
    mutable std::vector<Rect*> _children;
    mutable std::vector<Element*> _elements;
    mutable Arranger* _arranger = nullptr;
    mutable bool _scrolls = false;
    mutable bool _gathered = false;

    mutable Ref<Rect> _parent;
    mutable const Node* _parentNode = nullptr; // the one that _parent was found on
    bool _hearsChanges = false; // a node that was never on isn't told of changes, so nothing may be remembered
    glm::vec2 _size{0, 0};
    bool _needsArranging = true;
    mutable std::uint64_t _settledAt = 0; // the layouts' count of changes when the size was last known to be right
    // Measured, or below 0 when that has to be done again.
    struct Measured
    {
        float width = -1, height = -1, heightFor = -1;
    };
    mutable Measured _preferred, _least;
    mutable bool _wasMeasured = false;
};
}
