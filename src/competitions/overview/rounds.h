#pragma once

#include "world/records/fixture.h"

/// The rounds of a cup or a continental competition, as they are read.
namespace Rounds
{
/// One match, two legs, or a match and its replay.
struct Tie
{
    const Fixture *first = nullptr, *second = nullptr;

    /// None until it is decided.
    Club* Winner() const;
};

struct Round
{
    int number = 0;
    std::vector<Tie> ties;

    bool IsDrawn() const;
    bool IsOver() const;
    Date FirstDay() const;
};

/// Those of a cup, and those after a continental league phase. None for any other competition.
std::vector<Round> OfKnockout(CompetitionID competition);
/// The index of the one that is played or comes next; the final's when all are over.
int Current(const std::vector<Round>& rounds);
/// It has lost a tie, or come too far down in a continental league phase.
bool IsKnockedOut(const Club& club, CompetitionID competition);
/// Empty for a competition without rounds.
std::string Name(CompetitionID competition, int round);
/// A league's play-offs bear one name, whichever round it is.
std::string Name(const Fixture& match);
}
