#pragma once

#include "engine/space/mesh.h"

#include <optional>
#include <span>

namespace HVQVIS
{
class MeshTools
{
public:
    struct SimpleCombine
    {
        const space::Mesh* mesh;
        space::Color colour{1, 1, 1, 1};  // multiplies its own
        std::optional<glm::vec2> uv = {}; // in place of its own
    };

    /// One mesh, and so one draw, of parts that were modelled in the same pose. Without `withFingers` they, and eyes
    /// and jaws, go with the hand or head that they belong to.
    static space::Mesh MergeMeshes(std::span<const SimpleCombine> toAdd, bool withFingers);
};
}
