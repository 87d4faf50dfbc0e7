#pragma once

#include "world/records/football.h"

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

class Club;
class Player;

/// The part of a club's players that is looked at.
enum class SquadList { FirstTeam = 0, All = 1, U23 = 2 };

/// Without those who are out on loan. The first team and the whole squad come best first.
std::vector<Player*> PlayersOf(const Club& club, SquadList part);
/// The same; the whole squad is followed by the scholars who play for it this season, and then by those who are out on
/// loan, best first.
std::vector<Player*> PlayersInList(const Club& club, SquadList part);
/// Position by position in the order of their names, the best first in each.
std::vector<Player*> PlayersInRole(const Club& club, PlayerRole role);

/// A part of a squad in figures. Sums and means take in those who are out on loan, of whose wages the club pays what
/// the borrower doesn't; the mean of nobody is 0.
struct SquadSummary
{
    SquadSummary(const Club& club, SquadList part);

    int players = 0;
    std::array<int, 4> inRole{}; // by PlayerRole
    std::int64_t value = 0, wages = 0, averageWage = 0;
    int averageAge = 0;
    float morale = 0, fitness = 0, sharpness = 0;
    int loanedOut = 0;
    int best11Rating = 0, depthRating = 0;

    // Of those who are at the club.
    int injured = 0, suspended = 0, available = 0, contractsExpiring = 0;
    Player* highestEarner = nullptr; // none when nobody is paid
    bool areKeyPlayersFresh = false;

    bool IsShortOfPlayers() const { return available < 20; }
    // Keys of terms.
    const char* DepthVerdict() const;
    const char* FitnessVerdict() const;
    const char* SharpnessVerdict() const;
};

/// Of the fifteen lowest rated, who play least.
float SharpnessOfFringe(const Club& club);
/// How many places of the manager's formation have nobody behind them, by role; below 0 somebody is to spare.
std::map<PlayerRole, int> PlacesWithoutCover(const Club& club);
/// What is said of the players behind the first eleven, by the verdict's key.
std::string WordsOnDepth(Club& club, std::string_view verdict);
/// Who is first choice, cover or surplus at the user's club is settled anew, so that all pages about it agree, and
/// about what its players are worth.
void ReviewUsersSquad();
/// Less than a year is left.
bool IsContractExpiring(const Player& player);
/// From June to the first day of pre-season nobody trains or plays.
bool ArePlayersOnHoliday();
/// What the summer takes is back after the friendlies: until then nobody is short of minutes.
bool IsSharpnessGoneInSummer();
