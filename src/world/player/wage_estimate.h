#pragma once

class Club;
class Player;

/// `Player::GetWageEstimateForClub` without its chance: whoever asks again hears the same.
int SteadyWageEstimate(const Player& player, Club& club);
