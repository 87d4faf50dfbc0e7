#include "engine/core/log.h"
#include "engine/core/random.h"
#include "transfers/clubs/player_supply.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <algorithm>
#include <ranges>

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

/// The user's club doesn't bid by itself: its manager asks him for a player, but not twice for the same.
void AskUserForOneOf(std::vector<Player*> candidates, const PlayerSearch& search)
{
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

/// A club without money for transfers only waits.
void TakeStep(const PlayerSearch& search, PlayerSupply& supply)
{
    ++search->_searchDuration;
    if (search->_maxPrice < 1)
        return;
    const bool isUsers = search->_requestee == MyClub();
    std::vector<Player*> candidates = FindCandidates(*search, supply, isUsers ? Wanted::All : Wanted::AnyOne);
    if (candidates.empty())
        ComeUpEmpty(search, supply);
    else if (isUsers)
        AskUserForOneOf(std::move(candidates), search);
    else
        BidFor(*candidates.front(), search);
}

/// The newest search first.
void TakeSteps(const TransferMarket::Searches& searches, PlayerSupply& supply, bool wakeSearches)
{
    for (const PlayerSearch& search : searches | std::views::reverse)
    {
        search->_active |= wakeSearches;
        if (search->_active)
            TakeStep(search, supply);
    }
}
}

/// Position by position, from the goal forwards. Those who want any youngster take a step at every one.
void TransferMarket::ProcessSearches(bool wakeSearches)
{
    auto supplies = PlayerSupply::Gather();
    for (std::size_t index = 0; index < supplies.size(); ++index)
    {
        const auto position = static_cast<PlayingPosition>(index);
        if (!s_searchRequests.Contains(position))
            continue;
        TakeSteps(GetSearchRequestsForPosition(position), supplies[index], wakeSearches);

        const Searches forYoungsters = GetSearchRequestsForPosition(PlayingPosition::Count);
        if (forYoungsters.empty())
            continue;
        PlayerSupply youngsters = supplies[index].Youngsters();
        TakeSteps(forYoungsters, youngsters, wakeSearches);
    }
}
