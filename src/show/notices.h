#pragma once

#include "show/cue.h"
#include "show/start.h"

#include <string>

class Club;
class Player;
class Staff;

namespace Show
{
/// A few words that need no answer. One that waits stays until the user closes it.
inline Cue<void(const std::string& title, const std::string& message, bool waits)> Notification;
/// Saves the game behind a notice that says so.
inline Cue<void()> NotifiedSave;
inline Cue<bool()> WaitingForNotifiedSave;
/// These two stay until NoProcessingMessage.
inline Cue<void()> ProcessingMessage, ImportingMessage;
inline Cue<void()> NoProcessingMessage, ExportingMessage;
inline Cue<void(const std::string& achievement)> AchievementMessage;
inline Cue<void(const Player* player, const Club* toClub)> LoanedOutMessage;
inline Cue<void(const Staff* staff)> QuickHireMessage;

inline Cue<void(SceneID prevScene, SceneID nextScene)> LoadingMessage;
inline Cue<bool()> IsLoadingMessageUnread;
}
