#pragma once

#include "engine/core/event.h"
#include "engine/storage/files.h"
#include "engine/ui/painting/draw_list.h"

namespace engine
{
struct Description;

/// How the game looks: named colours, and styles that elements take their attributes from.
class Theme
{
public:
    /// With the widgets in the folder beside it. Replaces what was loaded before. A wrong file is refused with a
    /// message that says where, and changes nothing.
    static void Load(const Files::Path& file);
    /// Loads the file once more if it was saved since. True when the theme has changed.
    static bool Refresh();
    static void LoadText(std::string_view text, const std::string& name = "theme");
    static Event<> Changed;

    /// A colour by name; throws when there is none.
    static Color Get(std::string_view name);

    /// Shown in place of the theme's own accent, and lightened until it reads well on cards.
    static void SetAccent(Color accent);
    static void ResetAccent();
    /// 1 for equal colours to 21 for black on white; text needs 4.5.
    static float Contrast(Color one, Color other);

    /// None when the theme has no such style.
    static const Description* Style(std::string_view name);

private:
    friend class Paint;
    static int IndexOf(std::string_view name);
    static Color At(int index);
};
}
