#pragma once

#include "show/cue.h"

namespace engine
{
class Picture;
class Text;
}

namespace Show
{
/// Fills the two with a tip about the user's club, in any scene. False when there is none to give.
inline Cue<bool(engine::Picture& image, engine::Text& text)> RandomTip;
inline Cue<void(bool enable)> NavButtons;
inline Cue<void()> HomeScreen, CalendarDisplay;
inline Cue<void()> HintsAndTips;
}
