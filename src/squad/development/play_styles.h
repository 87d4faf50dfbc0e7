#pragma once

class Club;
class Player;
enum class PlayStyle;

bool Prefers(const Player& player, PlayStyle style);
/// In time players take over the head coach's style: 30 days together for each year of age above 14.
void CheckPlayerPlayStylesAgainstCoach(Club& club);
