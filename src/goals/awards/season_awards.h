#pragma once

#include <vector>

class League;
class Player;
class Staff;

/// Who was the best of a league's season; none where nobody earned it.
struct SeasonAwards
{
    Staff* manager = nullptr;
    Player* topScorer = nullptr;
    Player* bestPlayer = nullptr;
    Player* bestYoungPlayer = nullptr;

    /// Winners at the user's club are achievements of his.
    static SeasonAwards GetBestOfLeagueWinners(const League& league);
    /// What a player's season was worth; -1 without a league or with too few matches.
    static int GetPlayersSeasonScore(const Player& player);
    /// The best seasons in the world's top divisions; of equals the higher rated player's.
    static std::vector<Player*> GetPlayersOfTheYear(int numPlayers);
};
