#pragma once

#include "engine/storage/files.h"
#include "engine/ui/layout/description.h"

namespace engine
{
/// Pieces of layout that all files share: `widgets/list-row.xml` is written as <list-row/>.
class Widgets
{
public:
    /// Replaces those from before. A wrong file is refused and changes nothing.
    static void Load(const Files::Path& folder);
    /// One of their files has changed since.
    static bool WereSaved();
    /// A layout with each use of a widget replaced by what its file holds.
    static std::shared_ptr<const Description> PutIn(Description layout);
};
}
