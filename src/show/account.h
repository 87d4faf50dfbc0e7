#pragma once

#include "show/cue.h"

class Club;

namespace Show
{
inline Cue<void()> Login, LoginEmail, CreateAccount, EarnCoins;
/// The published name packs, for a new game. It ends in RoleSelection.
inline Cue<void()> EditorImport;
/// Through the loading screen to the editor's first page.
inline Cue<void()> Editor;
inline Cue<void(Club*club)> ClubOverviewEditor, SquadEditor, StaffEditor;
inline Cue<void()> ShareScreenshot;
}
