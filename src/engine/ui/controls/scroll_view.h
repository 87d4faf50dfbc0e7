#pragma once

#include "engine/core/event.h"
#include "engine/ui/element.h"
#include "engine/ui/painting/paint.h"
#include "engine/ui/pointer.h"

namespace engine
{
/// A window onto something larger. Fingers, mouse and wheel move the content; its edges spring back to the window's.
class ScrollView : public Element, public TakesDrag, public TakesWheel
{
public:
    void SetContent(Rect* content);
    Rect* Content() const { return _content; }
    void SetScrolls(bool horizontally, bool vertically);
    bool ScrollsHorizontally() const { return _horizontal; }
    bool ScrollsVertically() const { return _vertical; }

    /// The content has moved; the share of the way is given, 0 to 1 from the left and from the bottom.
    Event<glm::vec2> Moved;
    /// 1 is the top.
    float VerticalPosition() const { return Share().y; }
    void SetVerticalPosition(float share);
    void StopMoving() { _velocity = {0, 0}; }
    /// Moves on over its content, no further than to its end.
    void MoveOn(glm::vec2 way);
    /// Whether the content has room to move that way.
    bool CanMove(glm::vec2 direction) const;
    /// Moves no further than it takes to see this element, which is somewhere on the content.
    void ScrollTo(const Rect& element);

    /// The bar shows while there is more than the window holds, and a mouse can drag it.
    void SetBar(Paint bar) { _bar = bar; }
    /// What goes on below the window fades into this colour.
    void SetFade(Paint fade) { _fade = fade; }
    /// It asks for all the height that its content needs, and leaves the scrolling to a window around it.
    void SetRigid(bool rigid);

    /// What must be added to a movement of the content so that its edges don't pass the window's.
    glm::vec2 ClampingOffset(glm::vec2 movement) const;

    bool StopsPointer() const override { return true; }
    bool Clips() const override { return true; }
    bool Scrolls() const override { return true; }
    float PreferredWidth() const override;
    float PreferredHeight(float forWidth) const override;
    float LeastWidth() const override { return 0; }
    float LeastHeight(float forWidth) const override;
    void DrawOver(Painter& painter) const override;
    bool Grabs(const PointerEvent& event) override;
    bool WantsWheel(float lines) const override;
    bool HoldStill() override;
    bool WantsDrag(glm::vec2 direction) const override;
    void DragStarted(const PointerEvent& event) override;
    void DragMoved(const PointerEvent& event) override;
    void DragEnded(const PointerEvent& event) override;
    void WheelTurned(float lines) override;

protected:
    /// Inertia, springing back, and the notice that the content has moved.
    void LateStep() override;
    /// What is on the content has moved: the content makes up for it, also under a finger.
    void Compensate(glm::vec2 movement);

private:
    Bounds ContentBounds() const;
    glm::vec2 Share() const;
    void SetShare(glm::vec2 share);
    void MoveBy(glm::vec2 movement);
    void Glide(float seconds);
    std::optional<Bounds> BarBounds() const;
    void DragBar(const PointerEvent& event);

    Ref<Rect> _content;
    bool _horizontal = false, _vertical = true;
    bool _dragging = false, _draggingBar = false, _rigid = false;
    Paint _bar, _fade;
    float _heldBarAt = 0; // below its upper end
    glm::vec2 _contentAtStart{0, 0}, _pointerAtStart{0, 0};
    glm::vec2 _velocity{0, 0};     // units a second
    glm::vec2 _lastPosition{0, 0}; // of the content, at the end of the last frame
    glm::vec2 _toldPosition{0, 0};
};
}
