#include "transfers/clubs/player_supply.h"

#include "transfers/world_search.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <algorithm>

namespace
{
Candidate ByRating(Player* player)
{
    return {player, static_cast<float>(player->GetRoundedOverallRating()), player->_listedValue};
}

void BestFirst(PlayerSupply::Candidates& candidates)
{
    std::ranges::stable_sort(candidates, std::greater(), &Candidate::grade);
}

PlayerSupply::Candidates YoungByPotential(const PlayerSupply::Candidates& candidates)
{
    constexpr int kTooOld = 23;
    PlayerSupply::Candidates young;
    for (const Candidate& candidate : candidates)
        if (candidate.player->GetAge() < kTooOld)
            young.push_back({candidate.player, candidate.player->GetPotential(), candidate.price});
    return young;
}
}

/// Whom a club may still buy under the terms of his loan nobody else can have.
std::array<PlayerSupply, static_cast<std::size_t>(PlayingPosition::Count)> PlayerSupply::Gather()
{
    decltype(Gather()) supplies;
    const auto add = [&](Candidates PlayerSupply::*list, Player* player) {
        if (IsPosition(player->_position))
            (supplies[static_cast<std::size_t>(player->_position)].*list).push_back(ByRating(player));
    };
    for (Player* player : DataManager::Instance()->Players)
    {
        if (IsOptioned(*player))
            continue;
        if (player->_clubID == Club::FREE_AGENT)
            add(&PlayerSupply::free, player);
        else if (player->IsTransferListed() && player->GetClub())
            add(&PlayerSupply::listed, player);
        else if (player->IsPoachable() && player->GetClub())
            add(&PlayerSupply::contracted, player);
    }
    for (PlayerSupply& supply : supplies)
    {
        BestFirst(supply.free);
        BestFirst(supply.listed);
    }
    return supplies;
}

PlayerSupply PlayerSupply::Youngsters() const
{
    PlayerSupply young = {YoungByPotential(free), YoungByPotential(listed), YoungByPotential(contracted), {}};
    BestFirst(young.free);
    BestFirst(young.listed);
    return young;
}

const PlayerSupply::Candidates& PlayerSupply::Loanable()
{
    if (!loanable)
    {
        loanable.emplace();
        for (const Candidates* list : {&contracted, &listed})
            std::ranges::copy_if(*list, std::back_inserter(*loanable),
                                 [](const Candidate& candidate) { return candidate.player->IsPlayerLoanable(); });
        BestFirst(*loanable);
    }
    return *loanable;
}

void PlayerSupply::Remove(const Player& player)
{
    std::erase_if(player.IsTransferListed() ? listed : contracted,
                  [&](const Candidate& candidate) { return candidate.player == &player; });
}
