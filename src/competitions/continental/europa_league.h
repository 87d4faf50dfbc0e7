#pragma once

#include "competitions/continental/continental_competition.h"

/// Europe's second competition: one qualifying round, then 36 clubs.
class EuropaLeague : public ContinentalCompetition
{
public:
    // competitions/continental/europa_league.cpp
    EuropaLeague();
    static Club* GetQualifyingTeam(Country country, int intendedRank);
    static Club* GetDomCupQualifyingTeam(Country country, int automaticQualificationRank);
    static std::vector<Club*> GetThisSeasonsEuropaQR1Qualifiers();
    /// All clubs that league and cups send here, when these ones play in the Champions League.
    static std::vector<Club*> GetThisSeasonsEuropaLeagueQualifiersFromMajorLeagues(
        const std::vector<Club*>& championsLeagueParticipants);
    void InitialiseQualifiers();
    /// Once the Champions League has its clubs.
    void InitialiseGroupStage();
};
