#pragma once

#include "engine/core/date.h"
#include "world/user/user_role.h"

#include <array>
#include <optional>
#include <string>

/// A save slot has two folders, and saves go to them in turn. What lies in them says itself which is the newest, so
/// that a career can be copied to any machine.
namespace save_slot
{
std::string Folder(int slot, int number);
int OtherFolder(int folder);
/// The folder of the newest save; none in an empty slot. A later game's save counts as the newest, so that it is never
/// replaced.
std::optional<int> Newest(int slot);
bool HasSave(int slot);
/// The folder that stays as it is when a career from elsewhere is saved: the newest save's, or the one before it where
/// that is damaged.
int ToKeep(int slot);
/// What a new save writes into the file kNumber: more than all others of its slot, and the marks of the saves that it
/// follows. The number is the time in seconds, so that of two careers that were copied into one slot the one saved last
/// counts.
std::string NextNumber(int slot);
constexpr const char* kNumber = "Number.txt";

/// Of the game that wrote the save in this folder.
int VersionOf(const std::string& folder);

/// Enough of a career to know it by; nothing but the day of its newest save where that can't be read.
struct Summary
{
    engine::DateTime written;
    bool isReadable = false;
    std::string clubName = {}; // empty while he is out of work
    std::optional<engine::Date> gameDate = {};
    std::string userName = {};
    UserRole role = {};
    int avatar = 0, badge = 0;
    std::string color1 = {}, color2 = {};
    bool isOfNewerGame = false; // and so can't be read
};
/// None for an empty slot.
std::optional<Summary> Summarise(int slot);

// What the settings remember of the career in a slot. The first slot's key has no number, the second's does.
std::string LogOnKey(int slot);
std::string ForcedLossKey(int slot);
/// Older games trust these to name the newest save. Without them they look at the saves themselves.
std::array<std::string, 2> KeysOfOlderGames(int slot);
}
