#pragma once

#include "competitions/continental_competition.h"

/// Europe's third competition: 32 clubs, drawn once the two bigger ones have theirs.
class EuropaConf : public ContinentalCompetition
{
public:
    // competitions/conference_league_entry.cpp
    EuropaConf();
    void InitialiseGroupStage();
    /// The clubs that its league places pick. They join `unavailable`, too.
    static std::vector<Club*> GetQualifiersForEuroConf(std::vector<Club*>& unavailable);
};
