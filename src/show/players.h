#pragma once

#include "show/cue.h"

class Player;

namespace Show
{
inline Cue<void(Player* player)> PlayerProfile;
inline Cue<void()> Squad, YouthAcademy;
inline Cue<void()> LeaguePlayerStats, NationalSquads;
}
