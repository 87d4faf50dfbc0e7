#pragma once

#include "engine/ui/element.h"
#include "engine/ui/layout/binder.h"
#include "ui/tweener.h"

/// Items on a circle seen from the front. It is turned by dragging or swiping, and always comes to rest with one item
/// right in front. What its layout holds are its first items.
class CarouselList : public engine::Element, public engine::Bound
{
public:
    enum class CarouselControl { Drag = 0, Press = 1, Swipe = 2 };
    struct CarouselItem
    {
        engine::Ref<engine::Node> m_item;
        float m_currentAngle = 0; // degrees from the front
    };

    CarouselControl m_controlMethod = CarouselControl::Drag;
    Tweener::Type m_easing = Tweener::Type::None;
    float m_radius = 10;
    float m_speed = 5;              // degrees a second of a snap, and the factor of a drag
    bool m_fakePerspective = false; // those in front are larger
    float maxScale = 50, minScale = 10, hardMinScale = 10;
    float hideBeyondAngle = 180;
    float m_forcedSpacing = 0; // degrees between the items of an arc; 0 spreads them over the circle
    bool m_residualVelocity = false, m_rotateItems = false;
    /// In every frame in which it turns with an item near the front.
    engine::Event<> FocusChanged;

    void AddItem(engine::Node& item);
    int GetItemCount() const { return static_cast<int>(m_listItems.size()); }
    const CarouselItem& GetItem(int index) const { return m_listItems.at(index); }
    const CarouselItem& GetFocusedItem() const { return GetItem(m_currentItemIndex); }
    void SetInteractable(bool state) { m_interactable = state; }

    void Bind(engine::Binder& layout) override;

protected:
    void Step() override;

private:
    float FirstAngle() const { return m_listItems.front().m_currentAngle; }
    bool IsArc() const { return GetItemCount() > 2 && m_loopAngle > 0; }
    void RepositionItems();
    void AssignAngles(float first, bool keepsToArc = true);
    void FollowDrag(bool held, bool wasHeld);
    void FollowSwipe(bool held, bool wasHeld);
    void Snap();
    void Turn();

    static constexpr float m_swipeWindow = 0.5f; // seconds
    std::vector<CarouselItem> m_listItems;
    bool m_interactable = true, rotating = false, m_clockWise = true, _wasHeld = false;
    float m_angleInc = 0, m_loopAngle = 0;
    int m_currentItemIndex = 0;
    float m_startAngle = 0, m_targetAngle = 0, tweenDur = 0, _turnedTo = 0;
    glm::vec2 m_mouseStartLoc{0, 0};
    double m_pressStartTime = 0;
    std::array<float, 3> recentVelocity{};
    std::size_t velocityIterator = 0;
    float averageVelocity = 0; // degrees a frame
};
