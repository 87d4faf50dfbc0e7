#pragma once

#include "show/cue.h"
#include "world/records/football.h"

#include <string>

enum class CoinPopUpReason { None = 0, NotEnoughCoins = 1, NotEnoughDP = 2, NotEnoughTokens = 3, UpgradeBadge = 4 };

namespace Show
{
inline Cue<void(bool immediate)> SeasonAwards;
/// Players are ids joined by commas, the eleven first.
inline Cue<void(const std::string&players, FormationID formation, int managerID)> TeamOfTheWeek, TeamOfTheSeason;
inline Cue<void()> Leaderboard, DailyReward;
inline Cue<void(CoinPopUpReason reason)> BuyCoins;
}
