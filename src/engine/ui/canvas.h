#pragma once

#include "engine/ui/element.h"

namespace engine
{
/// A sheet that is drawn or not while everything on it stays active. What is not drawn takes no pointer.
/// A canvas with no rectangle above it covers the screen.
class Canvas : public Element
{
public:
    ~Canvas() override;

    void SetDrawn(bool drawn) { _drawn = drawn; }
    bool IsDrawn() const { return _drawn; }
    bool Shows() const override { return _drawn; }
    /// Among the canvases that cover the screen: higher ones lie in front; equal ones in the order they were made.
    void SetLevel(int level) { _level = level; }

    /// Lays out what changed and draws every canvas. The frame loop calls it once a frame.
    static void DrawAll(DrawList& list);
    /// Those that cover the screen and are drawn, back to front.
    static std::vector<Canvas*> Shown();

protected:
    void Created() override;
    void ParentChanged() override;

private:
    bool CoversScreen() const { return !GetRect().Parent(); }
    void CoverScreen();

    Subscription _screenResized;
    bool _drawn = true;
    int _level = 0;
};
}
