/*
 * Keeps the lists of past winners and answers who won a competition and whether it has been won
 * this season. Lists are found by slot, not by id: each call turns the id into a slot worked out
 * from the competitions now loaded, then checks that the slot exists. The winner lists and their
 * season flags run in parallel, so they are always sized together. CompetitionManager has to hold
 * its leagues and cups before winners are added or looked up.
 */
#include "competitions/competition_history_manager.h"
#include "competitions/competition_manager.h"
#include "engine/storage/files.h"

#include <algorithm>
#include <iterator>

namespace
{
using ID = CompetitionID;

// Cups that several countries play for come first. Behind them, as in the leagues, one slot follows the other by
// country and tier.
constexpr ID kWorldwideCups[] = {ID::ChampionsLeague, ID::EuropaLeague, ID::EuropaConference, ID::Copa,
                                 ID::SuperCup,        ID::ClubWC};
constexpr int kNoSlot = -1;

// The slot is the number of competitions with a smaller country and tier pair, so the order of the
// vector doesn't matter. With two countries of two tiers each, the second country's tier 2 has
// three before it and gets slot 3. Two entries with the same country and tier would share a slot.
template <class Competitions>
int CountBefore(const Competitions& competitions, const Competition& wanted)
{
    return static_cast<int>(std::ranges::count_if(competitions, [&](const auto& other) {
        return std::pair(other->_country, other->_tier) < std::pair(wanted._country, wanted._tier);
    }));
}

// Also false while the lists are still empty, or when they were filled for fewer competitions than
// there are now.
bool HasSlot(const std::vector<std::vector<int>>& winners, int slot)
{
    return slot != kNoSlot && slot < static_cast<int>(winners.size());
}

void AddWinner(std::vector<std::vector<int>>& winners, std::vector<bool>& wonThisSeason, int slot, int clubID,
               bool currentSeason)
{
    if (!HasSlot(winners, slot))
        return;
    winners[slot].push_back(clubID);
    // The flag is only raised here; a winner from an earlier season leaves it as it was.
    if (currentSeason)
        wonThisSeason[slot] = true;
}
}

int CompetitionHistoryManager::GetNumManageableLeagues()
{
    return static_cast<int>(CompetitionManager::Leagues.size());
}

int CompetitionHistoryManager::GetNumManageableCups()
{
    // The worldwide cups take slots 0 to 5, so the first domestic cup is slot 6.
    return static_cast<int>(std::size(kWorldwideCups) + CompetitionManager::Cups.size());
}

void CompetitionHistoryManager::InitialiseLeagueWinners(int manageableLeagues)
{
    // Drops every winner held so far, not only the missing slots.
    leagueWinners.assign(static_cast<std::size_t>(manageableLeagues), {});
    leagueWonThisSeason.assign(leagueWinners.size(), false);
}

void CompetitionHistoryManager::InitialiseCupWinners(int manageableCups)
{
    cupWinners.assign(static_cast<std::size_t>(manageableCups), {});
    cupWonThisSeason.assign(cupWinners.size(), false);
}

// Knows a league by its own id only; the id of its play-off gives kNoSlot.
int CompetitionHistoryManager::GetLeagueIdx(CompetitionID leagueID)
{
    const League* league = CompetitionManager::GetLeagueByID(leagueID);
    return league ? CountBefore(CompetitionManager::Leagues, *league) : kNoSlot;
}

int CompetitionHistoryManager::GetCupIdx(CompetitionID cupID)
{
    // The place in the array is the slot, and the record stores lists without ids, so reordering
    // the array would give saved winners to other cups.
    if (const auto cup = std::ranges::find(kWorldwideCups, cupID); cup != std::end(kWorldwideCups))
        return static_cast<int>(cup - std::begin(kWorldwideCups));
    const CupData* cup = CompetitionManager::GetCupByID(cupID);
    return cup ? static_cast<int>(std::size(kWorldwideCups)) + CountBefore(CompetitionManager::Cups, *cup) : kNoSlot;
}

void CompetitionHistoryManager::AddLeagueWinner(CompetitionID leagueID, int clubID, bool currentSeason)
{
    // With no leagues loaded this makes zero slots, and the winner below is dropped without a
    // word.
    if (leagueWinners.empty())
        InitialiseLeagueWinners(GetNumManageableLeagues());
    AddWinner(leagueWinners, leagueWonThisSeason, GetLeagueIdx(leagueID), clubID, currentSeason);
}

void CompetitionHistoryManager::AddCupWinner(CompetitionID cupID, int clubID, bool currentSeason)
{
    if (cupWinners.empty())
        InitialiseCupWinners(GetNumManageableCups());
    AddWinner(cupWinners, cupWonThisSeason, GetCupIdx(cupID), clubID, currentSeason);
}

// Points into the history itself: changes by the caller stay, and the pointer must not be kept
// once the lists are set up again or replaced.
std::vector<int>* CompetitionHistoryManager::GetLeagueWinners(CompetitionID leagueID)
{
    const int slot = GetLeagueIdx(leagueID);
    return HasSlot(leagueWinners, slot) ? &leagueWinners[slot] : nullptr;
}

std::vector<int>* CompetitionHistoryManager::GetCupWinners(CompetitionID cupID)
{
    const int slot = GetCupIdx(cupID);
    return HasSlot(cupWinners, slot) ? &cupWinners[slot] : nullptr;
}

bool CompetitionHistoryManager::LeagueWonThisSeason(CompetitionID leagueID) const
{
    const int slot = GetLeagueIdx(leagueID);
    // Only the winner lists are measured; the flag can be read because both vectors have the same
    // length.
    return HasSlot(leagueWinners, slot) && leagueWonThisSeason[slot];
}

bool CompetitionHistoryManager::CupWonThisSeason(CompetitionID cupID) const
{
    const int slot = GetCupIdx(cupID);
    return HasSlot(cupWinners, slot) && cupWonThisSeason[slot];
}

void CompetitionHistoryManager::StartNewSeason()
{
    leagueWonThisSeason.assign(leagueWinners.size(), false);
    cupWonThisSeason.assign(cupWinners.size(), false);
}

void CompetitionHistoryManager::SetupHistoryForNewGame()
{
    const engine::Files::Path file = engine::Files::Shipped(pastWinnersBinary);
    *this = engine::FromBytes<CompetitionHistoryManager>(file.string(), engine::Files::Read(file));
    // The record brings season flags of its own, which must not count for the season about to
    // start.
    StartNewSeason();
}
