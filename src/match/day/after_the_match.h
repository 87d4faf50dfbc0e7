#pragma once

#include "world/records/country.h"

class Club;
class Fixture;
class Player;
class Staff;

/// Whom the cameras pick out after the match: one of the two, or nobody.
struct FeaturedFigure
{
    const Player* player = nullptr;
    const Staff* manager = nullptr;

    /// Always the scorer of a hat-trick; otherwise the manager, the top scorer, the best player or the day's star.
    static FeaturedFigure Of(const Club& club, const Fixture& match);
};

/// The league tables after a match, one after the other: the user's own, the rest of his country's, then those of
/// every other country, round and round.
class LeagueTour
{
public:
    LeagueTour(Country country, int tier)
        : currentCountry(country), currentTier(tier), startCountry(country), startTier(tier)
    {
    }
    void GetNextLeague();

    Country currentCountry;
    int currentTier;

private:
    void SetNextCountry();

    Country startCountry;
    int startTier;
    bool seenAllOurLeaguesOnce = false;
};
