#pragma once

#include "engine/core/event.h"
#include "engine/ui/element.h"
#include "engine/ui/pointer.h"

namespace engine
{
/// A window onto something larger. Fingers, mouse and wheel move the content; its edges spring back to the window's.
class ScrollView : public Element, public TakesDrag, public TakesWheel
{
public:
    enum class Movement { Unrestricted, Elastic, Clamped };

    void SetContent(Rect* content);
    Rect* Content() const { return _content; }
    /// Its own rectangle, unless told otherwise.
    void SetViewport(Rect* viewport) { _viewport = viewport; }
    Rect& Viewport() const { return _viewport ? *_viewport : GetRect(); }
    void SetScrolls(bool horizontally, bool vertically);
    bool ScrollsHorizontally() const { return _horizontal; }
    bool ScrollsVertically() const { return _vertical; }
    void SetMovement(Movement movement) { _movement = movement; }

    /// The content has moved; the share of the way is given, 0 to 1 from the left and from the bottom.
    Event<glm::vec2> Moved;
    /// 1 is the top.
    float VerticalPosition() const { return Share().y; }
    void SetVerticalPosition(float share);
    void SetHorizontalPosition(float share);
    void StopMoving() { _velocity = {0, 0}; }

    /// What must be added to a movement of the content so that its edges don't pass the window's.
    glm::vec2 ClampingOffset(glm::vec2 movement) const;

    bool StopsPointer() const override { return true; }
    bool Clips() const override { return true; }
    bool HoldStill() override;
    bool WantsDrag(glm::vec2 direction) const override;
    void DragStarted(const PointerEvent& event) override;
    void DragMoved(const PointerEvent& event) override;
    void DragEnded(const PointerEvent& event) override;
    void WheelTurned(float lines) override;

protected:
    /// Inertia, springing back, and the notice that the content has moved.
    void LateStep() override;

private:
    Bounds ContentBounds() const;
    glm::vec2 Share() const;
    void SetShare(glm::vec2 share);
    void MoveBy(glm::vec2 movement);
    void Glide(float seconds);

    Ref<Rect> _content;
    Ref<Rect> _viewport;
    bool _horizontal = false, _vertical = true;
    Movement _movement = Movement::Elastic;
    bool _dragging = false;
    glm::vec2 _contentAtStart{0, 0}, _pointerAtStart{0, 0};
    glm::vec2 _velocity{0, 0};     // units a second
    glm::vec2 _lastPosition{0, 0}; // of the content, at the end of the last frame
    glm::vec2 _toldPosition{0, 0};
};
}
