#pragma once

#include "ui/kit/view.h"

/// People and clubs for the pages that show the kit. None of them is in any world.
namespace MadeUp
{
struct Footballer
{
    const char *name, *position;
    int age, fitness, sharpness, morale, rating;
    int face;
};
/// As many as are asked for; after a dozen the names come round again.
std::vector<Footballer> Footballers(int count);

engine::Color PositionColour(const Footballer& player);

/// `who` picks the face; a footballer wears his club's shirt, and everybody else is older.
void ShowFootballer(View portrait, int who, int club = 0);
void ShowOfficial(View portraitOrFigure, int who);

const char* ClubName(int club);
engine::Color ClubColour(int club);
void ShowBadge(View badge, int club);
/// Fills a table with the cells place, badge, club, played and points.
void ShowLeague(View table, int clubs);
}
