#pragma once

#include "engine/ui/element.h"
#include "engine/ui/pointer.h"

namespace kit
{
class DropTarget : public engine::Element
{
public:
    std::function<void(int what)> dropped;
    bool StopsPointer() const override { return true; }
};

/// Follows the pointer over everything else, and is back in its place when it is let go: what a drop changes is for
/// the target to show.
class Dragged : public engine::Element, public engine::TakesDrag
{
public:
    /// Told when it is picked up, and when it is let go: before the target is.
    std::function<void(bool isHeld)> held;

    void Carry(int what) { _what = what; }

    bool StopsPointer() const override { return true; }
    bool WantsDrag(glm::vec2 direction) const override;
    void DragStarted(const engine::PointerEvent& event) override;
    void DragMoved(const engine::PointerEvent& event) override;
    void DragEnded(const engine::PointerEvent& event) override;

protected:
    void Disabled() override { PutBack(); }

private:
    void Aim(DropTarget* target);
    void PutBack();

    int _what = 0, _carried = 0; // a row may be given another item while it is carried
    glm::vec2 _heldAt{0, 0};
    engine::Ref<DropTarget> _target;
};
}
