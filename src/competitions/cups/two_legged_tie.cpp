/*
 * Pairs two matches into one tie and reads its outcome from the goals of both. FindLegs finds the
 * partner of either leg through _replay, which DrawTie sets; DecideTie and IsLevelAfterBothLegs
 * then compare the totals through Lead.
 */
#include "competitions/cups/two_legged_tie.h"

#include "competitions/fixtures/fixture_manager.h"

#include <algorithm>

namespace
{
struct Legs
{
    const Fixture* first = nullptr;
    const Fixture* second = nullptr;
};

Legs FindLegs(const Fixture& leg)
{
    if (leg._replay >= 0)
        return {FixtureManager::GetFixture(leg._replay), &leg};
    const FixtureManager::Fixtures fixtures = FixtureManager::GetAllFixturesForCompetition(leg._compID);
    const auto found = std::ranges::find(fixtures, leg._gameID, &Fixture::_replay);
    return {&leg, found == fixtures.end() ? nullptr : *found};
}

/// How many goals the second leg's home club is ahead over both matches.
int Lead(const Legs& legs)
{
    // After a first leg of 2-1 and a second of 1-0 this is 1 + 1 - 0 - 2 = 0: level.
    return legs.second->_homeScore + legs.first->_awayScore - legs.second->_awayScore - legs.first->_homeScore;
}
}

void DrawTie(Fixture& firstLeg, Fixture& secondLeg, Club* home, Club* away)
{
    firstLeg.SetClubs(home, away);
    secondLeg.SetClubs(away, home);
    firstLeg._replay = -1;
    // The first leg must have its id before the draw, or this link leads nowhere.
    secondLeg._replay = firstLeg._gameID;
}

TieResult DecideTie(const Fixture& leg)
{
    const Legs legs = FindLegs(leg);
    if (!legs.first || !legs.second || !legs.first->_played || !legs.second->_played)
        return {};
    const int lead = Lead(legs);
    if (lead == 0)
        return {};
    const Fixture& second = *legs.second;
    return lead > 0 ? TieResult{second._homeTeam, second._awayTeam} : TieResult{second._awayTeam, second._homeTeam};
}

bool IsLevelAfterBothLegs(const Fixture& leg)
{
    const Legs legs = FindLegs(leg);
    const Fixture* other = legs.first == &leg ? legs.second : legs.first;
    // Only the other leg must be played, since this one may still be going on. One of the two legs
    // is the given match itself, so a single null test is enough for Lead.
    return other && other->_played && Lead(legs) == 0;
}
