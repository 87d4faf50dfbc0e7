#pragma once

#include "engine/scene/node.h"
#include "engine/ui/layout/layout_values.h"

namespace engine
{
/// Gives a node the size, place and look that its attributes ask for.
void ShapeElement(Node& node, LayoutValues& values);
/// The same once more, when the screen, a mark or a style has changed. What code may have moved meanwhile stays in its
/// place.
void ReshapeElement(Node& node, LayoutValues& values);
/// The box behind an element, when its attributes ask for one. It must be there before anything else that is drawn.
void ShapeBox(Node& node, LayoutValues& values);
/// Which way a window scrolls, once it holds something. It then shows the beginning.
void ShapeScrolling(Node& node, LayoutValues& values);
}
