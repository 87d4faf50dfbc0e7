#pragma once

#include <span>
#include <vector>

class Player;

enum class PlayerSelectionOptions { CornerLeftTaker, CornerRightTaker, FreeKickTaker, PenaltyTaker, Captain, Count };

/// The user's choice of who takes the set pieces, and who wears the armband.
namespace Duties
{
/// What fits a player for it: his passing for corners, his finishing for kicks at goal, his class as a captain.
float Skill(PlayerSelectionOptions duty, const Player& player);
/// The best first, without gaps. Scholars can't be captain.
std::vector<Player*> Candidates(PlayerSelectionOptions duty, std::span<Player* const> players);
/// The id of the player whom the user has named.
int& Holder(PlayerSelectionOptions duty);
std::vector<int> Holders();
}
