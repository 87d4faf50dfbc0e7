#include "ui/kit/lists/carousel_list.h"

#include "engine/core/numbers.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <glm/trigonometric.hpp>

void CarouselList::Bind(engine::Binder& layout)
{
    engine::LayoutValues& values = layout.Values();
    m_radius = values.Real("circle", m_radius);
    m_speed = values.Real("speed", m_speed);
    minScale = values.Real("back-scale", minScale);
    hideBeyondAngle = values.Real("hide-beyond", hideBeyondAngle);
    m_forcedSpacing = values.Real("degrees-apart", m_forcedSpacing);
}

void CarouselList::SetItems(std::vector<engine::Ref<engine::Node>> items)
{
    m_listItems = std::move(items);
    m_currentItemIndex = 0;
    _turned = m_startAngle = m_targetAngle = 0;
    RepositionItems();
    FocusChanged.Raise();
}

float CarouselList::Spacing() const
{
    return m_forcedSpacing > 0 ? m_forcedSpacing : 360 / static_cast<float>(GetItemCount());
}

float CarouselList::Radius() const
{
    const glm::vec2 size = GetRect().Size();
    return m_radius > 0 ? m_radius : std::max(std::min(size.x / 2, 2 * size.y), 1.0f);
}

/// On an arc, the one that leaves at one end comes in at the other.
float CarouselList::AngleOf(int item) const
{
    return std::remainder(_turned + static_cast<float>(item) * Spacing(),
                          Spacing() * static_cast<float>(GetItemCount()));
}

void CarouselList::TurnTo(int item) { Snap(_turned - AngleOf(item)); }

void CarouselList::Snap(float towards)
{
    m_startAngle = _turned;
    m_targetAngle = engine::Rounded(towards / Spacing()) * Spacing();
    tweenDur = 0;
}

bool CarouselList::WantsDrag(glm::vec2 direction) const
{
    return m_interactable && !m_listItems.empty() && std::abs(direction.x) >= std::abs(direction.y);
}

void CarouselList::DragStarted(const engine::PointerEvent&)
{
    _isHeld = true;
    _velocity = 0;
}

/// What stands in front follows the finger.
void CarouselList::DragMoved(const engine::PointerEvent& event)
{
    const float way = glm::degrees(event.movement.x / engine::Screen::Scale() / Radius());
    _turned += way;
    _velocity = std::lerp(_velocity, way / static_cast<float>(std::max(engine::Time::FrameSeconds(), 0.001)), 0.5f);
    RepositionItems();
}

/// It goes on a little with the speed of the finger, so that a swipe leads to the next one at least.
void CarouselList::DragEnded(const engine::PointerEvent&)
{
    constexpr float kSecondsOfCoasting = 0.3f, kLeastSwipe = 60;
    _isHeld = false;
    float coasting = std::clamp(_velocity * kSecondsOfCoasting, -Spacing(), Spacing());
    if (std::abs(_velocity) > kLeastSwipe)
        coasting = std::copysign(std::max(std::abs(coasting), Spacing() / 2), _velocity);
    Snap(_turned + coasting);
}

void CarouselList::Step()
{
    if (const float width = GetRect().Width(); std::exchange(_width, width) != width)
        RepositionItems();
    if (_isHeld || m_listItems.empty() || _turned == m_targetAngle)
        return;
    const float change = m_targetAngle - m_startAngle, duration = std::abs(change) / m_speed;
    tweenDur += static_cast<float>(engine::Time::FrameSeconds());
    _turned = tweenDur < duration ? engine::Tweener::Tween(m_easing, tweenDur, m_startAngle, change, duration)
                                  : m_targetAngle;
    RepositionItems();
}

/// Those further back are smaller, and drawn first. Whoever would be cut off at the edge isn't drawn.
void CarouselList::RepositionItems()
{
    constexpr float kFocusBand = 0.45f; // of the way to the next one
    const float edge = 0.45f * GetRect().Width();
    std::vector<std::pair<float, int>> backToFront;
    for (int i = 0; i < GetItemCount(); ++i)
        if (m_listItems[i])
            backToFront.emplace_back(-std::abs(AngleOf(i)), i);
    std::ranges::stable_sort(backToFront);
    for (const auto& [depth, i] : backToFront)
    {
        engine::Node& item = *m_listItems[i];
        engine::Rect& rect = *item.Get<engine::Rect>();
        item.SetPlace(GetNode().Children().size());
        rect.SetShift({Radius() * std::sin(glm::radians(AngleOf(i))), 0});
        rect.SetVacant(-depth > hideBeyondAngle || std::abs(rect.Shift().x) > edge);
        rect.SetScale(std::lerp(maxScale, minScale, -depth / 180));
    }
    if (backToFront.empty() || -backToFront.back().first > kFocusBand * Spacing())
        return;
    if (const int inFront = backToFront.back().second; std::exchange(m_currentItemIndex, inFront) != inFront)
        FocusChanged.Raise();
}
