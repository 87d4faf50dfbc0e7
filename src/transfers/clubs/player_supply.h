#pragma once

#include "transfers/transfer_records.h"

#include <optional>

/// A player as the clubs' searches see him at first glance, without opening his record.
struct Candidate
{
    Player* player;
    float grade; // his rating; for a search for youngsters his potential
    int price;
};

/// Who can be had for one position during one run of the searches.
struct PlayerSupply
{
    using Candidates = std::vector<Candidate>;

    Candidates free, listed;            // the best first
    Candidates contracted;              // in the order of the world
    std::optional<Candidates> loanable; // the best first; gathered when somebody wants to borrow

    /// For each position, from one walk through the world.
    static std::array<PlayerSupply, static_cast<std::size_t>(PlayingPosition::Count)> Gather();
    /// Those under 23, graded by what they may become.
    PlayerSupply Youngsters() const;
    const Candidates& Loanable();
    /// Nobody is to bid for him any more in this run.
    void Remove(const Player& player);
};

/// How many of the players who fit a search are asked for.
enum class Wanted { AnyOne, All };

/// Free agents first; with money to spare, better players from the transfer list; then players under contract.
std::vector<Player*> FindCandidates(const PlayerSearchRequest& search, const PlayerSupply& supply, Wanted wanted);

/// A club that finds nobody to buy tries to borrow.
void TryToBorrow(const PlayerSearch& search, PlayerSupply& supply);

/// Clubs of modest aims look at home first.
constexpr bool LooksAtHomeFirst(int targetRating) { return targetRating < 70; }
/// From this day of a window on they give that up.
constexpr int kLateInWindow = 15;
