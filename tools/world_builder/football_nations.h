#pragma once

#include "world/records/country.h"
#include "world/records/football.h"

#include <span>
#include <vector>

class Player;

/// How many of a nation's players earn their living abroad, and how good the best of them are.
struct Emigrants
{
    Country nation;
    float many;
    float best;
};
std::span<const Emigrants> AllEmigrants();
/// How much more likely players of this nation come to a league than those of others: 1 without old ties.
float TieBetween(Country league, Country nation);

/// How many players a club of this league may have from elsewhere.
struct ForeignLimit
{
    Country league;
    int most;
    bool onlyFromOutsideEU;
};
const ForeignLimit* LimitOf(Country league);
bool CountsAsForeign(const ForeignLimit& limit, Country nation);

bool HasLeague(Country nation);
/// How many men a national coach wants for these positions.
struct CallUp
{
    std::vector<PlayingPosition> positions;
    int wanted;
};
const std::vector<CallUp>& CallUps();
bool CanBeCalledUp(const Player& player, Country nation);
/// The nations that may win a tournament, so they have to send a full squad.
const std::vector<Country>& TournamentFavourites();
