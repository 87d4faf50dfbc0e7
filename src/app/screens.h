#pragma once

#include "engine/ui/draw_list.h"

/// Which panel stands in which scene.
class Screens
{
public:
    /// Makes the classes known that layouts name, the theme and the scenes.
    static void Register();
    /// "start/TitleScreen" for "TitleScreen". An unknown name is refused with a list of those that there are.
    static const struct ScreenRow& Find(const std::string& name);
    /// Brings in the panel of this name, alone.
    static void Show(const std::string& name);
    /// Everything that is seen in this frame, back to front.
    static void Draw(engine::DrawList& list);
};
