#pragma once

#include "engine/space/mesh.h"

namespace heads
{
/// Leaves out the vertices that wouldn't be missed: where the surface is flat or evenly curved, and of one shade.
/// `tolerance` is about how far it may move.
space::Mesh Thinned(space::Mesh mesh, float tolerance);
}
