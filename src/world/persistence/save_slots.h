#pragma once

#include "engine/core/date.h"
#include "world/user/user_role.h"

#include <optional>
#include <string>

/// What the settings remember about a save slot.
namespace save_slot
{
// The first slot's keys have no number, the second's do.
std::string ClubKey(int slot);
std::string GameDateKey(int slot); // a restart deletes it
std::string LogOnKey(int slot);
std::string ForcedLossKey(int slot); // 1 while a match that the user may leave would count as lost

/// The number of the folder that holds the newest save.
int LastSave(int slot);
void SetLastSave(int slot, int folder);
std::string Folder(int slot, int number);
int OtherFolder(int folder);

/// Of the game that wrote the save in this folder.
int VersionOf(const std::string& folder);

/// Whether one of its folders holds a career. Keys that were lost are made again from the newest whole save.
bool HasSave(int slot);

/// Enough of a career to know it by. Of one that can't be read, only what the settings remember.
struct Summary
{
    std::string clubName; // empty while he is out of work
    std::optional<engine::Date> gameDate;
    engine::DateTime written;
    bool isReadable = false;
    std::string userName = {};
    UserRole role = {};
    int avatar = 0, badge = 0;
    std::string color1 = {}, color2 = {};
    bool isOfNewerGame = false; // and so can't be read
};
/// None for an empty slot.
std::optional<Summary> Summarise(int slot);

void Remember(int slot, int folder, const std::string& clubName, engine::Date gameDate);
/// The slot counts as empty from now on, whatever its folders hold.
void Forget(int slot);
}
