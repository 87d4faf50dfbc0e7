#pragma once

#include "show/cue.h"
#include "world/records/country.h"

class Club;
class Player;

namespace Show
{
inline Cue<void(Player* player)> PlayerProfile;
inline Cue<void()> Squad, YouthAcademy;
inline Cue<void(Club* club)> SquadOfClub;
inline Cue<void()> LeaguePlayerStats, NationalSquads;
inline Cue<void(Country country)> NationalSquad;
}
