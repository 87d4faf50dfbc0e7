#pragma once

#include "goals/reward_type.h"
#include "world/records/competition_id.h"

class Club;

/// For any winner: one more cup in the club's history and in its manager's career.
void CountCup(Club& winner);

/// For the user's club: people believe in him, his record counts the cup, and he is rewarded. With the league it makes
/// a double, and a treble when `hasOtherCup`: a continental cup beside a domestic one, or the other way round.
void CelebrateCup(CompetitionID cup, RewardType reward, bool hasOtherCup);
