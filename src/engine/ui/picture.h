#pragma once

#include "engine/ui/element.h"
#include "engine/ui/painting/paint.h"
#include "engine/ui/painting/painter.h"

namespace engine
{
/// An image by the name it has in the game's pictures.
class Picture : public Element
{
public:
    void SetImage(std::string name);
    const std::string& Image() const { return _image; }
    /// Holds over the layout's tint. May lie outside 0 to 1; it is read back unchanged and clamped when drawn.
    void SetColor(Color tint) { _color = tint; }
    Color GetColor() const { return _color.value_or(_tint.Get().Get()); }
    void SetTint(ByState<Paint> tint) { _tint = std::move(tint); }
    void SetShown(bool shown) { _shown = shown; }
    bool IsShown() const { return _shown; }
    /// Width to height of what is drawn, in the middle of the element; 0 fills the element whatever its shape.
    void SetRatio(float ratio) { _ratio = ratio; }
    /// While its layout names none.
    virtual float UsualRatio() const { return 1; }
    /// It keeps its ratio and covers the element, and what reaches beyond is cut off.
    void SetCovers(bool covers) { _covers = covers; }
    void SetRadius(float radius) { _radius = radius; }
    /// Takes no space while it has no image.
    void SetOptional(bool optional);
    /// The part that is drawn, from the left: a bar that fills.
    void SetFilled(float share) { _filled = share; }
    float Filled() const { return _filled; }

    void Draw(Painter& painter) const override;
    bool StopsPointer() const override { return _shown; }

private:
    std::string _image;
    ByState<Paint> _tint{Color{1, 1, 1, 1}};
    std::optional<Color> _color;
    float _ratio = 1, _radius = 0;
    float _filled = 1;
    bool _shown = true, _covers = false, _optional = false;
};
}
