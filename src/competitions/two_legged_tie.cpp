#include "competitions/two_legged_tie.h"

#include "competitions/fixture_manager.h"

#include <algorithm>

namespace
{
const Fixture* SecondLegOf(const Fixture& firstLeg)
{
    const FixtureManager::Fixtures fixtures = FixtureManager::GetAllFixturesForCompetition(firstLeg._compID);
    const auto found = std::ranges::find(fixtures, firstLeg._gameID, &Fixture::_replay);
    return found == fixtures.end() ? nullptr : *found;
}

/// How many goals the second leg's home club is ahead over both matches.
int Lead(const Fixture& firstLeg, const Fixture& secondLeg)
{
    return secondLeg._homeScore + firstLeg._awayScore - secondLeg._awayScore - firstLeg._homeScore;
}
}

void DrawTie(Fixture& firstLeg, Fixture& secondLeg, Club* home, Club* away)
{
    firstLeg.SetClubs(home, away);
    secondLeg.SetClubs(away, home);
    firstLeg._replay = -1;
    secondLeg._replay = firstLeg._gameID;
}

TieResult DecideTie(const Fixture& leg)
{
    const Fixture* first = leg._replay >= 0 ? FixtureManager::GetFixture(leg._replay) : &leg;
    const Fixture* second = leg._replay >= 0 ? &leg : SecondLegOf(leg);
    if (!first || !second || !first->_played || !second->_played)
        return {};
    const int lead = Lead(*first, *second);
    if (lead == 0)
        return {};
    return lead > 0 ? TieResult{second->_homeTeam, second->_awayTeam} : TieResult{second->_awayTeam, second->_homeTeam};
}

bool IsLevelAfterSecondLeg(const Fixture& leg)
{
    const Fixture* first = leg._replay >= 0 ? FixtureManager::GetFixture(leg._replay) : nullptr;
    return first && Lead(*first, leg) == 0;
}
