#include "engine/ui/box.h"

namespace engine
{
static Color Veiled(Color fill, Color veil)
{
    const float alpha = veil.a + fill.a * (1 - veil.a);
    if (veil.a <= 0)
        return fill;
    const auto mix = [&](float below, float above) { return below + (above - below) * veil.a / alpha; };
    return {mix(fill.r, veil.r), mix(fill.g, veil.g), mix(fill.b, veil.b), alpha};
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
    const auto fill = [&](const Paint& paint) { return Veiled(_color.value_or(paint.Get()), look.veil.Get()); };
    const BoxLook seen{fill(look.fill),  fill(look.fillBelow), _radius,     look.border.Get(),
                       look.borderWidth, _shadow.Get(),        _shadowBlur, _shadowDrop};
    const Bounds own = GetRect().LocalBounds();
    if (seen.top.a > 0 || seen.bottom.a > 0 || seen.border.a > 0 || seen.shadow.a > 0)
        painter.Box({own.low - glm::vec2(_bleed.left, _bleed.bottom), own.high + glm::vec2(_bleed.right, _bleed.top)},
                    seen);
}
}
