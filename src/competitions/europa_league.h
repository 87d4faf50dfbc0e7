#pragma once

#include "competitions/continental_competition.h"

/// Europe's second competition: one qualifying round, then 36 clubs.
class EuropaLeague : public ContinentalCompetition
{
public:
    // Who enters: competitions/europa_league_entry.cpp
    EuropaLeague();
    static Club* GetQualifyingTeam(Country country, int intendedRank);
    static Club* GetDomCupQualifyingTeam(Country country, int automaticQualificationRank);
    static std::vector<Club*> GetThisSeasonsEuropaQR1Qualifiers();
    static std::vector<Club*> GetThisSeasonsEuropaLeagueQualifiersFromMajorLeagues(
        const std::vector<Club*>& championsLeagueParticipants);
    void InitialiseQualifiers();

    /// Once the Champions League has its clubs: competitions/europa_league_draw.cpp
    void InitialiseGroupStage(std::vector<Club*> participants);
};
