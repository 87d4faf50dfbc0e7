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
    /// After everything below it.
    virtual void DrawOver(Painter&) const {}
    /// False hides the element and everything below it.
    virtual bool Shows() const { return true; }
    /// Sets what holds while the element and everything below it is drawn.
    virtual void Prepare(Painter&) const {}
    /// What is below the element shows only inside its rectangle.
    virtual bool Clips() const { return false; }
    virtual float ClipRadius() const { return 0; }
    /// What is below the element may be larger than it, and doesn't count for its size.
    virtual bool Scrolls() const { return false; }
    /// Pointers stop here instead of reaching what lies behind.
    virtual bool StopsPointer() const { return false; }

    virtual float PreferredWidth() const { return 0; }
    virtual float PreferredHeight(float /*forWidth*/) const { return 0; }
    /// What it can do with when space is short, without cutting anything off.
    virtual float LeastWidth() const { return PreferredWidth(); }
    virtual float LeastHeight(float forWidth) const { return PreferredHeight(forWidth); }

private:
    mutable Rect* _rect = nullptr;
};

/// Gives the elements directly below its own their places.
class Arranger : public Element
{
public:
    /// `size` is that of its own rectangle.
    virtual void Arrange(glm::vec2 size) = 0;
};
}
