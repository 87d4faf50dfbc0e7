#pragma once

#include "engine/core/event.h"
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
inline Cue<void()> Options, GraphicsSettings, Help, DebugMenu;
/// The user is asked whether he wants to leave, and his game is saved first where that can be done.
inline Cue<void()> QuitWarning;

/// Raised whenever the home screen comes in: screens forget here what they keep while the user is away from it.
inline engine::Event<> OnReturnHome;
}
