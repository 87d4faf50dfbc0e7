#pragma once

#include "show/cue.h"
#include "show/start.h"

#include <string>

namespace Show
{
/// A few words that need no answer. One that waits stays until the user closes it.
inline Cue<void(const std::string& title, const std::string& message, bool waits)> Notification;
/// Saves the game behind a notice that says so.
inline Cue<void()> NotifiedSave;
inline Cue<bool()> WaitingForNotifiedSave;

inline Cue<void(SceneID prevScene, SceneID nextScene)> LoadingMessage;
inline Cue<bool()> IsLoadingMessageUnread;
}
