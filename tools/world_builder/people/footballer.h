#pragma once

#include "world/records/football.h"

#include <memory>

class Player;

/// What a maker of players asks for.
struct Footballer
{
    PlayingPosition position;
    int age;
    float potential; // the rating at full growth
    float rating;    // the rating today
};

/// The growth at which the rules hold a player of this age: at his peak a little beyond his potential.
float UsualGrowth(int age);

/// A player with the skills, the body and the character for it, without a name, a country or a club.
std::unique_ptr<Player> MakeFootballer(const Footballer& wanted);
/// Gives a player exactly this rating today, as far as his talent and age allow.
void SetRatingToday(Player& player, float rating);
