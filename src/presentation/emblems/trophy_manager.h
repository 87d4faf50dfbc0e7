#pragma once

#include "presentation/drawn_element.h"
#include "world/records/competition_id.h"
#include "world/records/country.h"

/// `<trophy/>`: what the winners of a competition lift, with its shadow. A dark SetColor shows one not yet won.
class TrophyManager : public DrawnElement
{
public:
    TrophyManager() : DrawnElement(80, 100.0f / 120) {}
    static void Register();

    void SetCompetition(CompetitionID compID);
    /// `tier` counts from 1. Country::Count is the world: 1 to 3 and 5 its continental cups, 6 the clubs' world cup, 7
    /// the super cup. A country without a league has no trophy.
    void SetTrophy(Country country, bool league, int tier);
};
