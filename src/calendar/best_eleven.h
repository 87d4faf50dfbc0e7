#pragma once

#include "world/records/football.h"

#include <functional>
#include <string>
#include <vector>

class Club;
class Player;

/// A league's best side of a week or a season, with no more than four players of one club.
struct BestEleven
{
    FormationID formation{};
    std::vector<Player*> players; // one for each slot of the formation; none where nobody fits
    std::vector<Player*> substitutes;

    /// Candidates come best first. The score only settles who of too many team-mates has to go.
    static BestEleven Choose(std::vector<Player*> candidates, const std::function<int(const Player&)>& score);
    /// The ids of the players and then the substitutes, -1 for an empty slot, joined by commas.
    std::string ToText() const;
};
