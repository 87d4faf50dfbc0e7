#pragma once
// The states of play. Each tells the sides how to line up when it begins, and watches for what ends it.

#include "pitch/basics/short_list.h"
#include "pitch/basics/umaths.h"

namespace HVQEngine
{
class HVQTeam;
class Match;

enum class EMatchState {
    NONE = 0,
    PLAY = 1,
    KICKOFF = 2,
    STOPPAGE = 3,
    THROWIN = 4,
    GOALKICK = 5,
    CORNER = 6,
    KEEPER = 7,
    FREEKICK = 8,
    FREEKICKPASS = 9,
    FREEKICKCROSS = 10,
    FREEKICKDIRECT = 11,
    PENALTY = 12,
    CELEBRATE = 13,
    WALKOFF = 14,
    DebugView = 15,
    PlayerTest = 16,
    NUM = 17,
};

/// As it is, it serves the states that no highlight enters: a stoppage ends the highlight, and nothing restarts.
struct MatchState
{
    virtual ~MatchState() = default;
    virtual void MSInit(Match&) const {}
    virtual void MSUpdate(Match&) const {}
};

struct Stoppage : MatchState
{
    static inline EMatchState eResumeState = EMatchState::NONE;

    static void SetStoppage(EMatchState rsume);
    void MSInit(Match& m) const override;
    void MSUpdate(Match& m) const override;
};

/// Open play begins in the tick after the taker's kick.
struct SetPiece : MatchState
{
    static inline std::array<Vector3, 4> vWallPoss{};
    static inline float fWallDepth = 0; // how far the wall's deepest man stands from the halfway line
    static inline int iInWall = -1;     // -1 for no wall

    static void Update(Match& m);
    static void SetWall(const HVQTeam& defending);
    void MSUpdate(Match& m) const override { Update(m); }
};
}
