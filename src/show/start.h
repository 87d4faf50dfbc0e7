#pragma once

#include "engine/core/event.h"
#include "show/cue.h"

class Club;
class Player;
class Staff;

/// The scenes between which the game moves.
enum class SceneID { Startup, UserCreation, Loading, Hub, MatchDay, Stadium, PostLogin, EditorAndComps, None, Restart };

inline constexpr const char* kUserCreationScene = "JXR - User Creation";

namespace Show
{
inline Cue<void(SceneID)> Scene;
inline Cue<void(SceneID)> SceneAfterLoading;
/// False when there is no such screen.
inline Cue<bool()> CorruptData;
inline Cue<void(int saveSlot)> DataSetSelection;
/// False when there is no such screen.
inline Cue<bool()> SaveSlots;
inline Cue<void()> RoleSelection, ClubCreation;
/// Asks before a career that hasn't begun is lost. False when the question stands already.
inline Cue<bool()> LeaveSetUp;

inline Cue<void()> AvatarEditorForUser;
inline Cue<void(Player* player)> AvatarEditorForPlayer;
inline Cue<void(Staff* staff)> AvatarEditorForStaff;
inline Cue<void(Club* club, bool homeKit)> KitEditor;

inline engine::Event<> OnUserAvatarChanged, OnPlayerAvatarChanged, OnStaffAvatarChanged, OnKitChanged;
}
