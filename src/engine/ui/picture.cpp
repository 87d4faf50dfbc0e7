#include "engine/ui/picture.h"

#include <algorithm>

namespace engine
{
// The largest rectangle of that shape that finds room in the middle.
static Bounds Within(const Bounds& bounds, float ratio)
{
    const glm::vec2 room = bounds.Size();
    if (ratio <= 0 || room.y <= 0)
        return bounds;
    const glm::vec2 size =
        room.x > room.y * ratio ? glm::vec2(room.y * ratio, room.y) : glm::vec2(room.x, room.x / ratio);
    const glm::vec2 low = bounds.low + (room - size) / 2.0f;
    return {low, low + size};
}

void Picture::Draw(Painter& painter) const
{
    if (!_shown || _image.empty())
        return;
    const Bounds bounds = Within(GetRect().LocalBounds(), _ratio);
    const Color tint = _tint.Get(painter.State()).Get();
    if (_filled >= 1)
        return painter.Picture(bounds, _image, tint);
    const float filled = bounds.Size().x * std::clamp(_filled, 0.0f, 1.0f);
    painter.BeginClip({bounds.low, {bounds.low.x + filled, bounds.high.y}});
    painter.Picture(bounds, _image, tint);
    painter.EndClip();
}
}
