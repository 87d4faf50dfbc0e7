#include "engine/ui/element.h"

namespace engine
{
Rect& Element::GetRect() const
{
    if (!_rect)
        _rect = GetNode().Get<Rect>();
    if (!_rect)
        _rect = &GetNode().Add<Rect>();
    return *_rect;
}
}
