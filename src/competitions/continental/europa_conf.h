#pragma once

#include "competitions/continental/continental_competition.h"

/// Europe's third competition: 32 clubs, drawn once the two bigger ones have theirs.
class EuropaConf : public ContinentalCompetition
{
public:
    // competitions/continental/europa_conf.cpp
    EuropaConf();
    void InitialiseGroupStage();
    /// The clubs that the leagues send, without those that play elsewhere.
    static std::vector<Club*> GetQualifiersForEuroConf(const std::vector<Club*>& unavailable);
};
