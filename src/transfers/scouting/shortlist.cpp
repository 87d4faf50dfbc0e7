#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

/// Whoever marked him first keeps the credit.
void TransferMarket::AddShortlistedPlayer(Player* player, StaffType staff)
{
    if (!IsShortlisted(player))
        playerShortlist[player->_pID].AddShortlist(staff, DateManager::gameDate);
}

/// The manager may have marked him before, and his wishes go stale.
void TransferMarket::KeepOnShortlist(Player* player, StaffType staff)
{
    if (const ShortlistInfo* mark = playerShortlist.Find(player->_pID); mark && mark->listedBy == StaffType::Manager)
        RemoveShortlistedPlayer(player);
    AddShortlistedPlayer(player, staff);
}

void TransferMarket::RemoveShortlistedPlayer(Player* player) { playerShortlist.Remove(player->_pID); }
bool TransferMarket::IsShortlisted(const Player* player) { return playerShortlist.Contains(player->_pID); }

/// The manager's wishes are the head scout's advice where the user is the manager himself.
StaffType TransferMarket::GetShortlistedBy(const Player* player)
{
    const ShortlistInfo* entry = playerShortlist.Find(player->_pID);
    if (!entry)
        return StaffType::Max;
    return entry->listedBy == StaffType::Manager && !HasHiredManager() ? StaffType::HeadScout : entry->listedBy;
}

/// The manager's wishes go stale after a fortnight; all other marks stay.
void TransferMarket::UpdateShortListedPlayers()
{
    constexpr int kDaysOfAWish = 14;
    for (const int playerID : GetShortlistedPlayerIDs())
    {
        const ShortlistInfo& entry = playerShortlist[playerID];
        if (entry.listedBy == StaffType::Manager && DateManager::gameDate - entry.timeStamp > kDaysOfAWish)
            playerShortlist.Remove(playerID);
    }
}
