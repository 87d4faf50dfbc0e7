#pragma once

#include "clubs.h"
#include "world/records/football.h"

/// Decides where everybody comes from: most from the club's own country, the best from all over the world, and enough
/// of every nation that it can call up a team. Then they get their names and faces.
void GiveNationalities(DataManager& world, const std::vector<ClubPlan>& clubs, NameBook& names);

/// How many players a club of this league may have from elsewhere.
struct ForeignLimit
{
    Country league;
    int most;
    bool onlyFromOutsideEU;
};
const ForeignLimit* LimitOf(Country league);
bool CountsAsForeign(const ForeignLimit& limit, Country nation);

/// A nation's players whom its coach could call up in a position, and how many he wants.
struct CallUp
{
    std::vector<PlayingPosition> positions;
    int wanted;
};
const std::vector<CallUp>& CallUps();
bool CanBeCalledUp(const Player& player, Country nation);
/// The nations that a tournament may be won by.
const std::vector<Country>& TournamentFavourites();
