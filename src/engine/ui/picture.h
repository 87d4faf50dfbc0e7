#pragma once

#include "engine/ui/element.h"
#include "engine/ui/paint.h"
#include "engine/ui/painter.h"

namespace engine
{
/// An image by the name it has in the game's pictures.
class Picture : public Element
{
public:
    void SetImage(std::string name) { _image = std::move(name); }
    const std::string& Image() const { return _image; }
    /// May lie outside 0 to 1; it is read back unchanged and clamped when drawn.
    void SetColor(Color tint) { _tint = ByState<Paint>(tint); }
    Color GetColor() const { return _tint.Get().Get(); }
    void SetTint(ByState<Paint> tint) { _tint = std::move(tint); }
    void SetShown(bool shown) { _shown = shown; }
    bool IsShown() const { return _shown; }
    /// Width to height of what is drawn, in the middle of the element; 0 fills the element whatever its shape.
    void SetRatio(float ratio) { _ratio = ratio; }
    /// The part that is drawn, from the left: a bar that fills.
    void SetFilled(float share) { _filled = share; }
    float Filled() const { return _filled; }

    void Draw(Painter& painter) const override;
    bool StopsPointer() const override { return _shown; }

private:
    std::string _image;
    ByState<Paint> _tint{Color{1, 1, 1, 1}};
    float _ratio = 1;
    float _filled = 1;
    bool _shown = true;
};
}
