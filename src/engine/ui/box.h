#pragma once

#include "engine/ui/element.h"
#include "engine/ui/painting/paint.h"
#include "engine/ui/painting/painter.h"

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
        Paint veil = {}; // lies over the fill, whatever that is
    };

    void SetLook(ByState<Look> look) { _look = std::move(look); }
    /// One fill in every state; it holds over the layout's.
    void SetColor(Color color) { _color = color; }
    void SetRadius(float radius) { _radius = radius; }
    void SetShadow(Paint shadow, float blur, float drop);
    /// Drawn that far beyond its element, or inside it where that is below 0.
    void SetBleed(const Insets& bleed) { _bleed = bleed; }
    void SetClips(bool clips) { _clips = clips; }

    void Draw(Painter& painter) const override;
    bool Clips() const override { return _clips; }
    float ClipRadius() const override { return _radius; }
    bool StopsPointer() const override { return true; }

private:
    ByState<Look> _look;
    std::optional<Color> _color;
    Insets _bleed;
    bool _clips = false;
    Paint _shadow;
    float _radius = 0, _shadowBlur = 0, _shadowDrop = 0;
};
}
