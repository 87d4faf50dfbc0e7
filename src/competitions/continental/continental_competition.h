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

    int FinalRound() const { return leaguePhase + 5; }
};

/// A continental club competition: a league phase in one table, a play-off for the clubs behind the first eight, then
/// two-legged rounds and one final. It saves nothing: the fixtures tell how far it has come.
class ContinentalCompetition : public Competition
{
public:
    static constexpr int kStraightThrough = 8; // places that skip the play-off
    static constexpr int kLastPlayoffPlace = 24;

    const ContinentalFormat& _format;
    std::vector<CupEntry> _leagueData; // in table order

    // The table and the reports: competitions/continental/continental_competition.cpp
    const std::vector<CupEntry>& GetLeagueData() const { return _leagueData; }
    /// The round that is played or comes next.
    int GetCurrentRound() const;
    void ReportMatchResult(Fixture& fixture, bool skipChecks) override;
    bool GoToExtraTime(const Fixture& fixture) override;
    RevenueType GetRevenueType(const Fixture& fixture) override;
    /// Counts the table anew from the fixtures.
    void Load();

protected:
    explicit ContinentalCompetition(const ContinentalFormat& format) : _format(format) {}
    virtual void QualifyingRoundComplete(int /*round*/) {}
    void DrawKnockout(int round, const std::vector<Club*>& clubs);
    void Pay(const Club& club, int round, int result) const;

    // competitions/continental/league_phase_draw.cpp
    void DrawLeaguePhase(std::vector<Club*> clubs);

private:
    void PayLeagueMatch(const Fixture& fixture) const;

    // From the last league match to the trophy: competitions/continental/continental_knockout.cpp
    void LeaguePhaseComplete();
    void PlayoffComplete(int round);
    void KnockoutRoundComplete(int round);
    void FinalPlayed(const Fixture& final);
};
