#pragma once

#include "match/match_engine.h"

#include <map>

/// What has happened in the user's match so far, for every screen that tells of it. Places are seen from the home end.
class MatchStory
{
public:
    struct Incident
    {
        enum Kind { Goal, PenaltyGoal, PenaltyMiss, Yellow, SecondYellow, StraightRed, Substitution };
        Kind kind;
        int team;
        Player *player, *off; // `off` makes way for a substitute
        std::string minute;

        bool IsGoal() const { return kind == Goal || kind == PenaltyGoal; }
    };
    struct Kick
    {
        Player* taker;
        bool scored;
    };
    struct MatchEventMarker
    {
        enum Kind { Cross, Shot, Goal };
        Kind kind;
        ShotType shotType;
        bool onTarget; // of a cross: it led to a shot
        PitchCoord eventPosition;
        std::optional<PitchCoord> crossedFrom = {}; // of a shot
    };
    static constexpr int kColumns = 21, kRows = MatchEngine::PitchLength;

    std::vector<Incident> incidents;        // without the shoot-out
    std::array<std::vector<Kick>, 2> kicks; // of the shoot-out
    std::vector<MatchEventMarker> eventMarkers;
    std::array<std::array<int, kColumns>, kRows> heatCount{}; // the ticks that the ball has spent in each cell
    std::map<const Player*, PlayingPosition> places;          // where each was playing when last on the pitch

    void Follow(MatchEngine& match);
    /// Whole percent of the play in the hosts' third, the middle one and the visitors'.
    std::array<int, 3> GetThirdsPossessions() const;
    /// Where the last minutes were played: from 0, at the hosts' goal, to 1.
    float Pressure() const { return _pressure; }

private:
    void Note(Incident::Kind kind, Player* player, Player* off = nullptr);
    void NoteBall();
    void NotePlaces();
    void NoteShot(MatchEventMarker::Kind kind, Player* striker, ShotType shotType, bool onTarget = true);
    int TeamOf(const Player* player) const { return player->_squadRef == _match->GetTeam(0) ? 0 : 1; }

    MatchEngine* _match = nullptr;
    std::array<int, 3> _thirds{};
    float _pressure = 0.5f;
    std::optional<std::size_t> lastCrossMarker; // it hasn't led to a shot yet
    engine::Subscriptions _listening;
};
