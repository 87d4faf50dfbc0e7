#pragma once

#include "competitions/continental/continental_competition.h"

/// Europe's first competition: two qualifying rounds, then 36 clubs.
class ChampionsLeague : public ContinentalCompetition
{
public:
    // competitions/continental/champions_league.cpp
    ChampionsLeague();
    static std::vector<Club*> GetThisSeasonsChampionsLeagueGroupQualifiersFromMajorLeagues();
    static std::vector<Club*> GetThisSeasonsChampionsLeagueQ1QualifiersFromMajorLeagues();
    static std::vector<Club*> GetThisSeasonsChampionsLeagueQ2QualifiersFromMajorLeagues();
    /// All three, in the order in which they enter.
    static std::vector<Club*> GetThisSeasonsQualifiers();
    static Club* GetQualifyingTeam(Country country, int intendedRank);
    void InitialiseQualifiers();

protected:
    void QualifyingRoundComplete(int round) override;
};
