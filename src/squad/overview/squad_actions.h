#pragma once

class Player;

/// What the user can do about a player straight from the list of his squad. Each deed does nothing while it is refused.
namespace SquadActions
{
/// The key of a few words that say why he can be neither listed nor taken off the list; none when he can.
const char* WhyNoListing(Player& player);
/// The same for lending or recalling him.
const char* WhyNoLoan(const Player& player);

/// Has a club found for him, or recalls him.
void OnLoan(Player& player);
}
