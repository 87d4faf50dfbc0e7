#pragma once

#include "world/records/fixture.h"

// Two matches, one at each club: the goals of both count together, away goals no more than others. A shoot-out's goals
// are already part of the second leg's score. The second leg's _replay names the first.

/// None while the tie is level or its second leg waits.
struct TieResult
{
    Club* winner = nullptr;
    Club* loser = nullptr;
};

/// The first leg is at `home`, the second at `away`.
void DrawTie(Fixture& firstLeg, Fixture& secondLeg, Club* home, Club* away);
/// By either leg.
TieResult DecideTie(const Fixture& leg);
/// Then the leg that is played last, as a rule the second, goes to extra time.
bool IsLevelAfterBothLegs(const Fixture& leg);
