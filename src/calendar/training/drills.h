#pragma once

#include "calendar/diary/diary_manager.h"

/// How the staff of the user's club drill his side.
namespace Drills
{
using Levels = std::array<float, DiaryManager::kTacticalAreas>;

/// A match asks for ten of them. Pressing and the four styles only show how the side is used to playing.
constexpr bool CountsInMatches(DiaryManager::TacticalArea area)
{
    return area <= DiaryManager::DefendingTheBox && area != DiaryManager::HighPress;
}
/// Coaches who are better than their squad teach more: from 0.6 to 1.45, and usually a little above 1.
float Coaching(Club& club);
/// Up to here the staff go on working on a drill by themselves: what an opponent has whose staff are as good.
float StaffsAim();
/// What each week of it adds.
Levels GainsOf(TrainingFocus focus);
/// Squad and staff prepare for this opponent as other clubs do: for a user who doesn't run the side himself, and to
/// begin with for everybody who is new at the club. squad/tactics/next_opponent.cpp
void LeaveToStaff(Club& club, Club& opponent, bool isNew = false);
}
