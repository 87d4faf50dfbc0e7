#pragma once

#include "engine/ui/element.h"
#include "engine/ui/paint.h"
#include "engine/ui/painter.h"

namespace engine
{
/// A rounded rectangle behind what stands on an element.
class Box : public Element
{
public:
    struct Look
    {
        Paint fill, fillBelow; // from the top to the bottom
        Paint border;
        float borderWidth = 0;
    };

    void SetLook(ByState<Look> look) { _look = std::move(look); }
    const ByState<Look>& GetLook() const { return _look; }
    /// One colour in every state.
    void SetColor(Color color);
    void SetRadius(float radius) { _radius = radius; }
    void SetShadow(Paint shadow, float blur, float drop);

    void Draw(Painter& painter) const override;
    bool StopsPointer() const override { return true; }

private:
    ByState<Look> _look;
    Paint _shadow;
    float _radius = 0, _shadowBlur = 0, _shadowDrop = 0;
};
}
