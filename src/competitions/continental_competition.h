#pragma once

#include "competitions/competition.h"
#include "goals/achievement_manager.h"
#include "world/records/club.h"

class RUDUser;

/// A club's row in a continental table.
struct CupEntry
{
    Club* _club = nullptr;
    LeagueInfo _info;
};

/// What tells the four continental competitions apart.
struct ContinentalFormat
{
    CompetitionID id;
    int clubs;       // in the league phase
    int leaguePhase; // its round; the play-off, the last 16, the quarter-finals, the semi-finals and the final follow
                     // it
    RevenueType finalGate;
    std::int16_t RUDUser::*holder; // where the user's record keeps the last winner
    AchievementManager::Achievement winningIt;
};

/// A continental club competition: a league phase in one table, a play-off for the clubs behind the first eight, then
/// two-legged rounds and one final. It saves nothing: the fixtures tell how far it has come.
class ContinentalCompetition : public Competition
{
public:
    const ContinentalFormat& _format;
    int _matchesRemaining = 0; // league matches, or ties, that the stage still waits for
    int _currentRound = 0;
    std::vector<CupEntry> _leagueData; // in table order

    // The table and the reports: competitions/continental_league_phase.cpp, continental_knockout.cpp
    const std::vector<CupEntry>& GetLeagueData() const { return _leagueData; }
    int GetCurrentRound() const { return _currentRound; }
    static std::string GetRoundName(int /*round*/) { return {}; }
    void ReportMatchResult(Fixture& fixture, bool skipChecks) override;
    bool GoToExtraTime(const Fixture& fixture) override;
    RevenueType GetRevenueType(const Fixture& fixture) override;
    /// Rebuilds the table and the count of open matches from the fixtures of a loaded game.
    void Load();
    void Clear();

protected:
    explicit ContinentalCompetition(const ContinentalFormat& format) : _format(format) {}
    /// The last second leg of a round before the league phase was played.
    virtual void QualifyingRoundComplete(int /*round*/) {}
};
