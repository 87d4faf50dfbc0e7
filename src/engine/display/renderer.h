#pragma once

#include "engine/display/image.h"
#include "engine/ui/painting/draw_list.h"

#include <memory>

namespace engine
{
/// Draws a DrawList with OpenGL ES 3 in few batches. Needs the context that Window made.
class Renderer
{
public:
    Renderer();
    ~Renderer();
    void Draw(const DrawList& list, int width, int height, Color ground);
    /// Drawing this would give the picture that was drawn last.
    bool HasDrawn(const DrawList& list, int width, int height, Color ground) const;
    /// For who draws every frame: a little of what space::Rehearsal holds. Outside of Draw.
    void Rehearse(int width, int height);
    /// What has been drawn since the window was last shown.
    Image ReadBack(int width, int height) const;
    /// How many times the last Draw had to call on the graphics driver.
    int BatchCount() const;

private:
    struct State;
    std::unique_ptr<State> _state;
};
}
