#pragma once

#include "engine/display/image.h"

#include <glm/vec2.hpp>
#include <memory>

/// Pictures of the screen, for which no display is needed. Nothing is opened, and nobody who talks is modelled, before
/// the first is taken.
class Camera
{
public:
    Camera();
    ~Camera();

    /// Spares opening anew for each size up to this one. The screen may change its size meanwhile.
    void MakeRoom(glm::ivec2 pixels);
    /// Of the last frame.
    engine::Image Take();

private:
    struct Darkroom;
    std::unique_ptr<Darkroom> _darkroom;
};
