#pragma once

/// What the user has earned and not yet claimed. It is kept beside the save: he may quit, or be thrown out, before he
/// gets to it.
namespace UnclaimedRewards
{
inline constexpr const char* kFileName = "Rewards.txt";

bool Save();
/// After the world has been dropped, and with it the rewards of the career before.
void Load();
}
