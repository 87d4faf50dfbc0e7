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
    /// Holds over the layout's tint.
    void SetColor(Color tint) { _color = tint; }
    void SetTint(ByState<Paint> tint) { _tint = std::move(tint); }
    /// Width to height of what is drawn, in the middle of the element; 0 fills the element whatever its shape.
    void SetRatio(float ratio) { _ratio = ratio; }
    /// While its layout names none.
    virtual float UsualRatio() const { return 1; }
    /// It keeps its ratio and covers the element, and what reaches beyond is cut off.
    void SetCovers(bool covers) { _covers = covers; }
    void SetRadius(float radius) { _radius = radius; }
    /// Takes no space while it has no image.
    void SetOptional(bool optional);

    void Draw(Painter& painter) const override;
    bool StopsPointer() const override { return true; }

private:
    std::string _image;
    ByState<Paint> _tint{Color{1, 1, 1, 1}};
    std::optional<Color> _color;
    float _ratio = 1, _radius = 0;
    bool _covers = false, _optional = false;
};
}
