#include "engine/ui/picture.h"

#include <algorithm>

namespace engine
{
// The largest rectangle of that shape that finds room in the middle, or the smallest that covers it all.
static Bounds Fitted(const Bounds& bounds, float ratio, bool covers)
{
    const glm::vec2 room = bounds.Size();
    if (ratio <= 0 || room.y <= 0)
        return bounds;
    const glm::vec2 size =
        (room.x > room.y * ratio) != covers ? glm::vec2(room.y * ratio, room.y) : glm::vec2(room.x, room.x / ratio);
    const glm::vec2 low = bounds.low + (room - size) / 2.0f;
    return {low, low + size};
}

void Picture::SetImage(std::string name)
{
    _image = std::move(name);
    SetOptional(_optional);
}

void Picture::SetOptional(bool optional)
{
    _optional = optional;
    GetRect().SetVacant(optional && _image.empty());
}

void Picture::Draw(Painter& painter) const
{
    if (_image.empty())
        return;
    const Bounds bounds = Fitted(GetRect().LocalBounds(), _ratio, _covers);
    const Color tint = _color.value_or(_tint.Get(painter.State()).Get());
    if (_radius <= 0 && !_covers)
        return painter.Picture(bounds, _image, tint);
    painter.BeginClip(_covers ? GetRect().LocalBounds() : bounds, _radius);
    painter.Picture(bounds, _image, tint);
    painter.EndClip();
}
}
