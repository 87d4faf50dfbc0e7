#pragma once

#include "engine/storage/files.h"
#include "engine/ui/layout/binder.h"

namespace engine
{
/// Layout files: data that says how a screen looks. docs/layouts.md tells what they may hold.
class Layout
{
public:
    /// Builds the file `screens/NAME.xml` of the shipped data below the parent. A wrong file throws LayoutError and
    /// leaves nothing behind.
    static Node& Build(const std::string& name, Node& parent);
    static Node& BuildText(std::string_view xml, Node& parent, const std::string& file = "layout");

    /// Makes a class known under the name that layouts use: class="HomeScreen_Panel", or <badge/> for "badge".
    template <std::derived_from<Component> C>
    static void AddClass(const std::string& name)
    {
        AddClass(name, [] { return Component::Make<C>(); });
    }

    /// Reads all files now, and builds them as they are now from then on.
    static void ReadAll();
    /// Builds anew, in place, what came from files that have been saved since; a wrong file is logged and what is on
    /// the screen stays.
    static void Refresh();

private:
    friend class LayoutBuilder;
    using Maker = std::function<std::unique_ptr<Component>()>;
    static void AddClass(const std::string& name, Maker maker);
    static const Maker* FindClass(const std::string& name);
};
}
