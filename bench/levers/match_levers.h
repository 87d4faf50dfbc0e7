#pragma once

#include <string>

/// Single matches of the same clubs with one thing changed, and everything else, the seeds included, kept.
struct MatchPlan
{
    int division = 2;
    int clubs = 2, rounds = 40; // in a round a club meets its whole league, at home and away
    int processes = 2;
    std::string leader = "manager"; // or whoever else leads the clubs
    std::string only;               // the levers whose names begin so; empty for all
};
void CompareLevers(const MatchPlan& plan);
