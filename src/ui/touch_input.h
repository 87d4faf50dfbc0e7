#pragma once

#include "engine/ui/input.h"

/// Fingers and the mouse as screens ask for them. Where no finger is, the mouse stands in for one.
class TouchInput
{
public:
    static int GetNumTouches();
    static glm::vec2 GetTouchPosition(int touchNum = 0);
    static glm::vec2 GetTouchDelta(int touchNum = 0);
    static engine::TouchPhase GetTouchPhase(int touchNum = 0);
    static bool WasLeftMousePressed();
};
