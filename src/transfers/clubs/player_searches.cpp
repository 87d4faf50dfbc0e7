#include "engine/core/log.h"
#include "engine/core/random.h"
#include "transfers/clubs/player_supply.h"
#include "transfers/deals/talks.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <algorithm>

namespace
{
// What a club that has found nobody does on which step of its search.
constexpr int kFirstLoanStep = 6, kBackupStep = 10, kLastStep = 20;

void BidFor(Player& player, const PlayerSearch& search)
{
    constexpr int kFarBelowClub = 25;
    Club& club = *search->_requestee;
    const bool isYoungster = search->_position == PlayingPosition::Count;
    const float grade = isYoungster ? player.GetPotential() : player.GetRoundedOverallRating();
    if (grade < club.GetClubRating() - kFarBelowClub)
        engine::Log::Error("Club bidding for low player");
    TransferMarket::MakeOffer(&player, {club, player.GetWageEstimateForClub(&club, false), search});
    search->_active = false;
}

/// The user's club doesn't bid by itself: its manager asks him for a player whom the club can pay and who might come,
/// but not twice for the same.
void AskUserForOneOf(std::vector<Player*> candidates, const PlayerSearch& search)
{
    std::erase_if(candidates, [](const Player* player) {
        return player->GetApproachResponseForRole(MyClub()) == Player::ClubApproachResponse::NotInterested ||
               (player->_clubID != Club::FREE_AGENT && !Talks::CanAffordFee(player->_listedValue));
    });
    for (std::size_t place = candidates.size(); place-- > 0;)
    {
        const Player* player = candidates[place];
        const bool isHisWish = TransferMarket::GetShortlistedBy(player) == StaffType::Manager;
        if (isHisWish ||
            std::ranges::count(TransferMarket::_prevManagerRequests, player->_pID, &SearchRequest::playerID) > 0)
            candidates.erase(candidates.begin() + static_cast<std::ptrdiff_t>(place));
        if (isHisWish)
            break;
    }
    if (candidates.empty())
        return;
    TransferMarket::SetManagerRequest(engine::Random::AnyOf(candidates), search->_requestPriority, search);
    TransferMarket::RemoveSearchRequest(search);
}

void ComeUpEmpty(const PlayerSearch& search, PlayerSupply& supply)
{
    const int step = search->_searchDuration;
    const bool mayBorrow = search->_position != PlayingPosition::Count && search->_requestee != MyClub();
    if (step >= kFirstLoanStep && step < kBackupStep && mayBorrow)
        TryToBorrow(search, supply);
    else if (step == kBackupStep)
        TransferMarket::SwapToBackupSearch(search);
    else if (step == kLastStep)
        TransferMarket::RemoveSearchRequest(search);
}

/// The player whom a computer club would bid for, if any.
Player* TakeStep(const PlayerSearch& search, PlayerSupply& supply, bool wakeSearch)
{
    search->_active |= wakeSearch;
    if (!search->_active)
        return nullptr;
    ++search->_searchDuration;
    if (search->_maxPrice < 1) // without money for transfers a club only waits
        return nullptr;
    const bool isUsers = search->_requestee == MyClub();
    std::vector<Player*> candidates = FindCandidates(*search, supply, isUsers ? Wanted::All : Wanted::AnyOne);
    if (candidates.empty())
        ComeUpEmpty(search, supply);
    else if (isUsers)
        AskUserForOneOf(std::move(candidates), search);
    else
        return candidates.front();
    return nullptr;
}

/// The newest first.
TransferMarket::Searches SearchesInTurn(PlayingPosition position)
{
    TransferMarket::Searches searches = TransferMarket::GetSearchRequestsForPosition(position);
    std::ranges::reverse(searches);
    return searches;
}
}

/// Position by position, from the goal forwards. A club that wants any youngster takes a step at every position, and in
/// the end bids for one of those it has found.
void TransferMarket::ProcessSearches(bool wakeSearches)
{
    auto supplies = PlayerSupply::Gather();
    OrderedMap<PlayerSearch, std::vector<Player*>> youngstersFound;
    for (std::size_t index = 0; index < supplies.size(); ++index)
    {
        const auto position = static_cast<PlayingPosition>(index);
        if (!s_searchRequests.Contains(position))
            continue;
        for (const PlayerSearch& search : SearchesInTurn(position))
            if (Player* player = TakeStep(search, supplies[index], wakeSearches))
                BidFor(*player, search);

        const Searches forYoungsters = SearchesInTurn(PlayingPosition::Count);
        PlayerSupply youngsters = forYoungsters.empty() ? PlayerSupply() : supplies[index].Youngsters();
        for (const PlayerSearch& search : forYoungsters)
            if (Player* player = TakeStep(search, youngsters, wakeSearches))
                youngstersFound[search].push_back(player);
    }
    for (const auto& [search, found] : youngstersFound)
        BidFor(*engine::Random::AnyOf(found), search);
}
