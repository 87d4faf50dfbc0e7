#pragma once

#include "match/match_kit.h"
#include "ui/kit/view.h"

class Fixture;
class Player;

/// How the people and the facts of today's match are shown on every screen of match day. Side 0 is at home.
namespace MatchLook
{
/// That of his side; a goalkeeper's is grey.
MatchKit KitOf(const Player& player);
/// Fills a <portrait>.
void Portrait(View portrait, const Player& player);
/// Fill a <kit>: from the front, and from behind with his number.
void Shirt(View kit, int team);
void Shirt(View kit, const Player& player);
/// Fills a <list-row> with a face and a grade; it opens his profile. Without a star man it goes.
void StarMan(View row);
/// The colour of a side in bars and marks: that of its shirts, as far as it can be seen on a dark card.
engine::Color Tone(int team);
/// For words on a colour of a kit: the wanted colour, or else white or black.
engine::Color ReadableOn(engine::Color ground, engine::Color wanted);
/// How far the play of the last minutes leans towards the visitors' goal, 0 to 1.
double Pressure();
/// Fills a <bar> or a <versus> with the colours of the two sides.
View Sides(View bar);
/// With the round, in a cup.
std::string CompetitionOf(const Fixture& match);
}
