#pragma once

#include "engine/scene/node.h"

#include <functional>
#include <glm/vec2.hpp>

namespace engine
{
class Control;
class ScrollView;

/// Everything that a mouse can do, by the keys of a desktop: Tab and the arrows lead from control to control, Enter and
/// space press the one that has the focus, or else the one that stands out, and Page Up, Page Down, Home and End
/// scroll.
class Keyboard
{
public:
    /// Whoever knows what lies in front says where the keys may lead. Without him that is the whole screen.
    static void SetScope(std::function<std::vector<Node*>()> scope);
    /// The pointer calls it once a frame, after the control that has the focus.
    static void HearKeys();
    /// Nothing is pressed unseen: what has been scrolled away from under the focus is brought back first.
    static bool MayHear(const Control& focused);
    /// Where there is one thing to type, typing can begin at once.
    static void ListenToOnlyField();
    /// Gives the focus to the next control, round and round; -1 to the one before.
    static void Walk(int way);
};
}
