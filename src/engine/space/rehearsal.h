#pragma once

#include "engine/space/shot.h"

#include <deque>
#include <utility>

namespace space
{
/// What will soon be seen for the first time. Whoever draws every frame gets ready for it, a little each time, so that
/// no picture keeps the player waiting. Where nobody does, as in a script, there is nothing to wait for.
class Rehearsal
{
public:
    static void Announce(Shot shot)
    {
        if (!s_isHeld || shot.items.empty())
            return;
        s_shots.push_back(std::move(shot));
        s_hasJustBegun = true;
    }
    static bool IsOver() { return s_shots.empty(); }
    static bool IsHeld() { return s_isHeld; }

    // For who draws.
    static void Hold(bool isHeld)
    {
        s_isHeld = isHeld;
        if (!isHeld)
            s_shots.clear();
    }
    /// Once for each time that something has been announced.
    static bool HasJustBegun() { return std::exchange(s_hasJustBegun, false); }
    /// The next item goes with all that is set for its shot.
    static const Shot& Next() { return s_shots.front(); }
    static void Done()
    {
        s_shots.front().items.pop_back();
        if (s_shots.front().items.empty())
            s_shots.pop_front();
    }

private:
    static inline std::deque<Shot> s_shots;
    static inline bool s_isHeld = false, s_hasJustBegun = false;
};
}
