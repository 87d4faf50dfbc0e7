#pragma once

#include "engine/display/program.h"
#include "engine/space/shot.h"

namespace engine
{
/// The one shader of all that has three dimensions. It is compiled once for each set of features in use, so that a
/// plain wall pays nothing for skinning or textures.
class SurfaceShader
{
public:
    using Features = unsigned;
    /// In the order of the shader's inputs.
    enum Input { Position, Normal, Uv, Tone, Joints, Weights, CopyPlace, CopyScale, CopyUv, CopyTone, CopySecondTone };

    static Features FeaturesOf(const space::Shot::Item& item);
    explicit SurfaceShader(Features features);

    void Use(const space::Shot& shot, const glm::mat4& projection) const;
    void Show(const space::Shot::Item& item, const space::Shot& shot) const;

private:
    Program _program;
};
}
