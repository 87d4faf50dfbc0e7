#pragma once

#include <string>

/// What the settings remember about a save slot.
namespace save_slot
{
// The first slot's keys have no number, the second's do; the version's key always has one.
std::string ClubKey(int slot);
std::string GameDateKey(int slot); // there is a save only where this key exists
std::string LogOnKey(int slot);
std::string VersionKey(int slot);

/// The number of the folder that holds the newest save.
int LastSave(int slot);
void SetLastSave(int slot, int folder);
std::string Folder(int slot, int number);
bool HasSave(int slot);

/// What a dropped career hands on to the next one on this device, except for its badge.
void DeleteCarryOver();
}
