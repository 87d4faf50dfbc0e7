#pragma once

#include "show/cue.h"
#include "world/records/country.h"

#include <vector>

class Club;
class Player;

namespace Show
{
inline Cue<void(Player* player)> PlayerProfile;
/// The same from a list, through which the profile then steps.
inline Cue<void(Player* player, const std::vector<Player*>& list)> PlayerProfileInList;
/// A fee has been agreed: his profile comes up, and the approach goes on to his terms.
inline Cue<void(Player* player)> ApproachPlayer;
inline Cue<void()> Squad, YouthAcademy;
/// The academy, with him beside the list while he is one of them.
inline Cue<void(Player* scholar)> Scholar;
/// Asks for the name of a player or a member of staff.
inline Cue<void()> NameSearch;
inline Cue<void(Club* club)> SquadOfClub;
inline Cue<void()> LeaguePlayerStats, NationalSquads;
inline Cue<void(Country country)> NationalSquad;
}
