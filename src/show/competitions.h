#pragma once

#include "show/cue.h"

class Club;

namespace Show
{
inline Cue<void()> Fixtures;
inline Cue<void()> NextMonthsDiary;
/// The browser, open at the user's league.
inline Cue<void()> Competitions;
/// The same, open at the league of this club.
inline Cue<void(Club* club)> LeagueOfClub;
inline Cue<void()> Diary;
/// The diary, open at what can be booked for today; and at today's day off for the squad.
inline Cue<void()> TodaysBoosts, SquadDayOff;
}
