#pragma once

#include "competitions/continental/continental_competition.h"

/// The competition of the Americas and the rest of the world: 32 clubs.
class CopaLibertadores : public ContinentalCompetition
{
public:
    // competitions/continental/copa_libertadores.cpp
    CopaLibertadores();
    void Initialise();
    static std::vector<Club*> GetThisSeasonsCopaLibertadoresQualifiersFromMajorLeagues();
    /// After two clubs changed places in the fixtures.
    void RepopulateLeagueData() { Load(); }
};
