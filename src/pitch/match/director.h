#pragma once
// Turns a recorded move into a scene: chooses the touches worth showing, sets the stage, and holds the script that
// everybody on the pitch follows. It is the script, never the physics, that decides who scores.

#include "highlight/highlight.h"
#include "pitch/basics/umaths.h"

namespace HVQEngine
{
class Match;

struct HighlightData
{
    int team = 0, playerFinal = 0; // whose touch decides the move
    bool isGoal = false;
};

struct Director
{
    static constexpr EEventFlags kSaveOrCorner = EEventFlags::Save | EEventFlags::Corner;
    static constexpr EEventFlags kAnySave = kSaveOrCorner | EEventFlags::Parry;
    static constexpr EEventFlags kPhaseEnds = kSaveOrCorner | EEventFlags::GoalKick | EEventFlags::Goal;
    /// A move that hasn't ended by then has stalled, and is cut.
    static constexpr int kLongestMove = 40 * 60;
    static constexpr float fPosWidthScale = 1;

    static inline std::vector<PossessionPhase> touches; // of the whole record
    static inline std::vector<PossessionPhase> list;    // the script; its first is being played
    static inline HighlightData highlightData;
    static inline bool requestEnd = false;
    static inline bool hasStalled = false;

    // match/director.cpp
    /// After Match::Reset. Returns the end of the phase after the first, or -1. A record that shows nothing ends at
    /// once.
    static int InitScript(Match& m, const Highlight& h, int startOffset);
    static int InitScriptI(Match& m, int startOffset);
    static void SetTeamDataFromHighlight(const Highlight& h);
    static void UpdatePlayerVisuals(int team, const Highlight::LineUp& players);
    /// After every tick of the match.
    static void Update();

    static const PossessionPhase* GetCurrent() { return list.empty() ? nullptr : &list[0]; }
    static const PossessionPhase* GetNext() { return list.size() < 2 ? nullptr : &list[1]; }
    /// The last touch stays current.
    static void EndCurrent();
    static int GetTouchRemainingCount() { return static_cast<int>(list.size()); }
    /// Whether the current touch has any of these actions, or any of these outcomes.
    static bool IsPlaying(EEventFlags actions) { return GetCurrent() && GetCurrent()->TestActionFlags(actions); }
    static bool EndsIn(EEventFlags outcomes) { return GetCurrent() && GetCurrent()->TestOutcomeFlags(outcomes); }
    /// Whether this player has the ball, or gets it, in what is left of the script.
    static bool TakesPart(int team, int slot);
    /// Of a shoot-out. Who scores it has won, and so has the side that keeps it out.
    static bool IsLastKick();
    static bool ShouldIShoot(int /*iPlayerIDX*/) { return IsPlaying(EEventFlags::Shoot); }
    /// Where on the pitch a touch begins, and where it sends the ball.
    static Vector3 BallStart(const PossessionPhase& touch);
    static Vector3 BallAction(const PossessionPhase& touch);

    // Which touches are shown: match/script.cpp
    static int FindPhaseEnd(int from);
    static void ProcessRange(int i, int end);

private:
    static inline int _seed = 0;

    static int FindFirstTouch(int last);
    static void MakePlayable();
    static void CelebrateGoalkeeper();
    static void SetStage(Match& m);
};
}
