#pragma once

#include "app/tools/target.h"
#include "engine/ui/input.h"

/// A player's hand and his patience, on a clock that doesn't wait. It reports touches and keys as a window does.
namespace Hand
{
/// No pixels are drawn.
void Frame(double seconds);
void Frame();
void Wait(double seconds);
/// Until no transition plays, no scene is on its way and the pointer is heard; ten seconds at most.
void Settle();
bool IsLocked();
/// What the last frame would have drawn.
const engine::DrawList& Drawn();
/// The same moment once more.
void DrawAgain();

/// Where to touch it, after scrolling it into view. Throws when it isn't there, or when it is `toPress` and can't be.
glm::vec2 Reach(const Target& target, bool toPress);
void Press(glm::vec2 at);
void MoveTo(glm::vec2 to);
void Release();
void Tap(glm::vec2 at);
/// Downwards, for more than 0.
void TurnWheel(glm::vec2 at, float notches);
void Type(const std::string& text);
void Strike(engine::Key key);
}
