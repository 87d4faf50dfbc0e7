#pragma once

#include "show/cue.h"

class Club;
class Fixture;
class Staff;

namespace Show
{
/// Leads the user to his match, which is today's fixture of the GameController, and back to his club when it is over.
inline Cue<void(Fixture* fixture)> MatchDay;
inline Cue<void()> MatchPreparation;
inline Cue<void(Club* forClub)> ManagersAdvice;
inline Cue<void(Staff* manager)> ForceTactics;
inline Cue<void()> OpponentScoutReport, SquadAdvice;
}
