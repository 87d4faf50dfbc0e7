#pragma once

#include "show/cue.h"

class Club;

namespace Show
{
inline Cue<void()> Login, LoginEmail, EarnCoins;
/// Through the loading screen to the editor's first page.
inline Cue<void()> Editor;
inline Cue<void(Club*club)> ClubOverviewEditor, StaffEditor;
inline Cue<void()> ShareScreenshot;
}
