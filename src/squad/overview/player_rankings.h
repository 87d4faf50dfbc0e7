#pragma once

#include "world/records/country.h"

#include <vector>

class Club;
class Player;

/// Who has done best this season, and whom the nations have picked.
namespace PlayerRankings
{
enum class StatType {
    Played = 0,
    Assists = 1,
    Shots = 2,
    Goals = 3,
    GoalsPerGame = 4,
    StarPlayer = 5,
    CleanSheets = 6,
    PassingAccuracy = 7,
    Fouls = 8
};

/// In all competitions.
int GoalsOf(const Player& player);
/// What he is ranked by. Goals are those in the league; passing is in per cent.
float FigureOf(const Player& player, StatType statistic);
/// The best twenty. Only goalkeepers keep clean sheets.
std::vector<Player*> OfLeague(Country country, int tier, StatType statistic);
/// Every country that has a league.
std::vector<Country> ActiveCountries();

/// Each is none until somebody has done enough to be named. The earlier in the squad wins a tie.
struct Standouts
{
    explicit Standouts(const Club& club);

    Player *topScorer, *topAssister, *topPerformer, *mostAppearances;
};

/// The senior players who are away with this nation, from the goal to the attack.
std::vector<Player*> NationalSquad(Country nation);
}
