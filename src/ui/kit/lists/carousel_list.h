#pragma once

#include "engine/ui/element.h"
#include "engine/ui/layout/binder.h"
#include "engine/ui/pointer.h"
#include "engine/ui/tweener.h"

/// Things on a circle, or on an arc of it, seen from the front. Dragged or swiped it turns, and always comes to rest
/// with one of them right in front.
class CarouselList : public engine::Element, public engine::Bound, public engine::TakesDrag
{
public:
    engine::Tweener::Type m_easing = engine::Tweener::Type::Cubic_EaseOut;
    float m_radius = 0;  // 0 fills the element
    float m_speed = 120; // degrees a second, when it turns by itself
    float maxScale = 1, minScale = 0;
    float hideBeyondAngle = 90;
    float m_forcedSpacing = 0; // degrees between neighbours on an arc; 0 spreads them over the circle
    /// Another one is in front.
    engine::Event<> FocusChanged;

    /// They are children of the carousel, each in its middle.
    void SetItems(std::vector<engine::Ref<engine::Node>> items);
    int GetItemCount() const { return static_cast<int>(m_listItems.size()); }
    int GetFocusedItem() const { return m_currentItemIndex; }
    /// The short way round.
    void TurnTo(int item);
    void SetInteractable(bool state) { m_interactable = state; }
    /// Degrees from the front, to the right above 0.
    float AngleOf(int item) const;

    void Bind(engine::Binder& layout) override;
    bool StopsPointer() const override { return true; }
    bool WantsDrag(glm::vec2 direction) const override;
    void DragStarted(const engine::PointerEvent&) override;
    void DragMoved(const engine::PointerEvent&) override;
    void DragEnded(const engine::PointerEvent&) override;

protected:
    void Step() override;

private:
    float Spacing() const;
    float Radius() const;
    void Snap(float towards);
    void RepositionItems();

    std::vector<engine::Ref<engine::Node>> m_listItems;
    bool m_interactable = true, _isHeld = false;
    float _width = 0;
    int m_currentItemIndex = 0;
    float _turned = 0, m_startAngle = 0, m_targetAngle = 0, tweenDur = 0; // degrees, of the first item
    float _velocity = 0;                                                  // of the finger, in degrees a second
};
