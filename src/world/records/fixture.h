#pragma once

#include "world/records/competition_id.h"
#include "world/records/football.h"
#include "world/records/record.h"

#include <span>

class Club;
class Player;

/// One team's statistics of a match, filled by the match engine.
struct MatchStats
{
    int _goals = 0;
    int _shotsOnTarget = 0;
    int _shotsOffTarget = 0;
    int _successfulPasses = 0;
    int _failedPasses = 0;
    int _foulsMade = 0;
    int _yellowCards = 0;
    int _redCards = 0;
    int _corners = 0;
    int _attemptedCrosses = 0;
    int _successfulCrosses = 0;
    int _attemptedChallenges = 0;
    int _successfulChallenges = 0;
    float _possession = 0;
    float _conceded = 0;
    int _subsMade = 0;
    int _injuries = 0;
    int _matchesPlayed = 0;
    int _clearances = 0;
    int _oppBoxTouches = 0;
    int _finalThirdBreaks = 0;
    int _defenseTouches = 0;
    int _possessionTouches = 0;
    int _penetrateTouches = 0;
    int _attackingLongTouches = 0;
    int _attackingMidTouches = 0;
    int _crossLongTouches = 0;
    int _attackingShortTouches = 0;
    int _crossShortTouches = 0;
    int _crossMaxTouches = 0;
    int _shootingTouches = 0;
    float _expectedGoals = 0;
    int _possessionLostInFinalThird = 0;

    /// Before the next match of the same squad.
    void Clear();
    /// Whole percent, rounded down.
    float GetPassAccuracy() const;
};

/// The fixture store finds matches by their clubs and their day. Both fields count their changes, so that its lists
/// are true whoever draws a club or moves a match.
class FixtureClubID
{
public:
    static inline std::uint32_t changes = 0;

    FixtureClubID() = default;
    explicit FixtureClubID(int id) : _id(id) {}
    FixtureClubID(const FixtureClubID&) = default;
    FixtureClubID& operator=(const FixtureClubID& other) { return *this = other._id; }
    FixtureClubID& operator=(int id)
    {
        _id = id;
        ++changes;
        return *this;
    }
    operator int() const { return _id; }

private:
    int _id = 0;
};

class FixtureDay : public Date
{
public:
    static inline std::uint32_t changes = 0;

    FixtureDay() = default;
    FixtureDay(const FixtureDay&) = default;
    FixtureDay& operator=(const FixtureDay& other) { return *this = static_cast<const Date&>(other); }
    FixtureDay& operator=(Date day)
    {
        Date::operator=(day);
        ++changes;
        return *this;
    }
};

/// One match of any competition, to be played or played.
class Fixture
{
public:
    CompetitionID _compID{};
    int _gameID = -1; // -1 until the fixture store has it
    std::uint8_t _round = 1;
    int _replay = -1; // in a second leg, the _gameID of the first
    bool _played = false;
    std::uint8_t _homeScore = 0; // with the goals of a shoot-out
    std::uint8_t _awayScore = 0;
    std::uint8_t _homePenalties = 0;
    std::uint8_t _awayPenalties = 0;
    FixtureClubID _homeTeamID; // -1 while the competition has not drawn the club
    FixtureClubID _awayTeamID;
    FixtureType _fixtureType{};
    Club* _homeTeam = nullptr;
    Club* _awayTeam = nullptr;
    FixtureDay _matchDate;
    MatchStats* homeTeamStats = nullptr;
    MatchStats* awayTeamStats = nullptr;

    template <class Archive>
    void Fields(Archive& io);
    /// Finds the two clubs in the loaded world.
    void Initialise();
    /// Draws the clubs into the match, ids and all.
    void SetClubs(Club* home, Club* away);
    bool HasClubs() const { return _homeTeam && _awayTeam; }
    bool Involves(const Club* club) const { return club && (club == _homeTeam || club == _awayTeam); }
    void SetMatchDate(Date newDate) { _matchDate = newDate; }
    Date GetMatchDate() const { return _matchDate; }

    // world/records/fixture_result.cpp
    Club* GetWinner() const;
    Club* GetLoser() const;
    /// W, D or L, in any language.
    char GetResultFor(const Club* club) const { return !GetWinner() ? 'D' : GetWinner() == club ? 'W' : 'L'; }
    /// The score includes a shoot-out; these don't.
    int HomeGoals() const { return _homeScore - _homePenalties; }
    int AwayGoals() const { return _awayScore - _awayPenalties; }
    /// One side's goals, and those of a shoot-out behind them: "1 (4)". Empty until it is played.
    std::string GetScoreText(bool homeTeam) const;
    bool WentToPenalties() const { return _homePenalties != 0 || _awayPenalties != 0; }
    /// Friendlies and under-23 matches count for no table, record or mood.
    bool IsCompetitive() const { return _fixtureType != FixtureType::Friendly && _fixtureType != FixtureType::U23; }
    bool IsCup() const;
    bool IsSecondLegMatch() const;
    void GetAggregateScore(int& aggHomeScore, int& aggAwayScore) const;
    void GetAggregateScore(int homeGoals, int awayGoals, int& aggHomeScore, int& aggAwayScore) const;
    void SetMatchStats(MatchStats* homeTeamMatchStats, MatchStats* awayTeamMatchStats);
    MatchStats* GetTeamStats(bool homeTeam) const { return homeTeam ? homeTeamStats : awayTeamStats; }
    Player* GetStarPlayer() const;

    // world/records/fixture_attendance.cpp
    int GetAttendance(bool onMatchCompletion);
    float GetFixtureImportanceRating(Club& forTeam) const;
};

/// What the club took from those of these matches that were its own.
int PointsFrom(const Club& club, std::span<Fixture* const> matches);
