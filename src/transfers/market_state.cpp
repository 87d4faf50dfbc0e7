#include "engine/core/log.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "world/records/club.h"
#include "world/records/player.h"

namespace
{
std::vector<Player*> PlayersOfStatus(PlayerFilterStatus status)
{
    switch (status)
    {
    case PlayerFilterStatus::Listed:
        return TransferMarket::s_transferList;
    case PlayerFilterStatus::Free:
        return PlayersWho(IsFree);
    case PlayerFilterStatus::Loanable:
        return PlayersWho([](const Player& player) { return player._clubID > 0 && player.IsPlayerLoanable(); });
    case PlayerFilterStatus::Expiring:
        return PlayersWho([](const Player& player) {
            return player.GetClub() && player.GetRemainingContractMonths() <= PlayerFilter::kMonthsOfExpiringContract;
        });
    case PlayerFilterStatus::All:
        break;
    }
    return PlayersWho([](const Player& player) { return player._clubID > 0; });
}
}

/// A window opens.
void TransferMarket::Reset()
{
    s_searchDay = 0;
    _prevManagerRequests.clear();
}

void TransferMarket::DailyUpdate()
{
    UpdatePlayerBids();
    ResetDailyOffers();
    UpdateShortListedPlayers();
    UpdateGlobalTransferHistory();
}

void TransferMarket::ListPlayer(Player* player)
{
    if (IsPlayerTransferListed(player))
        engine::Log::Error("Player already listed");
    else
        s_transferList.push_back(player);
}

void TransferMarket::UnlistPlayer(Player* player)
{
    if (const auto place = std::ranges::find(s_transferList, player); place != s_transferList.end())
        s_transferList.erase(place);
}

bool TransferMarket::IsPlayerTransferListed(const Player* player)
{
    return std::ranges::find(s_transferList, player) != s_transferList.end();
}

std::vector<Player*> TransferMarket::GetAvailablePlayers(const PlayerFilter* filter)
{
    if (filter)
        return FilterPlayers(PlayersOfStatus(filter->_status), *filter);
    std::vector<Player*> players = PlayersOfStatus(PlayerFilterStatus::Free);
    players.insert(players.end(), s_transferList.begin(), s_transferList.end());
    return players;
}
