#pragma once

#include "engine/ui/painting/draw_list.h"

class Screens
{
public:
    /// Makes the theme, the catalogue and the scenes known.
    static void Register();
    /// Everything that is seen in this frame, back to front.
    static void Draw(engine::DrawList& list);
};
