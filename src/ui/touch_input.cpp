/*
 * Answers each question about a touch from the list of touches if it has the asked number, and
 * from the mouse if not; nothing is stored between calls.
 */
#include "ui/touch_input.h"

#include <glm/geometric.hpp>

using engine::Input;
using engine::MouseButton;
using engine::TouchPhase;

static const engine::Touch* FindTouch(int touchNum)
{
    const auto touches = Input::Touches();
    return touchNum >= 0 && touchNum < static_cast<int>(touches.size()) ? &touches[touchNum] : nullptr;
}

int TouchInput::GetNumTouches()
{
    const int touches = static_cast<int>(Input::Touches().size());
    // With no finger down, a held left button counts as one touch, since true converts to 1.
    return touches > 0 ? touches : WasLeftMousePressed();
}

glm::vec2 TouchInput::GetTouchPosition(int touchNum)
{
    const engine::Touch* touch = FindTouch(touchNum);
    return touch ? touch->position : Input::MousePosition();
}

glm::vec2 TouchInput::GetTouchDelta(int touchNum)
{
    const engine::Touch* touch = FindTouch(touchNum);
    return touch ? touch->movement : Input::MouseMovement();
}

TouchPhase TouchInput::GetTouchPhase(int touchNum)
{
    if (const engine::Touch* touch = FindTouch(touchNum))
        return touch->phase;
    const glm::vec2 movement = Input::MouseMovement();
    // The squared length is compared, so 1e-10 stands for a movement of 0.00001. A held mouse that
    // rests gives None, as does one that moves with the button up.
    const bool moves = WasLeftMousePressed() && glm::dot(movement, movement) >= 1e-10f;
    return moves ? TouchPhase::Moved : TouchPhase::None;
}

bool TouchInput::WasLeftMousePressed() { return Input::HasMouse() && Input::IsHeld(MouseButton::Left); }
