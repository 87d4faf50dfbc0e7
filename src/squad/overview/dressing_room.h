#pragma once

#include <vector>

class Club;
class Player;

/// Who sets the tone in a squad.
namespace DressingRoom
{
/// The captain and the two who would follow him, as far as there are any.
std::vector<Player*> Leaders(const Club& club);
/// Up to eight first-choice players of outstanding character, the strongest first.
std::vector<Player*> Influential(std::vector<Player*> players);
/// Up to four who misbehave or are unhappy, the best behaved first.
std::vector<Player*> Concerns(std::vector<Player*> players);
}
