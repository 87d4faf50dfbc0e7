#include "engine/ui/box.h"

namespace engine
{
void Box::SetColor(Color color)
{
    Look look = _look.Get();
    look.fill = look.fillBelow = color;
    _look = ByState<Look>(look);
}

void Box::SetShadow(Paint shadow, float blur, float drop)
{
    _shadow = shadow;
    _shadowBlur = blur;
    _shadowDrop = drop;
}

void Box::Draw(Painter& painter) const
{
    const Look& look = _look.Get(painter.State());
    painter.Box(GetRect().LocalBounds(), {look.fill.Get(), look.fillBelow.Get(), _radius, look.border.Get(),
                                          look.borderWidth, _shadow.Get(), _shadowBlur, _shadowDrop});
}
}
