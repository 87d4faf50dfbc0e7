#pragma once

#include "world/records/football.h"

class Club;
class Fixture;
class Player;

/// Fitting subjects for the set-ups of the catalogue. Each throws when the career has none.
namespace Sample
{
/// The user's club, or the one that he would get.
Club& OwnClub();
/// The best placed of the others in its league.
Club& OtherClub();
/// The first of the squad who plays there, or else the last of the squad.
Player& OwnPlayer(PlayingPosition position = PlayingPosition::CF);
Player& OtherPlayer(PlayingPosition position = PlayingPosition::CF);
Fixture& LastMatch();
}
