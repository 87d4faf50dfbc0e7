#pragma once

#include "world/records/club.h"

class League;

/// A table as it is read: who stands where, and what each place would bring if the season ended today.
namespace Standings
{
enum class Zone { None, Promotion, Playoff, RelegationPlayoff, Relegation, LastSixteen, KnockoutPlayoff };

/// A place in next season's continental competitions.
struct Qualification
{
    CompetitionID competition{};
    int qualifyingRound = 0; // 0 for the league phase

    bool operator==(const Qualification&) const = default;
};

struct Row
{
    int rank = 0;
    Club* club = nullptr;
    LeagueInfo info;
    Zone zone{};
    Qualification qualification = {};
    int movement = 0; // places gained since the table was last noted
};
using Table = std::vector<Row>;

/// Of a league or of a continental league phase. Empty before its draw, and for any other competition.
Table Of(CompetitionID competition);

/// Neighbouring places that bring the same.
struct Stretch
{
    int first = 0, last = 0;
    Zone zone{};
    Qualification qualification;
};
std::vector<Stretch> KeyTo(const Table& table);

/// What a table's other columns say about a club.
struct ClubFigures
{
    explicit ClubFigures(const Club& club);

    int overseasPlayers = 0;
    std::int64_t squadValue = 0;
    int averageAttendance = 0;
    // For one match of this season; the last two in per cent.
    float goals = 0, xG = 0, xGAgainst = 0, shots = 0, shotsOnTarget = 0, passes = 0, crosses = 0, passCompletion = 0,
          possession = 0;
};
/// W, D and L of its last league matches, the latest first.
std::string LeagueForm(const Club& club, int matches);
}
