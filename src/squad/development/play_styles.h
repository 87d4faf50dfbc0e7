#pragma once

#include <span>

class Club;
class Player;
enum class PlayStyle;

bool Prefers(const Player& player, PlayStyle style);
/// How far the assistant, the head coach and these players would like to play so.
float StyleFit(const Club& club, std::span<Player* const> players, PlayStyle style);
/// In time players take over the head coach's style: 30 days together for each year of age above 14.
void CheckPlayerPlayStylesAgainstCoach(Club& club);
