#pragma once

#include "engine/core/event.h"
#include "goals/store_manager.h"
#include "show/cue.h"
#include "world/records/football.h"

#include <string>

struct ClubRecord;

enum class CoinPopUpReason { None = 0, NotEnoughCoins = 1, NotEnoughDP = 2, NotEnoughTokens = 3, UpgradeBadge = 4 };

namespace Show
{
inline Cue<void()> Achievements, TrophyCabinet, MonthlyAwards;
/// Of one spell, which is the user's `_currentClubRecords` or one of his `_playerClubRecords`; none for his career.
inline Cue<void(const ClubRecord* spell)> Records;
/// The team that `TeamAward` has waiting, at once.
inline Cue<void()> PendingTeamAward;
inline Cue<void()> Leaderboard;
/// The exchange, after a payment that failed or at the user's wish.
inline Cue<void(CoinPopUpReason reason)> BuyCoins;
inline engine::Event<> PurchaseCoinPopUpDismissed;
/// Offers a camp, a boost or an investment, and sells it if the user agrees.
inline Cue<void(StoreManager::PurchaseID kind)> Purchase;
inline Cue<void()> Upgrades, Challenges;
/// A reward pop-up, if there is a free one, opens the first reward that waits.
inline Cue<void()> NextReward;
}
