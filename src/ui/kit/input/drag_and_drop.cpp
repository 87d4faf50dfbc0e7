#include "ui/kit/input/drag_and_drop.h"

#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/input.h"
#include "ui/kit/figures/pitch_view.h"
#include "ui/kit/view.h"

namespace kit
{
// Up and down belongs to a window that has more to show, except on a pitch and for the mouse, which has its wheel.
bool Dragged::WantsDrag(glm::vec2 direction) const
{
    const auto* window = GetNode().GetAbove<engine::ScrollView>();
    return !window || engine::Input::Touches().empty() || GetNode().GetAbove<PitchView>() ||
           !window->WantsDrag(direction);
}

void Dragged::DragStarted(const engine::PointerEvent& event)
{
    _carried = _what;
    _heldAt = GetRect().ToLocal(event.pressedAt);
    GetRect().SetLifted(true);
    if (held)
        held(true);
}

void Dragged::DragMoved(const engine::PointerEvent& event)
{
    if (!IsActive())
        return;
    engine::Rect& rect = GetRect();
    rect.SetShift(rect.Shift() + rect.ToLocal(event.position) - _heldAt);
    const std::vector<engine::Node*> under = engine::Pointer::NodesAt(event.position);
    Aim(under.empty() ? nullptr : under.front()->GetAbove<DropTarget>());
}

void Dragged::DragEnded(const engine::PointerEvent& event)
{
    const DropTarget* target = _target;
    PutBack();
    if (held)
        held(false);
    if (target && target->dropped && !event.isCancelled)
        std::function(target->dropped)(_carried); // it may give the target another listener
}

void Dragged::Aim(DropTarget* target)
{
    if (_target && _target != target)
        View(*_target).Mark("drop", false);
    _target = target;
    if (target)
        View(*target).Mark("drop");
}

void Dragged::PutBack()
{
    Aim(nullptr);
    GetRect().SetShift({0, 0});
    GetRect().SetLifted(false);
}
}
