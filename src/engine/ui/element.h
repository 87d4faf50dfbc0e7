#pragma once

#include "engine/ui/rect.h"

namespace engine
{
/// Anything that shows on an element or shapes it: boxes, texts, pictures, controls, columns.
class Element : public Component
{
public:
    /// The rectangle of the same node, made when there is none yet.
    Rect& GetRect() const;

    virtual void Draw(Painter&) const {}
    virtual float PreferredWidth() const { return 0; }
    virtual float PreferredHeight(float /*forWidth*/) const { return 0; }
    /// Pointers stop here instead of reaching what lies behind.
    virtual bool StopsPointer() const { return false; }
    /// What is below the element shows only inside its rectangle.
    virtual bool Clips() const { return false; }
    /// The rectangle has another size than when it was last laid out.
    virtual void Resized() {}

private:
    mutable Rect* _rect = nullptr;
};

/// Gives the elements directly below its own their places.
class Arranger : public Element
{
public:
    virtual void Arrange() = 0;
};
}
