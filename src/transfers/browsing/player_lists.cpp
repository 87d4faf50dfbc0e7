#include "transfers/browsing/player_lists.h"

#include "engine/text/bare_letters.h"
#include "engine/text/text_util.h"
#include "transfers/scouting/scouting_reach.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <algorithm>

namespace
{
std::vector<Player*> ByRating(std::vector<Player*> players, int sortOrder)
{
    const bool bestFirst = sortOrder == 0;
    std::ranges::stable_sort(players, {}, [=](const Player* p) { return bestFirst ? -p->_overall : p->_overall; });
    return players;
}

bool HasStatus(const Player& player, PlayerFilterStatus status)
{
    switch (status)
    {
    case PlayerFilterStatus::Listed:
        return player.IsTransferListed();
    case PlayerFilterStatus::Free:
        return IsFree(player);
    case PlayerFilterStatus::Loanable:
        return player.GetClub() && player.IsPlayerLoanableByClub(MyClub(), true);
    case PlayerFilterStatus::Expiring:
        return player.GetClub() && player.GetRemainingContractMonths() <= PlayerFilter::kMonthsOfExpiringContract;
    case PlayerFilterStatus::All:
        break;
    }
    return true;
}
}

std::vector<Player*> PlayerLists::OfMarket(const PlayerFilter& filter)
{
    return ByRating(TransferMarket::GetAvailablePlayers(&filter), filter.sortOrder);
}

std::vector<Player*> PlayerLists::GetShortlistedPlayers()
{
    std::vector<Player*> players;
    for (const int id : TransferMarket::GetShortlistedPlayerIDs())
        if (Player* player = DataManager::Instance()->FindPlayer(id))
            players.push_back(player);
    return players;
}

std::vector<Player*> PlayerLists::OfShortlist(const PlayerFilter& filter)
{
    std::vector<Player*> players = GetShortlistedPlayers();
    std::erase_if(players, [&](const Player* player) { return !HasStatus(*player, filter._status); });
    PlayerFilter ofShortlist = filter;
    ofShortlist.transferWindowNotShortlist = false;
    return ByRating(TransferMarket::FilterPlayers(players, ofShortlist), filter.sortOrder);
}

void PlayerLists::RemoveFilteredPlayers(const PlayerFilter& filter)
{
    std::ranges::for_each(OfShortlist(filter), TransferMarket::RemoveShortlistedPlayer);
}

/// Every name has a full stop after its initial.
std::vector<Player*> PlayerLists::Named(const std::string& search, int sortOrder)
{
    if (search.empty() || search == ".")
        return {};
    const std::string sought = engine::BareLetters(search);
    const auto isSoCalled = [&](const Player& player) {
        return player._clubID > 0 && engine::BareLetters(player._playerName).find(sought) != std::string::npos;
    };
    return ByRating(PlayersWho(isSoCalled), sortOrder);
}

std::vector<Country> PlayerLists::RegionsOnOffer()
{
    std::vector<Country> regions = GetAvailableRegions();
    if (regions.size() != 1 && std::ranges::count(regions, Country::Count) == 0)
        regions.push_back(Country::Count);
    return regions;
}

bool PlayerLists::CanSeeExpiringContracts() { return MyClub() && MyClub()->_scoutingLevel > 2; }
