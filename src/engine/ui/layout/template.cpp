/*
 * Builds each copy from the shared description, which also voices the refusal when a class is
 * lacking.
 */
#include "engine/ui/layout/template.h"

#include "engine/ui/layout/layout_builder.h"

namespace engine
{
Node& Template::Copy(Node& parent) const { return LayoutBuilder(_whole).Build(parent); }

void Template::RefuseClass() const
{
    _whole->Refuse("copies of \"" + GetNode().Name() + "\" lack the class that the screen asks them for");
}
}
