#pragma once

#include <string>

class Player;
class Staff;

/// As people speak of him: by his surname, unless a team-mate has the same.
std::string SpokenName(const Player& player);
std::string SpokenName(const Staff& staff);
